/*
 * Adds further click handlers, event listeners and panel updates to the main screen. AddButtons
 * calls AddUnusedButtons on each successful Start, while Create calls ListenWithoutEffect before
 * Start has shown the panel. Because mPanel can therefore be null, the updates use mPanel?. and
 * are dropped when there is no panel. Several updates ignore what the event carries and read the
 * current values from API.Role or a running data service instead.
 */
namespace Ordovan.GameLogic.Service;

// Buttons that the main screen doesn't have, answers that this server doesn't send, and changes that the main screen
// doesn't depend on.
public sealed partial class MainPanelService
{
    /// <summary>
    /// Runs as the last step of AddButtons, on the same panel, so these listeners begin and end
    /// together with the others.
    /// </summary>
    static void AddUnusedButtons(MainPanel panel)
    {
        panel.On(MainPanel.CLICK_LOGIN_ACTIVITY, ClickLoginActivity);
        panel.On(MainPanel.CLICK_AMERICA_TREASURE, OnClickAmericaTreasure);
        panel.On(MainPanel.CLICK_OCEANIA_TREASURE, OnClickOceaniaTreasure);
        panel.On(MainPanel.CLICK_INNER_BAG, OnClickInnerBag);
        panel.On(MainPanel.CLICK_INNER_GM, ClickInnerGM);
    }

    /// <summary>
    /// Opens the daily gifts in a window of their own. Players find them among the activities, in
    /// <see cref="LoginActivityPart"/>.
    /// </summary>
    static void ClickLoginActivity() => Open<LoginActivityPanelService>();

    /// <summary>
    /// Differs from ClickBag only in the argument, FromCity instead of FromWorld.
    /// </summary>
    static void OnClickInnerBag() =>
        API.UIService.Open<HeroCardsPanelService>(new HeroCardsPanelService.Arguments(HeroCardsPanelService.FromCity));

    /// <summary>
    /// Shares AskToGoWest with the HuntInWest case of ClickRuinsBattleBtn, so a change to that
    /// method affects both buttons.
    /// </summary>
    static void OnClickAmericaTreasure() => ScoutHunts.AskToGoWest();

    static void OnClickOceaniaTreasure() => ScoutHunts.AskToGoSouth();

    void ListenWithoutEffect()
    {
        Listen<RegionState>(EventDefine.Region_State_Change, OnRegionStateChange);
        Listen(EventDefine.Region_State_All_Change, OnRegionStatesChange);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_BATTLE_RESULT, OnReportHandler);
        // The three reward answers share one handler, since each arrives as a CollectedReward and
        // is looked up by its Id.
        Receive<CollectedReward>(SC_LOGIN_REWARD.SC_ONE_WEEK_REWARD_GET, OnLoginRewardHandler);
        Receive<CollectedReward>(SC_LOGIN_REWARD.SC_ONE_MONTY_REWARD_GET, OnLoginRewardHandler);
        Receive<CollectedReward>(SC_LOGIN_REWARD.SC_LEVELUP_REWARD_GET, OnLoginRewardHandler);
    }

    void OnRegionStateChange(RegionState region) => mPanel?.SetMapRegionState(region);

    void OnRegionStatesChange(ObjectEvent e) => mPanel?.SetMapRegionStates();

    void OnReportHandler() { }

    /// <summary>Shows the contents of a pack that the player has collected.</summary>
    static void OnLoginRewardHandler(CollectedReward pack)
    {
        // The pack's Id only finds the row, and the row's RewardID is what is shown: a pack 3
        // whose row names reward 501 shows 501. A pack that wasn't given, a missing table or an
        // unknown Id shows nothing.
        if (pack.IsGiven && Tables.Get<DLoginRewardSerializer>()?.GetLoginRewardByID(pack.Id) is { } reward)
            API.CommonUI.ShowAwardPanel([reward.RewardID]);
    }

    // ---------- updates that the parts of the main screen do themselves

    void OnMarchChangeHandler(MarchInfo march)
    {
        mPanel?.UpdateMarch(march);
        ListMarch(march);
    }

    void OnMarchDeleteHandler(MarchInfo march)
    {
        // The rows are refreshed without naming the march. ListMarch still needs the deleted march
        // to decide whether the left list is affected.
        mPanel?.RefreshRetreatInfo();
        ListMarch(march);
    }

    /// <summary>Updates the list on the left if the march belongs to the player or to an enemy.</summary>
    void ListMarch(MarchInfo march)
    {
        // Other marches leave the grid alone, which spares an update for each of them.
        if (LeftMidMainPart.IsListed(march))
            mPanel?.UpdateLeftArmyGrid(null);
    }

    /// <summary>
    /// Every change can start or end a fight, so ShowFights always runs. The retreat rows are
    /// updated only for a removal or an update, and army may be null then.
    /// </summary>
    void OnArmyChangeHandler(ViewMode change, ArmyInfo? army)
    {
        ShowFights();
        if (change is ViewMode.REMOVEOBJ or ViewMode.UPDATEVIEWOBJ)
            mPanel?.UpdateRereatHandler(army);
    }

    void OnAutoArmyChangeHandler(ObjectEvent e) => mPanel?.UpdateRereatHandler(null);

    void OnDefendChangeHandler(ObjectEvent e) => mPanel?.UpdateLeftArmyGrid(null);

    void OnCityRecordChange(ObjectEvent e)
    {
        // Without the service there is no count, and the panel keeps what it shows.
        if (API.DataService.Running<CityInfoService>() is not { } cities)
            return;
        var role = API.Role;
        // The order is count, maximum, extra count, extra maximum: 3 of 5 cities and 1 of 2 extra
        // ones give 3, 5, 1, 2. Only the first value comes from the service.
        mPanel?.SetCityCount(cities.SubCityCount, role.PartCityMaxCount, role.ExtraCityCount, role.ExtraCityMaxCount);
    }

    void OnPrestigeChange() => mPanel?.ShowTileCount();

    void OnResourceRecordChange(ResourceInfo resource) => mPanel?.SetResourceInfo(resource);

    void OnCapitalChange(CapitalData money) => mPanel?.SetCapital(money);

    void OnGuildAttacted() => mPanel?.OnGuildAttacted(API.Role.GuildAttacted);

    void OnChangeTask(ObjectEvent e) => GetShowTask();

    /// <summary>
    /// Asks TaskDataService for the main and the sub task and hands both to the panel unchecked.
    /// While the service isn't running, the tasks on display stay.
    /// </summary>
    void GetShowTask()
    {
        if (API.DataService.Running<TaskDataService>() is not { } tasks)
            return;
        tasks.GetShowTask(out var main, out var sub);
        mPanel?.OnShowTask(main, sub);
    }

    // ---------- other names for opening a window

    static void ClickMail() => Open<MailPanelService>();

    /// <summary>
    /// AddButtons registers Open&lt;WorldMapPanelService&gt; itself, so editing this method doesn't
    /// change what CLICK_MIP_MAP opens.
    /// </summary>
    static void OpenWorldMap() => Open<WorldMapPanelService>();

    static void OpenGm() => Open<GMPanelService>();

    /// <summary>
    /// Handles CLICK_INNER_GM and opens the same window as OPEN_GM.
    /// </summary>
    static void ClickInnerGM() => Open<GMPanelService>();

    static void OnClickArmy() => Open<ArmyPanelService>();

    static void OnClickRank() => Open<RankPanelService>();

    static void ClickActivity() => Open<OperationActivityService>();

    static void ClickArmyCntActivity() => Open<ArmyCntActivityService>();

    static void ClickSevenLogin() => Open<SevenDayTaskPanelService>();

    static void ClickWelfare() => Open<WelfarePanelService>();

    static void ClickAllianceActivity() => Open<AllianceActivityPanelService>();

    static void ClickGrowthBtnClick() => Open<GrowthRewardPanelService>();

    static void ClickFaceBook() => Open<FacebookSharePanelService>();

    static void ClickOtherTask() => Open<OtherTaskPanelService>();

    static void ClickBlueDiamond() => Open<BDWelfarePanelService>();

    static void ClickQQWelfare() => Open<QQWelfarePanelService>();

    static void OpenResInfo() => OpenLandInfo();
}
