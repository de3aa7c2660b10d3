/*
 * Keeps a garrison as a row in its owner's own table, with the army's uid and tile, so finding a
 * tile's defenders means scanning the rows of all players and skipping those whose army isn't
 * found.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Armies that stay on a tile and defend it.</summary>
static class Garrisons
{
    const string Places = "army_pos_rec";
    const int Defends = 2;

    /// <summary>
    /// Doesn't look for an existing row: an army added twice to one tile would be listed twice
    /// there.
    /// </summary>
    public static void Add(Player player, Thing army, (int X, int Y) place) =>
        player.Thing.Table(Places).Add(("army uid", army.Uid), ("x", place.X), ("y", place.Y), ("state on the tile", Defends));

    /// <summary>Where it stood; null when it didn't.</summary>
    public static (int X, int Y)? Remove(Player player, Thing army)
    {
        if (player.Thing.Table(Places).RowBy("army uid", army.Uid) is not { } row) return null;
        row.Table.Remove(row);
        // Relies on the row keeping its values after it has left the table.
        return (row.Int("x"), row.Int("y"));
    }

    /// <summary>Who came first fights first.</summary>
    public static List<(Player Owner, Thing Army)> At(GameWorld world, (int X, int Y) place) =>
    [
        .. from player in world.Players
        from row in player.Thing.Table(Places).Rows
        where (row.Int("x"), row.Int("y")) == place
        let army = Armies.Of(player, row.Text("army uid"))
        where army is not null
        select (player, army),
    ];
}
