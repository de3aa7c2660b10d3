using static Ordovan.GameLogic.Service.AllianceFortMainPanelService;
using Condition = Ordovan.GameLogic.UI.PersonalBuildUPanel.ResLoopScrollItemData;
using UIType = Ordovan.GameLogic.Service.AllianceBuildUPanelSvr.UIType;

namespace Ordovan.GameLogic.UI;

/// <summary>One building of the alliance: what its next level brings and needs, and the button that begins the work.</summary>
[Layout("AllianceBuildUPanel")]
public sealed partial class AllianceBuildUPanel() : IPanel("AllianceBuildUPanel")
{
    public const int CLICK_UPGRADE = 1001, CLICK_BUILDING_ALLIANCE = 1003;

    const int LongestName = 32;

    [Child("Mask")] CButton mMask = null!;
    [Child("BackGround/Close")] CButton mClose = null!;
    [Child("BackGround/Tile")] CText mTitle = null!;
    [Child("Left/Icon")] CRawImage mIcon = null!;
    [Child("Left/ImgNameBg/NameLevel")] CText mNameLevel = null!;
    [Child("Left/imgDesTitle/Desc")] CText mDesc = null!;
    [Child("CanLevel")] SceneObject mCanLevel = null!;
    [Child("CanLevel/imgLine/NextLevel")] CText mEffectTitle = null!;
    [Child("CanLevel/imgUpgradeLine/txtUpgrade")] CText mConditionTitle = null!;
    [Child("CanLevel/UpgradeEffect")] LoopVerticalScrollRect mNextEffects = null!;
    [Child("CanLevel/LoopScrollRect")] LoopVerticalScrollRect mConditions = null!;
    [Child("CanLevel/UpgradeBtn")] CButton mUpgradeBtn = null!;
    [Child("CanLevel/UpgradeBtn/Text")] CText mUpgradeText = null!;
    [Child("CanLevel/BuildBtn")] CButton mBuildBtn = null!;
    [Child("CanLevel/Tips")] CText mTips = null!;
    [Child("MaxLevel")] CText mMaxLevel = null!;
    [Child("Sure")] SceneObject mSure = null!;
    [Child("Sure/lbl")] CText mSureTitle = null!;
    [Child("Sure/name")] CInputField mSureName = null!;
    [Child("Sure/Sure")] CButton mSureBtn = null!;
    [Child("Sure/BtnClose")] CButton mSureClose = null!;

    UIType muiType;
    int mPosX, mPosY;
    DAllianceBuildInfo? mBuildInfo;
    AllianceMeans means = new();
    List<Condition> mList = [];

    bool IsNew => muiType == UIType.NewBuild;
    bool UpGrading => means.End > GameTime.GetServerTimestamp;

    static DGuidBuildLevelConfSer? Levels => API.Serial.GetXmlSerializer<DGuidBuildLevelConfSer>();
    DGuidBuildLevelConfInfo? mCurrentLvInfo => Levels?.GetByLevel(mBuildInfo!.Type, means.BuildLevel);
    DGuidBuildLevelConfInfo? mNextLvInfo => Levels?.GetByLevel(mBuildInfo!.Type, means.BuildLevel + 1);

    public SceneObject BuildButton => mBuildBtn.Owner;
    public SceneObject UpgradeButton => mUpgradeBtn.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mNextEffects.SetCellClass<BuildLevelUpEffectCell>();
        mConditions.SetCellClass<PersonalBuildUPanel.ResLoopScroll>();
        mUpgradeBtn.Clicked.Add(() =>
        {
            if (UpGrading) Spending.Ask(API.Text.GetUIString("AllianceFortInfoPanel9"), () => means.End, () => Send(CS_SUB_MSG.CS_SUB_MSG_FORT_CANCEL_LEVELUP));
            else Send(CS_SUB_MSG.CS_SUB_MSG_FORT_LEVEL_UP);
        });
        mBuildBtn.Clicked.Add(OnClickBuildHandler);
        mSureName.MostWidth = LongestName;
        mSureBtn.Clicked.Add(OnClickSureBuildHandler);
        mSureClose.Clicked.Add(() => mSure.SetActive(false));
    }

    public override void OnShow(VarStore? varStore)
    {
        mSure.SetActive(false);
        mCanLevel.SetActive(false);
        if (varStore?.GetCount() > 3)
        {
            (muiType, mPosX, mPosY) = ((UIType)varStore.GetInt(0), varStore.GetInt(1), varStore.GetInt(2));
            mBuildInfo = API.Serial.GetXmlSerializer<DAllianceBuildSer>()?.GetByType(varStore.GetInt(3));
        }
        API.UITools.SetRawImage(mIcon, ResourceDefine.AllianceBuildPath, mBuildInfo?.TextureName, "default");
        mTitle.text = mNameLevel.text = API.Text.GetUIString(mBuildInfo?.Name ?? "");
        mDesc.text = API.Text.GetUIString(mBuildInfo?.Desc ?? "");
        base.OnShow(varStore);
    }

    public override void OnDestroy()
    {
        foreach (var list in (LoopVerticalScrollRect?[])[mNextEffects, mConditions]) list?.ClearCells(true);
        base.OnDestroy();
    }

    /// <summary>Everything again, as it is now.</summary>
    public void Refresh(AllianceMeans now)
    {
        if (mBuildInfo is null) return;
        means = now;
        var name = API.Text.GetUIString(mBuildInfo.Name);
        mNameLevel.text = means.BuildLevel > 0 ? $"{name}  {API.Text.GetUIString("Global_Level", means.BuildLevel)}" : name;
        mEffectTitle.text = API.Text.GetUIString(IsNew ? "HeroTalentTree007" : "BuildDetail008");
        mConditionTitle.text = API.Text.GetUIString(IsNew ? "UIPeeragePanel008" : "BuildDetail007");
        mBuildBtn.Owner.SetActive(IsNew);
        mUpgradeBtn.Owner.SetActive(!IsNew);
        mMaxLevel.Owner.SetActive(mNextLvInfo is null);
        mCanLevel.SetActive(mNextLvInfo is not null);
        if (mNextLvInfo is not { } next) return;
        Fill(mNextEffects, GetEffectData(next));
        // What goes on already is paid for.
        mList = UpGrading ? [] : [.. ConditionsOf(next)];
        mConditionTitle.Owner.SetActive(mList.Count > 0);
        Fill(mConditions, mList);
        ShowWork();

        static void Fill(LoopVerticalScrollRect list, System.Collections.IList rows)
        {
            list.SetObjectsToFill(rows);
            list.RefillCells();
        }
    }

    List<BuildLevelUpEffect> GetEffectData(DGuidBuildLevelConfInfo next)
    {
        var now = mCurrentLvInfo;
        var effects = new List<BuildLevelUpEffect> { new() { PropName = API.Text.GetUIString("UIFortPanel003"), Current = $"{now?.MaxDur ?? 0}", Next = $"{next.MaxDur}" } };
        if (next.ArmyCapa > 0) effects.Add(new() { PropName = API.Text.GetUIString("UIFortPanel002"), Current = $"{now?.ArmyCapa ?? 0}", Next = $"{next.ArmyCapa}" });
        if (API.Buff.GetEffectTypeInfo(next.BuffID) is { } effect) effects.Add(new() { IsBuffDes = true, PropName = API.Text.GetBuffString(effect.Des) });
        return effects;
    }

    void ShowWork()
    {
        var ready = mList.TrueForAll(static row => row.State != UPGRADEITEM_STATE.GET_MORE);
        mUpgradeText.text = API.Text.GetUIString(UpGrading ? "UIEstate_Stop" : "UIBuildFunc02");
        mBuildBtn.Interactable = mUpgradeBtn.Interactable = ready;
        mTips.Owner.SetActive(UpGrading || !ready);
        if (UpGrading) Countdown.Start(mTips, means.End, () => Refresh(means), left => mTips.text = API.Text.GetUIString("BuildDetail004") + "  " + Countdown.Write(left));
        else
        {
            Countdown.End(mTips);
            mTips.text = API.Text.GetUIString("StaticsFontColorRed2", API.Text.GetUIString(IsNew ? "UI_PersonalBuildBuild_Tip" : "UI_FortUpgrade_Tip"));
        }
    }

    void Send(CS_SUB_MSG what) => DispatchEvent(new BubbleEvent(CLICK_UPGRADE, VarStores.Of((int)what, mPosX, mPosY)));

    // ---------- its name

    string UsualName => PlaceNames.Building(WorldMapManager.GetRegionProvinceId(WorldMapManager.GetAreaId(mPosX, mPosY)), mBuildInfo!.Name);

    void OnClickBuildHandler()
    {
        if (mBuildInfo is null) return;
        mSure.SetActive(true);
        mSureTitle.text = API.Text.GetUIString("AllianceBuildPanel5", API.Text.GetUIString(mBuildInfo.Name));
        mSureName.Text = API.ChatDataTool.ProcessBuildName(UsualName);
    }

    void OnClickSureBuildHandler()
    {
        var name = mSureName.Text.Trim();
        // Its usual name follows the language of whoever reads it.
        if (name == API.ChatDataTool.ProcessBuildName(UsualName)) Build(UsualName);
        else if (name.Length == 0) API.CommonUI.ShowMsgBox(API.Text.GetUIString("AllianceBuildPanel10"));
        else if (API.mFilterManager.IsContainFilterWords(name) || !PlayerNames.Fits(name, LongestName)) API.CommonUI.ShowMsgBox(API.Text.GetSysString("ErrorCode21109"));
        else Build(name);
    }

    void Build(string name)
    {
        mSure.SetActive(false);
        DispatchEvent(new BubbleEvent(CLICK_BUILDING_ALLIANCE, VarStores.Of((int)CS_SUB_MSG.CS_SUB_MSG_BUILD_FORT, new Wide(name), mBuildInfo!.Type, mPosX, mPosY)));
    }
}
