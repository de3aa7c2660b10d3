namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class HeroLevelSerializer
{
    /// <summary>
    /// Returns the level that a hero reaches from this level with the given experience, at most the last level.
    /// </summary>
    public HeroLevelInfo? GetLevelByExp(long nExp, int level)
    {
        long sum = 0;
        foreach (var row in mArrays ?? [])
        {
            if (row.ID < level)
                continue;
            sum += row.Exp;
            if (sum >= nExp)
                return row;
        }
        return mArrays?.LastOrDefault();
    }
}
