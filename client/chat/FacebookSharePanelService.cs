namespace Ordovan.GameLogic.UI
{
    /// <summary>Asks the player to follow the game where its players meet, for a gift.</summary>
    [Layout("FacebookSharePanel")]
    public sealed class FacebookSharePanel() : IPanel("FacebookSharePanel")
    {
        public const int OnFollowEvent = 10002, OnGetEvent = 10003;

        [Child("UIFrame/Close")] CButton mClose = null!;
        [Child("Follow")] CButton mFollow = null!;
        [Child("Get")] CButton mGet = null!;
        [Child("AwardScroll")] LoopHorizontalScrollRect mAwards = null!;

        public override void OnStart()
        {
            base.OnStart();
            mClose.Clicked.Add(Close);
            mFollow.Clicked.Add(() => DispatchEvent(new BubbleEvent(OnFollowEvent)));
            mGet.Clicked.Add(() =>
            {
                mGet.Interactable = false;
                DispatchEvent(new BubbleEvent(OnGetEvent));
            });
            mAwards.SetCellClass<ChallAwardItem>();
            var contents = new List<AwardItemCellData>();
            API.CommonUI.GetAward([API.Text.GetGameConfigString("FacebookShareID")], contents);
            mAwards.SetObjectsToFill(contents);
            mAwards.RefillCells();
        }

        /// <param name="state">1 when the gift waits.</param>
        public void FreshBtnState(int state) => mGet.Interactable = state == 1;
    }
}

namespace Ordovan.GameLogic.Service
{
    public sealed class FacebookSharePanelService : WindowService<FacebookSharePanel>
    {
        const int Claim = 6, Followed = 7, Given = 1;

        /// <summary>Where the players meet; empty when there is no such place, and then nobody is asked to come.</summary>
        public static string Link => API.Text.GetGameConfigString(LaunchInfo.bUWP ? "UWPDiscordUrl" : "DiscordUrl") is var page
            && page.StartsWith("https://", StringComparison.Ordinal) ? page : "";

        protected override void OnStart(VarStore? varStore)
        {
            Follow(RolePropertyManager.FACEBOOKREWARDSTATE, Refresh);
            Receive(ServerMsgDefine.SERVER_CUSTOMMSG_LOGIN_REWARD, static args =>
            {
                if (args.GetInt(2) == Followed && args.GetCount() > 5 && args.GetInt(5) == Given)
                    API.CommonUI.ShowAwardPanel([API.Text.GetGameConfigString("FacebookShareID")]);
            });
        }

        protected override void OnPanel(FacebookSharePanel panel)
        {
            panel.AddEventListener(FacebookSharePanel.OnFollowEvent, static _ =>
            {
                if (Link.Length > 0) Helper.Sdk.Aided.OpenBrowser(Link);
                Send(Followed);
            });
            panel.AddEventListener(FacebookSharePanel.OnGetEvent, static _ => Send(Claim));
        }

        protected override void OnShown(FacebookSharePanel panel) => Refresh();

        void Refresh() => Shown?.FreshBtnState(API.Role.FaceBookState);

        static void Send(int order) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_LOGIN_REWARD, VarStores.Of(order));
    }
}
