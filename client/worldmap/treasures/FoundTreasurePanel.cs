namespace Ordovan.GameLogic.UI;

/// <summary>
/// The base of the windows about treasures, singularities, and buildings where robbers live: what is there, who guards
/// it, and the orders to send armies. Names and comments here call all of them treasures.
/// </summary>
public abstract class FoundTreasurePanel : IPanel
{
    /// <summary>Raised when the player wants to send an army to the treasure.</summary>
    public const int SendArmy = 1001;

    /// <summary>
    /// Raised when the player wants to start a standing order for the treasure, or ends the existing ones.
    /// </summary>
    public const int ToggleStandingOrder = 1002;

    /// <summary>Raised when the player wants to send several armies to the treasure together.</summary>
    public const int SendArmiesTogether = 1003;

    const int CertainPercent = -1;
    const float HeightWithoutItems = 56;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Area/Close")]
    CButton mBtnClose = null!;

    [Child("Area/Attack")]
    CButton mBtnAttack = null!;

    [Child("Area/AutoAttack")]
    CButton mBtnAutoAttack = null!;

    [Child("Area/AutoAttack/Text")]
    CText mAutoAttackText = null!;

    [Child("Area/GroupAttack")]
    CButton mBtnGroupAttack = null!;

    [Child("Area/Collect")]
    CButton mCollectBtn = null!;

    [Child("Area/Collect/img")]
    CImage mImageCollect = null!;

    [Child("Area/BtnShare")]
    CButton mShareBtn = null!;

    [Child("Area/NpcInfo/Name")]
    CText mNpcNameText = null!;

    [Child("Area/NpcInfo/Place")]
    CText mPlaceText = null!;

    [Child("Area/NpcInfo/NpcDesc")]
    CText mNPCDescText = null!;

    [Child("Area/NpcInfo/HeadIcon")]
    CImage headIcon = null!;

    [Child("Area/NpcInfo/Army/Level")]
    CText mArmyTxt = null!;

    [Child("Area/NpcInfo/Dur")]
    SceneObject mDur = null!;

    [Child("Area/NpcInfo/Dur/Value")]
    CText mDurTxt = null!;

    [Child("Area/NpcInfo/RestArmy")]
    SceneObject mRest = null!;

    [Child("Area/NpcInfo/RestArmy/Level")]
    CText mRestArmyTxt = null!;

    [Child("Area/NpcInfo/RefreshTimeTitle")]
    SceneObject mRefresh = null!;

    [Child("Area/NpcInfo/RefreshTimeTitle/RefreshTime")]
    CText mRefreshTimeText = null!;

    [Child("Area/RewartPart/ItemRewardScroll")]
    LoopHorizontalScrollRect rewardScroll = null!;

    [Child("Area/RewartPart/PropReward/Text")]
    CText mRewardText = null!;

    [Child("Area/AttackTip")]
    CText mAttackTip = null!;

    TreasureView? shownTreasure;
    bool isAttackAllowed;
    bool hasDetails;

    /// <summary>The name of the treasure, in the player's language.</summary>
    public string Name => API.Text.GetUIString(shownTreasure?.Name ?? "");

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        foreach (
            var (button, order) in new (CButton, int)[]
            {
                (mBtnAttack, SendArmy),
                (mBtnAutoAttack, ToggleStandingOrder),
                (mBtnGroupAttack, SendArmiesTogether),
            }
        )
            button.Clicked.Add(() => Raise(order));
        mCollectBtn.Clicked.Add(OnClickCollect);
        mShareBtn.Clicked.Add(OnClickShare);
        mShareBtn.Owner.SetActive(SharePosSubPanelService.SharesPlaces);
        rewardScroll.SetCellClass<TreasureRewardCell>();
    }

    /// <summary>
    /// Shows what the client itself knows about the treasure. When the window opens, this must come before <see
    /// cref="IPanel.OnShow"/>, because the service then adds the details of the place.
    /// </summary>
    protected void Show(TreasureView treasure)
    {
        shownTreasure = treasure;
        mNpcNameText.text = Wording.Level(API.Text.GetUIString(treasure.Name), treasure.Level);
        mPlaceText.text = Wording.Place(treasure.X, treasure.Y);
        mNPCDescText.text = API.Text.GetUIString(treasure.Description);
        headIcon.OverrideSprite = treasure.Picture;
        mImageCollect.ChangeSprite(CollectPosService.GetStar(CollectPosService.IsSaved(treasure.X, treasure.Y)));
        mArmyTxt.text = "..."; // until the server has sent the details of the place
        ShowReward(treasure.Drops);
    }

    /// <summary>Shows what the treasure can contain.</summary>
    /// <param name="drops">The id of the treasure's contents in the table "DropGroupConf".</param>
    void ShowReward(int drops)
    {
        var groups = Tables.Get<DDropGroupSerializer>()?.GetByItemGroupID(drops)?.ItemGroupList ?? [];
        var items = groups
            .Select(static group => Tables.Get<DItemGroupSerializer>()?.GetByItemGroupID(group.ItemName))
            .OfType<DItemGroupInfo>()
            .SelectMany(static group =>
                group.PrimaryItemsList.Concat(group.AffilateItemsList).Concat(group.RandomItemsList)
            )
            .ToList();
        var things = items
            .Where(static item => !IsForHeroes(item))
            .Select(static item => new TreasureRewardCellData(
                item.itemSubTypeStr,
                item.rewardAmount,
                item.rewardAmountPercent != CertainPercent
            ))
            .ToList();
        mRewardText.text = string.Join(" · ", GetHeroLines(items.Where(IsForHeroes)));
        // If there are no items, move the text to their place.
        mRewardText.Box.AnchoredPosition = mRewardText.Box.AnchoredPosition with
        {
            Y = things.Count > 0 ? 0 : HeightWithoutItems,
        };
        rewardScroll.Fill(things);
    }

    /// <summary>Returns what the treasure does for the heroes who take it.</summary>
    protected virtual IEnumerable<string> GetHeroLines(IEnumerable<DItemGroupInfo.SubItem> gifts) =>
        gifts.Select(GetLine);

    protected virtual string GetLine(DItemGroupInfo.SubItem gift) =>
        // "+ {0} stamina" / "+ {0} hero experience"
        API.Text.GetUIString(IsStamina(gift) ? "UI_WorldTreasure_05" : "UI_WorldTreasure_08", gift.rewardAmount);

    static bool IsForHeroes(DItemGroupInfo.SubItem item) => ((DropKind)item.itemType).IsForHeroes();

    protected static bool IsStamina(DItemGroupInfo.SubItem gift) => (DropKind)gift.itemType == DropKind.Stamina;

    public virtual void UpdateTileDetail(TileDetailInfo detail)
    {
        var soldiers = Soldiers * detail.AllGuards;
        mArmyTxt.text =
            soldiers == 0
                ? "0"
                : Wording.List([
                    Wording.FullAmount(soldiers),
                    API.Text.GetUIString("UIUnLockRegion007", detail.GuardLevel), // "level {0}"
                ]);
        mDur.SetActive(HasWalls && detail.FullWalls > 0);
        mDurTxt.text = API.Text.GetUIString("HeroCardInfoPanel_Scale", detail.Walls, detail.FullWalls);
        var willReturn = detail.GuardsReturn > GameTime.GetServerTimestamp;
        mRest.SetActive(willReturn);
        mRefresh.SetActive(willReturn);
        mRestArmyTxt.text = Wording.FullAmount(Soldiers * detail.Guards);
        if (willReturn)
            Countdown.Start(mRefreshTimeText, detail.GuardsReturn);
        ShowPermission(detail);
    }

    /// <summary>Shows whether the player can send armies to the treasure, or why they can't.</summary>
    protected virtual void ShowPermission(TileDetailInfo detail)
    {
        var canAttack = detail.Allows(TileState.GRID_STATUS_BATTLE);
        SetAllowed(canAttack, canAttack ? Tip : API.Text.GetStringPlus(detail.Obstacle));
    }

    /// <summary>The hint that the window shows while the player can attack the treasure.</summary>
    protected virtual string Tip => "";

    /// <summary>Whether the treasure has walls, whose durability the window shows.</summary>
    protected virtual bool HasWalls => true;

    /// <summary>Whether several armies can march to the treasure together.</summary>
    protected virtual bool AllowsGroups => false;

    /// <summary>Whether an army can go to the treasure again and again.</summary>
    protected virtual bool IsRepeatable => true;

    /// <summary>The text key for the button that sends armies to the treasure again and again.</summary>
    protected virtual string StandingOrderKey => "RedeployButton100"; // "Keep marching"

    /// <summary>
    /// The armies that wait to carry out a standing order for the treasure. The player can end it in this window.
    /// </summary>
    public List<ArmyInfo> WaitingArmies =>
        shownTreasure is { } treasure
            ? API.DataService.Running<ArmyInfoService>()?.GetWaitingArmies(treasure.X, treasure.Y) ?? []
            : [];

    protected void SetAllowed(bool isAllowed, string tip)
    {
        isAttackAllowed = isAllowed;
        hasDetails = true;
        mBtnAttack.Interactable = isAllowed;
        mBtnGroupAttack.Interactable = isAllowed;
        mAttackTip.text = tip;
        mBtnGroupAttack.Owner.SetActive(AllowsGroups && AdvancedOrders.CanSendTogether);
        ShowStandingOrder();
    }

    public void ShowStandingOrder()
    {
        // Wait until the server has sent the details of the place.
        if (!hasDetails)
            return;
        var hasStandingOrder = WaitingArmies.Count > 0;
        mBtnAutoAttack.Owner.SetActive(IsRepeatable || hasStandingOrder);
        mBtnAutoAttack.Interactable = isAttackAllowed || hasStandingOrder;
        mBtnAutoAttack.Meaning = hasStandingOrder;
        mAutoAttackText.text = API.Text.GetUIString(hasStandingOrder ? "Redeploy_EndOrder" : StandingOrderKey);
    }

    /// <summary>
    /// The text key of the value that heroes improve at this place, which is shown when the player chooses an army.
    /// Empty for none.
    /// </summary>
    public virtual string Lesson => "";

    /// <summary>The id of the army with which the game guards the treasure; 0 for none.</summary>
    public abstract int GuardArmy { get; }

    /// <summary>The number of soldiers in each army that guards the treasure.</summary>
    public int Soldiers => Tables.Get<npc_army_confSerializer>()?.GetNpcArmy(GuardArmy)?.Soliders ?? 0;

    // ---------- bookmarks and sharing

    void OnClickCollect()
    {
        if (shownTreasure is not { } treasure)
            return;
        CollectPosService.OnClickStar(GetSharedPlace(treasure));
        Close();
    }

    void OnClickShare()
    {
        if (shownTreasure is { } treasure)
            SharePosSubPanelService.SharePlace(GetSharedPlace(treasure));
    }

    static SharedPlace GetSharedPlace(TreasureView treasure) =>
        new(PlayerNames.Key(treasure.Name), treasure.Level.ToString(), Owner: "", treasure.X, treasure.Y);

    public override void OnDestroy()
    {
        Countdown.End(mRefreshTimeText);
        base.OnDestroy();
    }
}
