using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Holdings;

/// <summary>
/// The armies that stay on a tile of the map: garrisons, and armies that work, trade or do something else there.
/// </summary>
public static class StandingArmies
{
    /// <summary>Records that an army stays on a tile.</summary>
    /// <param name="purpose">The purpose of the army's march to this tile.</param>
    /// <param name="end">The time at which the stay ends, or 0 if the army stays until it is called home.</param>
    public static StandingArmy Add(Player player, Army army, (int X, int Y) place, MarchType purpose, long end = 0)
    {
        if (purpose == PURPOSE_TYPE_Defend)
            Guests.Arrive(player, army, place);
        var state = StateFor(purpose);
        return player.Role.StandingArmies.Add(
            new()
            {
                ArmyUid = army.Uid,
                X = place.X,
                Y = place.Y,
                StateOnTheTile = state,
                EndTime = end,
                Purpose = purpose,
                Highlight = state == ArmyStateOnGrid.GRID_STATUS_BATTLE,
            }
        );
    }

    /// <summary>Returns what an army does on the tile to which it has marched for a purpose.</summary>
    static ArmyStateOnGrid StateFor(MarchType purpose) =>
        purpose switch
        {
            PURPOSE_TYPE_BUILD_FORT => ArmyStateOnGrid.GRID_STATUS_DEFEND,
            PURPOSE_TYPE_STORM or PURPOSE_TYPE_SWEEP => ArmyStateOnGrid.GRID_STATUS_BATTLE,
            _ => purpose.GetStateAtGoal(),
        };

    public static StandingArmy? Of(Player player, Army army) =>
        player.Role.StandingArmies.Find(stay => stay.ArmyUid == army.Uid);

    /// <summary>Removes an army from its tile, and returns where that is, or null if the army was on no tile.</summary>
    public static (int X, int Y)? Remove(Player player, Army army)
    {
        if (Of(player, army) is not { } stay)
            return null;
        stay.Table.Remove(stay);
        if (stay.Purpose == PURPOSE_TYPE_Defend)
            Guests.Leave(player, army);
        return PlaceOf(stay);
    }

    public static (int X, int Y) PlaceOf(StandingArmy stay) => (stay.X, stay.Y);

    /// <summary>Returns the player's armies whose time on their tile is over.</summary>
    public static List<StandingArmy> FinishedStays(Player player, long now)
    {
        // Create no list if nothing is due, because this runs every second for every player.
        List<StandingArmy>? finished = null;
        foreach (var stay in player.Role.StandingArmies)
            if (stay.EndTime > 0 && stay.EndTime <= now)
                (finished ??= []).Add(stay);
        return finished ?? [];
    }

    /// <summary>Lets an army do the duty for which it came to its tile, for example again after a fight.</summary>
    public static void ResumeDuty(Army army, StandingArmy stay)
    {
        stay.StateOnTheTile = StateFor(stay.Purpose);
        army.MoveStatus = ArmyWork.Of(stay.Purpose)?.Status
            ?? (
                stay.Purpose == PURPOSE_TYPE_BUILD_FORT
                    ? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD
                    : ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND
            );
    }

    /// <summary>Returns the armies that came to a tile for certain purposes.</summary>
    public static IEnumerable<(Player Owner, Army Army)> At(
        GameWorld world,
        (int X, int Y) place,
        Predicate<MarchType> hasPurpose
    ) =>
        from stay in world.Tiles.Rows<StandingArmy>(RecordNameDefine.RECORDNAME_ARMY_POS, place.X, place.Y)
        where hasPurpose(stay.Purpose)
        let player = world.PlayerOf(stay)
        let army = Armies.Of(player, stay.ArmyUid)
        where army is not null
        select (player, army);

    /// <summary>
    /// Returns the armies that defend a place, in the order in which they fight. They include those that came to work
    /// there. All others on the tile are left out, such as attackers.
    /// </summary>
    public static List<(Player Owner, Army Army)> DefendersAt(GameWorld world, (int X, int Y) place) =>
        [
            .. At(world, place, static purpose =>
                    purpose is PURPOSE_TYPE_Defend or PURPOSE_TYPE_BUILD_FORT || ArmyWork.Of(purpose) is not null
                )
                .Where(static defender => Armies.IsLed(defender.Army)),
        ];

    /// <summary>Returns the armies that help with building work at a place.</summary>
    public static List<(Player Owner, Army Army)> BuildersAt(GameWorld world, (int X, int Y) place) =>
        [
            .. DefendersAt(world, place)
                .Where(static other => Of(other.Owner, other.Army)!.Purpose == PURPOSE_TYPE_BUILD_FORT),
        ];
}
