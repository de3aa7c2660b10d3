namespace VexaEngine.UI.Extends;

/// <summary>
/// Shows the list's child "More", or "Beyond" beside it, at the far end of its window while entries lie hidden there: lists have no bar.
/// In a column, an entry that is cut off says it as well.
/// </summary>
public sealed class MoreBeyond : Component
{
    /// <summary>Less than this is a frame's edge or a gap, and nothing that a player would miss.</summary>
    const float Unseen = 20;

    ScrollView? list;
    SceneObject? more;

    protected override void WhenStarted()
    {
        list = Owner.Get<ScrollView>();
        more = (Transform.Parent?.Find("Beyond") ?? Transform.Find("More"))?.Owner;
        // What a layout adds to the list would lie over it.
        if (more?.Transform is { } sign && sign.Parent == Transform) sign.Place = Transform.Count;
    }

    protected override void WhenLate()
    {
        if (list?.Content is not { Alive: true } content || more is null) return;
        var beyond = list.Vertical ? -content.OffsetMin.Y - list.Box.Size.Y : content.OffsetMax.X - list.Box.Size.X;
        var hides = list is LoopScrollRect rows && rows.itemTypeEnd < rows.totalCount || beyond > Unseen;
        if (hides && list is LoopVerticalScrollRect) hides = !IsCut(content, list.Box.Size.Y);
        if (more.Active != hides) more.SetActive(hides);
    }

    /// <summary>Whether enough of an entry looks out at the lower edge.</summary>
    static bool IsCut(CanvasRect content, float height)
    {
        // Where the window ends, measured from the upper edge of the content.
        var end = height + content.OffsetMax.Y;
        for (var i = content.Count - 1; i >= 0; i--)
        {
            if (content[i] is not CanvasRect { Owner.Active: true } entry) continue;
            var top = -entry.AnchoredPosition.Y - entry.Size.Y * (1 - entry.Pivot.Y);
            if (top + Unseen < end && top + entry.Size.Y > end + Unseen) return true;
        }
        return false;
    }
}
