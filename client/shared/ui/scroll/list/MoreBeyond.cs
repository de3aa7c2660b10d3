namespace VexaEngine.UI.Extends;

/// <summary>
/// A component that shows a marker at the end of a list while more entries are hidden there, because lists have no
/// scroll bar. The marker is the list's child "More", or "Beyond" next to the list. In a vertical list it stays hidden
/// while an entry is visibly cut off, because that says the same.
/// </summary>
public sealed class MoreBeyond : Component
{
    /// <summary>
    /// The length from which a hidden part counts. Shorter ones are only the edge of a frame or a gap.
    /// </summary>
    const float MinHiddenSize = 20;

    ScrollView? list;
    SceneObject? moreSign;

    protected override void WhenStarted()
    {
        list = Owner.Get<ScrollView>();
        moreSign = (Transform.Parent?.Find("Beyond") ?? Transform.Find("More"))?.Owner;
        // Move the marker to the front, otherwise other children of the list would cover it.
        if (moreSign?.Transform is { } sign && sign.Parent == Transform)
            sign.IndexInParent = Transform.Count;
    }

    protected override void WhenLate()
    {
        if (list?.Content is not { Alive: true } content || moreSign is null)
            return;
        var hiddenSize = list.Vertical ? -content.OffsetMin.Y - list.Box.Size.Y : content.OffsetMax.X - list.Box.Size.X;
        var hasMore = list is LoopScrollRect rows && rows.itemTypeEnd < rows.totalCount || hiddenSize > MinHiddenSize;
        if (hasMore && list is LoopVerticalScrollRect)
            hasMore = !IsCut(content, list.Box.Size.Y);
        if (moreSign.Active != hasMore)
            moreSign.SetActive(hasMore);
    }

    /// <summary>Returns whether an entry is visibly cut off at the lower edge.</summary>
    static bool IsCut(CanvasRect content, float height)
    {
        // The lower edge of the window, measured from the upper edge of the content.
        var end = height + content.OffsetMax.Y;
        for (var i = content.Count - 1; i >= 0; i--)
        {
            if (content[i] is not CanvasRect { Owner.Active: true } entry)
                continue;
            var top = -entry.AnchoredPosition.Y - entry.Size.Y * (1 - entry.Pivot.Y);
            if (top + MinHiddenSize < end && top + entry.Size.Y > end + MinHiddenSize)
                return true;
        }
        return false;
    }
}
