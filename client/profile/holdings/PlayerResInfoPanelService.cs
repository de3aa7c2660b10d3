using static Ordovan.GameLogic.UI.PlayerInfoHelper;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the player's holdings on the map and their income. Its only argument is the tab to show first.
/// </summary>
public sealed class PlayerResInfoPanelService : WindowService<PlayerResInfoPanel>
{
    readonly PlayerGridRecord land = new();
    readonly ResourceRecord stocks = new();
    readonly LinkObjRecord others = new();

    public List<City> CityList => Cities?.CityList ?? [];
    public List<ExtraCity> ExtraCityList => Cities?.ExtraCityList ?? [];

    static CityInfoService? Cities => API.DataService.Get<CityInfoService>();

    public override bool Start(VarStore? varStore) => varStore?.GetCount() == 1 && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(land, ShowLand);
        Keep(new PersonalBuildRecord(), ShowLand);
        Keep(stocks, () => Shown?.InitHarvestData(stocks.Data));
        Keep(others, ShowHoldings);
        foreach (var limit in (string[])[RolePropertyManager.PARTCITYMAXCOUNTS, RolePropertyManager.EXTRACITYMAXCOUNTS])
            Follow(limit, ShowLand);
        Listen(EventDefine.CityRecord_Change, _ => ShowHoldings());
        Listen(EventDefine.ExtraCityRecord_Change, _ => ShowHoldings());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, OnSceneHandler);
    }

    protected override void OnPanel(PlayerResInfoPanel panel)
    {
        panel.On(CLCIK_Coord_Server, static data => API.GoToTools.GoToTile(data.GetInt(0), data.GetInt(1)));
        panel.On(CLICK_Abandon_Server, static data =>
            Send(data, data.GetBool(2) ? MapOrders.CS_SUB_MSG_DROP_GRID : MapOrders.CS_SUB_MSG_DROP_CITY)
        );
        panel.On(CLICK_Goback_Server, static data =>
            Send(data, data.GetBool(2) ? MapOrders.CS_SUB_MSG_CANCEL_DROP : MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY)
        );
        panel.On(CLICK_GancelDropPersonalBuild_Server, static data =>
            Helper.Net.Send(EstateOrders.CS_PSBUILDING_CANCEL_DESTORY, data.GetInt(0), data.GetInt(1))
        );
    }

    protected override void OnShown(PlayerResInfoPanel panel)
    {
        panel.InitHarvestData(stocks.Data);
        ShowHoldings();
        panel.ShowResGridByLocal();
    }

    static void Send(VarStore data, MapOrders what) => Helper.Net.Send(what, data.GetInt(0), data.GetInt(1));

    void ShowHoldings()
    {
        if (mPanel is not { } panel)
            return;
        panel.InitSubCityData(CityList);
        panel.InitAttachCityData(ExtraCityList);
        panel.InitOtnerData(others.Data);
        ShowLand();
    }

    void ShowLand() => Shown?.InitLandData(land.Data);

    void OnSceneHandler(VarStore args)
    {
        var x = args.GetInt(3);
        var y = args.GetInt(4);
        if (mPanel is not { } panel)
            return;
        switch ((MapAnswers)args.GetInt(2))
        {
            case MapAnswers.SC_SUB_MSG_DROP_GRID
            or MapAnswers.SC_SUB_MSG_CANCEL_DROP when land.Data.Find(tile => tile.EqualCoord(x, y)) is { } tile:
                panel.RefreshAbandonTimeData(tile);
                panel.RefreshAbandonTime(x, y);
                break;
            case MapAnswers.SC_SUB_MSG_CANCEL_DROP:
                ShowLand();
                break;
            case MapAnswers.SC_SUB_MSG_DROP_CITY
            or MapAnswers.SC_SUB_MSG_CANCEL_DROP_CITY
                when ExtraCityList.Find(city => city.PosX == x && city.PosY == y) is { } outpost:
                panel.RefreshAbandonTimeData(
                    new LandresInfo
                    {
                        mInfoType = LandInfoType.AttachCity,
                        mCoordX = x,
                        mCoordY = y,
                        mAbandonTime = outpost.Abandon,
                    }
                );
                panel.RefreshAbandonTime(x, y);
                break;
            case MapAnswers.SC_SUB_MSG_CANCEL_DROP_CITY:
                panel.InitAttachCityData(ExtraCityList);
                ShowLand();
                break;
        }
    }
}
