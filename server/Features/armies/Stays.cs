using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// The rules that decide which armies may stay where they are. <see cref="StayFeature"/> checks them after every change
/// of land, owners, alliances, friendships or truces, and sends the others home, so that features which make such
/// changes don't have to deal with the armies.
/// </summary>
static class Stays
{
    /// <summary>Returns whether an army may stay on the tile where it is stationed.</summary>
    public static bool MayStand(LocalServer server, Player player, StandingArmy stay)
    {
        var purpose = stay.Purpose;
        var (x, y) = Garrisons.PlaceOf(stay);
        // Harbours are open to all.
        if (purpose.IsVoyage())
            return true;
        // The army is already there, so limits on further armies or on visits per day don't matter.
        if (purpose == PURPOSE_TYPE_STUDY_SINGULARTIY)
            return server.Rules.Feature<SingularityFeature>().At(x, y) is not null;
        if (purpose.IsExplorerMarch())
            return Cities.HolderOf(server, (x, y)) is null;
        return Targets.RefusalOfStanding(server, player, purpose, x, y) is null;
    }

    /// <summary>
    /// Returns whether an army must leave a place because there is nothing left to study or to build. Only called for
    /// armies that can't stay.
    /// </summary>
    public static bool HasNothingLeftToDo(LocalServer server, Player player, StandingArmy stay) =>
        stay.Purpose == PURPOSE_TYPE_STUDY_SINGULARTIY
        || stay.Purpose == PURPOSE_TYPE_BUILD_FORT
            && Targets.Refusal(server, player, PURPOSE_TYPE_BUILD_FORT, stay.X, stay.Y) == "Fort_NoWork";

    /// <summary>
    /// Returns whether an army may go on living where it does. In a fort, it needs a leader, and the fort must still
    /// stand and belong to the player's alliance.
    /// </summary>
    public static bool MayLive(Player player, Army army) =>
        !Forts.LivesInFort(army)
        || Armies.IsLed(army) && Forts.FortOf(player, army) is { } fort && Forts.IsOurs(player, fort);
}
