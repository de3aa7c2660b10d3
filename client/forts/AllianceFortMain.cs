namespace Ordovan.GameLogic.Service
{
    /// <summary>A fort of the alliance from within. Opened with its x and y, a number that nobody needs, and its <see cref="WorldBuildInfo"/>.</summary>
    public sealed class AllianceFortMainPanelService : AllianceWindowService<AllianceFortMain>
    {
        public enum CS_SUB_MSG { CS_SUB_MSG_BUILD_FORT = 0, CS_SUB_MSG_DISTORY_FORT = 1, CS_SUB_MSG_FORT_LEVEL_UP = 5, CS_SUB_MSG_FORT_LEVEL_INFO = 6,
            CS_SUB_MSG_FORT_CANCEL_LEVELUP = 7 }
        public enum SC_SUB_MSG { SC_SUB_MSG_BUILD_FORT = 0, SC_SUB_MSG_DESTORY_FORT = 4, SC_SUB_MSG_FORT_LEVEL_INFO = 6, SC_SUB_MSG_BUILD_RETREAT = 7 }
        public enum CS_SUB_MSG_UNION { CS_SUB_MSG_QUERY_ARMIES = 4, CS_SUB_MSG_QUERY_RES = 5, CS_SUB_MSG_QUERY_LOG_REC = 7 }
        public enum SC_SUB_MSG_UNION { SC_SUB_MSG_QUERY_ARMIES = 1, SC_SUB_MSG_QUERY_RES = 2, SC_SUB_MSG_QUERY_LOG_REC = 6, SC_SUB_MSG_REMOVE_TRANSFER = 8 }

        const int SubAt = 2, First = 3;

        int mnDataX, mnDataY;

        public static void Ask(CS_SUB_MSG what, int x, int y) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_FORT, VarStores.Of((int)what, x, y));
        public static void Ask(CS_SUB_MSG_UNION what, int x, int y) =>
            Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_UNION, VarStores.Of((int)what, x, y));

        protected override void OnStart(VarStore? varStore)
        {
            (mnDataX, mnDataY) = (varStore?.GetInt(0) ?? 0, varStore?.GetInt(1) ?? 0);
            Receive(ServerMsgDefine.SERVER_CUSTOMMSG_UNION, OnUnionHandler);
            Receive(ServerMsgDefine.SERVER_CUSTOMMSG_FORT, OnFortHandler);
            About(mnDataX, mnDataY, Query);
            // Armies of all members fight, march, come home and bring goods.
            RequestOften(Query);
        }

        public void Query()
        {
            UpdateArmyList();
            Ask(CS_SUB_MSG.CS_SUB_MSG_FORT_LEVEL_INFO, mnDataX, mnDataY);
        }

        /// <summary>After somebody has changed one of them.</summary>
        public void UpdateArmyList() => Ask(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_ARMIES, mnDataX, mnDataY);

        protected override void OnPanel(AllianceFortMain panel)
        {
            panel.AddEventListener(AllianceFortMain.OPEN_LOG, _ => API.UIService.Open<AllianceBuildLogPanelService>(VarStores.Of(mnDataX, mnDataY)));
            panel.AddEventListener(AllianceFortMain.CLICK_UPGRADE,
                _ => API.UIService.Open<AllianceBuildUPanelSvr>(VarStores.Of((int)AllianceBuildUPanelSvr.UIType.UpgradeBuild, mnDataX, mnDataY, panel.Kind)));
            panel.AddEventListener(AllianceFortMain.WORK_ENDS, _ => Query());
            panel.AddEventListener(AllianceFortMain.CLICK_CANCELUPGRADE, _ => Ask(CS_SUB_MSG.CS_SUB_MSG_FORT_CANCEL_LEVELUP, mnDataX, mnDataY));
        }

        void OnFortHandler(VarStore args)
        {
            if ((SC_SUB_MSG)args.GetInt(SubAt) != SC_SUB_MSG.SC_SUB_MSG_FORT_LEVEL_INFO) return;
            Shown?.ShowLevelInfo(args.GetInt64(First), args.GetInt(First + 1), args.GetInt(First + 2));
            // Whoever has begun or ended a work has paid for it, or got some of it back.
            Ask(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, mnDataX, mnDataY);
        }

        void OnUnionHandler(VarStore args)
        {
            switch ((SC_SUB_MSG_UNION)args.GetInt(SubAt))
            {
                case SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_ARMIES:
                    args.Position = First;
                    var (name, places, count, founder) = (args.GetWideStr(), args.GetInt(), args.GetInt(), args.GetWideStr());
                    count = Math.Clamp(count, 0, (args.GetCount() - args.Position) / RepatriateArmyData.Values);
                    List<RepatriateArmyData> armies = [.. Enumerable.Range(0, count).Select(_ => RepatriateArmyData.Read(args))];
                    var guards = args.Position < args.GetCount() ? args.GetInt() : 0;
                    Shown?.ShowArmyList(API.ChatDataTool.ProcessBuildName(name), places, armies, guards, founder);
                    break;
                case SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES: Shown?.ShowResList(ReadStock(args)); break;
                case SC_SUB_MSG_UNION.SC_SUB_MSG_REMOVE_TRANSFER: UpdateArmyList(); break;
            }
        }

        /// <summary>What a fort has of each kind, and how much of it finds room.</summary>
        public static Dictionary<int, (long Held, long Most)> ReadStock(VarStore args)
        {
            const int values = 3;
            var stock = new Dictionary<int, (long, long)>();
            for (var at = First + 1; at + values <= args.GetCount(); at += values)
                stock.TryAdd(args.GetInt(at), (args.GetInt64(at + 1), args.GetInt64(at + 2)));
            return stock;
        }
    }
}

namespace Ordovan.GameLogic.UI
{
    /// <summary>Who lives in a fort and what lies in its stores.</summary>
    [Layout("AllianceFortMain")]
    public sealed class AllianceFortMain() : IPanel("AllianceFortMain"), IFollowsRights
    {
        public const int OPEN_LOG = 1004, CLICK_UPGRADE = 1005, CLICK_CANCELUPGRADE = 1007, WORK_ENDS = 1008;

        const int Yes = 1;

        [Child("UIFrame/Mask")] CButton mMask = null!;
        [Child("UIFrame/btnClose")] CButton mbtnClose = null!;
        [Child("UIFrame/Title")] CText mTextFortName = null!;
        [Child("UIFrame/Level")] CText mTextLevel = null!;
        [Child("UIFrame/Founder")] CText mTextFounder = null!;
        [Child("UIFrame/Icon")] CRawImage mIcon = null!;
        [Child("UIFrame/View/Land")] CRawImage mLand = null!;
        [Child("TopInfo/Corp/NumText")] CText mTextCrop = null!;
        [Child("TopInfo/Wood/NumText")] CText mTextWood = null!;
        [Child("TopInfo/Metal/NumText")] CText mTextMetal = null!;
        [Child("TopInfo/Stone/NumText")] CText mTextStone = null!;
        [Child("TopInfo/Infantry/NumText")] CText mTextInfantry = null!;
        [Child("TopInfo/Cavalryman/NumText")] CText mTextCavalryman = null!;
        [Child("TopInfo/Archer/NumText")] CText mTextArcher = null!;
        [Child("Army")] SceneObject mArmy = null!;
        [Child("BtnLog")] CButton mBtnLog = null!;
        [Child("BtnUpgrade")] CButton mBtnUpgrade = null!;
        [Child("BtnUpgrade/txtArmyCount")] CText mTextUpgrade = null!;
        [Child("BtnUpgrade/Timer")] CText mTextTime = null!;
        [Child("FortDecs/Desc/Desc")] CText mTextBuildDesc = null!;
        [Child("Use")] CText mTextUse = null!;

        ArmyUI mArmies = null!;
        long end;
        int level;

        public int Kind { get; private set; }

        public override void OnStart()
        {
            base.OnStart();
            mMask.Clicked.Add(Close);
            mbtnClose.Clicked.Add(Close);
            mBtnLog.Clicked.Add(() => DispatchEvent(new BubbleEvent(OPEN_LOG)));
            mBtnUpgrade.Clicked.Add(OnClickUpgrade);
            mArmies = new(mArmy);
        }

        public override void OnShow(VarStore? varStore)
        {
            if (varStore?.GetObject(3) is WorldBuildInfo build)
            {
                mTextFortName.text = build.Name;
                ShowLevelInfo(build.UpgradeTime, build.Level, (int)build.CityType);
            }
            base.OnShow(varStore);
        }

        public void ShowLevelInfo(long time, int nLevel, int type)
        {
            (Kind, end, level) = (type, time, nLevel);
            var row = API.Serial.GetXmlSerializer<DAllianceBuildSer>()?.GetByType(type);
            mTextLevel.text = Wording.Level(API.Text.GetUIString(row?.Name ?? ""), nLevel);
            mTextBuildDesc.text = mTextUse.text = AllianceCityTexts.FortLevel(type, nLevel);
            AllianceBuildPanelService.Show(row, mIcon, mLand);
            // Others house no armies: what they are good for stands in that place.
            var houses = row?.TransSoldier == Yes;
            foreach (var part in (ReadOnlySpan<SceneObject>)[mArmy, mTextBuildDesc.Owner]) part.SetActive(houses);
            mTextUse.Owner.SetActive(!houses);
            ShowRights();
            ShowWork();
        }

        public void ShowRights() => mBtnUpgrade.Owner.SetActive(level < API.Serial.GetXmlSerializer<DGuidBuildLevelConfSer>()?.GetMaxLevel(Kind)
            && API.Role.HasGuildRight(RolePropertyManager.EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD));

        bool UpGrading => end > GameTime.GetServerTimestamp;

        void ShowWork()
        {
            mTextUpgrade.text = API.Text.GetUIString(UpGrading ? "BuildDetail004" : "UIBuildFunc02");
            mTextTime.text = "";
            if (UpGrading) Countdown.Start(mTextTime, end, () =>
            {
                ShowWork();
                DispatchEvent(new BubbleEvent(WORK_ENDS));
            });
            else Countdown.End(mTextTime);
        }

        void OnClickUpgrade()
        {
            if (UpGrading) Spending.Ask(API.Text.GetUIString("AllianceFortInfoPanel9"), () => end, () => DispatchEvent(new BubbleEvent(CLICK_CANCELUPGRADE)));
            else DispatchEvent(new BubbleEvent(CLICK_UPGRADE));
        }

        public void ShowResList(Dictionary<int, (long Held, long Most)> stock)
        {
            foreach (var (kind, text) in ((int, CText)[])
                [(1, mTextCrop), (2, mTextWood), (3, mTextMetal), (4, mTextStone), (101, mTextInfantry), (102, mTextCavalryman), (103, mTextArcher)])
            {
                // What the building has no use for it doesn't store.
                text.Transform.Parent!.Owner.SetActive(stock.ContainsKey(kind));
                var (held, most) = stock.GetValueOrDefault(kind);
                text.text = API.Text.GetUIString("UIFacility3", Wording.Amount(held), Wording.Amount(most));
            }
        }

        public void ShowArmyList(string strName, int nSum, List<RepatriateArmyData> list, int guards, string founder)
        {
            mTextFortName.text = strName;
            mTextFounder.text = founder.Length > 0 ? API.Text.GetUIString("Fort_Founder", founder) : "";
            mArmies.OnArmyList(list, nSum, guards);
        }

        public override void OnDestroy()
        {
            mArmies.OnDestroy();
            base.OnDestroy();
        }
    }

    /// <summary>An army that lives in a fort: its hero, whose it is, and how full its ranks are.</summary>
    [Layout("AllianceFortArmyLoopScrollItem")]
    public sealed class AllianceFortArmyLoopScrollItem : ScrollCellBase
    {
        public const int ChooseArmy = 2001;

        [Child("btnGeneral")] CButton btnGeneral = null!;
        [Child("Head/mIcon")] CPhotoImage mIcon = null!;
        [Child("mName")] CText mName = null!;
        [Child("mSuit")] CText mSuit = null!;
        [Child("mKind")] CImage mKind = null!;
        [Child("Stars")] Transform mStars = null!;
        [Child("mOwner")] CText mOwner = null!;
        [Child("mLvl")] CText mLvl = null!;
        [Child("mTextState")] CText mTextState = null!;
        [Child("SliderTroops")] Slider mSliderTroops = null!;
        [Child("SliderTroops/SliderText")] CText mNum = null!;

        public override void Init()
        {
            base.Init();
            btnGeneral.Clicked.Add(() => DispatchEvent(new BubbleEvent(ChooseArmy, VarStores.Of(m_data))));
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not RepatriateArmyData army) return;
            mIcon.SetTexture(API.UITools.GetHeroPath(army.strGeneralID));
            mName.text = API.Text.GetNameString(army.strGeneralID);
            // Whoever never awakened has only one name.
            mSuit.text = API.Text.GetNameString("HeroSuit_" + army.nSuitID) is var suit && suit != mName.text ? suit : "";
            mKind.ChangeSprite("UI_Fight_Kind" + army.nSoldierType);
            HeroManager.Instance.SetHereStar(mStars, army.nStar, army.nStage, HeroManager.Card_Type.HeroCard);
            mOwner.text = army.strPlayerName;
            mLvl.text = API.Text.GetUIString("UILevelUp", army.nGeneralLevel);
            ShowState(army);
            PhyPowerItem.Fill(mSliderTroops, mNum, army.nSoldier, army.nSoldierMax);
        }

        /// <summary>What it does; at home, what keeps it there and how long.</summary>
        void ShowState(RepatriateArmyData army)
        {
            const string hurt = "ArmyStaticStatus3", tired = "ArmyStaticStatus2", thin = "ArmyDynamicStatus_IncongruentSoldierAmount";
            Countdown.End(mTextState);
            var now = GameTime.GetServerTimestamp;
            var isHome = army.nMoveStatus == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
            var rests = Math.Max(army.lHurtTime, army.lTiredToTime) > now;
            mIcon.SetGray(!isHome || rests || army.nSoldier < army.nSoldierMax);
            if (isHome && rests)
            {
                var (state, end) = army.lHurtTime > now ? (hurt, army.lHurtTime) : (tired, army.lTiredToTime);
                Countdown.Start(mTextState, end, () => ShowState(army),
                    left => mTextState.text = Red($"{API.Text.GetUIString(state)} {Countdown.Write(left)}"));
            }
            else mTextState.text = !isHome ? API.Text.GetUIString("ArmyDynamicStatus" + (int)army.nMoveStatus)
                : army.nSoldier < army.nSoldierMax ? Red(API.Text.GetUIString(thin)) : API.Text.GetUIString("Fort_Ready");

            static string Red(string text) => API.Text.GetUIString("StaticsFontColorRed2", text);
        }
    }
}
