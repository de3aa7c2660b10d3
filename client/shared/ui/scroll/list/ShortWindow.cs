namespace VexaEngine.UI.Extends;

/// <summary>
/// A component that reduces the height of a window, or of a single list, when its lists have few entries. The lists
/// must be anchored to the window's upper and lower edges. The longest list decides, so that the height doesn't change
/// when the player switches between them. A page without a list gets the full height. Siblings that lie over the window
/// are moved or resized with it.
/// </summary>
public sealed class ShortWindow : Component
{
    /// <summary>The height that an empty list gets.</summary>
    const float EmptyListHeight = 220;

    /// <summary>
    /// How far from the window's middle a sibling still belongs to the middle, as a share of the window's height.
    /// </summary>
    const float MiddleShare = 0.25f;

    /// <summary>The minimum height of a list that has entries.</summary>
    [Saved]
    public float least { get; set; }

    /// <summary>A sibling that lies over the window.</summary>
    /// <param name="HasLists">Whether it contains lists. It is then resized with them instead of being moved.</param>
    /// <param name="Edge">The window's edge that it keeps its distance to: 1 for the upper one, -1 for the lower one, 0
    /// for the middle.</param>
    readonly record struct Part(CanvasRect Box, bool HasLists, int Edge);

    readonly List<ScrollView> lists = [];
    readonly List<Part> parts = [];
    float fullHeight;

    protected override void WhenStarted()
    {
        lists.AddRange(ListsOf(Owner));
        fullHeight = Box.SizeDelta.Y;
        if (Transform.Parent is not { } parent || !IsCentred(Box))
            return;
        for (var i = 0; i < parent.Count; i++)
        {
            if (parent[i] is not CanvasRect other || other == Box || !IsCentred(other) || !Overlaps(other))
                continue;
            var listsInOther = ListsOf(other.Owner);
            lists.AddRange(listsInOther);
            var up = (other.AnchoredPosition.Y - Box.AnchoredPosition.Y) / Box.Size.Y;
            parts.Add(new(other, listsInOther.Count > 0, Math.Abs(up) < MiddleShare ? 0 : Math.Sign(up)));
        }
    }

    protected override void WhenLate()
    {
        if (lists.Count == 0)
            return;
        var spareHeight = float.MaxValue;
        var isAnyListVisible = false;
        foreach (var list in lists)
        {
            isAnyListVisible |= list.Owner.Active;
            spareHeight = Math.Min(spareHeight, list.Box.Rect.Height - GetNeededHeight(list));
        }
        var height = isAnyListVisible ? Math.Min(fullHeight, Box.SizeDelta.Y - spareHeight) : fullHeight;
        var reduction = Box.SizeDelta.Y - height;
        if (reduction == 0)
            return;
        // A window that is stretched over the screen's height keeps its upper edge.
        if (Box.AnchorMin.Y != Box.AnchorMax.Y)
            Box.OffsetMin += new Vector2(0, reduction);
        else
            Box.SizeDelta = Box.SizeDelta with { Y = height };
        foreach (var part in parts)
            if (part.HasLists)
                part.Box.SizeDelta -= new Vector2(0, reduction);
            else
                part.Box.AnchoredPosition -= new Vector2(0, part.Edge * reduction / 2);
    }

    /// <summary>
    /// Returns the height that a list needs. The existing cells count too, because entries can be higher than their
    /// layout.
    /// </summary>
    float GetNeededHeight(ScrollView view) =>
        view is LoopVerticalScrollRect { totalCount: 0 }
            ? EmptyListHeight
            : Math.Max(least, Math.Max((view as LoopVerticalScrollRect)?.FullHeight ?? 0, view.Content?.Size.Y ?? 0));

    /// <summary>Returns the vertical lists below an object.</summary>
    static List<ScrollView> ListsOf(SceneObject owner)
    {
        List<ScrollView> found = [];
        owner.ListBelow(found, inactiveToo: true);
        found.RemoveAll(static view =>
            view is not LoopVerticalScrollRect && (view is LoopScrollRect || !view.Vertical)
        );
        return found;
    }

    /// <summary>Returns whether the rectangle is anchored to the middle of its parent.</summary>
    static bool IsCentred(CanvasRect box) => box.AnchorMin == box.AnchorMax && box.AnchorMin == new Vector2(0.5f);

    bool Overlaps(CanvasRect other) =>
        Math.Abs(other.AnchoredPosition.X - Box.AnchoredPosition.X) < Box.Size.X / 2
        && Math.Abs(other.AnchoredPosition.Y - Box.AnchoredPosition.Y) < Box.Size.Y / 2;

    CanvasRect Box => (CanvasRect)Transform;
}
