using static Ordovan.GameLogic.Service.PersonalBuildDataService;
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
    public const int CLICK_UPGRADE = 1001;
    public const int CLICK_BUILDINGPEROSNAL = 1003;

    const int Yes = 1;

    [Child("Left/imgDesTitle/EffectScroll")]
    LoopVerticalScrollRect mCurrentEffects = null!;

    UIType muiType;
    int mPosX;
    int mPosY;
    int mnResLv;
    int mProvince;
    int mBuildLevel;

    /// <summary>When the current work on the building ends; 0 for none.</summary>
    long end;
    bool isBeingAbandoned;
    DPersonalBuildInfo? mBuildInfo;
    List<ResLoopScrollItemData> mList = [];

    protected override bool IsNew => muiType == UIType.NewBuild;
    protected override string KindName => mBuildInfo!.Name;

    /// <summary>
    /// Whether work is in progress. This lasts until the server reports the end, because the next price isn't known
    /// before.
    /// </summary>
    bool UpGrading => end > 0;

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
        const int shortest = 7;
        base.OnShow(varStore);
        if (varStore is null || varStore.GetCount() < shortest)
            return;
        muiType = (UIType)varStore.GetInt(0);
        // The tile's window passes the area, all others the province itself.
        mProvince =
            muiType == UIType.UpgradeBuild
                ? WorldMapManager.GetRegionProvinceId(varStore.GetInt(6))
                : varStore.GetInt(6);
        var at = IsNew ? 2 : 1;
        mPosX = varStore.GetInt(at);
        mPosY = varStore.GetInt(at + 1);
        mnResLv = varStore.GetInt(at + 2);
        var (type, level) =
            IsNew ? (varStore.GetInt(1), 0)
            : varStore.GetObject(5) is WorldBuildInfo build ? ((int)build.CityType, build.Level)
            : default;
        mBuildLevel = level;
        mBuildInfo = Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig(type);
        Refresh();
    }

    public void Refresh()
    {
        if (mBuildInfo is null)
            return;
        var standing = IsNew ? null : API.DataService.Get<PersonalBuildDataService>()?.GetPersonalData(mPosX, mPosY);
        if (standing is not null)
            mBuildLevel = standing.BuildLevel;
        end = standing is null ? 0 : Math.Max(standing.lBuildFinishTime, standing.lUpgradeTime);
        isBeingAbandoned = standing is { lAbandonTime: > 0 };
        ShowTitles(mBuildLevel);
        ShowDesc();
        if (IsMaxLevel())
            return;
        Fill(mNextEffects, GetEffectData(false));
        ShowCondScroll();
        ShowWork();
    }

    void ShowDesc()
    {
        mTitle.text = API.Text.GetUIString(KindName);
        var effects = GetEffectData(true);
        mDesc.text = API.Text.GetUIString(mBuildInfo!.BuildingDesc);
        mDesc.Owner.SetActive(effects.Count == 0);
        mCurrentEffects.Owner.SetActive(effects.Count > 0);
        Fill(mCurrentEffects, effects);
        API.UITools.SetRawImage(
            mIcon,
            ResourceDefine.EstatesPath,
            (mCurrentLvInfo ?? mNextLvInfo)?.UITexture,
            "default"
        );
    }

    bool IsMaxLevel()
    {
        var highest = !IsNew && (mBuildLevel > 0 ? !mBuildInfo!.CanRise(mBuildLevel) : mNextLvInfo is null);
        mMaxLevel.text = API.Text.GetUIString("UIBuildMaxLevel");
        mMaxLevel.Owner.SetActive(highest);
        mCanLevel.SetActive(!highest);
        return highest;
    }

    // ---------- effects

    List<BuildLevelUpEffect> GetEffectData(bool getCurrent)
    {
        var now = mCurrentLvInfo;
        var next = mNextLvInfo;
        var effects = new List<BuildLevelUpEffect>();
        if (getCurrent)
        {
            AddBuff(now);
            if (now is { ResType: not 0, ResInc: > 0 })
                effects.Add(
                    new()
                    {
                        IsBuffDes = true,
                        PropName = API.Text.GetUIString(
                            "HeroCardInfoPanel_PropAdd",
                            API.Text.GetUIString("UIResType" + now.ResType),
                            Wording.Hourly(now.ResInc)
                        ),
                    }
                );
        }
        else if (next is not null)
        {
            effects.Add(
                new()
                {
                    PropName = API.Text.GetUIString("UIFortPanel003"),
                    Current = Wording.Whole(now?.MaxDur ?? 0),
                    Next = Wording.Whole(next.MaxDur),
                }
            );
            effects.Add(
                new() { PropName = API.Text.GetUIString("UIBuild_Takes"), Next = Wording.Work(next.UpgradeTime) }
            );
            AddBuff(next);
            if (next is { ResType: not 0, ResInc: > 0 })
                effects.Add(
                    new()
                    {
                        PropName = API.Text.GetUIString("UIResType" + next.ResType),
                        Current = Wording.Hourly(now?.ResInc ?? 0),
                        Next = Wording.Hourly(next.ResInc),
                    }
                );
        }
        return effects;

        void AddBuff(DPersonalBuildInfo.LvInfo? level)
        {
            if (level is not null && API.Buff.GetEffectTypeInfo(level.EffectBuff) is { } effect)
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
            ShowTimeLeft(end);
            return;
        }
        Countdown.End(mTips);
        var ready = bSatisfyConditions(out _);
        mUpgradeText.text = API.Text.GetUIString("UIBuildFunc02");
        mBuildBtn.LooksDisabled = mUpgradeBtn.LooksDisabled = !ready;
        mTips.text = API.Text.GetUIString(
            "StaticsFontColorRed2",
            API.Text.GetUIString(
                isBeingAbandoned ? "UIEstate_Busy"
                : IsNew ? "UI_PersonalBuildBuild_Tip"
                : "UI_PersonalBuildUpgrade_Tip"
            )
        );
        mTips.Owner.SetActive(!ready);
    }

    void OnClickUpgradeHandler()
    {
        if (UpGrading)
            Spending.Ask(
                API.Text.GetUIString(mBuildLevel > 0 ? "UIEstate_AskStop" : "UIEstate_AskStopBuild"),
                () => end,
                () => Order(EstateOrders.CS_PSBUILDING_CANCEL_LEVELUP)
            );
        else if (bSatisfyConditions(out var notice))
            Order(EstateOrders.CS_PSBUILDING_LEVEL_UP);
        else
            API.CommonUI.ShowSystemText(notice);

        void Order(EstateOrders what) => Raise(CLICK_UPGRADE, what, mPosX, mPosY);
    }

    protected override void OnClickBuildHandler()
    {
        if (mBuildInfo is not { } kind)
            return;
        if (!bSatisfyConditions(out var notice))
            API.CommonUI.ShowSystemText(notice);
        else if (kind.CanChangeName != Yes)
            Build(kind.Name);
        else
            AskForName();
    }

    protected override void Build(string name) =>
        Raise(
            CLICK_BUILDINGPEROSNAL,
            EstateOrders.CS_PSBUILDING_BUILD,
            mPosX,
            mPosY,
            new WideText(name),
            mBuildInfo!.CityType
        );
}
