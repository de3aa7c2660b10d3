namespace VexaEngine.UI.Extends;

// The drum's movements: drags that snap to an item, clicks and swipes.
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

    /// <summary>Whether the drum is rolling by itself to an entry. No window uses this yet.</summary>
    bool bInRolling;

    /// <summary>The drum's position when the pointer grabbed it.</summary>
    float grabPosition;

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
    public void OnLeftScroll() => ClickNeighbour(side: 1);

    /// <summary>
    /// Moves the previous item to the middle, after a swipe to the right or a turn of the mouse wheel.
    /// </summary>
    public void OnRightScroll() => ClickNeighbour(side: -1);

    /// <param name="side">1 for the next item, -1 for the previous one.</param>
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
}
