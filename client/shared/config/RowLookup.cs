namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Lookups over the rows of a table. Find and FindLast build an index at the first call, which the table stores. Of
/// several matching rows, Find and First return the first one, and FindLast the last one.
/// </summary>
public static class RowLookup
{
    /// <summary>Returns the first row with this key, or null. The first call builds the index.</summary>
    public static TRow? Find<TKey, TRow>(
        this TRow[]? rows,
        ref Dictionary<TKey, TRow>? index,
        TKey? key,
        Func<TRow, TKey> keyOf
    )
        where TKey : notnull
        where TRow : class => key is null ? null : (index ??= rows.Index(keyOf)).GetValueOrDefault(key);

    /// <summary>Returns the rows by key. If several rows have the same key, only the first one is included.</summary>
    public static Dictionary<TKey, TRow> Index<TKey, TRow>(this TRow[]? rows, Func<TRow, TKey> keyOf)
        where TKey : notnull
    {
        var index = new Dictionary<TKey, TRow>(rows?.Length ?? 0);
        foreach (var row in rows ?? [])
            index.TryAdd(keyOf(row), row);
        return index;
    }

    /// <summary>Returns the row with this key. If there are several, it is the last one.</summary>
    public static TRow? FindLast<TKey, TRow>(
        this TRow[]? rows,
        ref Dictionary<TKey, TRow>? index,
        TKey key,
        Func<TRow, TKey> keyOf
    )
        where TKey : notnull
        where TRow : class
    {
        if (index == null)
        {
            index = [];
            foreach (var row in rows ?? [])
                index[keyOf(row)] = row;
        }
        return index.GetValueOrDefault(key);
    }

    /// <summary>
    /// Returns the rows by key in stored order, for tables that are also read by position. Duplicate keys are mistakes
    /// and are logged.
    /// </summary>
    public static DictionaryEx<TKey, TRow> Ordered<TKey, TRow>(
        this TRow[]? rows,
        ref DictionaryEx<TKey, TRow>? index,
        Func<TRow, TKey> keyOf
    )
        where TKey : notnull
        where TRow : class
    {
        if (index != null)
            return index;
        index = [];
        foreach (var row in rows ?? [])
            if (index.ContainsKey(keyOf(row)))
                LogHelper.LogWarning(typeof(TRow).Name, " has the key ", keyOf(row), " twice; the first row holds.");
            else
                index.Add(keyOf(row), row);
        return index;
    }

    /// <summary>Returns the first matching row, or null.</summary>
    /// <param name="arg">Passed to the condition, which can then be static and needs no memory.</param>
    public static TRow? First<TRow, TArg>(this TRow[]? rows, TArg arg, Func<TRow, TArg, bool> fits)
        where TRow : class
    {
        foreach (var row in rows ?? [])
            if (fits(row, arg))
                return row;
        return null;
    }

    /// <summary>Returns a new list of all matching rows, in stored order.</summary>
    public static List<TRow> All<TRow, TArg>(this TRow[]? rows, TArg arg, Func<TRow, TArg, bool> fits)
    {
        var found = new List<TRow>();
        foreach (var row in rows ?? [])
            if (fits(row, arg))
                found.Add(row);
        return found;
    }

    /// <summary>Returns the row at a position of the stored order, or null if the position is out of range.</summary>
    public static TRow? At<TRow>(this TRow[]? rows, int position)
        where TRow : class => rows != null && (uint)position < (uint)rows.Length ? rows[position] : null;
}
