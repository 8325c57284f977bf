/**
 * Whether one version text is above the other: 1.0.10 is above 1.0.9. The first of their three numbers
 * that differs decides; what is missing or no number on either side decides nothing.
 */
export function isNewer(version: string, other: string): boolean {
  const others = other.split('.').map(Number)
  const differences = version
    .split('.', 3)
    .map((part, position) => Number(part) - (others[position] ?? NaN))
  return (differences.find(Boolean) ?? 0) > 0
}
