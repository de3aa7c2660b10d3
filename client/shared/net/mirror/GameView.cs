namespace ClientNet;

/// <summary>A numbered container that the server keeps for the player: his heroes, armies, materials.</summary>
public sealed class GameView(int ident, int capacity) : GameObj
{
    readonly Dictionary<int, GameViewObj> m_Objects = [];

    public int GetViewIdent() => ident;
    /// <summary>Items lie at the places 1 to this number.</summary>
    public int GetCapacity() => capacity;
    public int GetViewObjCount() => m_Objects.Count;
    public IEnumerable<int> Items => m_Objects.Keys;

    public GameViewObj? GetViewObj(int item) => m_Objects.GetValueOrDefault(item);

    /// <summary>An item that lay at this place is replaced.</summary>
    public GameViewObj AddViewObj(int item)
    {
        RemoveViewObj(item);
        return m_Objects[item] = new() { muViewIdent = item };
    }

    public bool RemoveViewObj(int item)
    {
        if (!m_Objects.Remove(item, out var obj)) return false;
        obj.onRemoveObject();
        return true;
    }

    /// <summary>Two items exchange the numbers they report; the server goes on addressing them by their old places.</summary>
    public bool ChangeViewObj(int item, int other)
    {
        if (GetViewObj(item) is not { } a || GetViewObj(other) is not { } b) return false;
        (a.muViewIdent, b.muViewIdent) = (other, item);
        return true;
    }

    public void Clear()
    {
        onRemoveObject();
        foreach (var obj in m_Objects.Values) obj.onRemoveObject();
        m_Objects.Clear();
    }
}

public sealed class GameViewObj : GameObj
{
    /// <summary>The number that changes of this item are announced with.</summary>
    public int muViewIdent { get; set; }
}
