namespace Ordovan.GameLogic.Service;

/// <summary>
/// Rewards and celebrations wait here until the player can see them: until the scene stands, and those that he did not just ask
/// for until he has closed his windows. They come one after the other.
/// </summary>
public sealed class CelebrationService : BaseService
{
    readonly List<(Action Show, bool Asked)> waiting = [];

    /// <param name="asked">It answers what the player did in a window, and comes over it.</param>
    public static void Show(Action show, bool asked = false)
    {
        // Who opens a window in this frame comes first.
        if (API.DataService.Running<CelebrationService>() is { } celebrations) celebrations.waiting.Add((show, asked));
        else show();
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        API.UpdateFrame.Add(this, _ => Next());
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

    /// <summary>There is a main screen, perhaps below a window that covers it, and nothing moves in front of it.</summary>
    static bool SceneStands => API.Scene.CurSceneType is SceneType.MainScene or SceneType.MainCityScene && !API.UIService.StateDestroied<MainPanelService>()
        && API.CommonUI is { CloudLoading.Travelling: not true, Loading.IsShow: not true }
        && API.DataService.Running<ChallengeDataService>() is not { FightComes: true };

    void Next()
    {
        if (waiting.Count == 0 || !SceneStands || Helper.GUI.HasPanel<BattleResultPanel>() || Helper.GUI.HasPanel<RewardPanel>()
            || Helper.GUI.HasPanel<WorldTreasureRewardPanel>()) return;
        var next = API.UIService.IsAnyOpen ? waiting.FindIndex(static celebration => celebration.Asked) : 0;
        if (next < 0) return;
        var show = waiting[next].Show;
        waiting.RemoveAt(next);
        show();
    }
}
