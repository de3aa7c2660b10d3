namespace Ordovan.GameLogic.Service;

// The orders that the player gives with the buttons of the tile card.
public sealed partial class RedeployPanelService
{
    /// <summary>The city that the player wants to rename.</summary>
    string renamedCity = "";

    /// <summary>The city for which the player last asked for a truce, or ended one.</summary>
    IntVector2 truceCity;

    static CityConvertService? CityChanges => API.DataService.Running<CityConvertService>();

    protected override void OnPanel(RedeployPanel panel)
    {
        // Armies
        panel.On<MapMarch>(RedeployPanel.CLICK_CHUZHEN, ChooseArmy);
        panel.On<AllianceRally>(RedeployPanel.CLICK_ASSEMBLY, AskToStartRally);
        panel.On<AllianceRally>(RedeployPanel.CLICK_CANCEL_ASSEMBLY, AskToEndRally);

        // Land and buildings
        panel.On<IntVector2>(RedeployPanel.CLICK_ABANDON_TILE, place => Send(MapOrders.CS_SUB_MSG_DROP_GRID, place));
        panel.On<IntVector2>(RedeployPanel.CLICK_CANCLE_ABANDON_TILE, place =>
            Send(MapOrders.CS_SUB_MSG_CANCEL_DROP, place)
        );
        panel.On<IntVector2>(RedeployPanel.CLICK_DELETE, AskToPullDownFort);
        panel.On<IntVector2>(RedeployPanel.PullDownEstateClicked, AskToPullDownEstate);
        panel.On<IntVector2>(RedeployPanel.KeepEstateClicked, place =>
            Send(EstateOrders.CS_PSBUILDING_CANCEL_DESTORY, place)
        );

        // Cities
        panel.On<IntVector2>(RedeployPanel.CLICK_MAINCITY, EnterCity);
        panel.On<string>(RedeployPanel.CLICK_CHANGENAME, AskToRename);
        panel.On<IntVector2>(RedeployPanel.CLICK_ABANDON_CITY, place => Send(MapOrders.CS_SUB_MSG_DROP_CITY, place));
        panel.On<IntVector2>(RedeployPanel.CLICK_CANCLE_ABANDON_CITY, place =>
            Send(MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY, place)
        );
        panel.On<IntVector2, bool>(RedeployPanel.CLICK_AVOID, ConfirmTruce);
        panel.On<IntVector2>(RedeployPanel.CLICK_CANCLE_AVOID, AskToEndTruce);
        panel.On<string>(RedeployPanel.CLICK_SUBCITY_SETMAINCITY, static uid => CityChanges?.MakeMainCity(uid));
        panel.On<string>(RedeployPanel.CLICK_SUBCITY_SETFUSHUCITY, static uid => CityChanges?.TurnIntoOutpost(uid));
        panel.On<string>(RedeployPanel.CLICK_FUSHUCITY_SUBCITY, static uid => CityChanges?.TurnIntoBranch(uid));
        panel.On<IntVector2, bool>(RedeployPanel.CLICK_MOVECITY, static (place, isNewRegion) =>
            CityChanges?.AskToMove(place.x, place.y, isNewRegion)
        );
        panel.On<IntVector2>(RedeployPanel.CLICK_MOVECITY_ACTIVITY, static place =>
            CityChanges?.AskToMoveToRuins(place.x, place.y)
        );
        panel.On<string, string, string>(RedeployPanel.CLICK_OCCUPOTION_CITYS, ShowGains);

        // Players
        panel.On<string>(RedeployPanel.CLICK_OHTER_LORD, static name =>
            API.UIService.Open<OtherLordPanelService>(new OtherLordPanelService.Arguments(name))
        );
    }

    static void Send(Order order, IntVector2 tile) => Helper.Net.Send(order, tile.ToMapPoint());

    // ---------- armies

    void ChooseArmy(MapMarch plan)
    {
        API.UIService.Open<ChooseArmyPanelService>(new ChooseArmyPanelService.Arguments(plan));
        API.UIService.Close(this);
    }

    static void AskToStartRally(AllianceRally rally)
    {
        API.UIService.Open<CommonTpsPanelService>(
            new MessageRequest(
                API.Text.GetUIString(
                    "AllianceAssemblyDesc",
                    Wording.Duration(Rallies.Duration(ReadSetting)),
                    Wording.Duration(Rallies.SecondsToNext(ReadSetting))
                ),
                MessageBoxType.OK_CANCEL,
                _ => SendRally(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, rally),
                Title: "AllianceAssemblyTitle"
            )
        );

        static int ReadSetting(string setting) => API.Text.GetGameConfigInt(setting);
    }

    static void AskToEndRally(AllianceRally rally) =>
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("UIAlliance_EndRally"),
            MessageBoxType.OK_CANCEL,
            _ => SendRally(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, rally),
            titleContent: "RedeployButton31" // "End rally"
        );

    static void SendRally(AllianceOrders order, AllianceRally rally)
    {
        Helper.Net.Send(order, rally);
        // Request the details again: they say whether a rally is active, and when the next one is possible.
        Helper.worldTileCache.RequestTileDedailInfo(rally.X ?? 0, rally.Y ?? 0);
    }

    // ---------- buildings

    internal static void AskToPullDownFort(IntVector2 place) =>
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("AllianceFortInfoPanel8"), // "Tear this building down? It goes at once, with…"
            MessageBoxType.OK_CANCEL,
            _ => Send(FortOrders.CS_SUB_MSG_DISTORY_FORT, place),
            titleContent: "RedeployButton21" // "Tear down"
        );

    static void AskToPullDownEstate(IntVector2 place) =>
        SingleRequest.Ask(
            "RedeployButton21", // "Tear down"
            API.Text.GetUIString("Person_Delete"),
            () => API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(place.x, place.y)?.lAbandonTime,
            () => Send(EstateOrders.CS_PSBUILDING_DISTORY, place)
        );

    // ---------- cities

    static void EnterCity(IntVector2 place)
    {
        if (API.DataService.Running<CityInfoService>()?.GetCityByPos(place.x, place.y) is { } city)
            API.CommonUI.GotoCityScene(city.strUID, city.nMainCity, MainCityScene.GetCastlePosition(city.nMainCity));
    }

    /// <summary>Asks the server whether the player can rename a city now.</summary>
    void AskToRename(string city)
    {
        renamedCity = city;
        Helper.Net.Send(CS_CHANGENAME.CS_NAME_CAN_CHANGE, city);
    }

    /// <summary>Opens the window for the city's new name, if the server allows one now.</summary>
    void OnChangeNameHandler(RenameAnswer answer)
    {
        if (answer == RenameAnswer.Accepted)
            API.UIService.Open<RenameCityPanelService>(new RenameCityPanelService.Arguments(renamedCity));
        else
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIRedeploy37")); // "This city can't be renamed now."
    }

    /// <summary>Opens the window in which the player confirms a truce for a city.</summary>
    /// <param name="isOwn">Whether the city belongs to the player, who can then get a truce for all their cities. It
    /// can also belong to a member of their alliance.</param>
    void ConfirmTruce(IntVector2 place, bool isOwn) =>
        API.UIService.Open<AvoidWarTpsPanelService>(
            new AvoidWarTpsPanelService.Arguments(
                "CityAvoidTitle",
                API.Text.GetUIString("CityAvoidDesc", Wording.Duration(Truces.Length), Wording.Duration(Truces.Pause)),
                () => SendTruce(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, place),
                isOwn ? () => SendTruce(MapOrders.CS_SUB_MSG_INIT_ALL_AVOID_WAR, place) : null
            )
        );

    void AskToEndTruce(IntVector2 place) =>
        API.UIService.Open<CommonTpsPanelService>(
            new MessageRequest(
                API.Text.GetUIString("CityCancelAvoidDesc"),
                MessageBoxType.OK_CANCEL,
                _ => SendTruce(MapOrders.CS_SUB_MSG_CANCEL_INIT_AVOID_WAR, place),
                Title: "CityCancelAvoidTitle"
            )
        );

    void SendTruce(MapOrders order, IntVector2 place)
    {
        truceCity = place;
        Send(order, place);
    }

    /// <summary>Shows a new or ended truce immediately, because the map receives it a moment later.</summary>
    void OnTruce(bool hasBegun)
    {
        if (WorldMapManager.Instance.WorldBuild.GetBuildInfo(truceCity.x, truceCity.y) is not { } city)
            return;
        city.AvoidState = hasBegun ? AvoidWarState.AVOID_WAR_MANUAL : AvoidWarState.AVOID_WAR_NULL;
        city.AvoidWarTime = hasBegun ? GameTime.GetServerTimestamp + Truces.Length : 0;
        ShowLand();
    }

    /// <summary>Shows what a famous city brings to the alliance that holds it.</summary>
    internal static void ShowGains(string city, string gains, string province) =>
        API.UIService.Open<CommonTpsPanelService>(
            new MessageRequest(
                API.Text.GetUIString("OccupationEffect", city, gains, province),
                Title: "OccupationEffectTile"
            )
        );

    // ---------- what is possible at a city

    /// <summary>Asks whether the alliance's catapult can shoot at a city.</summary>
    public static void AskAboutCatapult(IntVector2 city) =>
        Send(new(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO), city);

    /// <summary>Asks whether the player can release a member's city, or revoke its release.</summary>
    public static void AskAboutRelease(IntVector2 city) => Send(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY, city);
}
