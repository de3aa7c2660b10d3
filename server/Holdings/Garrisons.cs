using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Holdings;

/// <summary>Armies that stay on a tile of the map, with what they do there and until when.</summary>
public static class Garrisons
{
    const string Places = RecordNameDefine.RECORDNAME_ARMY_POS;

    /// <summary>Records that an army stays on a tile.</summary>
    /// <param name="purpose">The purpose of the army's march to this tile.</param>
    /// <param name="state">What the army does on the tile.</param>
    /// <param name="end">When the stay ends, or 0 if the army stays until it is called back.</param>
    public static Row Add(
        Player player,
        Thing army,
        (int X, int Y) place,
        ArmyStateOnGrid state,
        MarchType purpose,
        long end = 0
    )
    {
        if (purpose == PURPOSE_TYPE_Defend)
            Guests.Arrive(player, army, place);
        return player
            .Thing.Table(Places)
            .Add(
                ("army uid", army.Uid),
                ("x", place.X),
                ("y", place.Y),
                ("state on the tile", state),
                ("end time", end),
                ("purpose", purpose),
                ("highlight", state == ArmyStateOnGrid.GRID_STATUS_BATTLE ? 1 : 0)
            );
    }

    public static Row? Of(Player player, Thing army) => player.Thing.Table(Places).RowBy("army uid", army.Uid);

    /// <summary>Removes an army, and returns where it stood, or null if it was on no tile.</summary>
    public static (int X, int Y)? Remove(Player player, Thing army)
    {
        if (Of(player, army) is not { } row)
            return null;
        row.Table.Remove(row);
        if (row.Is("purpose", PURPOSE_TYPE_Defend))
            Guests.Leave(player, army);
        return PlaceOf(row);
    }

    public static (int X, int Y) PlaceOf(Row row) => (row.Int("x"), row.Int("y"));

    /// <summary>Returns the rows of the player's armies whose time on their tile is over.</summary>
    public static List<Row> FinishedStays(Player player, long now)
    {
        // Create no list if nothing is due, because this runs every second for every player.
        List<Row>? finished = null;
        foreach (var row in player.Thing.Table(Places).Rows)
        {
            var end = row.Long("end time");
            if (end > 0 && end <= now)
                (finished ??= []).Add(row);
        }
        return finished ?? [];
    }

    /// <summary>Lets an army return after a fight to what it did on its tile before.</summary>
    public static void ResumeDuty(Thing army, Row stay)
    {
        var purpose = March.PurposeOf(stay);
        if (Errand.Of(purpose) is { } errand)
        {
            army["MoveStatus"] = errand.Status;
            stay["state on the tile"] = errand.OnTile;
            return;
        }
        army["MoveStatus"] =
            purpose == PURPOSE_TYPE_BUILD_FORT
                ? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD
                : ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND;
        stay["state on the tile"] = ArmyStateOnGrid.GRID_STATUS_DEFEND;
    }

    /// <summary>
    /// Returns the armies that defend a place, including those that came to work on the tile. The first to come are the
    /// first to fight. Armies that attack the place are left out.
    /// </summary>
    public static List<(Player Owner, Thing Army)> At(GameWorld world, (int X, int Y) place) =>
        [
            .. from row in world.Tiles.Rows(Places, place.X, place.Y)
            where
                (MarchType)row.Int("purpose") is PURPOSE_TYPE_Defend or PURPOSE_TYPE_BUILD_FORT
                || Errand.Of(March.PurposeOf(row)) is not null
            let player = world.PlayerOf(row)
            let army = Armies.Of(player, row.Text("army uid"))
            where army is not null && Armies.IsLed(army)
            select (player, army),
        ];
}
