namespace Ordovan.GameLogic.Service;

/// <summary>
/// Looks ten times a second whether the player can reach what a step shows. While he cannot, nothing is in his way; the guide goes on
/// with the nearest step whose target is there, and rests when there is none.
/// </summary>
public sealed partial class GuideDataService
{
    /// <summary>Seconds without a target: then touches are free again, other steps are looked for, and the guide rests.</summary>
    const float FreeAfter = 0.5f, OthersAfter = 1.2f, LongestForPanel = 15, LongestForButton = 3;
    /// <summary>Who is led back so often without coming any farther is let go.</summary>
    const int MostFalls = 3;

    float missing, shownSeconds;
    Spot? shown;
    bool mayBegin, ofServer;
    /// <summary>The server's guide that the player has been through, or wanted to end.</summary>
    int over;
    /// <summary>How far he came in the guide that ran last, and how often he was led back since.</summary>
    (int Guide, int Step, int Falls) reached;

    /// <summary>A question waits. So does the lesson, out of its way, however long the answer takes.</summary>
    static bool Asked => Helper.GUI.GetPanel<MessagePanel>()?.IsShow() == true;
    static bool Travelling => API.CommonUI.CloudLoading?.Travelling == true || API.Connect.Block.Mending;

    void OnServiceChange(ObjectEvent e)
    {
        if (e.data?.GetString(0) is { } name && name != typeof(GuidePanelService).FullName) mayBegin = true;
    }

    void Look(VarStore? varStore)
    {
        if (!Role.Inited) return;
        if (Asked) Free();
        if (Travelling || Asked) return;
        if (mCurGuideStepInfo is { } step) Watch(step);
        else if (mayBegin && mGuideID == 0 && Hud is not null && HasGuide())
        {
            mayBegin = false;
            ShowGuide(0, false);
        }
    }

    void Watch(GuidestepInfo step)
    {
        var type = (GuideType)step.GuideType;
        if (type == GuideType.Dialogue)
        {
            if (!API.UIService.StateRunning<DialoguePanelService>()) PerformGuide();
            return;
        }
        if (type == GuideType.CreateArmy)
        {
            AwaitArmy(step);
            return;
        }
        if (type is GuideType.FightScene or GuideType.ChangeScene)
        {
            AwaitScene(type);
            return;
        }
        if (ofServer && Role.GuideID != mGuideID)
        {
            // What this one leads to is done already.
            Wait();
            mayBegin = true;
            return;
        }
        if (Find(step) is not { } spot) Miss(step);
        else if ((shownSeconds += LookSeconds) > step.DelayedTime) Show(step, spot);
    }

    /// <summary>A fight that is over, or a scene that is there, ends the step; also when it came before the step did.</summary>
    void AwaitScene(GuideType type)
    {
        var there = type == GuideType.ChangeScene || API.Scene.CurSceneType != SceneType.FightScene;
        missing = there ? missing + LookSeconds : 0;
        if (missing > FreeAfter) PerformGuide();
    }

    void Show(GuidestepInfo step, Spot spot)
    {
        missing = 0;
        Hook(step, spot);
        if (shown is { } before && before.Near(spot)) return;
        shown = spot;
        if (!API.UIService.StateRunning<GuidePanelService>()) API.UIService.OpenGround<GuidePanelService>();
        var sign = VarStores.Of(step, spot.Panel, spot.Size.Y, spot.Size.X, new Vector3(spot.Middle, 0));
        if (spot.Drag is not null) sign.Append(VarStores.Of(spot.FromSize.Y, spot.FromSize.X, new Vector3(spot.From, 0)));
        API.UIService.Running<GuidePanelService>()?.ShowGuide(sign);
    }

    void Miss(GuidestepInfo step)
    {
        missing += LookSeconds;
        if (missing < FreeAfter) return;
        Free();
        // The window that he has just opened leads on: at the first start it may wait for its pictures.
        if (Helper.GUI.IsLoading) missing = FreeAfter;
        if (missing < OthersAfter) return;
        if (reached.Falls >= MostFalls)
        {
            LetGo();
            Wait();
        }
        else if (Nearest(mGuideStep) is { } at)
        {
            reached.Falls++;
            mGuideStep = at - 1;
            PerformGuide();
        }
        else if (missing > (PanelOf(step)?.IsShow() == true ? LongestForButton : LongestForPanel))
        {
            LogHelper.LogWarning("Could not find ", step.PanelName, "(Clone)/", step.ButtonPath, " at GuideManager.RepeatGetButton()");
            reached.Falls++;
            OnEndGuide();
        }
    }

    /// <summary>The step itself, else the nearest one before it and then behind it, whose target the player can reach now.</summary>
    int? Nearest(int from)
    {
        var steps = mCurGuideInfo?.Arrays ?? [];
        for (var at = Math.Min(from, steps.Length); at > 0; at--)
            if (Find(steps[at - 1]) is not null) return at;
        for (var at = from + 1; at <= steps.Length; at++)
            if (Find(steps[at - 1]) is not null) return at;
        return null;
    }

    /// <summary>The last step that points into a window which is open now, of a guide that doesn't begin with a talk.</summary>
    int? OpenedStep()
    {
        var steps = mCurGuideInfo?.Arrays ?? [];
        if (steps is [] or [{ GuideType: (int)GuideType.Dialogue }, ..]) return null;
        var at = Array.FindLastIndex(steps, step => (GuideType)step.GuideType == GuideType.Click
            && step.PanelName is not (nameof(MainPanel) or nameof(MainCityPanel)) && Find(step) is not null);
        return at < 0 ? null : at + 1;
    }

    /// <summary>Nothing of the guide is in the player's way.</summary>
    void Free()
    {
        if (!API.UIService.StateRunning<GuidePanelService>()) return;
        Unhook();
        shown = null;
        API.UIService.Close<GuidePanelService>();
        SetCaneraAllow(true);
        Hud?.SetShowState(true);
    }

    /// <summary>No guide runs. The server's comes back when something opens, closes or arrives.</summary>
    void Wait()
    {
        EndStep();
        ClearCreatArmy();
        SetStage(false);
        API.UIService.Close<GuidePanelService>();
        SetCaneraAllow(true);
        Hud?.SetShowState(true);
        (mGuideID, mGuideStep) = (0, 0);
    }
}
