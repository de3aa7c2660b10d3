namespace Engine;

/// <summary>The colour of the sprite, widget or canvas graphic on an object.</summary>
static class Tint
{
    public static Color Of(SceneObject sceneObject) =>
        sceneObject.Get<SpriteRenderer>()?.Color
        ?? sceneObject.Get<Widget>()?.Color
        ?? sceneObject.Get<Graphic>()?.Color
        ?? Colors.White;

    public static void Set(SceneObject sceneObject, Color color)
    {
        if (sceneObject.Get<SpriteRenderer>() is { } sprite)
            sprite.Color = color;
        else if (sceneObject.Get<Widget>() is { } widget)
            widget.Color = color;
        else if (sceneObject.Get<Graphic>() is { } graphic)
            graphic.Color = color;
    }

    /// <summary>
    /// Returns the opacity. That of a canvas group comes first, because it fades everything below it.
    /// </summary>
    public static float AlphaOf(SceneObject sceneObject) => sceneObject.Get<CanvasGroup>()?.Alpha ?? Of(sceneObject).A;

    public static void SetAlpha(SceneObject sceneObject, float alpha)
    {
        if (sceneObject.Get<CanvasGroup>() is { } group)
            group.Alpha = alpha;
        else
            Set(sceneObject, Of(sceneObject) with { A = alpha });
    }
}
