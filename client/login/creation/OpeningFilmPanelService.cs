namespace Ordovan.GameLogic.Service;

/// <summary>The film that new players see before they create their role. A click skips it.</summary>
public sealed class OpeningFilmPanelService : WindowService<OpeningFilmPanel>
{
    /// <summary>The action that follows the film.</summary>
    public sealed record Arguments(Action OnFinished);

    Action? onFinished;

    static string SeenKey => $"OpeningFilm{GameNetData.User}";

    /// <summary>Whether the player hasn't seen the film yet. If they skip it, it counts as seen.</summary>
    public static bool IsNew => !Prefs.Get(SeenKey, fallback: false);

    protected override void OnStart(VarStore? varStore)
    {
        Prefs.Set(SeenKey, true);
        onFinished = varStore?.Get<Arguments>()?.OnFinished;
        GameDataCollection.Instance.SubmitToServer(DataCollectionEvent.play_movie, intervalTime: 0, result: true);
    }

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        var callback = onFinished;
        onFinished = null;
        callback?.Invoke();
    }
}
