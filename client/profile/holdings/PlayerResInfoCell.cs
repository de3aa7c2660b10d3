using static Ordovan.GameLogic.UI.PlayerInfoHelper;

namespace Ordovan.GameLogic.UI;

/// <summary>A holding in the list, with the buttons for what can be done with it now.</summary>
[Layout("PlayerResInfoCell")]
public sealed class PlayerResInfoCell : ScrollCellBase
{
    const string NoData = "SetData()  grid data is null!!!";

    [Child("Name")]
    CText mlbName = null!;

    [Child("Level")]
    CText mlbLevel = null!;

    [Child("Type")]
    CText mlbTypeName = null!;

    [Child("Coord")]
    CButton mbtnCoord = null!;

    [Child("Coord/Place")]
    CText mlbCoordName = null!;

    [Child("Coord/Region")]
    CText mlbRegionName = null!;

    [Child("Coord/Area")]
    CText mlbAreaName = null!;

    [Child("Abandon")]
    CButton mbtnAbandon = null!;

    [Child("Upgrade")]
    CButton mbtnUpgrade = null!;

    [Child("Goback")]
    CButton mbtnGoback = null!;

    [Child("Goback/Time")]
    CText mlbTime = null!;

    [Child("Delayed")]
    CText mTextDelayedTime = null!;

    [Child("Upgrading")]
    CText mTextUpgradeTime = null!;

    [Child("Yield")]
    CImage mImageYield = null!;

    [Child("Yield/Num")]
    CText mTextYield = null!;

    LandresInfo? mTempLandresInfo;

    public override void Init()
    {
        base.Init();
        mbtnCoord.Clicked.Add(OnClickCoord);
        mbtnAbandon.Clicked.Add(OnClickAbandon);
        mbtnGoback.Clicked.Add(OnClickGoback);
        mbtnUpgrade.Clicked.Add(() => Raise(CLCIK_Upgrade_Item, mTempLandresInfo));
    }

    void OnClickCoord()
    {
        if (mTempLandresInfo is { } land && !IsHidden(land))
            Raise(CLICK_Coord_Item, land);
    }

    void OnClickAbandon() => Raise(CLICK_Abandon_Item, mTempLandresInfo);

    /// <summary>Called when the player clicks the button to keep a holding that they are giving up.</summary>
    void OnClickGoback() => Raise(CLICK_Goback_Item, mTempLandresInfo);

    public override void SetData(object? value)
    {
        base.SetData(value);
        mTempLandresInfo = value as LandresInfo;
        if (mTempLandresInfo is not { } land)
        {
            LogHelper.LogWarning(NoData);
            return;
        }
        mlbName.text = API.ChatDataTool.ProcessBuildName(land.mResName);
        // Plain land has no level, and neither have buildings under construction.
        mlbLevel.text =
            land.mLevel < 1 || land.mInfoType == LandInfoType.BaseLand
                ? ""
                : API.Text.GetUIString("Global_Level", land.mLevel);
        mlbTypeName.text = land.GetTypeName();
        mImageYield.Owner.SetActive(land.mLYield > 0);
        mImageYield.ChangeSprite(API.Text.GetUIString("UIResTypeIcon" + (int)GetYieldedResource(land.mInfoType)));
        mTextYield.text = Wording.FullAmount(land.mLYield);
        mlbCoordName.text = IsHidden(land) ? Wording.HiddenPlace : Wording.Place(land.mCoordX, land.mCoordY);
        mlbAreaName.text = WorldMapManager.ProvinceNameAt(land.mCoordX, land.mCoordY);
        // The layout hides this text, because mlbAreaName already shows the province.
        mlbRegionName.text = API.Text.GetRegionString(land.mRegionName);
        RefreshStyle();
    }

    static ResType GetYieldedResource(LandInfoType kind) =>
        kind switch
        {
            LandInfoType.Wood => ResType.RESOURCE_TYPE_WOOD,
            LandInfoType.Iron => ResType.RESOURCE_TYPE_METAL,
            LandInfoType.Stone => ResType.RESOURCE_TYPE_STONE,
            _ => ResType.RESOURCE_TYPE_CROP,
        };

    public override void ClearData()
    {
        Countdown.End(this);
        base.ClearData();
    }

    static bool IsHidden(LandresInfo land) => Island.IsHidden(land.mCoordX, land.mCoordY);

    // ---------- current work

    /// <summary>What is going on at a holding. The row shows how much longer it lasts.</summary>
    enum Work
    {
        None,
        Construction,
        Upgrade,
        GivingUp,

        /// <summary>A conquered field is protected, or a conquered building stays the player's for a while.</summary>
        Protection,
    }

    Work work;

    /// <summary>Returns what is going on at the holding, and the server time when it ends.</summary>
    static (Work Work, long End) GetWork(LandresInfo land)
    {
        if (land.mFinishTime > 0)
            return (Work.Construction, land.mFinishTime);
        if (land.mUpradeTime > 0)
            return (Work.Upgrade, land.mUpradeTime);
        if (land.mAbandonTime > 0)
            return (Work.GivingUp, land.mAbandonTime);
        return land.mDelayedTime > 0 ? (Work.Protection, land.mDelayedTime) : (Work.None, 0);
    }

    public void RefreshStyle()
    {
        if (mTempLandresInfo is not { } land)
            return;
        (work, var end) = GetWork(land);
        var hasButtons = work == Work.None && land.mInfoType != LandInfoType.Other;
        mTextUpgradeTime.Owner.SetActive(work is Work.Construction or Work.Upgrade);
        mbtnGoback.Owner.SetActive(work == Work.GivingUp);
        mTextDelayedTime.Owner.SetActive(work == Work.Protection);
        mbtnAbandon.Owner.SetActive(hasButtons);
        mbtnAbandon.LooksDisabled = land.mInfoType == LandInfoType.SubCity;
        mbtnUpgrade.Owner.SetActive(hasButtons && land.mbCanUpgrade);
        if (work == Work.None)
            Countdown.End(this);
        else
            Countdown.Start(this, end, OnCountdownEnd, ShowTime);
    }

    /// <summary>Shows the remaining time of what is going on here, such as an upgrade.</summary>
    /// <param name="secondValue">The remaining seconds.</param>
    void ShowTime(long secondValue)
    {
        var time = Countdown.Write(secondValue);
        if (work == Work.Construction)
            mTextUpgradeTime.text = $"{API.Text.GetUIString("UI_Building")} {time}";
        else if (work == Work.Upgrade)
            mTextUpgradeTime.text = $"{API.Text.GetUIString("FortUpgradePanel4")} · {time}"; // "Being upgraded"
        else if (work == Work.GivingUp)
            mlbTime.text = API.Text.GetUIString("ui_landinfo_abandontime", time);
        else
            mTextDelayedTime.text = API.Text.GetUIString(
                mTempLandresInfo?.mInfoType == LandInfoType.PerBuild ? "UI_HeldTime" : "UI_UnlockTime",
                time
            );
    }

    void OnCountdownEnd()
    {
        if (mTempLandresInfo is not { } land)
            return;
        land.mAbandonTime = land.mDelayedTime = land.mUpradeTime = land.mFinishTime = 0;
        RefreshStyle();
    }

    // ---------- not in use

    public bool EqualCoord(int x, int y) => mTempLandresInfo?.EqualCoord(x, y) == true;

    public void Refresh() => SetData(mTempLandresInfo);
}

/// <summary>
/// The income of one resource from land, cities and other sources, its consumption, and the difference.
/// </summary>
[Layout("ResHarvestInfoCell")]
public sealed class ResHarvestInfoCell : ScrollCellBase
{
    const int TenThousand = 10000;

    [Child("lb{0}", From = 1, To = 6)]
    CText[] texts = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ResourceInfo resource)
        {
            LogHelper.LogWarning("SetData()  grid data is null!!!");
            return;
        }
        texts[0].text = ResourceInfo.GetResNameByType(resource.sType);
        texts[1].text = Wording.FullAmount(GetProduction(resource.mLandIncrement));
        texts[2].text = Wording.FullAmount(GetProduction(resource.mCityIncrement));
        texts[3].text = Wording.FullAmount(GetProduction(resource.mBaseIncrement));
        texts[4].text = resource.mHourConsume == 0 ? "" : Wording.FullAmount(resource.mHourConsume);
        var difference = Wording.FullAmount(resource.nIncrement - resource.mHourConsume);
        // Show the difference in red if more is consumed than produced.
        texts[5].text =
            resource.nIncrement < resource.mHourConsume
                ? API.Text.GetUIString("StaticsFontColorRed2", difference)
                : difference;

        int GetProduction(int amount) =>
            resource.nProductionPercentage < 1
                ? amount
                : amount + (int)((long)amount * resource.nProductionPercentage / TenThousand);
    }
}
