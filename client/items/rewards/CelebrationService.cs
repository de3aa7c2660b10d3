namespace Ordovan.GameLogic.Service;

/// <summary>
/// The queue of rewards and celebrations that wait until the player can see them: the scene must be ready, and for
/// those that the player didn't ask for, all windows must be closed. They are shown one after the other.
/// </summary>
public sealed class CelebrationService : BaseService
{
    /// <summary>
    /// The delay in seconds for celebrations that a battle may have caused, so that its result and the gained prestige
    /// are seen first.
    /// </summary>
    public const float SecondsAfterBattle = 3;

    readonly List<(Action Show, bool IsRequested, float StartTime)> waitingCelebrations = [];

    /// <summary>The player's last known level, or 0 before the server has sent it.</summary>
    int level;

    /// <summary>Adds a celebration to the queue.</summary>
    /// <param name="isRequested">Whether this answers something that the player has just done. It is then shown above
    /// the open window.</param>
    /// <param name="delaySeconds">How long to wait at least.</param>
    public static void Show(Action show, bool isRequested = false, float delaySeconds = 0)
    {
        // Queue it even if it could be shown immediately, so that a window opened in the same frame comes first.
        if (API.DataService.Running<CelebrationService>() is { } celebrations)
            celebrations.waitingCelebrations.Add((show, isRequested, Time.Now + delaySeconds));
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
        waitingCelebrations.Clear();
    }

    /// <summary>Keeps the queue during a reconnect, so that nothing is lost that the player hasn't seen.</summary>
    public override bool Reset() => true;

    void CelebrateLevel()
    {
        var oldLevel = level;
        var newLevel = API.Role.Level;
        level = newLevel;
        if (oldLevel > 0 && newLevel != oldLevel)
            Show(
                () =>
                    API.UIService.Open<PlayerLvlUpPanelService>(
                        new PlayerLvlUpPanelService.Arguments(newLevel, oldLevel)
                    ),
                delaySeconds: SecondsAfterBattle
            );
    }

    /// <summary>
    /// Whether the main screen is ready, even if a window covers it. It isn't behind a loading screen, or while a
    /// replay is about to start.
    /// </summary>
    static bool IsSceneReady =>
        API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene
        && !API.UIService.StateDestroied<MainPanelService>()
        && API.CommonUI is { CloudLoading.Travelling: not true, Loading.IsShow: not true }
        && API.DataService.Running<ChallengeDataService>() is not { IsReplayComing: true };

    void ShowNext()
    {
        if (
            waitingCelebrations.Count == 0
            || !IsSceneReady
            || API.UIService.IsTurnTaken
            || Helper.GUI.HasPanel<BattleResultPanel>()
            || Helper.GUI.HasPanel<RewardPanel>()
            || Helper.GUI.HasPanel<WorldTreasureRewardPanel>()
        )
            return;
        // Answers to the player's own actions come first.
        var nextIndex = waitingCelebrations.FindIndex(static celebration => celebration.IsRequested);
        // The main screen is hidden while the tutorial tells a story.
        if (nextIndex < 0 && (API.UIService.IsAnyOpen || !Helper.GUI.TryGetShowPanel<MainPanel>(out _)))
            return;
        nextIndex = Math.Max(nextIndex, 0);
        if (waitingCelebrations[nextIndex].StartTime > Time.Now)
            return;
        var show = waitingCelebrations[nextIndex].Show;
        waitingCelebrations.RemoveAt(nextIndex);
        show();
    }
}
