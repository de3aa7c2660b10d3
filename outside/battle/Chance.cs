namespace Outside.Battle;

/// <summary>
/// Random numbers that only depend on the seed and on what they are for, and not on how many came before. So their
/// order doesn't change a battle. The numbers are mixed as in the generator SplitMix64.
/// </summary>
readonly struct Chance(ulong seed)
{
    public uint Draw(int step, int figureKey, int purpose)
    {
        var z =
            seed * 0x9E3779B97F4A7C15UL
            + ((ulong)(uint)step << 32 | (uint)figureKey) * 0xBF58476D1CE4E5B9UL
            + (ulong)(uint)purpose * 0x94D049BB133111EBUL;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9UL;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBUL;
        return (uint)((z ^ (z >> 31)) >> 32);
    }

    /// <summary>Returns a random number from <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public int Between(int min, int max, int step, int figureKey, int purpose) =>
        min + (int)((ulong)Draw(step, figureKey, purpose) * (ulong)(max - min + 1) >> 32);
}
