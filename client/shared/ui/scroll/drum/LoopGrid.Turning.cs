namespace VexaEngine.UI.Extends;

// The drum's movements: drags that snap to an item, clicks and swipes, and the automatic roll to a chosen entry.
public sealed partial class LoopGrid
{
    /// <summary>The speed below which a gliding drum looks for the nearest item.</summary>
    const int DragMinSpeed = 400;

    /// <summary>The distance from the nearest item at which the drum stops there.</summary>
    const int DragOffsetDistance = 4;

    /// <summary>Whether the drum is gliding after a drag.</summary>
    bool mIsDragStart;

    /// <summary>Whether an item is moving to the middle, for example after a click.</summary>
    bool mIsMoveStart;

    /// <summary>Whether the drum is rolling automatically to an entry.</summary>
    bool bInRolling;

    /// <summary>The drum's position when the pointer grabbed it.</summary>
    float grabPosition;

    /// <summary>The current speed of the automatic roll, despite the name.</summary>
    float MaxSpeed;

    /// <summary>The speed at which the automatic roll starts to look for its entry.</summary>
    float MinSpeed;

    /// <summary>By how much the automatic roll slows down in a second before it looks for its entry.</summary>
    float ReduceSpeed1;

    /// <summary>By how much the automatic roll slows down in a second after it has found its entry.</summary>
    float ReduceSpeed2;

    /// <summary>How many seconds the automatic roll keeps its full speed.</summary>
    float ReduceDelay;

    /// <summary>The seconds that the automatic roll has lasted, counted only at full speed.</summary>
    float DelayCount;

    /// <summary>The index of the entry at which the automatic roll stops.</summary>
    int TargetIndex;

    /// <summary>The current phase of the automatic roll.</summary>
    RollPhase phase;

    /// <summary>The item at which the automatic roll will stop, or null as long as none shows the entry.</summary>
    LoopItemData? FindTarget;

    /// <summary>
    /// The direction of the automatic roll. A vertical drum rolls down, like a wheel of fortune, and a horizontal one
    /// to the left.
    /// </summary>
    int RollDirection => bVertical ? -1 : 1;

    /// <summary>The phases of the automatic roll before it stops.</summary>
    enum RollPhase
    {
        /// <summary>The drum rolls at full speed.</summary>
        Full,

        /// <summary>The drum slows down to the speed at which it looks for its entry.</summary>
        Slowing,

        /// <summary>The drum waits until an item shows its entry, and then slows down to stop there.</summary>
        Seeking,
    }

    void OnValueChanged(Vector2 position)
    {
        if (mCurrentUseList.Count == 0)
            return;
        MoveItems();
        Refresh3DPosition();
        if (mScrollRect is null || mScrollRect.IsHeld || bInRolling || mScrollRect.Velocity == Vector2.Zero)
            return;
        if (!mIsDragStart)
        {
            mIsDragStart = true;
            DragRollStartCall?.Invoke(midItem);
        }
        var speed = bVertical ? mScrollRect.Velocity.Y : mScrollRect.Velocity.X;
        if (Math.Abs(speed) >= DragMinSpeed)
            return;
        speed = speed < 0 ? -DragMinSpeed : DragMinSpeed;
        mScrollRect.Velocity = bVertical ? new(0, speed) : new(speed, 0);
        var nearest = FindNearest(ScrollPosition);
        if (Math.Abs(nearest.spreadPos - ScrollPosition) >= DragOffsetDistance)
            return;
        midItem = nearest.item;
        mScrollRect.StopMovement();
        mIsDragStart = false;
        DragRollStopCall?.Invoke(midItem);
    }

    /// <summary>Returns the item that is nearest to a scroll position.</summary>
    LoopItemData FindNearest(float position) => mCurrentUseList.MinBy(entry => Math.Abs(entry.spreadPos - position))!;

    /// <summary>
    /// Lets a horizontal drum snap to the nearest item after a drag. Even a short swipe moves it to the next item.
    /// </summary>
    void OnHeld(bool isHeld)
    {
        if (bVertical || mCurrentUseList.Count == 0)
            return;
        mScrollRect!.StopMovement();
        if (isHeld)
        {
            mTpCtrl?.RemoveATweemPos(mContent?.Owner);
            grabPosition = ScrollPosition;
            mIsMoveStart = false;
            return;
        }
        var nearest = FindNearest(ScrollPosition);
        var draggedDistance = ScrollPosition - grabPosition;
        if (nearest == FindNearest(grabPosition) && Math.Abs(draggedDistance) > DragOffsetDistance)
            nearest = FindNearest(nearest.spreadPos + Math.Sign(draggedDistance) * Step);
        MoveTo(nearest);
    }

    /// <summary>Reuses the items that have left one side of the drum on the other side.</summary>
    void MoveItems()
    {
        if (Math.Abs(ScrollPosition - LastContentY) <= mCheckMoveDistance || mDataList.Count == 0)
            return;
        LastContentY = ScrollPosition;
        for (var i = 0; i < MaxMovedItems && mCurrentUseList[^1].spreadPos - LastContentY < BoundY; i++)
        {
            if (mCurrentUseList[1].spreadPos - LastContentY < -BoundY)
                DropFirst();
            AddItem(mCurrentUseList.Count, ++mEndIndex, mCurrentUseList[^1].spreadPos + Step);
        }
        for (var i = 0; i < MaxMovedItems && mCurrentUseList[0].spreadPos - LastContentY > -BoundY; i++)
        {
            if (mCurrentUseList[^2].spreadPos - LastContentY > BoundY)
                DropLast();
            AddItem(0, --mHeadIndex, mCurrentUseList[0].spreadPos - Step);
        }

        void DropFirst()
        {
            Release(mCurrentUseList[0]);
            mCurrentUseList.RemoveAt(0);
            mHeadIndex++;
        }
        void DropLast()
        {
            Release(mCurrentUseList[^1]);
            mCurrentUseList.RemoveAt(mCurrentUseList.Count - 1);
            mEndIndex--;
        }
    }

    void AddItem(int listIndex, int entryIndex, float position)
    {
        if (CreateOrReuseItem(entryIndex, middle: false) is not { } entry)
            return;
        entry.spreadPos = position;
        mCurrentUseList.Insert(listIndex, entry);
        CheckIsTarget(entry);
    }

    // ---------- clicks and swipes

    public void OnClickItem(LoopGridItem item)
    {
        if (bOpenClickMoveToMid && midItem is not null && !ReferenceEquals(item, midItem) && Find(item) is { } target)
            MoveTo(target);
    }

    void MoveTo(LoopItemData target)
    {
        if (mContent is null || mTpCtrl is null)
            return;
        tmpMid = target.item;
        var distance = target.spreadPos - ScrollPosition;
        var tween = mTpCtrl.BeginTweenPosition(
            mContent.Owner,
            MoveSeconds,
            mContent.LocalPosition + (bVertical ? new Vector3(0, distance, 0) : new(-distance, 0, 0))
        );
        if (tween is null)
            return;
        if (!mIsMoveStart)
        {
            mIsMoveStart = true;
            ClickMoveStarCall?.Invoke(midItem);
        }
        tween.ChangeFinishCall = () =>
        {
            midItem = tmpMid ?? midItem;
            mIsMoveStart = false;
            ClickMoveStopCall?.Invoke(midItem);
        };
    }

    /// <summary>Moves the next item to the middle, after a swipe to the left or a turn of the mouse wheel.</summary>
    public void OnLeftScroll() => ClickNeighbour(1);

    /// <summary>
    /// Moves the previous item to the middle, after a swipe to the right or a turn of the mouse wheel.
    /// </summary>
    public void OnRightScroll() => ClickNeighbour(-1);

    void ClickNeighbour(int side)
    {
        // Ignore further notches of the mouse wheel until the previous item has arrived.
        if (mIsMoveStart)
            return;
        var neighbour = mCurrentUseList.FindLastIndex(entry => ReferenceEquals(entry.item, midItem)) + side;
        if ((uint)neighbour < (uint)mCurrentUseList.Count)
            OnClickItem(mCurrentUseList[neighbour].item);
    }

    LoopItemData? Find(LoopGridItem item) => mCurrentUseList.Find(entry => ReferenceEquals(entry.item, item));

    // ---------- automatic roll to an entry: full speed, deceleration, exact stop

    public void PlayAutoRollToIndex(
        int index,
        float reduceDelay = 1,
        float maxSpeed = 2000,
        float minSpeed = 800,
        float reduceSpeed = 800
    )
    {
        if (bInRolling || (uint)index >= (uint)mDataList.Count)
            return;
        TargetIndex = index;
        ReduceDelay = reduceDelay;
        MaxSpeed = maxSpeed;
        MinSpeed = minSpeed;
        ReduceSpeed1 = reduceSpeed;
        DelayCount = 0;
        phase = RollPhase.Full;
        FindTarget = null;
        bInRolling = true;
    }

    protected override void WhenFrame()
    {
        if (!bInRolling)
            return;
        var seconds = Time.Delta;
        SlowDown(seconds);
        ScrollPosition += RollDirection * MaxSpeed * seconds;
        if (FindTarget is { } target)
            Approach(target);
        MoveItems();
        Refresh3DPosition();
    }

    /// <summary>
    /// Keeps the full speed for a while, then reduces it. At the lowest speed, the drum starts to look for the target.
    /// </summary>
    void SlowDown(float seconds)
    {
        if (phase == RollPhase.Full)
        {
            DelayCount += seconds;
            if (DelayCount > ReduceDelay)
                phase = RollPhase.Slowing;
        }
        if (phase != RollPhase.Slowing)
            return;
        MaxSpeed -= ReduceSpeed1 * seconds;
        if (MaxSpeed > MinSpeed)
            return;
        MaxSpeed = Math.Max(1, MinSpeed);
        phase = RollPhase.Seeking;
        foreach (var entry in mCurrentUseList)
            CheckIsTarget(entry);
    }

    /// <summary>
    /// Slows down towards the target. The deceleration is constant, but the speed is calculated from the remaining
    /// distance each time, so that rounding errors can't miss the target.
    /// </summary>
    void Approach(LoopItemData target)
    {
        var remaining = RollDirection * (target.spreadPos - ScrollPosition);
        if (remaining <= 0)
            StopAt(target);
        else
            MaxSpeed = Math.Max(DragOffsetDistance, Math.Min(MaxSpeed, MathF.Sqrt(2 * ReduceSpeed2 * remaining)));
    }

    /// <summary>
    /// Starts the final deceleration when this item shows the target entry. If it is too close to stop there, the drum
    /// makes another turn.
    /// </summary>
    void CheckIsTarget(LoopItemData entry)
    {
        if (
            !bInRolling
            || phase != RollPhase.Seeking
            || FindTarget is not null
            || !ReferenceEquals(entry.item.oData, mDataList[TargetIndex])
        )
            return;
        var distance = RollDirection * (entry.spreadPos - ScrollPosition);
        if (distance * 2 <= CylinderDiameter)
            return;
        FindTarget = entry;
        ReduceSpeed2 = MaxSpeed * MaxSpeed / (2 * distance);
    }

    void StopAt(LoopItemData target)
    {
        bInRolling = false;
        FindTarget = null;
        midItem = target.item;
        // Move all positions back to 0, otherwise they would grow with every roll.
        var rolledDistance = target.spreadPos;
        foreach (var entry in mCurrentUseList)
            entry.spreadPos -= rolledDistance;
        ScrollPosition = LastContentY = 0;
        AutoRollStopCall?.Invoke(midItem);
    }
}
