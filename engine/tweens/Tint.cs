namespace Engine;

/// <summary>The colour of the sprite, widget or canvas graphic on an object.</summary>
static class Tint
{
    public static Color Of(SceneObject o) =>
        o.Get<SpriteRenderer>()?.Color ?? o.Get<Widget>()?.Color ?? o.Get<Graphic>()?.Color ?? Colors.White;

    public static void Set(SceneObject o, Color color)
    {
        if (o.Get<SpriteRenderer>() is { } sprite)
            sprite.Color = color;
        else if (o.Get<Widget>() is { } widget)
            widget.Color = color;
        else if (o.Get<Graphic>() is { } graphic)
            graphic.Color = color;
    }

    /// <summary>
    /// Returns the opacity. That of a canvas group comes first, because it fades everything below it.
    /// </summary>
    public static float AlphaOf(SceneObject o) => o.Get<CanvasGroup>()?.Alpha ?? Of(o).A;

    public static void SetAlpha(SceneObject o, float alpha)
    {
        if (o.Get<CanvasGroup>() is { } group)
            group.Alpha = alpha;
        else
            Set(o, Of(o) with { A = alpha });
    }
}
