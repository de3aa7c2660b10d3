using Server.World;

namespace Server.Holdings;

/// <summary>What the victor carries off when the walls of somebody's city fall: a part of all that lies in his stores.</summary>
static class Spoils
{
    const int OneOf = 10;

    /// <returns>By kind of resource; empty when the stores were.</returns>
    public static long[] Take(Player victor, Player loser)
    {
        var carried = new long[Purse.Kinds];
        for (var kind = 1; kind <= Purse.Kinds; kind++)
        {
            carried[kind - 1] = Purse.Lose(loser, kind, Purse.Resource(loser, kind) / OneOf);
            Purse.GiveAll(victor, kind, carried[kind - 1]);
        }
        return carried.Any(static amount => amount > 0) ? carried : [];
    }
}
