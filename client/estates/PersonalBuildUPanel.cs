using UIType = Ordovan.GameLogic.Service.PersonalBuildUPanelSvr.UIType;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// A building on the player's land: the effects and conditions of its next level, and the buttons that start or stop
/// the work.
/// </summary>
[Layout("PersonalBuildUPanel")]
public sealed partial class PersonalBuildUPanel()
    : BuildingWorkPanel("PersonalBuildUPanel", PlayerNames.LongestEstate),
        IFollowsPurse
{
    /// <summary>
    /// Raised when the player starts or cancels work on an estate, with the order to send and the estate's X and Y.
    /// </summary>
    public const int CLICK_UPGRADE = 1001;

    /// <summary>Raised when the player builds a new estate, with the <see cref="BuildEstate"/>.</summary>
    public const int CLICK_BUILDINGPEROSNAL = 1003;

    [Child("Left/imgDesTitle/EffectScroll")]
    LoopVerticalScrollRect mCurrentEffects = null!;

    UIType muiType;
    int mPosX;
    int mPosY;
    int mnResLv;
    int mProvince;
    int mBuildLevel;

    /// <summary>
    /// The time at which the current work on the building ends, in seconds since 1970. 0 if there is none.
    /// </summary>
    long workEnd;

    bool isBeingAbandoned;
    DPersonalBuildInfo? mBuildInfo;
    List<ResLoopScrollItemData> mList = [];

    protected override bool IsNew => muiType == UIType.NewBuild;
    protected override string KindName => mBuildInfo!.Name;

    /// <summary>
    /// Whether work is in progress. This lasts until the server reports the end, because the next price isn't known
    /// before.
    /// </summary>
    bool UpGrading => workEnd > 0;

    DPersonalBuildInfo.LvInfo? mCurrentLvInfo => mBuildLevel > 0 ? mBuildInfo?.GetLvInfo(mBuildLevel) : null;
    DPersonalBuildInfo.LvInfo? mNextLvInfo =>
        mBuildInfo?.GetLvInfo(
            mBuildLevel > 0 ? mBuildLevel + 1 : EstateRules.FirstLevel(mnResLv, mBuildInfo.GetBuildMinLv())
        );

    public override void OnStart()
    {
        base.OnStart();
        mCurrentEffects.SetCellClass<BuildEffectCell>();
        mUpgradeBtn.Clicked.Add(OnClickUpgradeHandler);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<PersonalBuildUPanelSvr.Arguments>() is not { } building)
            return;
        muiType = building.Type;
        (mPosX, mPosY) = building.Place;
        mnResLv = building.LandLevel;
        mProvince = building.Province;
        mBuildLevel = building.Level;
        mBuildInfo = Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig(building.Kind);
        Refresh();
    }

    public void Refresh()
    {
        if (mBuildInfo is null)
            return;
        var building = IsNew
            ? null
            : API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(mPosX, mPosY);
        if (building is not null)
            mBuildLevel = building.BuildLevel;
        workEnd = building is null ? 0 : Math.Max(building.lBuildFinishTime, building.lUpgradeTime);
        isBeingAbandoned = building is { lAbandonTime: > 0 };
        ShowTitles(mBuildLevel);
        ShowDesc();
        var isMaxLevel = IsMaxLevel();
        mMaxLevel.text = API.Text.GetUIString("UIBuildMaxLevel");
        mMaxLevel.Owner.SetActive(isMaxLevel);
        mCanLevel.SetActive(!isMaxLevel);
        if (isMaxLevel)
            return;
        mNextEffects.Fill(GetEffectData(false));
        ShowCondScroll();
        ShowWork();
    }

    /// <summary>Returns whether the estate can't be upgraded any more.</summary>
    bool IsMaxLevel()
    {
        if (IsNew)
            return false;
        return mBuildLevel > 0 ? !mBuildInfo!.CanRise(mBuildLevel) : mNextLvInfo is null;
    }

    void ShowDesc()
    {
        mTitle.text = API.Text.GetUIString(KindName);
        var effects = GetEffectData(true);
        mDesc.text = API.Text.GetUIString(mBuildInfo!.BuildingDesc);
        mDesc.Owner.SetActive(effects.Count == 0);
        mCurrentEffects.Owner.SetActive(effects.Count > 0);
        mCurrentEffects.Fill(effects);
        API.UITools.SetRawImage(
            mIcon,
            ResourceDefine.EstatesPath,
            (mCurrentLvInfo ?? mNextLvInfo)?.UITexture,
            "default"
        );
    }

    // ---------- effects

    List<BuildLevelUpEffect> GetEffectData(bool getCurrent)
    {
        var current = mCurrentLvInfo;
        var next = mNextLvInfo;
        var effects = new List<BuildLevelUpEffect>();
        if (getCurrent)
        {
            AddBuff(current);
            if (current is { ResType: not 0, ResInc: > 0 })
                effects.Add(
                    new()
                    {
                        IsBuffDes = true,
                        PropName = API.Text.GetUIString(
                            "HeroCardInfoPanel_PropAdd",
                            API.Text.GetUIString("UIResType" + current.ResType),
                            Wording.Hourly(current.ResInc)
                        ),
                    }
                );
        }
        else if (next is not null)
        {
            effects.Add(
                new()
                {
                    PropName = API.Text.GetUIString("UIFortPanel003"), // "Durability"
                    Current = Wording.FullAmount(current?.MaxDur ?? 0),
                    Next = Wording.FullAmount(next.MaxDur),
                }
            );
            effects.Add(
                new()
                {
                    PropName = API.Text.GetUIString("UIBuild_Takes"),
                    Next = Wording.PreciseDuration(next.UpgradeTime),
                }
            );
            AddBuff(next);
            if (next is { ResType: not 0, ResInc: > 0 })
                effects.Add(
                    new()
                    {
                        PropName = API.Text.GetUIString("UIResType" + next.ResType),
                        Current = Wording.Hourly(current?.ResInc ?? 0),
                        Next = Wording.Hourly(next.ResInc),
                    }
                );
        }
        return effects;

        void AddBuff(DPersonalBuildInfo.LvInfo? levelInfo)
        {
            if (levelInfo is not null && API.Buff.GetEffectTypeInfo(levelInfo.EffectBuff) is { } effect)
                effects.Add(new() { IsBuffDes = true, PropName = API.Text.GetBuffString(effect.Des) });
        }
    }

    // ---------- construction work

    void ShowWork()
    {
        if (UpGrading)
        {
            // While work is in progress, the button stops it.
            mUpgradeText.text = API.Text.GetUIString("UIEstate_Stop");
            mUpgradeBtn.LooksDisabled = false;
            mTips.Owner.SetActive(true);
            ShowRemainingTime(workEnd);
            return;
        }
        Countdown.End(mTips);
        var canStart = bSatisfyConditions(out _);
        mUpgradeText.text = API.Text.GetUIString("UIBuildFunc02"); // "Upgrade"
        mBuildBtn.LooksDisabled = !canStart;
        mUpgradeBtn.LooksDisabled = !canStart;
        var obstacle = IsNew ? "UI_PersonalBuildBuild_Tip" : "UI_PersonalBuildUpgrade_Tip";
        if (isBeingAbandoned)
            obstacle = "UIEstate_Busy";
        mTips.text = API.Text.GetUIString("StaticsFontColorRed2", API.Text.GetUIString(obstacle));
        mTips.Owner.SetActive(!canStart);
    }

    void OnClickUpgradeHandler()
    {
        if (UpGrading)
            Spending.Ask(
                API.Text.GetUIString(mBuildLevel > 0 ? "UIEstate_AskStop" : "UIEstate_AskStopBuild"),
                () => workEnd,
                () => SendOrder(EstateOrders.CS_PSBUILDING_CANCEL_LEVELUP)
            );
        else if (bSatisfyConditions(out var notice))
            SendOrder(EstateOrders.CS_PSBUILDING_LEVEL_UP);
        else
            API.CommonUI.ShowSystemText(notice);

        void SendOrder(EstateOrders order) => Raise(CLICK_UPGRADE, order, mPosX, mPosY);
    }

    protected override void OnClickBuildHandler()
    {
        if (mBuildInfo is not { } building)
            return;
        if (!bSatisfyConditions(out var notice))
            API.CommonUI.ShowSystemText(notice);
        else if (building.CanChangeName != TableFlag.Yes)
            Build(building.Name);
        else
            AskForName();
    }

    protected override void Build(string name) =>
        Raise(
            CLICK_BUILDINGPEROSNAL,
            new BuildEstate
            {
                X = mPosX,
                Y = mPosY,
                Name = name,
                Kind = (CityType)mBuildInfo!.CityType,
            }
        );
}
