namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public sealed partial class LoopGrid
{
    /// <summary>
    /// Replaces an entry, or the last one if the index is out of range. Visible items are not updated.
    /// </summary>
    public void ChangeGridItemData(int index, object data)
    {
        if (mDataList.Count > 0)
            mDataList[(uint)index < (uint)mDataList.Count ? index : ^1] = data;
    }

    // ---------- automatic roll to an entry: full speed, deceleration, exact stop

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
        mCurrentUseList.ForEach(CheckIsTarget);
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
