namespace VexaEngine.UI.Extends;

/// <summary>
/// An endless list on the surface of a drum: the item in the middle has its full size, the others move closer together
/// towards the edges and disappear behind them. A few items are reused for any number of entries. The grid must be in
/// the content of an <see cref="LScrollRect"/>.
/// </summary>
public sealed partial class LoopGrid : CanvasPart
{
    /// <summary>The direction in which the list scrolls.</summary>
    public enum ArrangeMentType
    {
        Horizontal,
        Vertical,
    }

    /// <summary>
    /// Called when an item gets its entry. The second argument is true for the item that starts in the middle.
    /// </summary>
    public delegate void UpdateLoopGridCall(LoopGridItem item, bool bFirstMid);

    /// <summary>Called when the drum starts or stops moving, with the item in the middle.</summary>
    public delegate void StopLoopGridCall(LoopGridItem? item);

    /// <summary>An item and its position on the unrolled surface of the drum.</summary>
    sealed class LoopItemData(LoopGridItem item)
    {
        public readonly LoopGridItem item = item;

        /// <summary>The item's position along the drum, in the units of <see cref="ScrollPosition"/>.</summary>
        public float spreadPos;
    }

    const float HalfPI = MathF.PI / 2;

    /// <summary>The scale of items on the back of the drum, which makes them invisible.</summary>
    const float HiddenScale = 0.001f;

    /// <summary>
    /// How far the outermost items lie beyond <see cref="BoundY"/> while the drum rests, so that <see
    /// cref="MoveItems"/> doesn't add more.
    /// </summary>
    const int BoundMargin = 4;

    /// <summary>How many seconds an item takes to move to the middle.</summary>
    const float MoveSeconds = 0.14f;

    /// <summary>
    /// The maximum number of items that move to the other side of the drum in one frame. Without this limit, the loop
    /// would never end if their size was 0.
    /// </summary>
    const int MaxMovedItems = 100;

    /// <summary>The unused items, which are reused for other entries.</summary>
    readonly List<LoopItemData> mFreeTransList = [];

    /// <summary>The items that show entries now, from the start of the drum to its end.</summary>
    readonly List<LoopItemData> mCurrentUseList = [];
    List<object> mDataList = [];

    /// <summary>
    /// The index of the entry that the first item shows. It can be out of range, because the list is endless.
    /// </summary>
    int mHeadIndex;

    /// <summary>
    /// The index of the entry that the last item shows. It can be out of range, because the list is endless.
    /// </summary>
    int mEndIndex;

    /// <summary>The scroll position at which the drum last checked whether it needs items at its edges.</summary>
    float LastContentY;

    /// <summary>The distance from the middle, in both directions, up to which the drum must have items.</summary>
    float BoundY;

    /// <summary>The circumference of the drum.</summary>
    float RoundLength = 1;
    TweenMono? mTpCtrl;

    /// <summary>The item that is moving to the middle.</summary>
    LoopGridItem? tmpMid;

    [Saved]
    public LScrollRect? mScrollRect { get; set; }

    /// <summary>The template of the items.</summary>
    [Saved]
    public LoopGridItem? mItem { get; set; }

    /// <summary>The size of an item in the middle, in the direction in which the drum turns.</summary>
    [Saved]
    public int ItemNormalSize { get; set; } = 60;

    /// <summary>The gap between two items in the middle.</summary>
    [Saved]
    public int TwoItemSpace { get; set; } = 20;

    /// <summary>The diameter of the drum, in units of the canvas.</summary>
    [Saved]
    public int CylinderDiameter { get; set; } = 400;

    /// <summary>The scale of an item that is a quarter turn away from the middle.</summary>
    [Saved]
    public float ItemMinScale { get; set; } = 0.9f;

    /// <summary>How far the drum must turn before it checks again whether it needs items at its edges.</summary>
    [Saved]
    public int mCheckMoveDistance { get; set; } = 20;

    /// <summary>The direction in which the list scrolls.</summary>
    [Saved]
    public ArrangeMentType mArrangeMent { get; set; } = ArrangeMentType.Vertical;

    /// <summary>Whether a click on an item or a turn of the mouse wheel moves an item to the middle.</summary>
    [Saved]
    public bool bOpenClickMoveToMid { get; set; }

    /// <summary>Not in use: called when the automatic roll has stopped at its entry.</summary>
    public StopLoopGridCall? AutoRollStopCall { get; set; }

    /// <summary>Called when the drum has stopped after a drag.</summary>
    public StopLoopGridCall? DragRollStopCall { get; set; }

    /// <summary>Not in use: called when the drum starts to glide after a drag.</summary>
    public StopLoopGridCall? DragRollStartCall { get; set; }

    /// <summary>Called when an item has moved to the middle, for example after a click.</summary>
    public StopLoopGridCall? ClickMoveStopCall { get; set; }

    /// <summary>Not in use: called when an item starts to move to the middle, for example after a click.</summary>
    public StopLoopGridCall? ClickMoveStarCall { get; set; }

    UpdateLoopGridCall? updateDataCall;

    /// <summary>The item in the middle. While the drum moves, this is still the previous one.</summary>
    public LoopGridItem? midItem { get; private set; }

    /// <summary>The number of items that the drum needs. It follows from the size of the drum.</summary>
    public int MaxCount { get; private set; }

    /// <summary>The items that show entries now.</summary>
    public IEnumerable<LoopGridItem> Items => mCurrentUseList.Select(i => i.item);

    CanvasRect? mContent => Box.Parent as CanvasRect;
    bool bVertical => mArrangeMent == ArrangeMentType.Vertical;

    /// <summary>The distance from one item to the next.</summary>
    int Step => ItemNormalSize + TwoItemSpace;

    /// <summary>The scroll position along the drum. It grows towards the end of the list.</summary>
    float ScrollPosition
    {
        get
        {
            if (mContent is not { } content)
                return 0;
            return bVertical ? content.AnchoredPosition.Y : -content.AnchoredPosition.X;
        }
        set
        {
            if (mContent is { } content)
                content.AnchoredPosition = bVertical ? new(0, value) : new(-value, 0);
        }
    }

    /// <summary>Must be called once, before the first entries are added.</summary>
    public void Init()
    {
        if (mItem is null || mScrollRect is null || mContent is null)
            return;
        RoundLength = Math.Max(1, CylinderDiameter * MathF.PI);
        if (Step > 0)
        {
            var itemsInFront = (int)(RoundLength / Step / 2);
            MaxCount = itemsInFront + 2;
            // The number of items must be odd, so that one of them can be in the middle.
            if (MaxCount % 2 == 0)
                MaxCount++;
        }
        BoundY = Step * (MaxCount / 2) - BoundMargin;
        mItem.Owner.SetActive(false);
        ScrollPosition = LastContentY = 0;
        mScrollRect.Movement = ScrollView.MovementType.Unrestricted;
        mScrollRect.Changed.Add(OnValueChanged);
        mScrollRect.OnLeftScroll = OnLeftScroll;
        mScrollRect.OnRightScroll = OnRightScroll;
        mScrollRect.OnHeld = OnHeld;
        mTpCtrl = Owner.Get<TweenMono>() ?? Owner.Add<TweenMono>();
    }

    /// <summary>Sets the callback that fills an item with its entry. Null keeps the previous one.</summary>
    public void BindUpdateCall(UpdateLoopGridCall? call) => updateDataCall = call ?? updateDataCall;

    /// <summary>Replaces the entries of the drum.</summary>
    /// <param name="midIndex">The index of the entry in the middle. If it is negative, the first item shows the first
    /// entry.</param>
    public void AddDataList(List<object>? list, int midIndex = -1)
    {
        if (list is null or [])
            return;
        Reset();
        Release();
        mDataList = list;
        var half = (MaxCount - 1) / 2;
        var middle = midIndex < 0 ? half : midIndex;
        mHeadIndex = middle - half;
        mEndIndex = middle + half;
        for (var i = mHeadIndex; i <= mEndIndex; i++)
        {
            if (CreateOrReuseItem(i, i == middle) is not { } entry)
                continue;
            entry.spreadPos = (i - middle) * Step;
            if (i == middle)
                midItem = entry.item;
            mCurrentUseList.Add(entry);
        }
        Refresh3DPosition();
    }

    /// <summary>Stops all movement and resets the scroll position.</summary>
    public void Reset()
    {
        mScrollRect?.StopMovement();
        // Cancel the animation of an item to the middle, because it belongs to the previous list.
        mTpCtrl?.RemoveATweemPos(mContent?.Owner);
        bInRolling = mIsDragStart = mIsMoveStart = false;
        ScrollPosition = LastContentY = 0;
    }

    /// <summary>Destroys all items.</summary>
    public void ClearData()
    {
        foreach (var entry in mCurrentUseList.Concat(mFreeTransList))
            EngineObject.Destroy(entry.item.Owner);
        mCurrentUseList.Clear();
        mFreeTransList.Clear();
        midItem = null;
        ScrollPosition = LastContentY = 0;
    }

    /// <summary>Destroys all items and removes the callbacks. The object itself remains.</summary>
    public void DestroyLoopGrid()
    {
        ClearData();
        if (mScrollRect is not null)
        {
            mScrollRect.Changed.Remove(OnValueChanged);
            mScrollRect.OnLeftScroll = null;
            mScrollRect.OnRightScroll = null;
            mScrollRect.OnHeld = null;
        }
        updateDataCall = null;
        AutoRollStopCall = DragRollStopCall = ClickMoveStopCall = null;
    }

    /// <summary>
    /// Returns the entry at an index that may be out of range, because the list continues at its other end.
    /// </summary>
    object EntryAt(int index) => mDataList[(index % mDataList.Count + mDataList.Count) % mDataList.Count];

    LoopItemData? CreateOrReuseItem(int index, bool middle)
    {
        LoopItemData entry;
        if (mFreeTransList.Count > 0)
        {
            entry = mFreeTransList[^1];
            mFreeTransList.RemoveAt(mFreeTransList.Count - 1);
        }
        else
        {
            if (mItem is null)
                return null;
            entry = new(EngineObject.Copy(mItem.Owner, Transform).Get<LoopGridItem>()!);
        }
        entry.item.Owner.SetActive(true);
        entry.item.oData = EntryAt(index);
        entry.item.onClick = OnClickItem;
        updateDataCall?.Invoke(entry.item, middle);
        return entry;
    }

    /// <summary>Hides an item and keeps it for another entry.</summary>
    void Release(LoopItemData entry)
    {
        entry.item.Owner.SetActive(false);
        mFreeTransList.Add(entry);
    }

    void Release()
    {
        mCurrentUseList.ForEach(Release);
        mCurrentUseList.Clear();
    }

    /// <summary>Positions and scales the items on the surface of the drum.</summary>
    void Refresh3DPosition()
    {
        var middle = ScrollPosition;
        foreach (var entry in mCurrentUseList)
        {
            var angle = (entry.spreadPos - middle) / RoundLength * MathF.Tau;
            var box = entry.item.Transform;
            if (Math.Abs(angle) > HalfPI)
            {
                box.LocalScale = new(HiddenScale);
                continue;
            }
            var scale = ItemMinScale + (HalfPI - Math.Abs(angle)) / HalfPI * (1 - ItemMinScale);
            var (sin, cos) = MathF.SinCos(angle);
            var position = CylinderDiameter / 2 * sin + middle;
            box.LocalScale = bVertical ? new(scale, scale * cos, 1) : new(scale * cos, scale, 1);
            box.LocalPosition = bVertical ? new(0, -position, 0) : new(position, 0, 0);
        }
    }
}
