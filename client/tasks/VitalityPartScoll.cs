namespace Ordovan.GameLogic.UI;

/// <summary>A daily task, and how often the player has done it today.</summary>
public sealed record VitalityPartScollData(VitalityTaskInfo Info, int Count) : IRowAbout
{
    object IRowAbout.About => Info.ID;
    public bool FinishedTask => Count >= Info.MaxCount;
}

/// <summary>The cell of a daily task, with a button that leads to it.</summary>
[Layout("VitalityPartScoll")]
public sealed class VitalityPartScoll : ScrollCellBase
{
    [Child("Title")]
    CText mTitle = null!;

    [Child("Des")]
    CText mDes = null!;

    [Child("Points")]
    CText mPoints = null!;

    [Child("Go")]
    CButton mGo = null!;

    [Child("Go/Text")]
    CText mGoText = null!;

    public override void Init()
    {
        base.Init();
        mGo.Clicked.Add(() =>
        {
            if (m_data is VitalityPartScollData task)
                GoTo(task.Info);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not VitalityPartScollData task)
            return;
        var info = task.Info;
        var isOpen = IsOpen(info);
        mTitle.text = API.Text.GetUIString(info.VitalityName, task.Count, info.MaxCount);
        mDes.text = API.Text.GetUIString(info.VitalityDes);
        mPoints.text = API.Text.GetUIString("UI_DailyActivity_11", info.Value);
        if (task.FinishedTask)
            mGoText.text = API.Text.GetUIString("UI_Vitality_Done");
        else
            // "Go there" / "Not open yet"
            mGoText.text = API.Text.GetUIString(isOpen ? "UICollect8" : "UI_HeroGPInter04");
        mGo.Interactable = !task.FinishedTask && isOpen;
        mGo.Owner.SetActive(task.FinishedTask || info.TargetPos.Length > 0);
    }

    /// <summary>
    /// Returns whether the task can be done now, which is always true for the tasks in the table. For alliance
    /// contests, the row's parameters name the contests that count.
    /// </summary>
    static bool IsOpen(VitalityTaskInfo info)
    {
        if (info.Local == LocalType.LocalOperationActivity)
            return OperationActivityService.IsAvailable((ActivityKind)Tolerant.Int(info.TargetPos));
        if (!info.TargetPos.Contains(nameof(AllianceActivityPanelService), StringComparison.Ordinal))
            return true;
        return info.Params.Exists(static contest =>
            AllianceActivityModel.IsSwitchedOn(Tolerant.Int(contest.ItemVaule))
        );
    }

    /// <summary>
    /// Takes the player to the place or the window for a daily task. Other tasks use <see cref="GoToTools"/> instead.
    /// </summary>
    static void GoTo(VitalityTaskInfo task)
    {
        var target = task.TargetPos;
        var arguments = API.UITools.ParseParams(task.Params);
        if (target.Length == 0)
            return;
        if (task.ClosesActivities || task.Local == LocalType.LocalWorld)
            API.UIService.Close<OperationActivityService>();
        switch (task.Local)
        {
            case LocalType.LocalInner or LocalType.LocalInnerOpenPanel:
                GoToPlot(target, arguments);
                break;
            case LocalType.OpenPanel:
                OpenWindow(target, arguments);
                break;
            default:
                GoToOtherPlace(task.Local, target, arguments);
                break;
        }
    }

    /// <param name="target">The number of the plot, optionally with a colon and the name of a window.</param>
    static void GoToPlot(string target, VarStore? arguments)
    {
        var parts = target.Split(':', StringSplitOptions.RemoveEmptyEntries);
        var window = parts.ElementAtOrDefault(1);
        // If the row names no window, its parameters start a dialogue with a character in the building.
        if (window is null && arguments?.GetCount() > 0)
            window = nameof(CDialogPanelService);
        API.GoToTools.GoToBuilding(
            Tolerant.Int(parts[0]),
            window is null ? null : () => OpenWindow(window, arguments),
            touch: window is null
        );
    }

    /// <summary>The challenges in the city, by the name of their window's service.</summary>
    static readonly Dictionary<string, ChallengeType> challengeKinds = new()
    {
        [nameof(NewFormationChallengePanelService)] = ChallengeType.CHALLENGE_FORMATION_NEW,
        [nameof(NewGeneralChallengePanelService)] = ChallengeType.CHALLENGE_GENERAL,
        [nameof(RankChallengePanelService)] = ChallengeType.CHALLENGE_FORMATION_RANK,
    };

    static void OpenWindow(string service, VarStore? arguments)
    {
        if (service == nameof(CDialogPanelService))
            API.GoToTools.OpenCDialogPanel(arguments);
        else if (
            challengeKinds.TryGetValue(service, out var kind)
            && API.DataService.Running<ChallengeDataService>() is { } challenges
        )
            challenges.TryOpenChallenge(challenges.GetChallengeConfInfo(kind));
        else if (!API.UIService.Open(service, arguments))
            LogHelper.LogError("Open Panel is Error! by PanelName=", service);
    }

    // ---------- not in use: kinds of tasks that the table doesn't have yet

    static void GoToOtherPlace(LocalType place, string target, VarStore? arguments)
    {
        switch (place)
        {
            case LocalType.LocalWorld:
                API.GoToTools.GoToTile(API.Role.MainCityPos, touch: true);
                break;
            case LocalType.LocalWorldOpenPanel:
                RunOnWorldMap(() => OpenWindow(target, arguments));
                break;
            case LocalType.LocalWorldTip:
                RunOnWorldMap(() => API.CommonUI.ShowSystemText(API.Text.GetUIString(target)));
                break;
            case LocalType.LocalOperationActivity:
                API.UIService.Running<OperationActivityService>()?.Select((ActivityKind)Tolerant.Int(target));
                break;
        }
    }

    /// <summary>Runs an action after the player's main city is shown on the world map.</summary>
    static void RunOnWorldMap(Action action)
    {
        var mainCity = API.Role.MainCityPos;
        if (API.Scene.CurSceneType != SceneType.MainScene)
        {
            Unsaved.Leave(() => API.CommonUI.GotoWorldScene(mainCity.x, mainCity.y, _ => action()));
            return;
        }
        API.GoToTools.GoToTile(mainCity);
        action();
    }
}
