namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// What the running game learns about a row, such as whether a region of the city is open. It stands beside the tables,
/// since an idle table is dropped and comes back as its file has it.
/// </summary>
public static class RowState
{
    public static T Get<TRow, T>(int id) => Of<TRow, T>.Values.TryGetValue(id, out var value) ? value : default!;

    public static void Set<TRow, T>(int id, T value) => Of<TRow, T>.Values[id] = value;

    /// <summary>The next player's city starts anew.</summary>
    public static void Clear()
    {
        foreach (var clear in clears) clear();
    }

    static readonly List<Action> clears = [];

    static RowState() => StaticState.OnReset(Clear);

    static class Of<TRow, T>
    {
        public static readonly Dictionary<int, T> Values = [];
        static Of() => clears.Add(Values.Clear);
    }
}
