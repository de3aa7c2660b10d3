/*
 * Ties each event of the main screen's panel to its handler, and most handlers end in a window
 * opened through API.UIService. Start calls AddButtons with the panel it has just shown, and Stop
 * takes the listeners off through the panel's RemoveEventListeners. Windows without arguments go
 * through Open<T>, while other handlers build an argument, send a map event or check the game's
 * state first. State is read at the moment of the click, so a handler copes by itself with a data
 * service that isn't running. ClickBindPhone needs the instance, because it reads Mobile.
 */
namespace Ordovan.GameLogic.Service;

// The actions of the main screen's buttons.
public sealed partial class MainPanelService
{
    void AddButtons(MainPanel panel)
    {
        // Open<T> is passed as a method here, not called. The type argument alone decides which
        // window the click opens.
        panel.On(MainPanel.CLICK_MIP_MAP, Open<WorldMapPanelService>);
        panel.On(MainPanel.CLICK_MAIL, Open<MailPanelService>);
        panel.On(MainPanel.CLICK_ARMY, Open<ArmyPanelService>);
        panel.On(MainPanel.CLICK_RANK, Open<RankPanelService>);
        panel.On(MainPanel.CLICK_SEARCH, Open<ResearchPanelService>);
        panel.On(MainPanel.CLICK_ACTIVITY, Open<OperationActivityService>);
        panel.On(MainPanel.CLICK_ARMY_CNT_ACTIVITY, Open<ArmyCntActivityService>);
        panel.On(MainPanel.CLICK_SENEVNLOGIN, Open<SevenDayTaskPanelService>);
        panel.On(MainPanel.CLICK_WELFARE, Open<WelfarePanelService>);
        panel.On(MainPanel.CLICK_ALLIANCEACTIVITY, Open<AllianceActivityPanelService>);
        panel.On(MainPanel.CLICK_GROWTHBUTTON, Open<GrowthRewardPanelService>);
        panel.On(MainPanel.CLICK_OTHERTASK, Open<OtherTaskPanelService>);
        panel.On(MainPanel.CLICK_FACEBOOK, Open<FacebookSharePanelService>);
        panel.On(MainPanel.CLICK_Blue_Diamond, Open<BDWelfarePanelService>);
        panel.On(MainPanel.CLICK_QQ_Welfare, Open<QQWelfarePanelService>);
        panel.On(MainPanel.OPEN_GM, Open<GMPanelService>);

        panel.On(MainPanel.SELECT_MARCH_HANDLE, SendMarchPos);
        panel.On(MainPanel.GOTO_CITY_POS, SelectCity);
        // This event carries two values: the army's row, and the flag that RetreatMarch takes as
        // withdraws.
        panel.On<RetreatInfoCellData, bool>(MainPanel.RETREAT_MARCH, RetreatMarch);
        panel.On(MainPanel.CLICK_BAG, ClickBag);
        panel.On(MainPanel.CLICK_TASK, OnClickTask);
        panel.On(MainPanel.CLICK_ALLIANCE, ClickAlliance);
        panel.On(MainPanel.CLICK_CITY, ClickMainCity);
        panel.On(MainPanel.CLICK_REPORT, ClickReport);
        panel.On(MainPanel.CLICK_INNER_CITY, ClickInnerCity);
        panel.On(MainPanel.CLICK_CHAT, OnClickChat);
        panel.On<ArmyPosCellData>(MainPanel.QUERY_FIGHT, QueryFight);
        panel.On(MainPanel.CLICK_Trend, OnClickTrend);
        panel.On(MainPanel.CLICK_LandInfo, OpenLandInfo);
        panel.On(MainPanel.CLICK_ResInfo, OpenLandInfo);
        panel.On(MainPanel.CLICK_SHOP, OnClickShopHandler);
        panel.On(MainPanel.CLICK_ARENA, ClickArena);
        panel.On(MainPanel.CLICK_RUINS_BATTLE, ClickRuinsBattleBtn);
        panel.On(MainPanel.CLICK_BINDPHONE, ClickBindPhone);
        panel.On(MainPanel.CLICK_INTRADUCTION, ClickIntraduction);
        AddUnusedButtons(panel);
    }

    /// <summary>
    /// Has no parameters and returns nothing, so that a window type is enough to make a handler for
    /// On. Windows that need arguments call API.UIService.Open directly.
    /// </summary>
    static void Open<T>()
        where T : BaseService => API.UIService.Open<T>();

    // ---------- windows with arguments

    static void ClickBag() =>
        API.UIService.Open<HeroCardsPanelService>(new HeroCardsPanelService.Arguments(HeroCardsPanelService.FromWorld));

    static void ClickReport() =>
        API.UIService.Open<BattleReportPanelService>(new BattleReportPanelService.Arguments(ReportFrom.MainPanel));

    /// <summary>Opens the chat at the channel of the message that the main screen shows.</summary>
    static void OnClickChat()
    {
        // Without a last message there is no channel to pass, so the chat opens without an
        // argument.
        if (ChatHistoryDataManager.GetLastChat() is { } line)
            API.UIService.Open<ChatPanelService>(line.Channel);
        else
            Open<ChatPanelService>();
    }

    /// <summary>
    /// Serves both CLICK_LandInfo and CLICK_ResInfo, so a change of the argument affects both
    /// buttons.
    /// </summary>
    static void OpenLandInfo() =>
        API.UIService.Open<PlayerResInfoPanelService>(
            new PlayerResInfoPanelService.Arguments(PlayerResInfoPanel.InitShowType.ShowLandInfo)
        );

    /// <summary>
    /// Opens the same window as CLICK_ACTIVITY, but with the kind of activity as an argument, as
    /// ClickRuinsBattleBtn does for the ruins.
    /// </summary>
    static void ClickArena() =>
        API.UIService.Open<OperationActivityService>(new OperationActivityService.Arguments(ActivityKind.Arena));

    /// <summary>Opens the window in which the player chooses the next opponent of an army in battle.</summary>
    static void QueryFight(ArmyPosCellData army) =>
        API.UIService.Open<AllianceWarPanelService>(
            new AllianceWarPanelService.Arguments(army.uniqueId, army.Source.nPosX, army.Source.nPosY)
        );

    // ---------- places on the map

    static void SendMarchPos(VarStore data) => API.Event.Send(EventDefine.March_GotoPos, data);

    /// <summary>Moves the view of the world map to the chosen city.</summary>
    static void SelectCity(VarStore data) => API.Event.Send(EventDefine.WorldMap_GotoCityByPos, data);

    static void ClickMainCity() => API.GoToTools.GoToBuilding();

    /// <summary>
    /// Tries three targets in order: the city whose UID MainCityDataService holds, then the main
    /// city, then the city window instead of a place on the map.
    /// </summary>
    static void ClickInnerCity()
    {
        // Without this service there is no UID to look up, and the click does nothing.
        if (API.DataService.Running<MainCityDataService>() is not { } cityData)
            return;
        var cities = API.DataService.Running<CityInfoService>();
        // If the UID is unknown and the main city lies at 120, 80, the map goes to 120, 80. If
        // CityInfoService isn't running, both sides of ?? are null and the window opens.
        if ((cities?.GetCityByUID(cityData.strCityUID) ?? cities?.MainCity) is { } city)
            API.GoToTools.GoToTile(city.nPosX, city.nPosY);
        else
            Open<CityPanleService>();
    }

    /// <summary>
    /// Calls one of the player's armies home, or withdraws it. For other armies it opens the page about their owner.
    /// </summary>
    static void RetreatMarch(RetreatInfoCellData army, bool withdraws)
    {
        // The march runs from start to end, so the way home is the reverse: CallHome gets end as
        // from and start as home. The casts to int below drop any fraction.
        var start = army.verStartPos;
        var end = army.verEndPos;
        // Ownership is tested before withdraws, so that another player's army never reaches
        // Withdraw or CallHome, whatever the flag says.
        if (army.relation != MarchInfo.Relation.REL_TYPE_MINE)
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromMap, army.playerName)
                {
                    Alliance = army.allianceName,
                    X = (int)start.X,
                    Y = (int)start.Y,
                }
            );
        else if (withdraws)
            ArmyInfoService.Withdraw(army.strArmyUID);
        else
            ArmyInfoService.CallHome(
                army.strArmyUID,
                from: new((int)end.X, (int)end.Y),
                home: new((int)start.X, (int)start.Y)
            );
    }

    // ---------- windows with conditions

    /// <param name="task">The id of the task to show first, or 0 for any.</param>
    static void OnClickTask(VarStore task) => API.UIService.Open<TaskPanelService>(task);

    /// <summary>
    /// AllianceService decides what to open. While it isn't running, the click does nothing.
    /// </summary>
    static void ClickAlliance()
    {
        API.DataService.Running<AllianceService>()?.OpenWindow();
    }

    /// <summary>
    /// The window stays closed while a guide is in progress. If GuideDataService isn't running,
    /// that counts as no guide, and the window opens.
    /// </summary>
    static void OnClickTrend()
    {
        if (API.DataService.Running<GuideDataService>() is not { } guide || !guide.HasGuide())
            Open<WorldTrendPanelService>();
    }

    /// <summary>
    /// Without a store, the click is ignored and no message appears.
    /// </summary>
    static void OnClickShopHandler()
    {
        if (Helper.shopHelper.HasStore)
            Open<ShopPanelService>();
    }

    /// <summary>
    /// OnBindStatus sets Mobile when the reported status contains a number. Only then does the
    /// window get the number as its argument.
    /// </summary>
    void ClickBindPhone()
    {
        if (Mobile.Length > 0)
            API.UIService.Open<BindPhonePanelService>(Mobile);
        else
            Open<BindPhonePanelService>();
    }

    static void ClickIntraduction() => LoginPanel.OnClickIntraduction();

    // ---------- special events of the world

    static void ClickRuinsBattleBtn()
    {
        // An event without a matching case leaves the click without effect.
        switch (SpecialEvents.Current)
        {
            case SpecialEvent.EndOfPeace:
                Open<HelpEra1PanelService>();
                break;
            case SpecialEvent.RuinsOpenSoon or SpecialEvent.RuinsOpen:
                API.UIService.Open<OperationActivityService>(
                    new OperationActivityService.Arguments(ActivityKind.Ruins)
                );
                break;
            case SpecialEvent.HuntInWest:
                ScoutHunts.AskToGoWest();
                break;
            case SpecialEvent.HuntInSouth:
                ScoutHunts.AskToGoSouth();
                break;
            // Matches IslandAnnounced and every value above it, so the numeric order of
            // SpecialEvent matters: a new member with a higher value lands here unless it gets a
            // case of its own.
            case >= SpecialEvent.IslandAnnounced:
                IslandService.ShowOptions();
                break;
        }
    }
}
