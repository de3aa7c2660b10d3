namespace VexaEngine.UI.Extends;

/// <summary>
/// Places its object after the text of a neighbour, however long that text is in the player's language.
/// </summary>
public sealed class AfterText : Component
{
    const float Gap = 14;

    /// <summary>The name of the neighbour. Both objects must be anchored to the same edge of their parent.</summary>
    [Saved]
    public string text { get; set; } = "";

    Label? label;

    protected override void WhenStarted() => label = Transform.Parent?.Find(text)?.Owner.Get<Label>();

    protected override void WhenLate()
    {
        if (label is null)
            return;
        var labelBox = label.Box;
        var ownBox = (CanvasRect)Transform;
        var length = Math.Min(label.PreferredWidth, labelBox.Size.X);
        var isCentred =
            label.Style.Anchor is TextAnchor.UpperCenter or TextAnchor.MiddleCenter or TextAnchor.LowerCenter;
        var start =
            labelBox.AnchoredPosition.X
            - labelBox.Size.X * labelBox.Pivot.X
            + (isCentred ? (labelBox.Size.X - length) / 2 : 0);
        var x = start + length + Gap + ownBox.Size.X * ownBox.Pivot.X;
        if (ownBox.AnchoredPosition.X != x)
            ownBox.AnchoredPosition = ownBox.AnchoredPosition with { X = x };
    }
}
