namespace ClientNet;

/// <summary>
/// The client's copy of the server's world: the current scene, the lists of the player's heroes, armies and other
/// things (views), and the id of the player's own object.
/// </summary>
public sealed class GameClient
{
    readonly Dictionary<int, GameView> mViews = [];
    GameScene? mScene;
    UniqueID mStrPlayerIdent;

    /// <summary>Creates a new scene and clears the objects of the old one.</summary>
    public GameScene CreateScene(UniqueID player_ident)
    {
        mScene?.Clear();
        mStrPlayerIdent = player_ident;
        mScene = new();
        return mScene;
    }

    public GameScene? GetCurrentScene() => mScene;

    /// <summary>Returns the player's object, or null until the server has added it to the scene.</summary>
    public GameSceneObj? GetCurrentPlayer() => GetSceneObj(mStrPlayerIdent);

    /// <summary>Returns whether this is the id of the player's own object.</summary>
    public bool IsPlayer(UniqueID ident) => mScene != null && ident == mStrPlayerIdent;

    public GameSceneObj? GetSceneObj(UniqueID ident) => mScene?.GetSceneObj(ident);

    /// <summary>Adds an empty <see cref="GameView"/>. It replaces the existing one with this number.</summary>
    public GameView CreateView(int ident, int capacity)
    {
        DeleteView(ident);
        var view = new GameView(ident, capacity);
        mViews[ident] = view;
        return view;
    }

    public bool DeleteView(int ident)
    {
        if (!mViews.Remove(ident, out var view))
            return false;
        view.Clear();
        return true;
    }

    public GameView? GetView(int ident) => mViews.GetValueOrDefault(ident);

    public GameViewObj? GetViewObj(int ident, int item) => GetView(ident)?.GetViewObj(item);

    /// <summary>Clears the views and the scene, for example before the server sends everything again.</summary>
    public void ClearAll()
    {
        foreach (var view in mViews.Values)
            view.Clear();
        mViews.Clear();
        mScene?.Clear();
    }

    // ---------- not in use

    public int GetViewCount() => mViews.Count;
}
