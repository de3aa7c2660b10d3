using Server.World;

namespace Server.Holdings;

/// <summary>
/// What lies on the map for all players: treasures, robbers, strange places, towns that nobody has taken. It is kept in pieces, since
/// each change is saved with all that its piece holds.
/// </summary>
public static class Frontier
{
    const string Kind = "frontier";
    const int MostOfPiece = 32;

    /// <summary>A look changes nothing in the world.</summary>
    public static IEnumerable<Row> All(GameWorld world, string table) => world.All(Kind).SelectMany(piece => piece.Table(table).Rows);

    public static Row Add(GameWorld world, string table, params ReadOnlySpan<(string Column, object Value)> cells)
    {
        var piece = world.All(Kind).FirstOrDefault(piece => piece.Table(table).Rows.Count < MostOfPiece) ?? world.Add(Kind, static _ => { });
        return piece.Table(table).Add(cells);
    }
}
