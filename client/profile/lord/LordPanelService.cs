/*
 * Keeps the player's profile up to date and turns its buttons into orders and windows. OnStart
 * opens the LordDataService that the profile uses and connects changes of role properties and data
 * records to single setters of the panel. OnStop closes that service again. Calls through Shown
 * are skipped while no panel is shown, which loses nothing, because the panel's OnShow reads these
 * values again. OnPanel connects the events that the panel raises: the motto goes to the server,
 * and the other buttons open windows.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The player's own profile, with buttons that open other windows about the player.</summary>
public sealed class LordPanelService : WindowService<LordPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        API.DataService.Open<LordDataService>(VarStores.Of(API.Role.UniqueId));
        Follow(RolePropertyManager.GUILDNAME, () => Shown?.SetAllianceText());
        Follow(RolePropertyManager.NAME, () => Shown?.SetNameText());
        Follow(RolePropertyManager.LEVEL, () => Shown?.SetLevel());
        Follow(RolePropertyManager.PRESTIGE, () => Shown?.SetPrestige());
        Follow(RolePropertyManager.GRIDAMOUNT, () => Shown?.SetTerritory());
        Follow(RolePropertyManager.GRIDMAXAMOUNT, () => Shown?.SetTerritory());
        Follow(RolePropertyManager.SUBCITYCOUNT, () => Shown?.SetSubCity());
        Follow(RolePropertyManager.PARTCITYMAXCOUNTS, () => Shown?.SetSubCity());
        Follow(RolePropertyManager.EXTRACITYCOUNT, () => Shown?.SetSubsidiary());
        Follow(RolePropertyManager.EXTRACITYMAXCOUNTS, () => Shown?.SetSubsidiary());
        Follow(RolePropertyManager.CONTRIBUTIONTOTAL, () => Shown?.SetContri());
        Follow(RolePropertyManager.EXPLOITTOTAL, () => Shown?.SetExploit());
        Follow(RolePropertyManager.PLYAYERNOTICE, () => Shown?.SetNotice());
        FollowAll(() => Shown?.SetNobilityText(), NobilityPanelService.PromotionProperties);
        // Some ranks require a number of cities of a certain level.
        foreach (var change in new EventDefine[] { EventDefine.CityRecord_Change, EventDefine.ExtraCityRecord_Change })
            Listen(change, _ =>
            {
                // SubCityCount comes from CityInfoService and not from API.Role, so the number is
                // also refreshed when the records of cities change.
                Shown?.SetSubCity();
                Shown?.SetNobilityText();
            });
        // UpdateArmyCount uses mPanel instead of Shown, because the panel can store these numbers
        // until its layout has loaded.
        Follow(RolePropertyManager.CREATEARMYMAXCOUNTS, () => UpdateArmyCount());
        Listen(EventDefine.ArmyInfoDataView_Change, _ => UpdateArmyCount());
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.SetFighter());
        // This only tells the player. The panel takes over the new motto through PLYAYERNOTICE
        // above, where SetNotice also makes HasUnsaved false.
        Receive(SC_SUBMSG_PLAYER.S_C_NOTICE_CHANGE, static () =>
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UILordPanel034")) // "Your motto was published."
        );
        // Registered before the request below, so that the answer finds its handler.
        Receive<ArmyCounts>(ArmyAnswers.SC_SUB_MSG_QUERY_CREATE_ARMIES_COUNT, OnCityArmyCountHandler);
        Request(QueryCityCanArmyCount);
    }

    protected override void OnPanel(LordPanel panel)
    {
        // OnPublish has already run this text through the word filter.
        panel.On<string>(LordPanel.ON_SEND_CSMSG_PLAYER, static notice =>
            Helper.Net.Send(CS_SUBMSG_PLAYER.C_S_NOTICE_CHANGE, new WideText(notice))
        );
        OpenOnClick<NobilityPanelService>(LordPanel.ON_OPEN_NOBILITY);
        OpenOnClick<PlayerBuffPanelService>(
            LordPanel.ON_CLICK_PLAYER_STATE,
            new PlayerBuffPanelService.Arguments(PlayerInfoHelper.InfoType.Role)
        );
        OpenOnClick<PlayerResInfoPanelService>(
            LordPanel.ON_CLICK_DOMAIN,
            new PlayerResInfoPanelService.Arguments(PlayerResInfoPanel.InitShowType.ShowLandInfo)
        );
        OpenOnClick<RankPanelService>(LordPanel.ON_CLICK_RANK);
        OpenOnClick<AchievementPanelService>(LordPanel.ON_CLICK_ACHIEVEMENT);
        OpenOnClick<SystemSettingPanelService>(LordPanel.ON_CLICK_SYSTEMSETTING);
        OpenOnClick<FriendsPanelService>(LordPanel.ON_OPEN_FRIENDS);
        OpenOnClick<ChangePortraitPanelService>(LordPanel.ON_CLICK_SHOW_PORTRAIT);
        OpenOnClick<ChangeSkinPanelService>(LordPanel.ON_CLICK_SHOW_SKIN);
        OpenOnClick<CollectionsPanelService>(LordPanel.ON_CLICK_MEDAL);
        panel.On(LordPanel.ON_CLICK_ARMY, UIKingPanelService.OpenWindow);

        // Without an argument, the window gets a null store and uses its own default. For example,
        // ON_CLICK_SHOW_SKIN opens the looks for the inside of the city.
        void OpenOnClick<T>(int button, object? argument = null)
            where T : BaseService =>
            panel.On(button, () => API.UIService.Open<T>(argument is null ? null : VarStores.Of(argument)));
    }

    /// <summary>Closes the profile, unless it contains text that the player hasn't saved.</summary>
    public static void CloseIfSaved()
    {
        // The pattern also matches when Shown is null, so a running window without a shown panel
        // is closed too.
        if (API.UIService.Running<LordPanelService>() is { Shown: not { HasUnsaved: true } } window)
            API.UIService.Close(window);
    }

    protected override void OnStop() => API.DataService.Close<LordDataService>();

    /// <summary>
    /// Does nothing unless the data service is running and the panel is shown. ShowGrid copies the
    /// list, so buffs added or removed later appear only after another call.
    /// </summary>
    public void ShowBuff()
    {
        if (API.DataService.Running<LordDataService>() is { } lord)
            Shown?.ShowGrid(lord.AllBuffList);
    }

    /// <summary>Asks the server how many armies each city has and can have.</summary>
    public static void QueryCityCanArmyCount() => Helper.Net.Send(ArmyOrders.CS_SUB_MSG_QUERY_CREATE_ARMIES_COUNT);

    /// <summary>
    /// Cities with 2, 0 and 3 armies give a fallback of 5. It is shown only while ArmyInfoService
    /// isn't running; otherwise that service's own count is used.
    /// </summary>
    void OnCityArmyCountHandler(ArmyCounts counts) => UpdateArmyCount(counts.Cities.Sum(static city => city.Armies));

    /// <param name="fallback">The number to show if the client doesn't know the player's armies.</param>
    void UpdateArmyCount(int fallback = 0) =>
        mPanel?.ShowArmyCount(
            API.DataService.Running<ArmyInfoService>()?.ArmyCount ?? fallback,
            API.Role.CreateArmyMaxCount
        );
}
