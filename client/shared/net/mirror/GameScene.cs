namespace ClientNet;

/// <summary>The scene in which the player is, with all objects that the server shows there.</summary>
public sealed class GameScene : GameObj
{
    readonly Dictionary<UniqueID, GameSceneObj> m_Objects = [];

    /// <summary>
    /// Returns the object to fill with the server's values, or null for the null id. If the object already exists it is
    /// reused, so that references to it stay valid.
    /// </summary>
    public GameSceneObj? AddSceneObj(UniqueID ident)
    {
        if (ident.IsNull())
            return null;
        if (!m_Objects.TryGetValue(ident, out var obj))
            m_Objects.Add(ident, obj = new() { objId = ident });
        return obj;
    }

    public GameSceneObj? GetSceneObj(UniqueID ident) => m_Objects.GetValueOrDefault(ident);

    public bool RemoveSceneObj(UniqueID ident)
    {
        if (!m_Objects.Remove(ident, out var obj))
            return false;
        obj.onRemoveObject();
        return true;
    }

    public void Clear()
    {
        foreach (var obj in m_Objects.Values)
            obj.onRemoveObject();
        m_Objects.Clear();
    }

    // ---------- not in use

    public int GetSceneObjCount() => m_Objects.Count;

    public IReadOnlyDictionary<UniqueID, GameSceneObj> Objects => m_Objects;
}
