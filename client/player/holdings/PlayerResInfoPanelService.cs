/*
 * Connects the window of the player's holdings to the data services and the server. It has no data
 * of its own: the lists are read from the other services' records, and callbacks on those records
 * refill the window. Clicks in the window become orders to the server to abandon something or to
 * cancel that, or a jump to a place on the map. The server's answer returns through
 * OnSceneHandler, which refreshes one entry if it can find it and may otherwise rebuild a list.
 */
using static Ordovan.GameLogic.UI.PlayerInfoHelper;

namespace Ordovan.GameLogic.Service;

/// <summary>Everything that the player holds on the map, and what it brings. The one argument chooses the view to begin with.</summary>
public sealed class PlayerResInfoPanelService : WindowService<PlayerResInfoPanel>
{
    /// <summary>
    /// These numbers go out as the first value of an order and come back at index 2 of the server's
    /// answer, so both directions depend on them.
    /// </summary>
    const int CS_SUB_MSG_DROP_GRID = 8, CS_SUB_MSG_CANCEL_DROP = 9, CS_SUB_MSG_DROP_CITY = 10, CS_SUB_MSG_CANCEL_DROP_CITY = 11;

    public List<ResourceInfo>? ResHarverstList => API.DataService.Get<PlayerResDataService>()?.mResRecord?.Data;
    public List<PlayerGridInfo>? PlayerGridList => Land?.Data;
    public List<City> CityList => Cities?.CityList ?? [];
    public List<ExtraCity> ExtraCityList => Cities?.ExtraCityList ?? [];

    /// <summary>
    /// These four are looked up on each use, so they follow a record that its service has replaced,
    /// and are null while there is none.
    /// </summary>
    static PlayerGridRecord? Land => API.DataService.Get<PlayerGridInfoService>()?.mPlayerGridRecord;
    static ResourceRecord? Stocks => API.DataService.Get<PlayerResDataService>()?.mResRecord;
    static PersonalBuildRecord? Buildings => API.DataService.Get<PersonalBuildDataService>()?.perBuildRecord;
    static CityInfoService? Cities => API.DataService.Get<CityInfoService>();

    /// <summary>
    /// Needs exactly one argument. A null store is refused too, because null is not equal to 1, so
    /// Start(null) returns false.
    /// </summary>
    public override bool Start(VarStore? varStore) => varStore?.GetCount() == 1 && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        // These records belong to other services, so the callbacks stay on them until Stop takes
        // them off.
        Land?.RegistCallback(OnPlayerGridRecordChange);
        Buildings?.RegistCallback(OnSelfPersonalRecordChange);
        Stocks?.RegistCallback(OnPlayerResRescordChange);
        Listen(EventDefine.CityRecord_Change, _ => ShowHoldings());
        Listen(EventDefine.ExtraCityRecord_Change, _ => ShowHoldings());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, OnSceneHandler);
    }

    protected override void OnPanel(PlayerResInfoPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, OnShowPanel);
        On(CLCIK_Coord_Server, ClickCoordEvent);
        // The clicked entry brings its coordinates at 0 and 1, and at 2 whether it is a land tile
        // (true) or a city (false). For a tile at (10, 20) the order is 8, 10, 20; for a city
        // there it is 10, 10, 20.
        On(CLICK_Abandon_Server, static data => Send(data, data.GetBool(2) ? CS_SUB_MSG_DROP_GRID : CS_SUB_MSG_DROP_CITY));
        On(CLICK_Goback_Server, static data => Send(data, data.GetBool(2) ? CS_SUB_MSG_CANCEL_DROP : CS_SUB_MSG_CANCEL_DROP_CITY));
        On(CLICK_GancelDropPersonalBuild_Server, static data => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING,
            VarStores.Of(PersonalBuildDataService.CS_PSBUILDING_CANCEL_DESTORY, data.GetInt(0), data.GetInt(1))));

        void On(int what, Action<VarStore> act) => panel.On(what, data => act(data));
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        Land?.UnRegistCallback(OnPlayerGridRecordChange);
        Buildings?.UnRegistCallback(OnSelfPersonalRecordChange);
        Stocks?.UnRegistCallback(OnPlayerResRescordChange);
        return true;
    }

    static void Send(VarStore data, int what) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, VarStores.Of(what, data.GetInt(0), data.GetInt(1)));

    void OnShowPanel(BubbleEventBase? e)
    {
        mPanel?.InitHarvestData(ResHarverstList);
        ShowHoldings();
        mPanel?.ShowResGridByLocal();
    }

    void ShowHoldings()
    {
        if (mPanel is not { } panel) return;
        panel.InitSubCityData(CityList);
        panel.InitAttachCityData(ExtraCityList);
        panel.InitOtnerData(Cities?.LinkObjList);
        panel.InitLandData(PlayerGridList);
    }

    /// <summary>Closes the windows above the map and shows the place, which may be a change of scene away.</summary>
    void ClickCoordEvent(VarStore data)
    {
        // Read before the windows close, since the jump may come much later.
        var (x, y) = (data.GetInt(0), data.GetInt(1));
        API.UIService.Close<PlayerResInfoPanelService>();
        API.UIService.Close<LordPanelService>();
        if (API.Scene.CurSceneType == SceneType.MainScene)
        {
            GoTo();
            return;
        }
        // From another scene the world opens at the main city first. The jump to the chosen place
        // waits for the event that the effect has finished.
        var home = API.Role.MainCityPos;
        API.CommonUI.GotoWorldScene(home.x, home.y);
        API.Event.Add(EventDefine.OnEffectPlayCompleteReverse, OnEffectPlayCompleteReverse);

        void OnEffectPlayCompleteReverse(ObjectEvent _)
        {
            // Removes itself, so that one click causes one jump; otherwise each later end of the
            // effect would move the map to this place again.
            API.Event.Remove(EventDefine.OnEffectPlayCompleteReverse, OnEffectPlayCompleteReverse);
            GoTo();
        }
        void GoTo() => WorldMapManager.Instance.OnWorldMapGotoPos(x, y, true, false, 0, 0);
    }

    void OnSceneHandler(VarStore args)
    {
        var (x, y) = (args.GetInt(3), args.GetInt(4));
        if (mPanel is not { } panel) return;
        switch (args.GetInt(2))
        {
            // The condition applies to both orders. If the tile isn't in the player's list, a
            // cancelled drop goes on to the next case and rebuilds the list, while a drop matches
            // nothing and is ignored.
            case CS_SUB_MSG_DROP_GRID or CS_SUB_MSG_CANCEL_DROP when PlayerGridList?.Find(tile => tile.EqualCoord(x, y)) is { } tile:
                panel.RefreshAbandonTimeData(tile);
                panel.RefreshAbandonTime(x, y);
                break;
            case CS_SUB_MSG_CANCEL_DROP:
                panel.InitLandData(PlayerGridList);
                break;
            // The same pattern for outlying cities: a found city is refreshed alone, and only a
            // cancelled drop has the fallback that rebuilds the lists.
            case CS_SUB_MSG_DROP_CITY or CS_SUB_MSG_CANCEL_DROP_CITY when ExtraCityList.Find(city => city.PosX == x && city.PosY == y) is { } outpost:
                // RefreshAbandonTimeData gets the city as a land entry, marked as AttachCity.
                panel.RefreshAbandonTimeData(new LandresInfo { mInfoType = LandInfoType.AttachCity, mCoordX = x, mCoordY = y, mAbandonTime = outpost.Abandon });
                panel.RefreshAbandonTime(x, y);
                break;
            case CS_SUB_MSG_CANCEL_DROP_CITY:
                panel.InitAttachCityData(ExtraCityList);
                panel.InitLandData(PlayerGridList);
                break;
        }
    }

    void OnPlayerGridRecordChange(RecordMode mode, Record<PlayerGridInfo> record, PlayerGridInfo? item, int row)
    {
        // Updates of a tile don't rebuild the list; a changed abandon time is shown by
        // OnSceneHandler.
        if (mode is RecordMode.ADD or RecordMode.REMOVE) mPanel?.InitLandData(PlayerGridList);
    }

    void OnPlayerResRescordChange(RecordMode mode, Record<ResourceInfo> record, ResourceInfo? item, int row) => mPanel?.InitHarvestData(ResHarverstList);
    /// <summary>
    /// The player's buildings have no list of their own here, so a change to them refills the land
    /// list.
    /// </summary>
    void OnSelfPersonalRecordChange(RecordMode mode, Record<PersonalBuildRecordData> record, PersonalBuildRecordData? item, int row) => mPanel?.InitLandData(PlayerGridList);
}
