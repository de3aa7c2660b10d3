using Server.World;

namespace Server.Holdings;

/// <summary>
/// The loot that an attacker can win in a city where a player lives: a tenth of all resources in that player's stores.
/// </summary>
static class Spoils
{
    /// <summary>The winner gets the amount in the stores divided by this number.</summary>
    const int Parts = 10;

    /// <returns>The amounts by kind of resource, or an empty array if there was nothing.</returns>
    public static long[] Take(Player victor, Player loser)
    {
        var carried = new long[Purse.Kinds];
        for (var kind = 1; kind <= Purse.Kinds; kind++)
        {
            carried[kind - 1] = Purse.TakeAway(loser, kind, Purse.Resource(loser, kind) / Parts);
            Purse.GiveBeyondLimit(victor, kind, carried[kind - 1]);
        }
        return carried.Any(static amount => amount > 0) ? carried : [];
    }
}
