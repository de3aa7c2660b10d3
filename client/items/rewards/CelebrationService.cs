namespace Ordovan.GameLogic.Service;

/// <summary>
/// Rewards and celebrations wait here until the player can see them: until the scene stands, and those that he did not just ask
/// for until he has closed his windows. They come one after the other.
/// </summary>
public sealed class CelebrationService : BaseService
{
    /// <summary>So long a battle's result stands over the map, and the prestige flies that it brought: both are seen first.</summary>
    public const float News = 3;

    readonly List<(Action Show, bool Asked, float From)> waiting = [];
    /// <summary>The player's; 0 until the server has said it.</summary>
    int level;

    /// <param name="asked">It answers what the player did in a window, and comes over it.</param>
    /// <param name="after">Seconds from now.</param>
    public static void Show(Action show, bool asked = false, float after = 0)
    {
        // Who opens a window in this frame comes first.
        if (API.DataService.Running<CelebrationService>() is { } celebrations) celebrations.waiting.Add((show, asked, Time.Now + after));
        else show();
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        API.UpdateFrame.Add(this, _ => Next());
        level = 0;
        // Here, as he may rise while he watches a battle.
        Follow(RolePropertyManager.LEVEL, CelebrateLevel, now: true);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        API.UpdateFrame?.Remove(this);
        waiting.Clear();
        return true;
    }

    /// <summary>A lost connection takes nothing away that the player has yet to see.</summary>
    public override bool Reset() => true;

    void CelebrateLevel()
    {
        var (before, now) = (level, API.Role.Level);
        level = now;
        if (before > 0 && now != before) Show(() => API.UIService.Open<PlayerLvlUpPanelService>(VarStores.Of(now)), after: News);
    }

    /// <summary>There is a main screen, perhaps below a window that covers it, and nothing moves in front of it.</summary>
    static bool SceneStands => API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene && !API.UIService.StateDestroied<MainPanelService>()
        && API.CommonUI is { CloudLoading.Travelling: not true, Loading.IsShow: not true }
        && API.DataService.Running<ChallengeDataService>() is not { FightComes: true };

    void Next()
    {
        if (waiting.Count == 0 || !SceneStands || API.UIService.IsTurnTaken || Helper.GUI.HasPanel<BattleResultPanel>() || Helper.GUI.HasPanel<RewardPanel>()
            || Helper.GUI.HasPanel<WorldTreasureRewardPanel>()) return;
        // What answers him comes first.
        var next = waiting.FindIndex(static celebration => celebration.Asked);
        // The guide hides the main screen while a story is told.
        if (next < 0 && (API.UIService.IsAnyOpen || !Helper.GUI.TryGetShowPanel<MainPanel>(out _))) return;
        next = Math.Max(next, 0);
        if (waiting[next].From > Time.Now) return;
        var show = waiting[next].Show;
        waiting.RemoveAt(next);
        show();
    }
}
