namespace VexaEngine.UI.Extends;

/// <summary>The scroll view of a card strip. It repositions the cards whenever it moves.</summary>
public sealed class CScrollRect : ScrollView
{
    [Saved]
    public CHorizontalCardLayoutGroup? CardLayoutGroup { get; set; }

    /// <summary>The share of the pointer's movement that the cards follow.</summary>
    [Saved]
    public float speed { get; set; } = 0.8f;

    /// <summary>Whether there are more cards than fit into the viewport.</summary>
    public bool HasMore => Content is { } cards && cards.Size.X > (Viewport ?? Box).Size.X;

    protected override float DragSpeed => speed;

    /// <summary>
    /// Moves the strip and repositions its cards. Drags, inertia and the mouse wheel all call this method.
    /// </summary>
    public override void SetContentAnchoredPosition(Vector2 position)
    {
        base.SetContentAnchoredPosition(position);
        CardLayoutGroup?.CalculateLayout();
    }
}
