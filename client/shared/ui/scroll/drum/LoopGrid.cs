namespace VexaEngine.UI.Extends;

/// <summary>
/// An endless list on the surface of a drum: the item in the middle has its full size, the others move closer together
/// towards the edges and disappear behind them. A few items are reused for any number of entries. The grid must be in
/// the content of an <see cref="LScrollRect"/>.
/// </summary>
public sealed partial class LoopGrid : CanvasPart
{
    public enum ArrangeMentType
    {
        Horizontal,
        Vertical,
    }

    public delegate void UpdateLoopGridCall(LoopGridItem item, bool bFirstMid);
    public delegate void StopLoopGridCall(LoopGridItem? item);

    /// <summary>An item and its position on the unrolled surface of the drum.</summary>
    sealed class LoopItemData(LoopGridItem item)
    {
        public readonly LoopGridItem item = item;
        public float spreadPos;
    }

    const float HalfPI = MathF.PI / 2;
    const float Hidden = 0.001f;
    const float MoveSeconds = 0.14f;

    /// <summary>
    /// The maximum number of items that move to the other side of the drum in one frame. Without this limit, the loop
    /// would never end if their size was 0.
    /// </summary>
    const int MaxMovedItems = 100;

    readonly List<LoopItemData> mFreeTransList = [];
    readonly List<LoopItemData> mCurrentUseList = [];
    List<object> mDataList = [];
    int mHeadIndex;
    int mEndIndex;
    float LastContentY;
    float BoundY;
    float RoundLength = 1;
    TweenMono? mTpCtrl;
    LoopGridItem? tmpMid;

    [Saved]
    public LScrollRect? mScrollRect { get; set; }

    [Saved]
    public LoopGridItem? mItem { get; set; }

    [Saved]
    public int ItemNormalSize { get; set; } = 60;

    [Saved]
    public int TwoItemSpace { get; set; } = 20;

    [Saved]
    public int CylinderDiameter { get; set; } = 400;

    /// <summary>The scale of an item that is a quarter turn away from the middle.</summary>
    [Saved]
    public float ItemMinScale { get; set; } = 0.9f;

    [Saved]
    public int mCheckMoveDistance { get; set; } = 20;

    [Saved]
    public ArrangeMentType mArrangeMent { get; set; } = ArrangeMentType.Vertical;

    /// <summary>Whether a click or swipe moves an item to the middle.</summary>
    [Saved]
    public bool bOpenClickMoveToMid { get; set; }

    public StopLoopGridCall? AutoRollStopCall { get; set; }
    public StopLoopGridCall? DragRollStopCall { get; set; }
    public StopLoopGridCall? DragRollStartCall { get; set; }
    public StopLoopGridCall? ClickMoveStopCall { get; set; }
    public StopLoopGridCall? ClickMoveStarCall { get; set; }
    UpdateLoopGridCall? updateDataCall;

    public LoopGridItem? midItem { get; private set; }
    public int MaxCount { get; private set; }
    public IEnumerable<LoopGridItem> Items => mCurrentUseList.Select(i => i.item);

    CanvasRect? mContent => Box.Parent as CanvasRect;
    bool bVertical => mArrangeMent == ArrangeMentType.Vertical;
    int Step => ItemNormalSize + TwoItemSpace;

    /// <summary>The scroll position along the drum. It grows towards the end of the list.</summary>
    float ScrollPosition
    {
        get =>
            mContent is not { } content ? 0
            : bVertical ? content.AnchoredPosition.Y
            : -content.AnchoredPosition.X;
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
        var half = Step == 0 ? -1 : (int)(RoundLength / Step / 2);
        MaxCount = half < 0 ? 0 : half + (half % 2 == 0 ? 3 : 2);
        BoundY = Step * (MaxCount / 2) - 4;
        mItem.Owner.SetActive(false);
        ScrollPosition = LastContentY = 0;
        mScrollRect.Movement = ScrollView.MovementType.Unrestricted;
        mScrollRect.Changed.Add(OnValueChanged);
        mScrollRect.OnLeftScroll = OnLeftScroll;
        mScrollRect.OnRightScroll = OnRightScroll;
        mScrollRect.OnHeld = OnHeld;
        mTpCtrl = Owner.Get<TweenMono>() ?? Owner.Add<TweenMono>();
    }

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

    public void Reset()
    {
        mScrollRect?.StopMovement();
        // Cancel the animation of an item to the middle, because it belongs to the previous list.
        mTpCtrl?.RemoveATweemPos(mContent?.Owner);
        bInRolling = mIsDragStart = mIsMoveStart = false;
        ScrollPosition = LastContentY = 0;
    }

    public void ClearData()
    {
        foreach (var entry in mCurrentUseList.Concat(mFreeTransList))
            EngineObject.Destroy(entry.item.Owner);
        mCurrentUseList.Clear();
        mFreeTransList.Clear();
        midItem = null;
        ScrollPosition = LastContentY = 0;
    }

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
                box.LocalScale = new(Hidden);
                continue;
            }
            var scale = ItemMinScale + (HalfPI - Math.Abs(angle)) / HalfPI * (1 - ItemMinScale);
            var (sin, cos) = MathF.SinCos(angle);
            var position = CylinderDiameter / 2 * sin + middle;
            box.LocalScale = bVertical ? new(scale, scale * cos, 1) : new(scale * cos, scale, 1);
            box.LocalPosition = bVertical ? new(0, -position, 0) : new(position, 0, 0);
        }
    }

    // ---------- not in use

    /// <summary>
    /// Replaces an entry, or the last one if the index is out of range. Visible items are not updated.
    /// </summary>
    public void ChangeGridItemData(int index, object data)
    {
        if (mDataList.Count > 0)
            mDataList[(uint)index < (uint)mDataList.Count ? index : ^1] = data;
    }
}
