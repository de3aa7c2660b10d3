namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that shows received items in rows of three, and then lets each fly to its counter. Heroes, and the cards
/// with which heroes evolve, are shown in a window of their own.
/// </summary>
[Layout("RewardPanel")]
public sealed class RewardPanel : IPanel
{
    const int Columns = 3;
    const int ColumnWidth = 170;
    const int RowHeight = 110;

    /// <summary>
    /// The largest number of rows that are shown at full size. With more rows, all items shrink to fit on the screen.
    /// </summary>
    const int MaxRows = 5;

    const float SecondsToRead = 0.6f;
    const string FlyTimer = "RewardPanelNextFly";

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Content")]
    CanvasRect mContent = null!;

    [Child("Content/Item")]
    SceneObject mTempItem = null!;

    readonly List<RewardItem> flyingItems = [];
    int arrivedItems;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        ClearItem();
        var received = varStore?.Get<List<AwardItemCellData>>() ?? [];
        Arrange(
            API.CommonUI.RevealHeroes(
                received
                    .Select(ReplaceKnownHero)
                    .Where(static item => Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(item.Id) is not null)
            )
        );
        // Centre the items, even if there are only a few.
        var rowsBelowFirst = Math.Max(0, flyingItems.Count - 1) / Columns;
        var scale = Math.Min(1, MaxRows / (rowsBelowFirst + 1f));
        mContent.LocalScale = new(scale);
        mContent.AnchoredPosition =
            new Vector2((Columns - Math.Min(flyingItems.Count, Columns)) * ColumnWidth, rowsBelowFirst * RowHeight)
            * scale
            / 2;
        base.OnShow(varStore);
        // If the timer still runs for an earlier list, this call does nothing.
        Helper.Timer.CreateNormalTimer(FlyTimer, SecondsToRead, _ => NextFly());
    }

    /// <summary>
    /// Arranges the items in the same way as their counters on the screen, so that no item covers another one while it
    /// flies.
    /// </summary>
    void Arrange(List<AwardItemCellData> items)
    {
        var waiting = items.OrderBy(static item => RewardItem.CounterOf(item).X).ToList();
        for (var col = 0; col < Columns; col++)
        {
            var rows = (items.Count + Columns - 1 - col) / Columns;
            foreach (
                var (row, item) in waiting
                    .Take(rows)
                    .OrderByDescending(static item => RewardItem.CounterOf(item).Y)
                    .Index()
            )
                CreatItem(row, col, item);
            waiting.RemoveRange(0, rows);
        }
    }

    /// <summary>
    /// Replaces a hero that the player already has with what they received instead, and tells them so.
    /// </summary>
    static AwardItemCellData ReplaceKnownHero(AwardItemCellData cell)
    {
        if (API.DataService.Running<GeneralInfoService>()?.GetReceivedCard(cell.Id) is not { } card || card == cell.Id)
            return cell;
        API.CommonUI.ShowSystemText(API.Text.GetUIString("Hero_ServesAlready", API.Text.GetNameString(cell.Id)));
        return new(card, cell.ItemCount);
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(FlyTimer);
        ClearItem();
        base.OnDestroy();
    }

    void ClearItem()
    {
        foreach (var item in flyingItems)
            item.Destroy();
        flyingItems.Clear();
        arrivedItems = 0;
    }

    void CreatItem(int row, int col, AwardItemCellData cell)
    {
        var item = EngineObject.Copy(mTempItem);
        item.Transform.SetParent(mTempItem.Transform.Parent, keepWorld: false);
        item.Transform.LocalPosition = new(ColumnWidth * col - ColumnWidth, -RowHeight * row, 0);
        item.SetActive(true);
        flyingItems.Add(new(item, cell));
        flyingItems[^1].On(RewardItem.OnFinishFly, OnFinishFly);
    }

    void NextFly()
    {
        if (flyingItems.Count == 0)
            Close();
        foreach (var item in flyingItems)
            item.Fly();
    }

    void OnFinishFly()
    {
        if (++arrivedItems == flyingItems.Count)
            Close();
    }
}

/// <summary>
/// A reward that flies across the screen to its target, such as the number of such items that the player has.
/// </summary>
[Layout("RewardPanel", "Content/Item")]
public sealed class RewardItem : EventDispatcher
{
    /// <summary>Raised when the reward has reached its target.</summary>
    public const int OnFinishFly = 100002;

    const float EndScale = 0.5f;

    [Child("NumText")]
    NumText numText = null!;

    [Child("Effect_UI_GetRes")]
    SceneObject mEffect = null!;

    [Child("ItemPropParent")]
    PropItemBase mPropItem = null!;

    readonly SceneObject mItem;
    readonly AwardItemCellData mCellData;
    readonly FlyEffect flyEffect = new();

    public RewardItem(SceneObject item, AwardItemCellData cell)
    {
        mItem = item;
        mCellData = cell;
        Layouts.Bind(this, item);
        numText.Num = cell.ItemCount;
        // Ignore clicks on the icon. By default, they would open the item's description.
        mPropItem.Init(static () => { });
        mPropItem.SetData(cell);
        mPropItem.ShowFrame(false);
        flyEffect.On(FlyEffect.OnFlyFinish, OnFlyFinish);
    }

    /// <summary>Returns the place of the counter for this kind of item.</summary>
    public static Vector2 CounterOf(AwardItemCellData item) => FlyEffect.CounterOf(GetCounter(item));

    /// <summary>
    /// Returns the number of the counter in the game's settings. Kinds without a counter of their own go to the bag.
    /// </summary>
    static int GetCounter(AwardItemCellData item) =>
        (int)(item.itemType is ItemType.None or > ItemType.RandomArmCard ? ItemType.Other : item.itemType);

    public void Fly()
    {
        mEffect.SetActive(true);
        flyEffect.ToCounter(mItem, GetCounter(mCellData), EndScale);
    }

    /// <summary>Starts the flight of the item to a place.</summary>
    /// <param name="place">The target, relative to the item's parent.</param>
    public void FlyTo(Vector3 place)
    {
        mEffect.SetActive(true);
        flyEffect.CopyItem(mItem, place, EndScale);
    }

    public override void Destroy()
    {
        flyEffect.Destroy();
        mPropItem.Destroy();
        EngineObject.Destroy(mItem);
        base.Destroy();
    }

    void OnFlyFinish()
    {
        mItem.SetActive(false);
        Raise(OnFinishFly);
    }
}
