using EnumFunType = Ordovan.GameLogic.Xml.Serializer.DCDialogInnerBuildKVInfo.EnumFunType;

namespace Ordovan.GameLogic.Service;

/// <summary>The menu over a building. What its buttons do stands in one table; a button whose window is not there stays away.</summary>
public sealed class BuildFunctionPanelService : WindowService<BuildFunctionPanel>
{
    public const int FUNC_SPEED_UP = 1, FUNC_UPGRADE = 2, FUNC_DETAILS = 3, FUNC_ARMY = 4, FUNC_REDIF = 5, DRUNKERY = 6, FUNC_EMBASSY = 7, FUNC_TAXATION = 8,
        FUNC_TRADE = 9, FUNC_INCREASE = 10, FUNC_APPOINT = 11, FUNC_TECHLONOGY = 12, FUNC_CANLESPEEDUP = 13, FUNC_CANLERECRUIT = 14, FUNC_RESTRADE = 15,
        FUNC_FORCERES = 16, FUNC_REDIFSOURCE = 17, FUNC_HEROASSIST_GIFT = 18, FUNC_HEROASSIST_APPOINT = 19, FUNC_HEROASSIST_SEABORNE_TRADE = 20;

    const int TradeHouse = 55, TradeHouseLevel = 2, CancelRecruits = 2;

    /// <param name="Talk">The conversation that may come first.</param>
    /// <param name="Arguments">What the window is told.</param>
    /// <param name="Shows">In which state of the building there is such a button.</param>
    sealed record Function(string Window, EnumFunType? Talk = null, Func<BuildFunctionPanelService, VarStore?>? Arguments = null,
        SWITCH_FUNCTION Switch = 0, Func<BuildUnit, bool>? Shows = null, Action<BuildFunctionPanelService>? Act = null);

    static readonly Dictionary<int, Function> functions = new()
    {
        [FUNC_SPEED_UP] = new("BuildSpeedUpPanel", EnumFunType.SpeedUp, s => VarStores.Of(s.mBuildType, s.mBuildID), SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_QUICK, unit => unit.Upgrading),
        [FUNC_UPGRADE] = new("UpgradeBuildPanel", EnumFunType.Upgrade, s => VarStores.Of(s.mBuildType, s.mBuildID, BuildUpGrade.Upgrade), SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_LEVELUP, unit => !unit.Upgrading),
        [FUNC_DETAILS] = new("BuildDetailsPanel", EnumFunType.Detail, s => VarStores.Of(s.mBuildType, s.mBuildID)),
        [FUNC_ARMY] = new("Formation", EnumFunType.Main1, s => VarStores.Of(BuildingWindows.CityUID, s.FirstArmy())),
        [FUNC_REDIF] = new("RecruitRedifPanel", EnumFunType.Main1, s => VarStores.Of(s.mBuildType, s.mBuildID, BuildingWindows.CityUID, BuildingWindows.Data?.GetVirtualCityObject()), SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_RECRUIT, unit => !unit.Recruiting),
        [DRUNKERY] = new("PubRecruitPanel", EnumFunType.Main1),
        [FUNC_EMBASSY] = new("AlliancePanel"),
        [FUNC_TAXATION] = new("FreeTaxationPanel", EnumFunType.Main1, s => VarStores.Of(s.mBuildType, s.mBuildID), SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_TAXATION),
        [FUNC_TRADE] = new("MarketPanel", EnumFunType.Main1, s => VarStores.Of(FUNC_TRADE, s.mBuildType, s.mBuildID), SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_MARKET),
        [FUNC_TECHLONOGY] = new("TechnologyPanel", EnumFunType.Main1, s => VarStores.Of(FUNC_TECHLONOGY, s.mBuildType, s.mBuildID), SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_SCIE_TECH),
        [FUNC_CANLESPEEDUP] = new("", Switch: SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_CANCEL, Shows: unit => unit.Upgrading, Act: s => BuildingWindows.AskToCancel(s.mBuildType, s.mBuildID)),
        [FUNC_CANLERECRUIT] = new("", Shows: unit => unit.Recruiting, Act: s => s.AskToStopRecruits()),
        [FUNC_RESTRADE] = new("ResTradePanel", EnumFunType.Main2, _ => VarStores.Of(FUNC_RESTRADE)),
        [FUNC_FORCERES] = new("ImpressResPanel", EnumFunType.Main1, s => VarStores.Of(s.mBuildType), SWITCH_FUNCTION.SWITCH_FUNCTION_FORCE_COLLECT),
        [FUNC_REDIFSOURCE] = new("SoliderSourcePanel", EnumFunType.Main2, _ => VarStores.Of(BuildingWindows.CityUID)),
        [FUNC_HEROASSIST_GIFT] = new("AssistInteractPanel"),
        [FUNC_HEROASSIST_APPOINT] = new("AssistInteractPanel"),
        [FUNC_HEROASSIST_SEABORNE_TRADE] = new("SeaborneTradePanel", Act: s => s.OnVivuzovedTrade()),
    };

    BuildUnit? mBuildUnit;
    int mBuildID, mBuildType, mBuildLv;

    /// <summary>The plot of the building whose menu is open.</summary>
    public int GetBuildID() => mBuildID;

    public override bool Start(VarStore? varStore)
    {
        mBuildUnit = varStore?.GetCount() > 0 ? varStore.GetObject(0) as BuildUnit : null;
        if (mBuildUnit is null || MainCitySceneService.Shown is null) return false;
        (mBuildID, mBuildType, mBuildLv) = (mBuildUnit.GetBuildID(), (int)mBuildUnit.GetBuildType(), mBuildUnit.GetLevel());
        return base.Start(varStore);
    }

    protected override BuildFunctionPanel? ShowPanel(VarStore? varStore)
    {
        var rows = new List<InnerCityBuildFuncInfo>();
        foreach (var id in BuildingWindows.Data?.GetBuildInfo(mBuildType)?.Functions ?? [])
            if (!IsOffered(id)) continue;
            else if (BuildingWindows.Data?.GetBuildFuncInfo(id) is { } row) rows.Add(row);
            else LogHelper.LogWarning("Can't find Build this Build ID is", id);
        return Helper.GUI.ShowPanelLow<BuildFunctionPanel>(VarStores.Of(mBuildUnit!.Transform.Position - new Vector3(0, mBuildUnit.mBuildRect.Height / 2, 0), rows));
    }

    protected override void OnPanel(BuildFunctionPanel panel) => panel.AddEventListener(BuildFunctionPanel.OnClickItemFunc, OnFunction);

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        (mBuildID, mBuildType, mBuildUnit) = (0, 0, null);
        return true;
    }

    bool IsOffered(int id) => functions.GetValueOrDefault(id) is { } function && function.Shows?.Invoke(mBuildUnit!) != false
        && (function.Switch == 0 || API.GameFunc.GetGameFuncSate(function.Switch)) && (function.Window == "" || BuildingWindows.Exists(function.Window));

    void OnFunction(BubbleEventBase e)
    {
        if ((e as BubbleEvent)?.data is { } args && functions.GetValueOrDefault(args.GetInt(0)) is { } function
            && (function.Switch == 0 || API.GameFunc.GetGameFuncSate(function.Switch)))
        {
            if (function.Act is { } act) act(this);
            else if (function.Talk is { } talk) BuildingWindows.Open(function.Window, function.Arguments?.Invoke(this), mBuildType, mBuildLv, mBuildID, talk);
            else API.UIService.Open(function.Window, function.Arguments?.Invoke(this));
        }
        API.UIService.Close(this);
    }

    string FirstArmy() => API.DataService.Get<ArmyInfoService>()?.ArmyList.Values.FirstOrDefault(army => army.generalUID.Length > 0 && army.strCityUID == BuildingWindows.CityUID)?.strUID ?? "";

    void AskToStopRecruits()
    {
        var request = VarStores.Of(CancelRecruits, mBuildType, BuildingWindows.CityUID);
        if (!API.UITools.OnShowDialogue(request, mBuildType, mBuildLv, mBuildID, EnumFunType.Main3))
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UICanleRecruit"), MessageBoxType.OK_CANCEL, _ => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_REDIF, request));
    }

    void OnVivuzovedTrade()
    {
        if (BuildingWindows.Data?.GetSBuildingInfo(TradeHouse) is not { } house) return;
        if (house.mBuildLevel < TradeHouseLevel) API.CommonUI.ShowSystemText(API.Text.GetSysString("tips_trade_house_error_4"));
        else BuildingWindows.Open("SeaborneTradePanel", null, mBuildType, mBuildLv, mBuildID, EnumFunType.Main1);
    }
}
