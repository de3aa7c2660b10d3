namespace Ordovan.GameLogic.Service;

/// <summary>
/// The queue of rewards and celebrations that wait until the player can see them: the scene must be ready, and for
/// those that the player didn't ask for, all windows must be closed. They are shown one after the other.
/// </summary>
public sealed class CelebrationService : BaseService
{
    /// <summary>
    /// The seconds to wait after a battle, so that its result and the gained prestige are seen first.
    /// </summary>
    public const float SecondsAfterBattle = 3;

    readonly List<(Action Show, bool Asked, float From)> waiting = [];

    /// <summary>The player's last known level, or 0 before the server has sent it.</summary>
    int level;

    /// <summary>Adds a celebration to the queue.</summary>
    /// <param name="asked">Whether this answers something that the player has just done. It is then shown above the
    /// open window.</param>
    /// <param name="after">The delay in seconds.</param>
    public static void Show(Action show, bool asked = false, float after = 0)
    {
        // Queue it even if it could be shown immediately, so that a window opened in the same frame comes first.
        if (API.DataService.Running<CelebrationService>() is { } celebrations)
            celebrations.waiting.Add((show, asked, Time.Now + after));
        else
            show();
    }

    protected override void OnStart(VarStore? varStore)
    {
        API.UpdateFrame.Add(this, _ => ShowNext());
        level = 0;
        // Handled here because the level can also rise while the player watches a battle.
        Follow(RolePropertyManager.LEVEL, CelebrateLevel, now: true);
    }

    protected override void OnStop()
    {
        API.UpdateFrame?.Remove(this);
        waiting.Clear();
    }

    /// <summary>Keeps the queue during a reconnect, so that nothing is lost that the player hasn't seen.</summary>
    public override bool Reset() => true;

    void CelebrateLevel()
    {
        var before = level;
        var now = API.Role.Level;
        level = now;
        if (before > 0 && now != before)
            Show(() => API.UIService.Open<PlayerLvlUpPanelService>(VarStores.Of(now)), after: SecondsAfterBattle);
    }

    /// <summary>Whether the main screen is ready, even if a window covers it, and no loading screen hides it.</summary>
    static bool IsSceneReady =>
        API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene
        && !API.UIService.StateDestroied<MainPanelService>()
        && API.CommonUI is { CloudLoading.Travelling: not true, Loading.IsShow: not true }
        && API.DataService.Running<ChallengeDataService>() is not { IsReplayComing: true };

    void ShowNext()
    {
        if (
            waiting.Count == 0
            || !IsSceneReady
            || API.UIService.IsTurnTaken
            || Helper.GUI.HasPanel<BattleResultPanel>()
            || Helper.GUI.HasPanel<RewardPanel>()
            || Helper.GUI.HasPanel<WorldTreasureRewardPanel>()
        )
            return;
        // Answers to the player's own actions come first.
        var next = waiting.FindIndex(static celebration => celebration.Asked);
        // The main screen is hidden while the tutorial tells a story.
        if (next < 0 && (API.UIService.IsAnyOpen || !Helper.GUI.TryGetShowPanel<MainPanel>(out _)))
            return;
        next = Math.Max(next, 0);
        if (waiting[next].From > Time.Now)
            return;
        var show = waiting[next].Show;
        waiting.RemoveAt(next);
        show();
    }
}
