/*
 * Connects the alliance window to the server. OnStart subscribes to the answers and to changes of
 * the player's state, then requests the data; OnPanel ties the window's events to orders and to
 * other windows. Answers are passed to Shown, the window if there is one, and those handled here
 * are dropped without it. Changes that affect just the overview ask for that alone, while a change
 * of the alliance runs QueryAll.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The main window of the player's alliance, which leads to the others.</summary>
public sealed partial class AlliancePanelService : AllianceWindowService<AlliancePanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, alliance =>
            Shown?.OnAllianceInfo(AllianceInfo.From(alliance))
        );
        Receive<OfficeList>(AllianceAnswers.SC_GUILD_RESPONSE_POS_INFO, offices => Shown?.OnAlliancePosition(offices));
        Receive<NoticeAnswer>(AllianceAnswers.SC_GUILD_NOTICE_RESULT, OnNoticeResult);
        Receive<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO, OnResponseCityList);
        Receive<AllianceFieldList>(AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_INFO, OnResponseGridList);
        // The rank affects words and colours that the window can rebuild from data it has, so the
        // server isn't asked.
        Follow(RolePropertyManager.GUILDSTATE, () => Shown?.UpdateUIString());
        // When the player donates something, the alliance gains experience, which this window shows.
        Follow(RolePropertyManager.CONTRIBUTIONTOTAL, AllianceService.AskForOverview);
        FollowRequests(AllianceService.AskForOverview);
        FollowAllianceOrders(AllianceService.AskForOverview);
        FollowAlliance(QueryAll);
        // Comes last, so that the handlers are in place before an answer can arrive.
        Request(QueryAll);
    }

    protected override void OnPanel(AlliancePanel panel)
    {
        panel.On<string>(AlliancePanel.SEND_CSMSG_ALLIANCE, static notice =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_NOTICE, new WideText(notice))
        );
        panel.On<AllianceInfo>(AlliancePanel.ON_CLICK_SETTING, static info =>
            API.UIService.Open<AllianceSettingService>(info)
        );
        OpenOnClick<AllianceMemberService>(AlliancePanel.ON_CLICK_MEMBER);
        OpenOnClick<AllianceDiplomacyPanelService>(AlliancePanel.ON_CLICK_DIPLOMACY);
        OpenOnClick<AllianceAuthorService>(AlliancePanel.ON_CLICK_AUTHOR);
        OpenOnClick<AllianceLogPanelService>(AlliancePanel.ON_CLICK_LOG);
        OpenOnClick<AllianceCityPanelService>(AlliancePanel.ON_CLICK_CITY);
        OpenOnClick<AllianceBuildNationService>(AlliancePanel.ON_CLICK_NATION);
        OpenOnClick<AllianceBattlePanelService>(AlliancePanel.ON_CLICK_ALLI_BATTLE);
        OpenOnClick<AllianceDonateBoxPanelService>(AlliancePanel.OpenDonation);
        panel.On(AlliancePanel.ON_CLICK_SHOP, ExploitShopPanelService.OpenDialogue);
        // Both this shop and the treasure hunt open only if their own check allows it.
        panel.On(AlliancePanel.OpenNationShop, static () =>
        {
            if (CountryShopPanelService.CheckAccess())
                API.UIService.Open<CountryShopPanelService>();
        });
        panel.On(AlliancePanel.OpenTreasureHunt, static () =>
        {
            if (TreasurePanelService.CheckAccess())
                API.UIService.Open<TreasurePanelService>();
        });

        void OpenOnClick<T>(int button)
            where T : BaseService => panel.On(button, static () => API.UIService.Open<T>());
    }

    /// <summary>
    /// Asks for the overview, the officers and the holdings separately. Their answers have separate
    /// handlers, so the parts of the window fill independently.
    /// </summary>
    void QueryAll()
    {
        AllianceService.AskForOverview();
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_INFO);
        QueryCityInfo();
    }

    void OnNoticeResult(NoticeAnswer answer)
    {
        // Without a window, the message box is skipped too.
        if (Shown is not { } panel)
            return;
        // The answer's text is shown even after a refusal, which puts the valid notice back, while
        // IsChanged decides whether the editor closes.
        panel.OnNoticeResult(answer.Notice, answer.IsChanged);
        // "The notice is posted." / "The notice could not be changed."
        API.CommonUI.ShowMsgBox(API.Text.GetUIString(answer.IsChanged ? "AlliancePanel7" : "AlliancePanel8"));
    }
}
