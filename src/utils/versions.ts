/** Compares version texts part by part, a missing part counting as 0: 1.0.10 is above 1.0.9. */
export function compareVersions(one: string, other: string): number {
  const parts = one.split('.').map(Number)
  const others = other.split('.').map(Number)
  for (let i = 0; i < Math.max(parts.length, others.length); i += 1) {
    const difference = (parts[i] ?? 0) - (others[i] ?? 0)
    if (difference !== 0) return Math.sign(difference)
  }
  return 0
}
