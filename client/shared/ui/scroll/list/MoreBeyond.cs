namespace VexaEngine.UI.Extends;

/// <summary>
/// Shows the list's child "More", or the one beside the list, at the far end of its window while entries lie hidden there: lists have no bar.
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
        more = (Transform.Find("More") ?? Transform.Parent?.Find("More"))?.Owner;
    }

    protected override void WhenLate()
    {
        if (list?.Content is not { Alive: true } content || more is null) return;
        var beyond = list.Vertical ? -content.OffsetMin.Y - list.Box.Size.Y : content.OffsetMax.X - list.Box.Size.X;
        var hides = list is LoopScrollRect rows && rows.itemTypeEnd < rows.totalCount || beyond > Unseen;
        if (more.Active != hides) more.SetActive(hides);
    }
}
