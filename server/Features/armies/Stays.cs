using Server.World;

namespace Server.Features;

/// <summary>
/// Who may stay where he is. <see cref="StayFeature"/> asks it after every change of land, alliances, friendship, truces and owners, and
/// sends home who may not: whoever makes such a change need not think of the armies that it leaves behind.
/// </summary>
static class Stays
{
    /// <summary>On the tile where an army stands.</summary>
    public static bool MayStand(LocalServer server, Player player, Row stay)
    {
        var (purpose, (x, y)) = (stay.Int("purpose"), Garrisons.PlaceOf(stay));
        // Harbours are open to all.
        if (Voyage.Of(purpose) is not null) return true;
        // Once there, nobody counts how many more could come, or how often he may do it today.
        if (purpose == March.Study) return server.Rules.Feature<SingularityFeature>().At(x, y) is not null;
        if (ExplorerFeature.Leads(purpose)) return Cities.HolderOf(server, (x, y)) is null;
        return Targets.RefusalOfStanding(server, player, purpose, x, y) is null;
    }

    /// <summary>Asked of somebody who may not stay: he came to help or to study, and nothing is left to do.</summary>
    public static bool HasDone(LocalServer server, Player player, Row stay) => stay.Int("purpose") == March.Study
        || stay.Int("purpose") == March.Build && Garrisons.PlaceOf(stay) is var (x, y)
        && Targets.Refusal(server, player, March.Build, x, y) == "Fort_NoWork";

    /// <summary>In the fort that is an army's home: it stands, and belongs to the player's alliance.</summary>
    public static bool MayLive(Player player, Thing army) =>
        !Forts.LivesInFort(army) || Armies.IsLed(army) && Forts.HomeOf(player, army) is { } fort && Forts.IsOurs(player, fort);
}
