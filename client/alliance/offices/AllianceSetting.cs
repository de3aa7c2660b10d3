using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service
{
    /// <summary>Who may ask to join, and whether other alliances may offer ties. It takes effect when the window closes.</summary>
    public sealed class AllianceSettingService : AllianceWindowService<AllianceSetting>
    {
        protected override RolePropertyManager.EAllianceRight? Right => RolePropertyManager.EAllianceRight.GUILD_AUZ_TABLE_MODIFY;
    }
}

namespace Ordovan.GameLogic.UI
{
    [Layout("AllianceSetting")]
    public sealed class AllianceSetting() : IPanel("AllianceSetting")
    {
        const int LowestLevel = 1, NotOffered = -1;

        [Child("Mask")] CButton mMask = null!;
        [Child("UIFrame/btnClose")] CButton mbtnClose = null!;
        [Child("Setting/Item1")] SceneObject mPlayerApplyGo = null!;
        [Child("Setting/Item2")] SceneObject mDiplomacyGo = null!;
        [Child("Setting/Item1/CToggle")] CToggle mPlayerApplyToggle = null!;
        [Child("Setting/Item1/Label")] CText mPlayerApplyTitle = null!;
        [Child("Setting/Item1/Slider")] Slider mPlayerApplySlider = null!;
        [Child("Setting/Item1/Slider/Low")] CText mPlayerApplyLow = null!;
        [Child("Setting/Item1/Slider/Limit")] CText mPlayerApplyMax = null!;
        [Child("Setting/Item2/CToggle")] CToggle mDiplomacyToggle = null!;

        AllianceInfo? mAllianceInfo;

        public override void OnStart()
        {
            base.OnStart();
            mMask.Clicked.Add(Close);
            mbtnClose.Clicked.Add(Close);
            // No lord rises higher in this era.
            var highest = API.DataService.Running<WorldTrendDataService>()?.MaxPlayerLevelLimit ?? 0;
            (mPlayerApplySlider.Whole, mPlayerApplySlider.Min, mPlayerApplySlider.Max) = (true, LowestLevel, Math.Max(LowestLevel + 1, highest));
            (mPlayerApplyLow.text, mPlayerApplyMax.text) = (LowestLevel.ToString(), mPlayerApplySlider.Max.ToString("0"));
            mPlayerApplySlider.Changed.Add(level =>
            {
                mPlayerApplyToggle.Set(level > LowestLevel);
                ShowLevel();
            });
        }

        public override void OnShow(VarStore? varStore)
        {
            base.OnShow(varStore);
            mAllianceInfo = varStore?.GetObject(0) as AllianceInfo;
            if (mAllianceInfo is null) return;
            mPlayerApplyGo.SetActive(mAllianceInfo.PlayerApplyLv != NotOffered);
            mDiplomacyGo.SetActive(mAllianceInfo.CloseDiplomacy != NotOffered);
            mPlayerApplySlider.Value = Math.Max(LowestLevel, mAllianceInfo.PlayerApplyLv);
            mPlayerApplyToggle.Set(mAllianceInfo.PlayerApplyLv > 0);
            mDiplomacyToggle.Set(mAllianceInfo.CloseDiplomacy == 1);
            ShowLevel();
        }

        void ShowLevel() => mPlayerApplyTitle.text = API.Text.GetUIString("UIAllianceSetting01", (int)mPlayerApplySlider.Value);

        public override void OnHide()
        {
            var (level, closed) = (mPlayerApplyToggle.isOn ? (int)mPlayerApplySlider.Value : 0, mDiplomacyToggle.isOn ? 1 : 0);
            // Whoever has just lost his office decides nothing any more.
            var may = API.Role.HasGuildRight(RolePropertyManager.EAllianceRight.GUILD_AUZ_TABLE_MODIFY);
            if (may && mAllianceInfo is { } info && (mPlayerApplyGo.ActiveSelf || mDiplomacyGo.ActiveSelf)
                && (info.PlayerApplyLv, info.CloseDiplomacy) != (level, closed))
            {
                (info.PlayerApplyLv, info.CloseDiplomacy) = (level, closed);
                Ask(CS_SUB_MSG.CS_GUILD_REQUEST_SETTING, level, closed);
            }
            base.OnHide();
        }
    }
}
