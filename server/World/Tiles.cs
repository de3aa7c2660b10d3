using Common;

namespace Server.World;

/// <summary>
/// An index of rows and things by their tile, which saves a search through the whole world. It contains everything with
/// an "x" and a "y", or with a "packed tile", under the name of the row's table or the thing's kind. New features don't
/// need to register anything.
/// </summary>
public sealed class Tiles(IChanges next) : IChanges
{
    /// <summary>
    /// The positions of the columns that contain the tile, or -1 for columns that a table doesn't have. The column
    /// "packed tile" has both coordinates in one number.
    /// </summary>
    readonly record struct Columns(int X, int Y, int Packed)
    {
        public static Columns Of(RecordLayout layout) =>
            new(layout.IndexOf("x"), layout.IndexOf("y"), layout.IndexOf("packed tile"));

        public bool Has(int column) => column >= 0 && (column == X || column == Y || column == Packed);

        /// <summary>Whether the table has columns for a tile, so that its rows are on the map.</summary>
        public bool HavePlace => X >= 0 && Y >= 0 || Packed >= 0;

        /// <summary>Returns the tile, or zeros if there is none yet.</summary>
        public (int X, int Y) Read(Func<int, object> at) =>
            Packed >= 0 ? PackedTile.Unpack((int)at(Packed)) : ((int)at(X), (int)at(Y));
    }

    readonly Dictionary<RecordLayout, Columns> columnsByLayout = [];

    /// <summary>The rows by the name of their table, and the things by the name of their kind.</summary>
    readonly Dictionary<string, TileMap<object>> maps = [];

    /// <summary>The tile at which each row and thing is listed.</summary>
    readonly Dictionary<object, (int X, int Y)> places = [];

    /// <summary>
    /// Returns all rows of tables with this name that are at most <paramref name="distance"/> tiles away from a tile.
    /// </summary>
    public IEnumerable<T> Rows<T>(string table, int x, int y, int distance = 0)
        where T : Row => Rows<T>(table, x - distance, y - distance, x + distance, y + distance);

    public IEnumerable<T> Rows<T>(string table, int left, int top, int right, int bottom)
        where T : Row => Within(table, left, top, right, bottom).Cast<T>();

    public T? Row<T>(string table, int x, int y, int distance = 0)
        where T : Row => Rows<T>(table, x, y, distance).FirstOrDefault();

    /// <summary>
    /// Returns the things of a kind that are at most <paramref name="distance"/> tiles away from a tile.
    /// </summary>
    public IEnumerable<T> Things<T>(int x, int y, int distance = 0)
        where T : Thing, IKind => Things<T>(x - distance, y - distance, x + distance, y + distance);

    public IEnumerable<T> Things<T>(int left, int top, int right, int bottom)
        where T : Thing, IKind => Within(T.Kind, left, top, right, bottom).Cast<T>();

    IEnumerable<object> Within(string name, int left, int top, int right, int bottom) =>
        maps.TryGetValue(name, out var map) ? map.Within(left, top, right, bottom) : [];

    // ---------- following the changes of the world

    /// <summary>Adds a thing and the rows of its tables, without reporting it as a change.</summary>
    internal void AddToIndex(Thing thing)
    {
        if (ColumnsOf(thing.Layout) is { HavePlace: true } columns)
            Put(thing, thing.KindName, columns.Read(thing.At));
        foreach (var table in thing.Tables)
            if (ColumnsOf(table.Layout) is { HavePlace: true } rowColumns)
                foreach (var row in table.Rows)
                    Put(row, table.Name, rowColumns.Read(row.At));
    }

    public void OnPropertyChanged(Thing thing, int index)
    {
        var columns = ColumnsOf(thing.Layout);
        if (columns.Has(index))
            Put(thing, thing.KindName, columns.Read(thing.At));
        next.OnPropertyChanged(thing, index);
    }

    public void OnCellChanged(Row row, int index, int column)
    {
        var columns = ColumnsOf(row.Table.Layout);
        if (columns.Has(column))
            Put(row, row.Table.Name, columns.Read(row.At));
        next.OnCellChanged(row, index, column);
    }

    public void OnRowAdded(Row row, int index)
    {
        if (ColumnsOf(row.Table.Layout) is { HavePlace: true } rowColumns)
            Put(row, row.Table.Name, rowColumns.Read(row.At));
        next.OnRowAdded(row, index);
    }

    public void OnRowRemoved(Row row, int index)
    {
        Forget(row, row.Table.Name);
        next.OnRowRemoved(row, index);
    }

    public void OnTableCleared(Table table, IReadOnlyList<Row> gone)
    {
        foreach (var row in gone)
            Forget(row, table.Name);
        next.OnTableCleared(table, gone);
    }

    public void OnThingAdded(Thing thing)
    {
        AddToIndex(thing);
        next.OnThingAdded(thing);
    }

    public void OnThingRemoved(Thing thing)
    {
        Forget(thing, thing.KindName);
        foreach (var table in thing.Tables)
            if (ColumnsOf(table.Layout).HavePlace)
                foreach (var row in table.Rows)
                    Forget(row, table.Name);
        next.OnThingRemoved(thing);
    }

    Columns ColumnsOf(RecordLayout layout)
    {
        if (!columnsByLayout.TryGetValue(layout, out var columns))
        {
            columns = Columns.Of(layout);
            columnsByLayout[layout] = columns;
        }
        return columns;
    }

    void Put(object what, string name, (int X, int Y) place)
    {
        if (places.TryGetValue(what, out var oldPlace) && oldPlace == place)
            return;
        Forget(what, name);
        if (place == default)
            return;
        places[what] = place;
        if (!maps.TryGetValue(name, out var map))
            maps[name] = map = new();
        map.Add(place.X, place.Y, what);
    }

    void Forget(object what, string name)
    {
        if (places.Remove(what, out var place))
            maps[name].Remove(place.X, place.Y, what);
    }
}
