namespace ClientNet;

/// <summary>Everything the server shows of its world: the current scene, the views, and which object is the player's own.</summary>
public sealed class GameClient
{
    readonly Dictionary<int, GameView> mViews = [];
    GameScene? mScene;
    UniqueID mStrPlayerIdent;

    /// <summary>A new scene in the place of the old one, whose objects are emptied.</summary>
    public GameScene CreateScene(UniqueID player_ident)
    {
        mScene?.Clear();
        mStrPlayerIdent = player_ident;
        return mScene = new();
    }

    public GameScene? GetCurrentScene() => mScene;

    /// <summary>Null until the server has put the player into the scene.</summary>
    public GameSceneObj? GetCurrentPlayer() => GetSceneObj(mStrPlayerIdent);
    public bool IsPlayer(UniqueID ident) => mScene != null && ident == mStrPlayerIdent;
    public GameSceneObj? GetSceneObj(UniqueID ident) => mScene?.GetSceneObj(ident);

    public GameView CreateView(int ident, int capacity)
    {
        DeleteView(ident);
        return mViews[ident] = new(ident, capacity);
    }

    public bool DeleteView(int ident)
    {
        if (!mViews.Remove(ident, out var view)) return false;
        view.Clear();
        return true;
    }

    public GameView? GetView(int ident) => mViews.GetValueOrDefault(ident);
    public GameViewObj? GetViewObj(int ident, int item) => GetView(ident)?.GetViewObj(item);
    public int GetViewCount() => mViews.Count;

    /// <summary>Empties the views and the scene, before the server sends all anew.</summary>
    public void ClearAll()
    {
        foreach (var view in mViews.Values) view.Clear();
        mViews.Clear();
        mScene?.Clear();
    }
}
