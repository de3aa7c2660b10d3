namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Values that the running game attaches to table rows, such as whether a region of the city is open. They are kept
/// outside the tables, because an idle table is dropped and later loaded again from its file.
/// </summary>
public static class RowState
{
    /// <summary>Returns the value of a row, or the default value if none was set.</summary>
    public static T Get<TRow, T>(int id) => Store<TRow, T>.Values.TryGetValue(id, out var value) ? value : default!;

    public static void Set<TRow, T>(int id, T value) => Store<TRow, T>.Values[id] = value;

    /// <summary>Clears all values, so that the next player doesn't inherit them.</summary>
    public static void Clear()
    {
        foreach (var clear in clears)
            clear();
    }

    static readonly List<Action> clears = [];

    static RowState() => StaticState.OnReset(Clear);

    /// <summary>The values of type T for the rows of one table, by the row's id.</summary>
    static class Store<TRow, T>
    {
        public static readonly Dictionary<int, T> Values = [];

        static Store() => clears.Add(Values.Clear);
    }
}
