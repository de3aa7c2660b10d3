namespace Ordovan.GameLogic.Service;

/// <summary>The film before a new player gives himself a name. Opened with what comes after it; a tap goes there at once.</summary>
public sealed class OpeningFilmPanelService : WindowService<OpeningFilmPanel>
{
    Action? after;

    static string SeenKey => $"OpeningFilm{GameNetData.User}";

    /// <summary>Once for each player: whoever breaks off has seen it, too.</summary>
    public static bool IsNew => Prefs.Get(SeenKey, 0) == 0;

    protected override void OnStart(VarStore? varStore)
    {
        Prefs.Set(SeenKey, 1);
        after = varStore?.GetDelegate(0) as Action;
        GameDataCollection.Instance.SubmitToServer(DataCollectionEvent.play_movie, 0, true);
    }

    /// <summary>It asks nothing of the server, so it goes on while the connection is mended.</summary>
    public override bool Reset() => true;

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        var next = after;
        after = null;
        next?.Invoke();
    }
}
