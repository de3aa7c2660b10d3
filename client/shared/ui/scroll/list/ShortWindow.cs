namespace VexaEngine.UI.Extends;

/// <summary>
/// Makes a window, or a single list, lower while little is in its lists. They hang between its upper and its lower edge; the one that needs most
/// decides, so that it stays as it is when the player turns to another of them; a page without a list has the whole height. What lies over the
/// window beside it in the layout goes with it.
/// </summary>
public sealed class ShortWindow : Component
{
    /// <summary>An empty list says so, below a sign.</summary>
    const float Empty = 220;

    /// <summary>Shorter than this no list gets.</summary>
    [Saved] public float least { get; set; }

    /// <summary>Something over the window.</summary>
    /// <param name="Lists">It holds lists, and is as high as they are.</param>
    /// <param name="Edge">1 hangs on the upper edge, -1 on the lower one, 0 on the middle.</param>
    readonly record struct Part(CanvasRect Box, bool Lists, int Edge);

    readonly List<ScrollView> lists = [];
    readonly List<Part> parts = [];
    float whole;

    protected override void WhenStarted()
    {
        lists.AddRange(ListsOf(Owner));
        whole = Box.SizeDelta.Y;
        if (Transform.Parent is not { } parent || !Fixed(Box)) return;
        for (var i = 0; i < parent.Count; i++)
        {
            if (parent[i] is not CanvasRect other || other == Box || !Fixed(other) || !Over(other)) continue;
            var held = ListsOf(other.Owner);
            lists.AddRange(held);
            var up = (other.AnchoredPosition.Y - Box.AnchoredPosition.Y) / Box.Size.Y;
            parts.Add(new(other, held.Count > 0, Math.Abs(up) < .25f ? 0 : Math.Sign(up)));
        }
    }

    protected override void WhenLate()
    {
        if (lists.Count == 0) return;
        var (spare, seen) = (float.MaxValue, false);
        foreach (var list in lists)
        {
            seen |= list.Owner.Active;
            spare = Math.Min(spare, list.Box.Rect.Height - Needed(list));
        }
        var height = seen ? Math.Min(whole, Box.SizeDelta.Y - spare) : whole;
        var less = Box.SizeDelta.Y - height;
        if (less == 0) return;
        // What reaches from edge to edge of the screen keeps its upper one.
        if (Box.AnchorMin.Y != Box.AnchorMax.Y) Box.OffsetMin += new Vector2(0, less);
        else Box.SizeDelta = Box.SizeDelta with { Y = height };
        foreach (var part in parts)
            if (part.Lists) part.Box.SizeDelta -= new Vector2(0, less);
            else part.Box.AnchoredPosition -= new Vector2(0, part.Edge * less / 2);
    }

    /// <summary>Entries can be higher than their layout says, which shows once they are there.</summary>
    float Needed(ScrollView view) => view is LoopVerticalScrollRect { totalCount: 0 } ? Empty
        : Math.Max(least, Math.Max((view as LoopVerticalScrollRect)?.WholeHeight ?? 0, view.Content?.Size.Y ?? 0));

    /// <summary>Those that run down.</summary>
    static List<ScrollView> ListsOf(SceneObject owner)
    {
        List<ScrollView> found = [];
        owner.ListBelow(found, inactiveToo: true);
        found.RemoveAll(static view => view is not LoopVerticalScrollRect && (view is LoopScrollRect || !view.Vertical));
        return found;
    }

    /// <summary>Hangs on the middle of what both lie in.</summary>
    static bool Fixed(CanvasRect box) => box.AnchorMin == box.AnchorMax && box.AnchorMin == new Vector2(.5f);

    bool Over(CanvasRect other) => Math.Abs(other.AnchoredPosition.X - Box.AnchoredPosition.X) < Box.Size.X / 2
        && Math.Abs(other.AnchoredPosition.Y - Box.AnchoredPosition.Y) < Box.Size.Y / 2;

    CanvasRect Box => (CanvasRect)Transform;
}
