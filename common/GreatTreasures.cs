namespace Common;

/// <summary>Treasures in which several players can have a part.</summary>
public static class GreatTreasures
{
    const int OfTribes = 3;

    /// <summary>Of each sort a player has his part in so many a day.</summary>
    public static int MostOfDay(int sort) => sort == OfTribes ? 5 : 3;
}
