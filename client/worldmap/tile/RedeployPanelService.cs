using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The card that shows what a tile of the map is, and what the player can order there. Its arguments: the tile's record
/// and the tile. A click on another tile only moves the window.
/// </summary>
public sealed class RedeployPanelService : WindowService<RedeployPanel>
{
    const int OfOwnCity = 2;
    const int OfMember = 1;

    readonly PlayerGridRecord land = new();
    readonly PersonalBuildRecord estates = new();
    TileInfo? mTileInfo;

    /// <summary>The city that the player wants to rename.</summary>
    string renamed = "";

    /// <summary>The city for which the player last asked for a truce, or ended one.</summary>
    IntVector2 truceCity;

    protected override RedeployPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelLowest<RedeployPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        mTileInfo = varStore?.GetObject(0) as TileInfo;
        Keep(land, ShowLand);
        // Update the commands, because a building that is about to be torn down can still be kept.
        Keep(estates, ShowLand);
        Listen(EventDefine.CityRecord_Change, _ => ShowLand());
        Listen(EventDefine.ExtraCityRecord_Change, _ => ShowLand());
        // Request the details again, because from a certain moment on everybody on the island can fight.
        Receive(ServerMsgDefine.ISLAND_MSG.SERVER_CUSTOMMSG_ISLAND_SERVIVE, _ => Shown?.RefreshDetails());
        // Request the details again when the ruins open or close while the player looks at a town.
        var open = RuinsBattleDataService.CanStillJoin;
        Listen(EventDefine.RuinsBattleOpenEvent, _ =>
        {
            if (RuinsBattleDataService.CanStillJoin == open)
                return;
            open = !open;
            Shown?.RefreshDetails();
        });
        // Update the commands when a fleet has left or entered the harbour.
        Listen(EventDefine.ArmiesOnTile_Change, _ =>
        {
            if (Shown?.IsHarbour == true)
                ShowLand();
        });
        // The card requests this when it opens. After a reconnect it must do so again, because all answers have been
        // forgotten.
        Action ask = () => Shown?.RequestPlaceInfo();
        API.Role.Back.Add(ask);
        AtEnd(() => API.Role?.Back.Remove(ask));
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_SUBCITY_NAME_CHANGE, OnChangeNameHandler);
        Receive<CatapultState>(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT, catapult => Shown?.OnCatapult(catapult));
        // The catapult has thrown a stone and must be loaded again.
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT_RESULT, _ => Shown?.RequestWarInfo());
        Receive<ReleaseChoice>(MapAnswers.SC_SUB_MSG_FORCEFULLY_DECLARE_QUERY, decision => Shown?.OnLeft(decision));
        Receive<TreasureHuntCounts>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE, counts =>
            Shown?.OnOrders(counts.Orders)
        );
        Receive(MapAnswers.SC_SUB_MSG_INIT_AVOID_WAR, _ => OnTruce(hasBegun: true));
        Receive(MapAnswers.SC_SUB_MSG_CANCEL_INIT_AVOID_WAR, _ => OnTruce(hasBegun: false));
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT_INFO, args => Shown?.OnHasWarFort(args));
        // Update the lines when the effects on a war fort or a beacon have arrived.
        foreach (
            var answer in (int[])[ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT, ServerMsgDefine.SERVER_CUSTOMMSG_WAR_WARN]
        )
            Receive(answer, _ => Shown?.ShowTips());
        if (API.DataService.Running<StratagemDataService>() is { } stratagems)
        {
            stratagems.Changed.Add(OnStratagems);
            AtEnd(() => stratagems.Changed.Remove(OnStratagems));
        }
    }

    /// <summary>Shows a new or ended truce at once, because the map receives it a moment later.</summary>
    void OnTruce(bool hasBegun)
    {
        if (WorldMapManager.Instance.WorldBuild.GetBuildInfo(truceCity.x, truceCity.y) is not { } city)
            return;
        (city.AvoidState, city.AvoidWarTime) = hasBegun
            ? (AvoidWarState.AVOID_WAR_MANUAL, GameTime.GetServerTimestamp + Truces.Length)
            : default;
        ShowLand();
    }

    public void ShowLand() => Shown?.ShowLand(land.Data);

    void OnStratagems() => Shown?.OnStratagems();

    protected override void OnPanel(RedeployPanel panel)
    {
        panel.On<ChooseArmyLogicWorldMap>(RedeployPanel.CLICK_CHUZHEN, plan =>
        {
            API.UIService.Open<ChooseArmyPanelService>(new ChooseArmyPanelService.Arguments(plan));
            API.UIService.Close(this);
        });
        panel.On(RedeployPanel.CLICK_MAINCITY, static place =>
        {
            if (
                API.DataService.Running<CityInfoService>()?.GetCityByPos(place.GetInt(0), place.GetInt(1))
                is not { } city
            )
                return;
            var keep = API.Text.GetGameConfigString(city.nMainCity ? "MainCityCastlePos" : "SubCityCastlePos");
            API.CommonUI.GotoCityScene(city.strUID, city.nMainCity, API.StringHelper.ParseVector3(keep));
        });
        panel.On(RedeployPanel.CLICK_CHANGENAME, city =>
            Helper.Net.Send(CS_CHANGENAME.CS_NAME_CAN_CHANGE, renamed = city.GetString(0))
        );
        panel.On(RedeployPanel.CLICK_OHTER_LORD, data =>
            API.UIService.Open<OtherLordPanelService>(new OtherLordPanelService.Arguments(data.GetString(0)))
        );
        panel.On(RedeployPanel.CLICK_AVOID, AskForTruce);
        panel.On(RedeployPanel.CLICK_CANCLE_AVOID, AskToEndTruce);
        panel.On(RedeployPanel.CLICK_ABANDON_TILE, data => Send(MapOrders.CS_SUB_MSG_DROP_GRID, data));
        panel.On(RedeployPanel.CLICK_CANCLE_ABANDON_TILE, data => Send(MapOrders.CS_SUB_MSG_CANCEL_DROP, data));
        panel.On(RedeployPanel.CLICK_ABANDON_CITY, data => Send(MapOrders.CS_SUB_MSG_DROP_CITY, data));
        panel.On(RedeployPanel.CLICK_CANCLE_ABANDON_CITY, data => Send(MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY, data));
    }

    protected override void OnShown(RedeployPanel panel) => ShowLand();

    void OnChangeNameHandler(VarStore args)
    {
        const int sub = 2;
        const int verdict = 3;
        const int allowed = 0;
        if (args.GetInt(sub) != (int)SC_CHANGENAME.SC_NAME_CAN_CHANGE)
            return;
        if (args.GetInt(verdict) == allowed)
            API.UIService.Open<RenameCityPanelService>(VarStores.Of(renamed));
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIRedeploy37"));
    }

    void AskForTruce(VarStore place) =>
        API.UIService.Open<AvoidWarTpsPanelService>(
            VarStores.Of(
                "CityAvoidTitle",
                API.Text.GetUIString("CityAvoidDesc", Wording.Span(Truces.Length), Wording.Span(Truces.Pause)),
                place.GetBool(2) ? OfOwnCity : OfMember,
                (AvoidWarTpsPanelService.MsgOkCallBack)Order,
                VarStores.Of(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, place.GetInt(0), place.GetInt(1)),
                (AvoidWarTpsPanelService.MsgOkCallBack)Order,
                VarStores.Of(MapOrders.CS_SUB_MSG_INIT_ALL_AVOID_WAR, place.GetInt(0), place.GetInt(1))
            )
        );

    void AskToEndTruce(VarStore place) =>
        API.UIService.Open<CommonTpsPanelService>(
            new MessageRequest(
                API.Text.GetUIString("CityCancelAvoidDesc"),
                MessageBoxType.OK_CANCEL,
                Order,
                VarStores.Of(MapOrders.CS_SUB_MSG_CANCEL_INIT_AVOID_WAR, place.GetInt(0), place.GetInt(1)),
                Title: "CityCancelAvoidTitle"
            )
        );

    void Order(VarStore? order)
    {
        if (order is null)
            return;
        truceCity = new(order.GetInt(1), order.GetInt(2));
        Send((MapOrders)order.GetInt(0), VarStores.Of(truceCity.x, truceCity.y));
    }

    public void Update(VarStore varStore)
    {
        Shown?.Update(varStore);
        ShowLand();
    }

    /// <summary>Whether the view has moved so far away that the map uses the tile's object for another place.</summary>
    public bool IsLeftBehind => Shown?.IsLeftBehind == true;

    public void UpdateTileDetail(TileDetailInfo detail) => Shown?.UpdateTileDetail(detail);

    protected override void OnStop()
    {
        WorldMapManager.Instance.ResetSelectedTileMapAdscrip();
        if (mTileInfo is not null)
            API.Event.Send(EventDefine.TilePanel_Closed, VarStores.Of(mTileInfo.ServerX, mTileInfo.ServerY));
    }

    static void Send(MapOrders what, VarStore place) => Helper.Net.Send(what, place.GetInt(0), place.GetInt(1));
}
