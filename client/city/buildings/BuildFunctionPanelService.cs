using EnumFunType = Ordovan.GameLogic.Xml.Serializer.DCDialogInnerBuildKVInfo.EnumFunType;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The menu of a building. The dictionary "functions" below defines what each button does. Argument: the
/// <see cref="BuildUnit"/>.
/// </summary>
public sealed class BuildFunctionPanelService : WindowService<BuildFunctionPanel>
{
    public const int FUNC_SPEED_UP = 1;
    public const int FUNC_UPGRADE = 2;
    public const int FUNC_DETAILS = 3;

    /// <summary>Opens the window with the armies and their formations.</summary>
    public const int FUNC_ARMY = 4;

    /// <summary>Opens the window for training soldiers.</summary>
    public const int FUNC_REDIF = 5;

    /// <summary>Opens the pub.</summary>
    public const int DRUNKERY = 6;

    /// <summary>
    /// Opens the window of the player's alliance. Without an alliance, the player can look for one to join.
    /// </summary>
    public const int FUNC_EMBASSY = 7;
    public const int FUNC_TAXATION = 8;

    /// <summary>Opens the market.</summary>
    public const int FUNC_TRADE = 9;

    /// <summary>Opens the research of the academy.</summary>
    public const int FUNC_TECHLONOGY = 12;

    /// <summary>Cancels the work on the building, despite the name.</summary>
    public const int FUNC_CANLESPEEDUP = 13;

    /// <summary>Stops the training of soldiers.</summary>
    public const int FUNC_CANLERECRUIT = 14;

    /// <summary>Opens the exchange of resources.</summary>
    public const int FUNC_RESTRADE = 15;

    /// <summary>Opens the window for raising a levy.</summary>
    public const int FUNC_FORCERES = 16;

    /// <summary>Opens the list of the trained soldiers who have no army yet.</summary>
    public const int FUNC_REDIFSOURCE = 17;

    /// <summary>
    /// The icon above the advisors' hall when an officer has brought a gift. A click opens the hall, as <see
    /// cref="FUNC_HEROASSIST_APPOINT"/> in the menu does.
    /// </summary>
    public const int FUNC_HEROASSIST_GIFT = 18;

    /// <summary>Opens the advisors' hall, where the player appoints officers.</summary>
    public const int FUNC_HEROASSIST_APPOINT = 19;

    /// <summary>Opens the shipyard's list of trade houses.</summary>
    public const int FUNC_HEROASSIST_SEABORNE_TRADE = 20;

    // Not in use, because no building has these functions.
    public const int FUNC_INCREASE = 10;
    public const int FUNC_APPOINT = 11;

    /// <summary>
    /// One button of the menu: the window that it opens, or the action that it runs instead. A click on the bubble
    /// above the building always opens the window.
    /// </summary>
    sealed record Function(string Window = "")
    {
        /// <summary>The conversation that can come before the window.</summary>
        public EnumFunType? Conversation { get; init; }

        /// <summary>The function that creates the arguments for the window.</summary>
        public Func<BuildingOnPlot, object>? Arguments { get; init; }

        public Action<BuildFunctionPanelService>? RunAction { get; init; }

        /// <summary>The switch with which the server can remove the button, or null for none.</summary>
        public SWITCH_FUNCTION? Switch { get; init; }

        /// <summary>
        /// The condition for showing the button, which depends on the building's current state. Null means that there
        /// is none.
        /// </summary>
        public Func<BuildUnit, bool>? IsAvailable { get; init; }

        public VarStore? CreateArguments(BuildingOnPlot building) =>
            Arguments is null ? null : VarStores.Of(Arguments(building));

        public bool IsSwitchedOn => Switch is not { } function || API.GameFunc.GetGameFuncSate(function);
    }

    static readonly Dictionary<int, Function> functions = new()
    {
        [FUNC_SPEED_UP] = new(nameof(BuildSpeedUpPanel))
        {
            Conversation = EnumFunType.SpeedUp,
            Arguments = building => building,
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_QUICK,
            IsAvailable = unit => unit.Upgrading,
        },
        [FUNC_UPGRADE] = new(nameof(UpgradeBuildPanel))
        {
            Conversation = EnumFunType.Upgrade,
            Arguments = building => new UpgradeBuildPanelService.Arguments(building, BuildUpGrade.Upgrade),
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_LEVELUP,
            IsAvailable = unit => !unit.Upgrading,
        },
        [FUNC_CANLESPEEDUP] = new()
        {
            RunAction = menu => BuildingWindows.AskToCancel(menu.mBuildType, menu.mBuildID),
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_CANCEL,
            IsAvailable = unit => unit.Upgrading,
        },
        [FUNC_DETAILS] = new(nameof(BuildDetailsPanel))
        {
            Conversation = EnumFunType.Detail,
            Arguments = building => building,
        },
        // The window of FormationService.
        [FUNC_ARMY] = new("Formation")
        {
            Conversation = EnumFunType.Main1,
            Arguments = _ => new ArmyToEdit(BuildingWindows.CityUID, FindFirstArmy()),
        },
        [FUNC_REDIF] = new(nameof(RecruitRedifPanel))
        {
            Conversation = EnumFunType.Main1,
            Arguments = building => new RecruitRedifPanelService.Arguments(building, BuildingWindows.CityUID),
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_RECRUIT,
            IsAvailable = unit => !unit.Recruiting,
        },
        [FUNC_CANLERECRUIT] = new()
        {
            RunAction = menu => menu.AskToStopTraining(),
            IsAvailable = unit => unit.Recruiting,
        },
        [FUNC_REDIFSOURCE] = new(nameof(SoliderSourcePanel))
        {
            Conversation = EnumFunType.Main2,
            Arguments = _ => new SoliderSourcePanelService.Arguments(BuildingWindows.CityUID),
        },
        [FUNC_TAXATION] = new(nameof(FreeTaxationPanel))
        {
            Conversation = EnumFunType.Main1,
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_TAXATION,
        },
        [FUNC_FORCERES] = new(nameof(ImpressResPanel))
        {
            Conversation = EnumFunType.Main1,
            Arguments = building => new ImpressResPanelService.Arguments(building.Kind),
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_FORCE_COLLECT,
        },
        [FUNC_TRADE] = new(nameof(MarketPanel))
        {
            Conversation = EnumFunType.Main1,
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_MARKET,
        },
        [FUNC_RESTRADE] = new(nameof(ResTradePanel)) { Conversation = EnumFunType.Main2 },
        [FUNC_TECHLONOGY] = new(nameof(TechnologyPanel))
        {
            Conversation = EnumFunType.Main1,
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_SCIE_TECH,
        },
        [DRUNKERY] = new(nameof(PubRecruitPanel))
        {
            Conversation = EnumFunType.Main1,
            Switch = SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_PUB,
        },
        [FUNC_EMBASSY] = new() { RunAction = static _ => API.DataService.Running<AllianceService>()?.OpenWindow() },
        [FUNC_HEROASSIST_GIFT] = new(nameof(AssistInteractPanel)),
        [FUNC_HEROASSIST_APPOINT] = new(nameof(AssistInteractPanel)),
        [FUNC_HEROASSIST_SEABORNE_TRADE] = new(nameof(SeaborneTradePanel))
        {
            RunAction = menu => menu.OnVivuzovedTrade(),
        },
        // Not in use, because no building has these functions.
        [FUNC_INCREASE] = new()
        {
            RunAction = static _ => API.CommonUI.ShowMsgBox(API.Text.GetUIString("FunctionNotOpen")),
        },
        [FUNC_APPOINT] = new(nameof(AssistInteractPanel)),
    };

    /// <summary>Returns false if the server has switched off this function of a building.</summary>
    public static bool IsFunctionSwitchedOn(int function) =>
        functions.GetValueOrDefault(function)?.IsSwitchedOn != false;

    /// <summary>
    /// Opens the window of a building's function without the menu. Does nothing for an unknown function.
    /// </summary>
    public static void OpenWindow(int function, BuildingOnPlot building, int level)
    {
        if (functions.GetValueOrDefault(function) is { } row)
            BuildingWindows.Open(row.Window, row.CreateArguments(building), building, level, EnumFunType.Main1);
    }

    BuildUnit? mBuildUnit;
    int mBuildID;
    int mBuildType;
    int mBuildLv;

    BuildingOnPlot Building => new(mBuildType, mBuildID);

    /// <summary>Returns the plot of the building whose menu is open, or 0 if none is.</summary>
    public int GetBuildID() => mBuildID;

    /// <inheritdoc cref="BuildFunctionPanel.Covers"/>
    public bool Covers(Rect area) => Shown?.Covers(area) == true;

    public override bool Start(VarStore? varStore)
    {
        mBuildUnit = varStore?.Get<BuildUnit?>();
        if (mBuildUnit is null || MainCitySceneService.Shown is null)
            return false;
        mBuildID = mBuildUnit.GetBuildID();
        mBuildType = (int)mBuildUnit.GetBuildType();
        mBuildLv = mBuildUnit.GetLevel();
        return base.Start(varStore);
    }

    /// <summary>
    /// Updates the open menu when work or training in the building starts or ends, because that changes the buttons.
    /// </summary>
    protected override void OnStart(VarStore? varStore)
    {
        Listen<int>(EventDefine.OnBuildState_Change, kind =>
        {
            if (kind == mBuildType)
                Shown?.Fill(ListAvailableFunctions());
        });
    }

    protected override BuildFunctionPanel? ShowPanel(VarStore? varStore)
    {
        var foot = mBuildUnit!.Transform.Position - new Vector3(0, mBuildUnit.mBuildRect.Height / 2, 0);
        return Helper.GUI.ShowPanelLow<BuildFunctionPanel>(
            VarStores.Of(new BuildFunctionPanel.Arguments(foot, ListAvailableFunctions()))
        );
    }

    List<InnerCityBuildFuncInfo> ListAvailableFunctions()
    {
        var rows = new List<InnerCityBuildFuncInfo>();
        foreach (var id in BuildingWindows.Data?.GetBuildInfo(mBuildType)?.Functions ?? [])
        {
            if (!IsFunctionAvailable(id))
                continue;
            if (BuildingWindows.Data?.GetBuildFuncInfo(id) is { } row)
                rows.Add(row);
            else
                LogHelper.LogWarning("Can't find Build this Build ID is", id);
        }
        return rows;
    }

    protected override void OnPanel(BuildFunctionPanel panel) =>
        panel.On<int>(BuildFunctionPanel.OnClickItemFunc, OnFunction);

    protected override void OnStop()
    {
        mBuildID = 0;
        mBuildType = 0;
        mBuildUnit = null;
    }

    bool IsFunctionAvailable(int id)
    {
        // A building that is still under construction has no functions of its own yet.
        var isUnderConstruction = mBuildUnit!.Upgrading && mBuildUnit.GetLevel() < 1;
        if (isUnderConstruction && id is not (FUNC_SPEED_UP or FUNC_CANLESPEEDUP or FUNC_DETAILS))
            return false;
        return functions.GetValueOrDefault(id) is { IsSwitchedOn: true } function
            && function.IsAvailable?.Invoke(mBuildUnit) != false;
    }

    void OnFunction(int id)
    {
        if (functions.GetValueOrDefault(id) is { IsSwitchedOn: true } function)
            RunFunction(function);
        API.UIService.Close(this);
    }

    void RunFunction(Function function)
    {
        if (function.RunAction is not null)
        {
            function.RunAction(this);
            return;
        }
        var arguments = function.CreateArguments(Building);
        if (function.Conversation is { } conversation)
            BuildingWindows.Open(function.Window, arguments, Building, mBuildLv, conversation);
        else
            API.UIService.Open(function.Window, arguments);
    }

    /// <summary>Returns the UID of the first army of this city that has a leader, or an empty text.</summary>
    static string FindFirstArmy()
    {
        var armies = API.DataService.Running<ArmyInfoService>()?.ArmyList.Values;
        return armies?.FirstOrDefault(army => army.HasLeader && army.strCityUID == BuildingWindows.CityUID)?.strUID
            ?? "";
    }

    void AskToStopTraining()
    {
        if (
            !API.UITools.OnShowDialogue(
                BuildingWindows.GetOrderToStopTraining(mBuildType),
                mBuildType,
                mBuildLv,
                mBuildID,
                EnumFunType.Main3
            )
        )
            BuildingWindows.AskToStopTraining(mBuildType);
    }

    void OnVivuzovedTrade()
    {
        // The player's best shipyard counts, in whichever city it is. The harbours follow the same rule.
        if (API.Role.TradeShipyardLevelUpCap < SeaTrade.MinCapacity)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("tips_trade_house_error_4")); // "You need a level 2…"
        else
            BuildingWindows.Open(nameof(SeaborneTradePanel), arguments: null, Building, mBuildLv, EnumFunType.Main1);
    }
}
