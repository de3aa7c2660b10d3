namespace ClientNet;

/// <summary>
/// A list that the server keeps for the player, such as the list of their heroes. Each list has a number, and a
/// numbered slot for each item.
/// </summary>
public sealed class GameView(int ident, int capacity) : GameObj
{
    readonly Dictionary<int, GameViewObj> m_Objects = [];

    /// <summary>Returns the number of slots. They are numbered from 1.</summary>
    public int GetCapacity() => capacity;

    public IEnumerable<int> Items => m_Objects.Keys;

    public GameViewObj? GetViewObj(int item) => m_Objects.GetValueOrDefault(item);

    /// <summary>Adds an item. If there is already one in this slot, it is replaced.</summary>
    public GameViewObj AddViewObj(int item)
    {
        RemoveViewObj(item);
        var viewObj = new GameViewObj { muViewIdent = item };
        m_Objects[item] = viewObj;
        return viewObj;
    }

    public bool RemoveViewObj(int item)
    {
        if (!m_Objects.Remove(item, out var obj))
            return false;
        obj.onRemoveObject();
        return true;
    }

    /// <summary>
    /// Swaps the numbers under which changes of single properties of two items are reported. The server still refers to
    /// the items by their old slots.
    /// </summary>
    public bool ChangeViewObj(int item, int other)
    {
        if (GetViewObj(item) is not { } a || GetViewObj(other) is not { } b)
            return false;
        a.muViewIdent = other;
        b.muViewIdent = item;
        return true;
    }

    public void Clear()
    {
        onRemoveObject();
        foreach (var obj in m_Objects.Values)
            obj.onRemoveObject();
        m_Objects.Clear();
    }

    // ---------- not in use

    public int GetViewIdent() => ident;

    public int GetViewObjCount() => m_Objects.Count;
}

/// <summary>One item in a <see cref="GameView"/>, such as a hero.</summary>
public sealed class GameViewObj : GameObj
{
    /// <summary>The number with which changes of single properties of this item are reported.</summary>
    public int muViewIdent { get; set; }
}
