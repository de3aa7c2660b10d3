namespace Ordovan.GameLogic.Service;

/// <summary>The window in which the player chooses the army for a march.</summary>
public sealed partial class ChooseArmyPanelService : WindowService<ChooseArmyPanel>
{
    /// <param name="Plan">The plan of the march.</param>
    /// <param name="Lesson">The text key of what heroes can learn at the target; empty for other places.</param>
    public sealed record Arguments(MarchPlan Plan, string Lesson = "");

    /// <summary>
    /// The largest distance, in tiles, at which the route of an army outside the main city is calculated for the list.
    /// For armies farther away this happens when the player chooses them.
    /// </summary>
    const int MaxCalculatedDistance = 200;

    MarchPlan? plan;

    /// <summary>
    /// Whether the main screen is hidden for as long as the window is open, except for the list of marching armies.
    /// </summary>
    public bool HidesMainScreen => plan is MapMarch or RegionAttack;

    /// <summary>
    /// The army that was sent without the confirmation window, until the server has answered. It is refilled before it
    /// marches.
    /// </summary>
    ArmyItem? quicklySent;

    protected override void OnStart(VarStore? varStore)
    {
        plan = varStore?.Get<Arguments>()?.Plan;
        if (plan is MapMarch march)
            FollowRoute(march.TargetX, march.TargetY);
        if (HidesMainScreen)
        {
            API.UIService.Running<MainPanelService>()?.ShowMainLeftMidPart();
            AtEnd(static () => API.UIService.Running<MainPanelService>()?.ShowPart());
        }
        Receive<bool>(ArmyAnswers.SC_SUB_MSG_ARMY_RECRUIT_MARCH, hasSetOut =>
        {
            if (quicklySent is { } row && !hasSetOut)
                ChooseArmySurePanelService.OpenForUnfilled(row);
            quicklySent = null;
        });
        // All heroes recover at the same time, and each refresh calculates all routes again.
        ListenToAll(
            OncePerFrame(ShowArmy),
            EventDefine.ArmyInfoDataView_Change,
            EventDefine.GeneralInfoDataView_Change
        );
    }

    protected override void OnPanel(ChooseArmyPanel panel)
    {
        panel.On<ArmyItem>(ChooseArmyPanel.CLICK_SHOWARMYGENERAL, OnChosen);
        panel.On(ChooseArmyPanel.CLICK_CREATE_ARMY, static () => API.UIService.Open<ArmyPanelService>());
    }

    protected override void OnShown(ChooseArmyPanel panel) => ShowArmy();

    protected override void OnClose(BubbleEventBase e)
    {
        base.OnClose(e);
        API.UIService.OpenGround<MainPanelService>();
    }

    void ShowArmy()
    {
        if (Shown is not { } panel || plan is null)
            return;
        if (API.DataService.Running<ArmyInfoService>() is not { } armies)
            panel.ShowArmy([]);
        else if (plan is MapMarch march)
            panel.ShowArmy(CreateRowsOnMap(march, armies));
        else
            panel.ShowArmy(CreateRowsInCity(plan, armies));
    }

    static List<ArmyItem> CreateRowsInCity(MarchPlan plan, ArmyInfoService armies)
    {
        var atHome = armies.GetCityArmys(BuildingWindows.CityUID);
        return SortRows(atHome.Select(army => ArmyItem.InsideCity(army, plan)), new(plan.TargetX, plan.TargetY));
    }

    static List<ArmyItem> CreateRowsOnMap(MapMarch march, ArmyInfoService armies)
    {
        var target = new IntVector2(march.TargetX, march.TargetY);
        var rows = new List<ArmyItem>();
        var rowsByHome = new Dictionary<IntVector2, ArmyItem>();
        foreach (var army in armies.GetArmies())
        {
            var home = GetHome(army);
            var isNear = home == API.Role.MainCityPos || IntVector2.Distance(home, target) <= MaxCalculatedDistance;
            var row = isNear
                ? march.PlanRoute(army, rowsByHome.GetValueOrDefault(home))
                : new(army, MarchWay.Unknown, target, march);
            if (row.Way.Route is not null)
                rowsByHome.TryAdd(home, row);
            row.UnavailableReason = GetUnavailableReason(row, home, target);
            rows.Add(row);
        }
        return SortRows(rows, target);
    }

    /// <summary>
    /// Sorts the armies by their distance from the target. Those with the same home are sorted by their state, and
    /// those that can't go because of their home come last.
    /// </summary>
    static List<ArmyItem> SortRows(IEnumerable<ArmyItem> rows, IntVector2 target) =>
        [
            .. rows.OrderBy(static row => row.UnavailableReason.Length > 0)
                .ThenBy(row => IntVector2.Distance(GetHome(row.army), target))
                .ThenBy(static row => row.army.Status != ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL)
                .ThenBy(static row => GetRank(row.army.GetMoveStatus()))
                .ThenBy(static row => row.Way.Seconds)
                .ThenByDescending(static row => row.Way.Reach)
                .ThenBy(static row => row.army.GetMoveStatus()),
        ];

    static IntVector2 GetHome(ArmyInfo army) => new(army.nReturnX, army.nReturnY);

    /// <summary>
    /// Returns the position of a state when armies are sorted. Armies that are marching or about to fight rank like
    /// idle ones.
    /// </summary>
    static int GetRank(ARMY_DYNAMIC_STATUS state) =>
        state
            is ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_PRE_FIGHT
            ? 0
            : (int)state;

    /// <summary>
    /// Returns the text key of the reason why an army can't go to the target, or an empty string. An army can defend
    /// its own home but not march to it otherwise.
    /// </summary>
    static string GetUnavailableReason(ArmyItem row, IntVector2 home, IntVector2 target)
    {
        // Only transports have a WorldBuildInfo.
        var bringsGoodsToPlayer = row.Plan.WorldBuildInfo is { CitySort: eCitySort.MainCity or eCitySort.SubCity };
        if (!Goods.CanBring(row.army.ArmyPos, bringsGoodsToPlayer))
            return MarchRefusals.LivesInFort;
        if (StandingOrderKind.MarchFor(row.MarchT) == MarchType.PURPOSE_TYPE_Defend)
            return "";
        var tiles = WorldMapManager.Instance?.WorldTile;
        var isAtHome =
            tiles?.GetTileInfo(target.x, target.y) is { BuildId: not 0 } targetTile
            && tiles.GetTileInfo(home.x, home.y)?.BuildId == targetTile.BuildId;
        return isAtHome ? MarchRefusals.AtHome : "";
    }

    void OnChosen(ArmyItem row)
    {
        var plan = row.Plan;
        if (row.Way == MarchWay.Unknown && plan is MapMarch march)
            row = march.PlanRoute(row.army);
        // If an army can't reach the place that it is to storm, MapMarch.Send shows the message later.
        if (!row.Way.IsOpen && plan.MarchT != MarchType.PURPOSE_TYPE_STORM)
        {
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(GetBarrier(plan)));
            return;
        }
        // Transports and training can't skip the next window, because it decides on the goods and the number of rounds.
        var isComplete = plan.MarchT is not (MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT or MarchType.PURPOSE_TYPE_TRAIN);
        if (API.Setting.QuickAttack && isComplete)
        {
            quicklySent = row;
            plan.Send(new(row, Refill: true));
        }
        else if (plan.MarchT == MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY)
            API.UIService.Open<SingularityArmySurePanelService>(row);
        else if (plan.MarchT == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT)
            API.UIService.Open<AllianceTransportPanelService>(row);
        else
            API.UIService.Open<ChooseArmySurePanelService>(new ChooseArmySurePanelService.Arguments(row));
    }

    /// <summary>Returns the text key of the reason why an army can't reach the target.</summary>
    static string GetBarrier(MarchPlan plan)
    {
        var inPeace = API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() == true;
        if (inPeace && plan is { IsHeld: true, MarchT: MarchType.PURPOSE_TYPE_FIGHT })
            return "ChooseArmyPanel_InPeace";
        return plan.BlockedReason;
    }
}
