namespace Ordovan.GameLogic.UI;

/// <summary>The window for the upgrade of an alliance's building, with its conditions.</summary>
[Layout("FortUpgradePanel")]
public sealed class FortUpgradePanel : IPanel
{
    /// <summary>Raised when the player starts the upgrade of the building.</summary>
    public const int CLICK_UPGRADE = 1001;

    /// <summary>Raised when the player confirms that the upgrade is cancelled.</summary>
    public const int CLICK_CANCELUPGRADE = 1002;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Close")]
    CButton mClose = null!;

    [Child("NameLevel")]
    CText mNameLevel = null!;

    [Child("Des")]
    CText mDes = null!;

    [Child("Tile")]
    CText mTile = null!;

    [Child("Left/Icon")]
    CRawImage mLeftIcon = null!;

    [Child("CanLevel")]
    SceneObject mCanLevel = null!;

    [Child("CanLevel/UpgradeEffect")]
    LoopVerticalScrollRect UpgradeEffect = null!;

    [Child("CanLevel/Needs")]
    SceneObject mNeeds = null!;

    [Child("CanLevel/LoopScrollRect")]
    LoopVerticalScrollRect mLoopScrollRect = null!;

    [Child("CanLevel/CButton")]
    CButton mCButton = null!;

    [Child("CanLevel/CButton/Text")]
    CText mCButtonText = null!;

    [Child("CanLevel/CButton/Timer")]
    CText mNeedTimer = null!;

    [Child("MaxLevel")]
    SceneObject mMaxLevel = null!;

    List<ResLoopScrollItemData> mList = [];
    long end;

    /// <summary>
    /// Whether building work is in progress. It stays true until the server confirms the end, because the next price
    /// isn't known before.
    /// </summary>
    bool UpGrading => end > 0;

    public SceneObject Button => mCButton.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        UpgradeEffect.SetCellClass<BuildLevelUpEffectCell>();
        mLoopScrollRect.SetCellClass<ResLoopScroll>();
        mCButton.Clicked.Add(() =>
        {
            if (UpGrading)
                Spending.Ask(
                    API.Text.GetUIString("AllianceFortInfoPanel9"), // "Stop the work? You won't get back what it cost."
                    () => end,
                    () => Raise(CLICK_CANCELUPGRADE)
                );
            else if (mList.Exists(static row => row.LacksGoods))
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus("Fort_BringGoods"));
            // If anything else is missing, the server says so.
            else
                Raise(CLICK_UPGRADE);
        });
    }

    /// <summary>Shows what the next level of the building brings and costs, or the work that is going on.</summary>
    /// <param name="time">The server time at which the work ends; 0 if there is none.</param>
    public void ShowLevelInfo(
        IntVector2 tile,
        long time,
        int level,
        int type,
        Dictionary<int, (long Amount, long Capacity)> stock,
        AllianceInfo alliance
    )
    {
        var levels = Tables.Get<DGuidBuildLevelConfSer>();
        if (Tables.Get<DAllianceBuildSer>()?.GetByType(type) is not { } kind)
            return;
        end = time;
        mTile.text = API.Text.GetUIString(kind.Name);
        mDes.text = AllianceCityTexts.GetFortDescription(type, level);
        mNameLevel.text = Wording.Level(FindName(tile) ?? mTile.text, level);
        API.UITools.SetRawImage(mLeftIcon, ResourceDefine.AllianceBuildPath, kind.TextureName, "default");
        var current = levels?.GetByLevel(type, level);
        var next = levels?.GetByLevel(type, level + 1);
        mCanLevel.SetActive(next is not null);
        mMaxLevel.SetActive(next is null);
        if (next is null)
            return;
        UpgradeEffect.Fill(AllianceBuildUPanel.GetEffects(current, next));
        // Work in progress has already been paid for, so it has no conditions.
        mList = UpGrading ? [] : [.. GetConditions(next)];
        mNeeds.SetActive(!UpGrading);
        mLoopScrollRect.Fill(mList);
        ShowWork();

        IEnumerable<ResLoopScrollItemData> GetConditions(DGuidBuildLevelConfInfo next)
        {
            foreach (var price in next.ConsTab.Where(static price => price.ItemVaule > 0))
                yield return new ResLoopScrollItemData().SetResCellData(
                    price.ItemName,
                    price.ItemVaule,
                    stock.GetValueOrDefault(price.ItemName).Amount
                );
            if (next.EraLimit is [{ ItemName: var era }, ..])
                yield return new ResLoopScrollItemData().SetEraLimt(era);
            if (alliance.Level < next.GuildLevelLimit)
                yield return new ResLoopScrollItemData().SetAllianceLevel(next.GuildLevelLimit);
            if (next.LevelUpConsOrder > 0)
                yield return new ResLoopScrollItemData().SetOrders(next.LevelUpConsOrder, alliance.AllianceOrderAmount);
        }
    }

    /// <summary>
    /// Returns the name of a fort. If the map hasn't loaded it, the name comes from the alliance's list of holdings.
    /// </summary>
    static string? FindName(IntVector2 tile)
    {
        if (WorldMapManager.Instance.WorldBuild.GetBuildInfo(tile.x, tile.y) is { } build)
            return build.Name;
        var holdings = API.UIService.Running<AlliancePanelService>()?.CityList;
        var fort = holdings?.Find(holding => (holding.CoordX, holding.CorrdY) == (tile.x, tile.y));
        return fort is null ? null : AllianceCityCell.GetName(fort);
    }

    void ShowWork()
    {
        // "Upgrade"
        mCButtonText.text = API.Text.GetUIString(UpGrading ? "UIEstate_Stop" : "UIBuildFunc02");
        mNeedTimer.text = "";
        mCButton.LooksDisabled = !UpGrading && mList.Exists(static row => row.State == UPGRADEITEM_STATE.GET_MORE);
        if (UpGrading)
            Countdown.Start(mNeedTimer, end);
        else
            Countdown.End(mNeedTimer);
    }
}
