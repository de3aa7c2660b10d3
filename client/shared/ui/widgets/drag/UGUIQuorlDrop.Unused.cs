namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. A drop target for a <see cref="UGUIQuorlDrag"/>. It is highlighted while something is dragged over it.
/// </summary>
public sealed class UGUIQuorlDrop : CanvasPart, IDrop, IEnter, IExit
{
    public delegate void DropCallBack(SceneObject? dragged, SceneObject receiver);

    Color normalColor;

    [Saved]
    public Graphic? containerImage { get; set; }

    /// <summary>The image whose object receives the drop.</summary>
    [Saved]
    public Graphic? receivingImage { get; set; }

    [Saved]
    public Color highlightColor { get; set; } = new(1, 0.92f, 0.016f);

    /// <summary>
    /// Whether only dragged cells count as drops. Otherwise gestures that scroll the list count, too.
    /// </summary>
    [Saved]
    public bool bReceviImage { get; set; } = true;

    public DropCallBack? OnDropCallBack { get; set; }

    public void OnPointerEnter(PointerData e)
    {
        if (containerImage is not null && GetDropSprite(e) is not null)
            containerImage.Color = highlightColor;
    }

    public void OnPointerExit(PointerData e) => RestoreColor();

    public void OnDrop(PointerData e)
    {
        RestoreColor();
        var source = GetDropSprite(e);
        if (receivingImage is not null && (source is not null || !bReceviImage))
            OnDropCallBack?.Invoke(source, receivingImage.Owner);
    }

    /// <summary>Returns the cell that is being dragged, or null if the player is only scrolling the list.</summary>
    public static SceneObject? GetDropSprite(PointerData data) =>
        data.Dragged?.Get<UGUIQuorlDrag>() is { bDrag: true, bMoveing: false } ? data.Dragged : null;

    protected override void WhenEnabled()
    {
        if (containerImage is not null)
            normalColor = containerImage.Color;
    }

    void RestoreColor()
    {
        if (containerImage is not null)
            containerImage.Color = normalColor;
    }
}
