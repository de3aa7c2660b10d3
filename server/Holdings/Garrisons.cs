using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>Armies that stay on a tile, each with what it does there and until when.</summary>
public static class Garrisons
{
    /// <summary>What an army does on a tile, as clients read it.</summary>
    public const int Defends = 2, Fights = 3, WatchesSea = 9;
    const string Places = "army_pos_rec";

    /// <param name="purpose">What it marched there for.</param>
    /// <param name="end">0 for one that stays until it is called back.</param>
    public static Row Add(Player player, Thing army, (int X, int Y) place, int state, int purpose, long end = 0)
    {
        if (purpose == March.Defend) Guests.Come(player, army, place);
        return player.Thing.Table(Places).Add(
            ("army uid", army.Uid), ("x", place.X), ("y", place.Y), ("state on the tile", state), ("end time", end), ("purpose", purpose),
                ("highlight", state == Fights ? 1 : 0));
    }

    public static Row? Of(Player player, Thing army) => player.Thing.Table(Places).RowBy("army uid", army.Uid);

    /// <summary>Where it stood; null when it didn't.</summary>
    public static (int X, int Y)? Remove(Player player, Thing army)
    {
        if (Of(player, army) is not { } row) return null;
        row.Table.Remove(row);
        if (row.Int("purpose") == March.Defend) Guests.Go(player, army);
        return PlaceOf(row);
    }

    public static (int X, int Y) PlaceOf(Row row) => (row.Int("x"), row.Int("y"));

    /// <summary>Those whose time there is over.</summary>
    public static List<Row> Due(Player player, long now)
    {
        List<Row>? due = null;
        foreach (var row in player.Thing.Table(Places).Rows)
            if (row.Long("end time") is > 0 and var end && end <= now) (due ??= []).Add(row);
        return due ?? [];
    }

    /// <summary>After a fight each goes on with what it did.</summary>
    public static void Calm(Thing army, Row stay) =>
        (army["MoveStatus"], stay["state on the tile"]) = Errand.Of(stay.Int("purpose")) is { } errand ? (errand.Status, errand.OnTile)
            : (stay.Int("purpose") == March.Build ? March.Building : March.Defending, Defends);

    /// <summary>Who defends a place: all that stand there but those who fight for it themselves. Who came first fights first.</summary>
    public static List<(Player Owner, Thing Army)> At(GameWorld world, (int X, int Y) place) =>
    [
        .. from row in world.Tiles.Rows(Places, place.X, place.Y)
        where row.Int("purpose") is March.Defend or March.Build || Errand.Of(row.Int("purpose")) is not null
        let player = world.PlayerOf(row)
        let army = Armies.Of(player, row.Text("army uid"))
        where army is not null && Armies.IsLed(army)
        select (player, army),
    ];
}
