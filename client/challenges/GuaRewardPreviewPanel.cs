/*
 * Shows the items and experience that have gathered and lets the player collect them. The service
 * keeps two records and follows the online time; a change in one of these redraws the panel
 * through UpdateUI. The list comes from the item record, while the time and the total experience
 * come from the role's properties. A click on the collect button travels as a Take event to the
 * service, which sends the order, and the window closes once the reward window runs.
 */
namespace Ordovan.GameLogic.UI
{
    /// <summary>What has gathered so far.</summary>
    [Layout("GuaRewardPreviewPanel")]
    public sealed class GuaRewardPreviewPanel() : IPanel("GuaRewardPreviewPanel")
    {
        public const int Take = 1;

        [Child("MonthCardBtn")] CButton mMonthCardBtn = null!;
        [Child("MonthCardBtn")] CImage mMonthCard = null!;
        [Child("ReviewScroll")] LoopVerticalScrollRect mGuaRe_ReviewScroll = null!;
        [Child("Tip1")] CText mGuaRe_Tip1 = null!;
        [Child("Tip2")] CText mGuaRe_Tip2 = null!;
        [Child("Tip3")] CText mGuaRe_Tip3 = null!;
        [Child("btnClose")] CButton mGuaRe_btnClose = null!;
        [Child("BtnSure")] CButton mGuaRe_BtnSure = null!;

        public override void OnStart()
        {
            base.OnStart();
            mGuaRe_btnClose.Clicked.Add(Close);
            mMonthCardBtn.Clicked.Add(static () => API.UIService.Open<ShopPanelService>());
            mGuaRe_BtnSure.Clicked.Add(() =>
            {
                // Blocks a second order while the first is under way. The next UpdateUI decides
                // whether the button works again.
                mGuaRe_BtnSure.Interactable = false;
                DispatchEvent(new BubbleEvent(Take));
            });
            mGuaRe_ReviewScroll.SetCellClass<ChallengeAwardItem>();
        }

        public void UpdateUI(List<BattleFieldGuaData> found)
        {
            var role = API.Role;
            mGuaRe_Tip1.text = API.Text.GetUIString("UI_GuaRewardPreviewTip1", API.UITools.GetTimeContent2(role.BattleField_TotalOnlineTime),
                role.BattleField_TotalHeroExp);
            // The cards add 1 and 2, so each combination has its own text: 1 for none, 2 for the
            // month card, 3 for the quarter card, 4 for both.
            mGuaRe_Tip3.text = API.Text.GetUIString("UI_GuaRewardPreviewRewardType" + (1 + (role.HasMonthCard ? 1 : 0) + (role.HasQuarterCard ? 2 : 0)));
            // Where nobody sells passes, nobody hears of them.
            var sells = Helper.shopHelper.Sells && API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_MONTH_CARD);
            mGuaRe_Tip3.Owner.SetActive(sells);
            // The button goes once both cards are held, and shows only while the hero challenge's
            // service is running, too.
            mMonthCardBtn.Owner.SetActive(sells && !(role.HasMonthCard && role.HasQuarterCard)
                && API.UIService.StateRunning<NewGeneralChallengePanelService>());
            mMonthCard.ChangeSprite(role.HasMonthCard ? "UI_Recharge_Card03" : "UI_Recharge_Card02");
            mGuaRe_ReviewScroll.SetObjectsToFill(found.ConvertAll(static item => new AwardItemCellData(item.strItemId, item.count)));
            mGuaRe_ReviewScroll.RefillCells();
            mGuaRe_Tip2.Owner.SetActive(found.Count == 0);
            // Experience alone is enough to collect, even when the list is empty and Tip2 is
            // visible.
            mGuaRe_BtnSure.Interactable = found.Count > 0 || role.BattleField_TotalHeroExp > 0;
        }
    }
}

namespace Ordovan.GameLogic.Service
{
    /// <summary>What the heroes won while the player was away, for him to take.</summary>
    public sealed class GuaRewardPreviewPanelService : WindowService<GuaRewardPreviewPanel>
    {
        readonly BattleFieldGuaItemRecord found = new();
        /// <summary>
        /// Kept only so that its changes redraw the panel; its rows aren't read here.
        /// </summary>
        readonly BattleFieldGuaHeroExpRecord learned = new();

        protected override void OnStart(VarStore? varStore)
        {
            Keep(found, UpdateUI);
            Keep(learned, UpdateUI);
            Follow(RolePropertyManager.BATTLEFIELD_TOTALONLINETIME, UpdateUI);
            Request(static () => Send(0));
            Listen(EventDefine.ServiceState_Change, e =>
            {
                // The event carries the service's name at 0 and its state at 1. GuaFightDataSvr
                // opens the reward window when the answer brings something, and that closes this
                // one.
                if (e.data?.GetString(0)?.Contains("FullRewardPanel", StringComparison.Ordinal) == true && e.data.GetInt(1) == ServiceBaseManager.Running)
                    API.UIService.Close(this);
            });
        }

        protected override void OnPanel(GuaRewardPreviewPanel panel)
        {
            panel.AddEventListener(GuaRewardPreviewPanel.Take, static _ => Send(GuaFightDataSvr.CS_ONLINE_REWARD_GET_REWARD));
        }

        protected override void OnShown(GuaRewardPreviewPanel panel) => UpdateUI();

        /// <summary>
        /// Does nothing while no panel is shown; OnShown then fills it with what the record holds
        /// by that time.
        /// </summary>
        void UpdateUI() => Shown?.UpdateUI(found.Data);

        static void Send(int order) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_BATTLE_FIELD, VarStores.Of(order));
    }
}
