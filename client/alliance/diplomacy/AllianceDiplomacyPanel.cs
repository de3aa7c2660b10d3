using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service
{
    /// <summary>The alliances that the player's own has ties with, and the offers that wait for an answer.</summary>
    public sealed class AllianceDiplomacyPanelService : AllianceWindowService<AllianceDiplomacyPanel>
    {
        const int First = 3;

        /// <summary>An alliance, and how it stands to the player's.</summary>
        /// <param name="Apply">1: the player's alliance made the offer.</param>
        public sealed record AllianceRelationInfo(string Name, int Level, int Power, int MemberCount, int RelationType, string regionName, int? Apply = null);

        static readonly EventDefine[] changes =
        [
            EventDefine.SC_GUILD_REQUEST_RELATION_RESULT, EventDefine.SC_GUILD_CANCEL_REQUEST_RELATION, EventDefine.SC_GUILD_MAKE_RELATION_RESULT,
            EventDefine.SC_GUILD_REFUSE_RELATION_RESULT, EventDefine.SC_GUILD_CANCEL_RELATION_RESULT,
        ];

        protected override void OnStart(VarStore? varStore)
        {
            Listen(EventDefine.SC_GUILD_REQUEST_GUILD_RELATION_INFO, e => Shown?.OnResponseAllianceList(Read(e.data, offers: false)));
            Listen(EventDefine.SC_GUILD_REQUEST_RELATION_APPLY_INFO, e => Shown?.OnResponseApplyList(Read(e.data, offers: true)));
            foreach (var change in changes) Listen(change, static e => { if (e.data?.GetInt(First) == 1) Query(); });
            FollowRequests(Query);
            // Friends, or enemies now.
            Receive(ServerMsgDefine.SERVER_CUSTOMMSG_REGION, static args => { if (args.GetInt(2) == RelationChanged) Query(); });
            Request(Query);
        }
        public const int RelationChanged = 6;

        static void Query()
        {
            Ask(CS_SUB_MSG.CS_GUILD_REQUEST_GUILD_RELATION_INFO);
            if (API.Role.HasGuildRight(RolePropertyManager.EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)) Ask(CS_SUB_MSG.CS_GUILD_REQUEST_RELATION_APPLY_INFO);
        }

        static List<AllianceRelationInfo> Read(VarStore? args, bool offers)
        {
            var (list, values) = (new List<AllianceRelationInfo>(), offers ? 8 : 7);
            for (var at = First + 1; args is not null && at + values <= args.GetCount(); at += values)
                list.Add(new(args.GetWideStr(at), args.GetInt(at + 1), args.GetInt(at + 3), args.GetInt(at + 4), args.GetInt(at + 5),
                    API.DataService.Running<AllianceService>()?.parseCityName(args.GetString(at + values - 1)) ?? "", offers ? args.GetInt(at + 6) : null));
            return [.. list.OrderByDescending(static row => row.Level)];
        }
    }
}

namespace Ordovan.GameLogic.UI
{
    using Row = AllianceDiplomacyPanelService.AllianceRelationInfo;

    [Layout("AllianceDiplomacyPanel")]
    public sealed class AllianceDiplomacyPanel() : IPanel("AllianceDiplomacyPanel"), IFollowsRights
    {
        const int TAB_DIPLOMACY = 0, TAB_APPLY = 1;

        [Child("UIFrame/btnClose")] CButton mbtnClose = null!;
        [Child("TabGroup")] CToggleGroup mTabs = null!;
        [Child("TabGroup/TabButtonApply")] SceneObject mTabApply = null!;
        [Child("TabGroup/TabButtonApply/RedPoint")] SceneObject mTabApplyRed = null!;
        [Child("Scroll")] LoopVerticalScrollRect mRect = null!;
        [Child("None")] SceneObject mNone = null!;

        List<Row> ties = [], offers = [];
        int tab;

        public override void OnStart()
        {
            base.OnStart();
            mbtnClose.Clicked.Add(Close);
            mTabs.OnNotifyToggleOnEvent.Add(chosen =>
            {
                tab = chosen.ToggleIndex;
                Fill();
            });
            mRect.SetCellClass<AllianceRelationCell>();
        }

        public override void OnShow(VarStore? varStore)
        {
            base.OnShow(varStore);
            mTabApplyRed.SetActive(false);
            ShowRights();
        }

        public void ShowRights()
        {
            var speaks = API.Role.HasGuildRight(RolePropertyManager.EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP);
            if (!speaks && tab == TAB_APPLY) mTabs.SelectedIndex(TAB_DIPLOMACY);
            mTabApply.SetActive(speaks);
        }

        public void OnResponseAllianceList(List<Row> rows)
        {
            ties = rows;
            if (tab == TAB_DIPLOMACY) Fill();
        }

        public void OnResponseApplyList(List<Row> rows)
        {
            offers = rows;
            mTabApplyRed.SetActive(rows.Exists(static row => row.Apply == 0));
            if (tab == TAB_APPLY) Fill();
        }

        void Fill()
        {
            var rows = tab == TAB_APPLY ? offers : ties;
            mNone.SetActive(rows.Count == 0);
            mRect.SetObjectsToFill(rows);
            mRect.RefillCells();
        }
    }

    [Layout("AllianceRelationCell")]
    public sealed class AllianceRelationCell : ScrollCellBase
    {
        [Child("Stripe")] CImage mBg = null!;
        [Child("Name")] CButton mBtnName = null!;
        [Child("Name/Text")] CText mName = null!;
        [Child("Level")] CText mLevel = null!;
        [Child("Capital")] CText mRegion = null!;
        [Child("Power")] CText mPower = null!;
        [Child("MemberCount")] CText mMemberCount = null!;
        [Child("Relation")] CText mRelation = null!;
        [Child("Apply")] SceneObject mApplyObj = null!;
        [Child("Apply/BtnCancel")] CButton mBtnCancel = null!;
        [Child("BeenApplied")] SceneObject mBeenAppliedObj = null!;
        [Child("BeenApplied/BtnAgree")] CButton mBtnAgree = null!;
        [Child("BeenApplied/BtnRefuse")] CButton mBtnRefuse = null!;

        public override void Init()
        {
            base.Init();
            mBtnName.Clicked.Add(() => { if (m_data is Row row) API.DataService.Running<AllianceService>()?.Look(row.Name); });
            On(mBtnCancel, CS_SUB_MSG.CS_GUILD_CANCEL_REQUEST_RELAITIONSHIP);
            On(mBtnAgree, CS_SUB_MSG.CS_GUILD_MAKE_RELAITIONSHIP);
            On(mBtnRefuse, CS_SUB_MSG.CS_GUILD_REFUSE_RELAITIONSHIP);

            void On(CButton button, CS_SUB_MSG what) => button.Clicked.Add(() => { if (m_data is Row row) Ask(what, new Wide(row.Name)); });
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not Row row) return;
            (mName.text, mLevel.text, mRegion.text, mPower.text, mMemberCount.text) =
                (row.Name, row.Level.ToString(), row.regionName, Wording.Amount(row.Power), row.MemberCount.ToString());
            mRelation.text = API.DataService.Running<AllianceService>()?.GetGuildRelation(row.RelationType) ?? "";
            mBg.Color = mRelation.Color = API.Tools.ColorHx16toRGB(API.Text.GetUIString("AllianceRalationColor" + row.RelationType));
            mApplyObj.SetActive(row.Apply == 1);
            mBeenAppliedObj.SetActive(row.Apply == 0);
        }
    }
}
