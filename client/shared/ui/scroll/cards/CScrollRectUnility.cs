namespace VexaEngine.UI.Extends;

/// <summary>
/// Calculates where the cards of a <see cref="CHorizontalCardLayoutGroup"/> stand. It works for one group at a time:
/// the one that has called <see cref="Init"/> last.
/// </summary>
public static class CScrollRectUnility
{
    const int DepthSteps = 10000;

    static CanvasRect? viewPortTrans;
    static Curve animationCurve = Curve.Straight;
    static float viewPortWidth;
    static float viewPortHalfWidth;
    static float originalWidth;

    /// <summary>Sets the strip whose cards are positioned.</summary>
    /// <param name="curve">The distance between cards by their place in the viewport, as a share of their
    /// width.</param>
    public static void Init(CanvasRect viewport, Curve curve, Vector2 elementSize)
    {
        viewPortTrans = viewport;
        animationCurve = curve;
        originalWidth = elementSize.X;
        viewPortWidth = viewport.Size.X;
        viewPortHalfWidth = viewPortWidth / 2;
    }

    /// <summary>Returns the position of the card that follows one at x.</summary>
    /// <param name="tool">An invisible object, which is moved to x to find its place in the viewport.</param>
    public static float GetPosition(CanvasRect? tool, float x)
    {
        if (tool is null || viewPortTrans is null)
            return 0;
        tool.AnchoredPosition = new(x, 0);
        return x
            + ParabolaAt(viewPortTrans.AnchoredPosition.X - viewPortTrans.PointToLocal(tool.Position).X)
                * originalWidth;
    }

    /// <summary>Moves a card to x, and returns the position of the next one.</summary>
    public static float SetPostion(Element element, float x)
    {
        if (viewPortTrans is null)
            return x;
        element.anchoredPosition = new(x, element.anchoredPosition.Y, 0);
        element.distance = viewPortTrans.AnchoredPosition.X - viewPortTrans.PointToLocal(element.Transform.Position).X;
        element.CheckVisible();
        element.parabola = ParabolaAt(element.distance);
        element.depth = (int)MathF.Round(element.parabola * DepthSteps);
        return x + element.parabola * originalWidth;
    }

    static float ParabolaAt(float distance) =>
        animationCurve.At(viewPortWidth <= 0 ? 0 : Math.Clamp((viewPortHalfWidth - distance) / viewPortWidth, 0, 1));
}
