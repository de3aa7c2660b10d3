namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public abstract partial class LoopScrollRect
{
    const float MinEaseSeconds = 0.05f;

    /// <summary>Removes an entry from the caller's own data, and updates the cells.</summary>
    public void RemoveSingleItem(int index)
    {
        if (objectsToFill is null || (uint)index >= (uint)objectsToFill.Count)
            return;
        objectsToFill.RemoveAt(index);
        totalCount = objectsToFill.Count;
        RefreshCells();
    }

    /// <summary>Sets the size of each entry, for lists whose cells differ in size.</summary>
    public virtual void RefillSize(Vector2[]? sizes)
    {
        mItemSizeArr = sizes;
        if (sizes is null || objectsToFill is null)
            return;
        for (var i = 0; i < LiveCells; i++)
            if (GetCell(Content![i]) is { } cell && (uint)cell.index < (uint)sizes.Length)
                cell.ResetItemSize(sizes[cell.index]);
    }

    public void SetBeginItemIndex(int v) => itemTypeStart = v;

    public void SetEndItemIndex(int v) => itemTypeEnd = v;

    public float horizontalNormalizedPosition
    {
        get => GetNormalizedPosition(Axis.Horizontal);
        set => SetNormalizedPosition(value, Axis.Horizontal);
    }

    protected override float BarSize(Axis axis, float over)
    {
        var (view, content) =
            axis == Axis.Horizontal
                ? (ViewBounds.Half.X, ContentBounds.Half.X)
                : (ViewBounds.Half.Y, ContentBounds.Half.Y);
        return content <= 0 || totalCount < 1
            ? 1
            : Math.Clamp(
                (view * 2 - Math.Abs(over)) / (content * 2) * (itemTypeEnd - itemTypeStart) / totalCount,
                0,
                1
            );
    }

    /// <summary>
    /// Works like <see cref="RefillCellsFromEnd"/>, but moves the content to its position with an animation.
    /// </summary>
    public void TweenRefillCellsFromEnd(int offset, float sec)
    {
        if (Content is null)
            return;
        StopEasing();
        var mTweenTargetPos = FillFromEnd(offset);
        if (sec < MinEaseSeconds || !Owner.Active)
            Content.AnchoredPosition = mTweenTargetPos;
        else
        {
            IsMovedByCode = true;
            easing = Run(Ease(mTweenTargetPos - AlongAxis(mTweenTargetPos), mTweenTargetPos, sec));
        }
    }

    /// <summary>Interpolates between two positions: fast at first, slow at the end.</summary>
    public static Vector2 EaseVector(float t, Vector2 start, Vector2 change, float duration) =>
        start + change * MathF.Sin(t / duration * MathF.PI / 2);

    IEnumerator<Wait?> Ease(Vector2 start, Vector2 target, float seconds)
    {
        for (var passed = Time.Delta; passed < seconds; passed += Time.Delta)
        {
            Content!.AnchoredPosition = EaseVector(passed, start, target - start, seconds);
            yield return null;
        }
        Content!.AnchoredPosition = target;
        IsMovedByCode = false;
    }
}
