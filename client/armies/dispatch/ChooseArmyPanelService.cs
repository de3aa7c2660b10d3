namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for choosing an army. The first argument is the <see cref="ChooseArmyLogicBase"/> that describes the
/// march. For places where heroes learn, the second one is the name of what they learn.
/// </summary>
public sealed class ChooseArmyPanelService : WindowService<ChooseArmyPanel>
{
    /// <summary>
    /// The distance up to which an army's way is calculated at once. For others this happens when the player chooses
    /// them.
    /// </summary>
    const int Near = 200;

    readonly OnNextEnterFrameDelegate refresh;
    ChooseArmyLogicBase? mChooseArmy;

    /// <summary>The army that was sent without the confirmation window. It is refilled before it marches.</summary>
    ArmyInfo? quick;

    public ChooseArmyPanelService() => refresh = _ => ShowArmy();

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 0)
            mChooseArmy = varStore.GetObject(0) as ChooseArmyLogicBase;
        if (mChooseArmy is ChooseArmyLogicWorldMap goal)
        {
            FollowRoute(goal.TargetX, goal.TargetY);
            // Keep the list of marching armies visible beside the window.
            API.UIService.Running<MainPanelService>()?.ShowMainLeftMidPart();
            AtEnd(static () => API.UIService.Running<MainPanelService>()?.ShowPart());
        }
        Receive(ArmyAnswers.SC_SUB_MSG_ARMY_RECRUIT_MARCH, args =>
        {
            const int marches = 3;
            if (quick is { } army && args.GetInt(marches) == 0)
                ChooseArmySurePanelService.RecruitFirst(army);
            quick = null;
        });
        // Refresh once per frame only: all heroes recover at the same time, and each refresh calculates all ways again.
        Listen(EventDefine.ArmyInfoDataView_Change, _ => API.NextFrame.Next(refresh));
        Listen(EventDefine.GeneralInfoDataView_Change, _ => API.NextFrame.Next(refresh));
        AtEnd(() => API.NextFrame?.Remove(refresh));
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
        mChooseArmy?.Destroy();
        API.UIService.OpenGround<MainPanelService>(VarStores.Of(true));
    }

    void ShowArmy()
    {
        if (Shown is not { } panel || mChooseArmy is not { } logic)
            return;
        panel.ShowArmy(Rows(logic));
    }

    static List<ArmyItem> Rows(ChooseArmyLogicBase logic)
    {
        if (API.DataService.Running<ArmyInfoService>() is not { } armies)
            return [];
        var rows = new List<ArmyItem>();
        var starts = new Dictionary<IntVector2, ArmyItem>();
        var goal = new IntVector2(logic.TargetX, logic.TargetY);
        if (logic is not ChooseArmyLogicWorldMap march)
        {
            rows.AddRange(
                (armies.GetCityArmys(BuildingWindows.CityUID) ?? []).Select(army => new ArmyItem(
                    army,
                    FighterHelper.Reachable,
                    0,
                    logic
                ))
            );
            return Sorted(rows, goal);
        }
        foreach (var army in armies.GetArmyGeneralsUID())
        {
            var home = HomeOf(army);
            var row =
                home == API.Role.MainCityPos || IntVector2.Distance(home, goal) <= Near
                    ? march.Reach(army, starts.GetValueOrDefault(home))
                    : new(army, FighterHelper.Reachable, ArmyItem.Unknown, null, goal, logic);
            if (row.areaList is not null)
                starts.TryAdd(home, row);
            row.Idle = GetIdleReason(row, home, goal);
            rows.Add(row);
        }
        return Sorted(rows, goal);
    }

    /// <summary>
    /// Sorts the armies: those that can go come first, then the nearest ones, then those that are rested and free.
    /// </summary>
    static List<ArmyItem> Sorted(List<ArmyItem> rows, IntVector2 goal) =>
        [
            .. rows.OrderBy(static row => row.Idle.Length > 0)
                .ThenBy(row => IntVector2.Distance(HomeOf(row.army), goal))
                .ThenBy(static row => row.army.Status != ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL)
                .ThenBy(static row => Rank(row.army.GetMoveStatus()))
                .ThenBy(static row => row.Timer)
                .ThenByDescending(static row => row.CanReach)
                .ThenBy(static row => row.army.GetMoveStatus()),
        ];

    static IntVector2 HomeOf(ArmyInfo army) => new(army.nReturnX, army.nReturnY);

    /// <summary>Returns the sorting rank of a state. Armies that will soon be free rank like free ones.</summary>
    static int Rank(ARMY_DYNAMIC_STATUS state) =>
        state
            is ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_PRE_FIGHT
            ? 0
            : (int)state;

    /// <summary>
    /// Returns the text key of the reason why an army can't go there, or an empty string. An army can defend its own
    /// home but not march to it otherwise, and can't take goods from a fort to a city.
    /// </summary>
    static string GetIdleReason(ArmyItem row, IntVector2 home, IntVector2 goal)
    {
        if (
            row.logic?.WorldBuildInfo is { CitySort: eCitySort.MainCity or eCitySort.SubCity }
            && row.army.ArmyPos == ARMY_POS.GUILD_FORT
        )
            return "March_FromFort";
        if (row.MarchT is MarchType.PURPOSE_TYPE_Defend or MarchType.PURPOSE_TYPE_AUTO_DEFEND)
            return "";
        var tiles = WorldMapManager.Instance?.WorldTile;
        return
            tiles?.GetTileInfo(goal.x, goal.y) is { BuildId: not 0 } target
            && tiles.GetTileInfo(home.x, home.y)?.BuildId == target.BuildId
            ? "March_AtHome"
            : "";
    }

    void OnChosen(ArmyItem row)
    {
        if (mChooseArmy is not { } logic)
            return;
        if (row.Timer == ArmyItem.Unknown && logic is ChooseArmyLogicWorldMap march)
            row = march.Reach(row.army) with { Siege = row.Siege };
        if (row.CanReach != FighterHelper.Reachable && logic.MarchT != MarchType.PURPOSE_TYPE_STORM)
        {
            var inPeace =
                logic is { IsHeld: true, MarchT: MarchType.PURPOSE_TYPE_FIGHT }
                && API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() == true;
            API.CommonUI.ShowSystemText(
                API.Text.GetUIString(
                    inPeace
                        ? "ChooseArmyPanel_InPeace"
                        : (logic as ChooseArmyLogicWorldMap)?.Barrier ?? "ChooseArmyPanel_PathBlock"
                )
            );
        }
        // Transports and training need further values, which the next window provides.
        else if (
            API.Setting.QuickAttack
            && logic.MarchT is not (MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT or MarchType.PURPOSE_TYPE_TRAIN)
        )
        {
            quick = row.army;
            logic.OnSendChooseArmy(VarStores.Of(row, (int)logic.MarchT, 1));
        }
        else if (logic.MarchT == MarchType.PURPOSE_TYPE_STUDY_SINGULARTIY)
            API.UIService.Open<SingularityArmySurePanelService>(VarStores.Of(row, logic));
        else if (logic.MarchT == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT)
            API.UIService.Open<AllianceTransportPanelService>(
                VarStores.Of(logic, row, logic.WorldBuildInfo, logic.TargetX, logic.TargetY)
            );
        else
            API.UIService.Open<ChooseArmySurePanelService>(VarStores.Of(row, logic));
    }
}
