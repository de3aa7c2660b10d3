using Server.World;

namespace Server.Holdings;

/// <summary>
/// Things on the map that belong to no player: treasures, robbers, singularities, and towns that nobody has taken. They
/// are stored in many small pieces, because each change saves the whole piece that it is in.
/// </summary>
public static class Frontier
{
    const string Kind = "frontier";
    const int MostOfPiece = 32;

    /// <summary>Returns all rows of a table, without changing anything.</summary>
    public static IEnumerable<Row> All(GameWorld world, string table) =>
        world.All(Kind).SelectMany(piece => piece.Table(table).Rows);

    public static Row Add(GameWorld world, string table, params ReadOnlySpan<(string Column, object Value)> cells)
    {
        var piece = world.All(Kind).FirstOrDefault(piece => piece.Table(table).Rows.Count < MostOfPiece)
            ?? world.Add(Kind, static _ => { });
        return piece.Table(table).Add(cells);
    }
}
