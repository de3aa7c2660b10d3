namespace Ordovan.GameLogic.Service;

/// <summary>
/// The film that a new player sees before choosing a name. Argument: the action that follows it. A click skips the
/// film.
/// </summary>
public sealed class OpeningFilmPanelService : WindowService<OpeningFilmPanel>
{
    Action? onFinished;

    static string SeenKey => $"OpeningFilm{GameNetData.User}";

    /// <summary>Whether the player hasn't seen the film yet. If they skip it, it counts as seen.</summary>
    public static bool IsNew => Prefs.Get(SeenKey, 0) == 0;

    protected override void OnStart(VarStore? varStore)
    {
        Prefs.Set(SeenKey, 1);
        onFinished = varStore?.GetDelegate(0) as Action;
        GameDataCollection.Instance.SubmitToServer(DataCollectionEvent.play_movie, 0, result: true);
    }

    /// <summary>Does nothing during a reconnect, because the film doesn't need the server.</summary>
    public override bool Reset() => true;

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        var callback = onFinished;
        onFinished = null;
        callback?.Invoke();
    }
}
