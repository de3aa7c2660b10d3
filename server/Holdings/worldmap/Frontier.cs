using Server.World;

namespace Server.Holdings;

/// <summary>
/// Things on the map that belong to no player: treasures, robbers, singularities, and towns without a holder. They are
/// stored in many small pieces, because each change saves the whole piece that it is in.
/// </summary>
public static class Frontier
{
    const int MaxRowsPerPiece = 32;

    /// <summary>Returns the rows of one table from all pieces.</summary>
    /// <param name="table">Returns this table of a piece.</param>
    public static IEnumerable<T> All<T>(GameWorld world, Func<FrontierPiece, Table<T>> table)
        where T : Row, new() => world.All<FrontierPiece>().SelectMany(table);

    public static T Add<T>(GameWorld world, Func<FrontierPiece, Table<T>> table, T row)
        where T : Row, new()
    {
        var piece = world.All<FrontierPiece>().FirstOrDefault(piece => table(piece).Count < MaxRowsPerPiece)
            ?? world.Add<FrontierPiece>(static _ => { });
        return table(piece).Add(row);
    }
}
