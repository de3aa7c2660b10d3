using static Ordovan.GameLogic.UI.PlayerInfoHelper;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the player's holdings on the map and their income. Here the player can give up a holding, or change
/// their mind before it is gone.
/// </summary>
public sealed class PlayerResInfoPanelService : WindowService<PlayerResInfoPanel>
{
    /// <summary>The tab to show first.</summary>
    public sealed record Arguments(PlayerResInfoPanel.InitShowType Tab);

    readonly PlayerGridRecord landRecord = new();
    readonly ResourceRecord stockRecord = new();
    readonly LinkObjRecord linkedRecord = new();

    public List<City> CityList => Cities?.CityList ?? [];
    public List<ExtraCity> ExtraCityList => Cities?.ExtraCityList ?? [];
    static CityInfoService? Cities => API.DataService.Running<CityInfoService>();

    /// <summary>Starts the service if a tab is given.</summary>
    public override bool Start(VarStore? varStore) => varStore?.GetCount() == 1 && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(landRecord, ShowLand);
        Keep(new PersonalBuildRecord(), ShowLand);
        Keep(stockRecord, () => Shown?.InitHarvestData(stockRecord.Data));
        Keep(linkedRecord, ShowHoldings);
        Follow(RolePropertyManager.PARTCITYMAXCOUNTS, ShowLand);
        Follow(RolePropertyManager.EXTRACITYMAXCOUNTS, ShowLand);
        Listen(EventDefine.CityRecord_Change, _ => ShowHoldings());
        Listen(EventDefine.ExtraCityRecord_Change, _ => ShowHoldings());
    }

    protected override void OnPanel(PlayerResInfoPanel panel)
    {
        panel.On<LandresInfo>(CLCIK_Coord_Server, static holding =>
            API.GoToTools.GoToTile(holding.mCoordX, holding.mCoordY)
        );
        panel.On<LandresInfo>(CLICK_Abandon_Server, GiveUp);
        panel.On<LandresInfo>(CLICK_Goback_Server, CancelGivingUp);
        panel.On<LandresInfo>(CLCIK_Upgrade_Server, OpenUpgrade);
    }

    protected override void OnShown(PlayerResInfoPanel panel)
    {
        panel.InitHarvestData(stockRecord.Data);
        ShowHoldings();
        panel.ShowResGridByLocal();
    }

    void ShowHoldings()
    {
        if (Shown is not { } panel)
            return;
        panel.InitSubCityData(CityList);
        panel.InitAttachCityData(ExtraCityList);
        panel.InitOtnerData(linkedRecord.Data);
        ShowLand();
    }

    void ShowLand() => Shown?.InitLandData(landRecord.Data);

    // ---------- orders

    /// <summary>
    /// Gives up a holding, or only the building on it. Branch cities must become outposts first. The player isn't asked
    /// whether they are sure, because the list then shows a button with which they can still keep the holding.
    /// </summary>
    static void GiveUp(LandresInfo holding)
    {
        if (holding.LosesOnlyBuilding)
            Send(EstateOrders.CS_PSBUILDING_DISTORY, holding);
        else if (holding.mInfoType == LandInfoType.SubCity)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIRedeploy52")); // "Make it an outpost first, on the…"
        else if (holding.mInfoType == LandInfoType.AttachCity)
            Send(MapOrders.CS_SUB_MSG_DROP_CITY, holding);
        else
            Send(MapOrders.CS_SUB_MSG_DROP_GRID, holding);
    }

    static void CancelGivingUp(LandresInfo holding)
    {
        if (holding.LosesOnlyBuilding)
            Send(EstateOrders.CS_PSBUILDING_CANCEL_DESTORY, holding);
        else if (holding.mInfoType == LandInfoType.AttachCity)
            Send(MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY, holding);
        else
            Send(MapOrders.CS_SUB_MSG_CANCEL_DROP, holding);
    }

    static void Send(Order order, LandresInfo holding) =>
        Helper.Net.Send(order, new MapPoint { X = holding.mCoordX, Y = holding.mCoordY });

    /// <summary>Opens the window in which the building on a holding can be upgraded.</summary>
    static void OpenUpgrade(LandresInfo holding)
    {
        var x = holding.mCoordX;
        var y = holding.mCoordY;
        if (API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(x, y) is not { } building)
            return;
        API.UIService.Open<PersonalBuildUPanelSvr>(
            new PersonalBuildUPanelSvr.Arguments(new(x, y), (CityType)building.Type)
        );
    }
}
