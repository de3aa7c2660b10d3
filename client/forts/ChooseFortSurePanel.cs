namespace Ordovan.GameLogic.Service
{
    /// <summary>Shows the chosen fort once more, and sends its armies. Opened with its <see cref="FortItemCellData"/> and the target's name.</summary>
    public sealed class ChooseFortSurePanelService : AllianceWindowService<ChooseFortSurePanel>
    {
        protected override RolePropertyManager.EAllianceRight? Right => RolePropertyManager.EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

        const int GroupMarch = 22;

        FortItemCellData? mFortItemCellData;
        string target = "";
        /// <summary>Of the alliance, now and when the march was ordered: it costs some.</summary>
        int orders = -1;
        int? before;

        protected override void OnStart(VarStore? varStore)
        {
            (mFortItemCellData, target) = (varStore?.GetObject(0) as FortItemCellData, varStore?.GetString(1) ?? "");
            Receive(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT, args =>
            {
                if (mFortItemCellData is not { } shown || FortItemCellData.Read(args, shown.DesPos, shown.marchType) is not { } forts) return;
                mFortItemCellData = forts.Find(fort => fort.FortPos == shown.FortPos);
                // It has been pulled down meanwhile.
                if (mFortItemCellData is null) API.UIService.Close(this);
                else Refresh();
            });
            Listen(EventDefine.SC_GUILD_GUILD_INFO, e =>
            {
                if (e.data is not { } args) return;
                orders = AllianceInfo.Read(args).AllianceOrderAmount;
                var marched = before is { } then && orders < then;
                before = null;
                if (marched) OnMarched();
                else Refresh();
            });
            FollowOrders(static () => AllianceService.Ask(AllianceService.CS_SUB_MSG.CS_GUILD_GUILD_INFO));
            Request(() =>
            {
                AllianceService.Ask(AllianceService.CS_SUB_MSG.CS_GUILD_GUILD_INFO);
                if (mFortItemCellData is { } fort) FortItemCellData.Ask(fort.DesPos);
            });
        }

        protected override void OnPanel(ChooseFortSurePanel panel)
        {
            panel.AddEventListener(ChooseFortSurePanel.OnClickFunHandler, _ => Send(panel));
            panel.AddEventListener(ChooseFortSurePanel.OnClickReinforce, _ =>
            {
                if (mFortItemCellData is { } fort) API.UIService.Open<ConfirmConscriptPanelService>(VarStores.Of(fort.FortPos.x, fort.FortPos.y));
            });
        }

        protected override void OnShown(ChooseFortSurePanel panel) => Refresh();

        void Refresh()
        {
            if (mFortItemCellData is { } fort) Shown?.UpdateUI(fort, target, orders);
        }

        void Send(ChooseFortSurePanel panel)
        {
            if (mFortItemCellData is not { } fort) return;
            if (fort.Reach(out _, out var way) != FighterHelper.Reachable)
            {
                API.CommonUI.ShowSystemText(API.Text.GetUIString("ChooseArmyPanel_PathBlock"));
                return;
            }
            before = orders;
            Spending.Send(panel.SendButton, () => before, () => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP,
                VarStores.Of([GroupMarch, (int)fort.marchType, fort.FortPos.x, fort.FortPos.y, 2 * way.Count,
                    .. way.SelectMany(static point => new object[] { point.x, point.y })])));
            AllianceService.Ask(AllianceService.CS_SUB_MSG.CS_GUILD_GUILD_INFO);
        }

        void OnMarched()
        {
            API.UIService.Close(this);
            if (API.Setting.NotCloseChoArmyPanel) return;
            // The player sees them march.
            foreach (var window in (ReadOnlySpan<Type>)[typeof(ChooseFortPanelService), typeof(RedeployPanelService)])
                if (API.UIService.StateRunning(window)) API.UIService.Close(window);
        }
    }
}

namespace Ordovan.GameLogic.UI
{
    /// <summary>One fort before its armies march: who can go, how long it takes, and what it costs.</summary>
    [Layout("ChooseFortSurePanel")]
    public sealed class ChooseFortSurePanel() : IPanel("ChooseFortSurePanel")
    {
        public const int OnClickFunHandler = 2001, OnClickReinforce = 2002;

        const string Info = "UI/SurePanel/CityInfoRight/InfoLayout/";

        [Child("UI/BGMask")] CButton mMask = null!;
        [Child("UI/SurePanel/CloseBtn")] CButton mBtnClose = null!;
        [Child("UI/SurePanel/Title")] CText mTitle = null!;
        [Child("UI/SurePanel/Icon")] CRawImage mIcon = null!;
        [Child("UI/SurePanel/CityInfoRight/EndPoint/EndPoint")] CText mTargetPos = null!;
        [Child(Info + "ArmySpeed/Value")] CText ArmySpeed = null!;
        [Child(Info + "PowerCost/Value")] CText PowerCost = null!;
        [Child(Info + "CostTime/Value")] CText mArmyCostTime = null!;
        [Child(Info + "ReachTime/Value")] CText mArmyReachTime = null!;
        [Child(Info + "TiredArmies/Value")] CText mTiredArmiesTxt = null!;
        [Child(Info + "MovingArmies/Value")] CText mMovingArmiesTxt = null!;
        [Child(Info + "HurtArmies/Value")] CText mHurtArmiesTxt = null!;
        [Child(Info + "FullSupArmies/Value")] CText mFullSupArmiesTxt = null!;
        [Child(Info + "NotFullSoldiersArmies/Value")] CText mNotFullSoldiersTxt = null!;
        [Child(Info + "AllianceOrder/Value")] CText mAllianceOrderTxt = null!;
        [Child("UI/SurePanel/BtnSureChuZheng")] CButton mBtnFun = null!;
        [Child("UI/SurePanel/BtnSureChuZheng/Text")] CText mTextFun = null!;
        [Child("UI/SurePanel/BtnReinforcement")] CButton mReinforceBtn = null!;
        [Child("UI/SurePanel/NotCloseChooseArmyPanelToggle/Toggle")] CToggle mNotCloseChooseArmyPanelToggle = null!;

        public SceneObject SendButton => mBtnFun.Owner;

        public override void OnStart()
        {
            base.OnStart();
            mMask.Clicked.Add(Close);
            mBtnClose.Clicked.Add(Close);
            mBtnFun.Clicked.Add(() => DispatchEvent(new BubbleEvent(OnClickFunHandler)));
            mReinforceBtn.Clicked.Add(() => DispatchEvent(new BubbleEvent(OnClickReinforce)));
            mNotCloseChooseArmyPanelToggle.Set(API.Setting.NotCloseChoArmyPanel);
            mNotCloseChooseArmyPanelToggle.onValueChanged.Add(static toggle => API.Setting.NotCloseChoArmyPanel = toggle.isOn);
        }

        /// <param name="orders">Of the alliance; -1 as long as nobody knows.</param>
        public void UpdateUI(FortItemCellData fort, string target, int orders)
        {
            const int price = 1;
            var reach = fort.Reach(out var seconds, out _);
            mTitle.text = fort.mCityName;
            API.UITools.SetRawImage(mIcon, ResourceDefine.AllianceBuildPath, fort.nFortType == 0 ? "WarFort" : "Fort", "default");
            mTargetPos.text = Wording.Place(target, fort.DesPos.x, fort.DesPos.y);
            mTextFun.text = API.Text.GetUIString(fort.marchType == MarchType.PURPOSE_TYPE_Defend ? "Redeploy_ZhuJun" : "UIChooseArmy6");
            ArmySpeed.text = Wording.Decimal(fort.mTroopsSpeed);
            PowerCost.text = $"{MarchKind.PriceOf(fort.marchType)}";
            if (reach == FighterHelper.Reachable)
            {
                mArmyCostTime.text = Countdown.Write(seconds);
                mArmyReachTime.text = Wording.Clock(GameTime.GetServerTimestamp + seconds);
            }
            else mArmyCostTime.text = mArmyReachTime.text = API.Text.GetUIString(fort.mTroopsSpeed > 0 ? "ChooseArmyPanel_CantReach" : "UI_QuestionMask");
            (mMovingArmiesTxt.text, mTiredArmiesTxt.text, mHurtArmiesTxt.text, mNotFullSoldiersTxt.text) =
                ($"{fort.movingArmyAmount}", $"{fort.tiredArmyAmount}", $"{fort.hurtArmyAmount}", $"{fort.soldiersNotFullAmount}");
            mFullSupArmiesTxt.text = Needed(fort.mUseableTroopsCount > 0, $"{fort.mUseableTroopsCount}");
            mAllianceOrderTxt.text = orders < 0 ? API.Text.GetUIString("UI_QuestionMask") : Wording.Cost(orders, price);
            mBtnFun.Interactable = reach == FighterHelper.Reachable && fort.mUseableTroopsCount > 0 && orders >= price;
            mReinforceBtn.Interactable = fort.soldiersNotFullAmount > 0;
        }

        static string Needed(bool met, string text) => met ? text : API.Text.GetUIString("StaticsFontColorRed2", text);
    }
}
