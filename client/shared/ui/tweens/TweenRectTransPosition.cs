/*
 * Drives the anchored position and the size of a canvas rectangle from one shared factor. Begin
 * takes the current position and size as the start, and OnUpdate then interpolates both pairs.
 */
namespace VexaEngine.UI.Extends;

/// <summary>A tween that moves a rectangle and resizes it on the way.</summary>
public sealed class TweenRectTransPosition : TweenBase
{
    [Saved]
    public Vector3 posFrom { get; set; }

    [Saved]
    public Vector3 posTo { get; set; }

    [Saved]
    public Vector3 sizeFrom { get; set; }

    [Saved]
    public Vector3 sizeTo { get; set; }

    /// <summary>
    /// The cast throws on an object whose transform is not a CanvasRect.
    /// </summary>
    public CanvasRect cachedTransform => (CanvasRect)Transform;
    public Vector3 position
    {
        get => cachedTransform.AnchoredPosition3;
        set => cachedTransform.AnchoredPosition3 = value;
    }
    public Vector3 size
    {
        // Sizes have only two dimensions: Z reads as 0 and is dropped on writing.
        get => new(cachedTransform.SizeDelta, 0);
        set => cachedTransform.SizeDelta = new(value.X, value.Y);
    }

    /// <summary>
    /// Captures only the position; sizeFrom keeps its value.
    /// </summary>
    public override void SetStartToCurrentValue() => posFrom = position;

    public override void SetEndToCurrentValue() => posTo = position;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        position = Vector3.Lerp(posFrom, posTo, factor);
        // With widths from 100 to 200, a factor of 0.25 gives 125.
        size = Vector3.Lerp(sizeFrom, sizeTo, factor);
    }

    // ---------- not in use

    /// <summary>Moves and resizes a rectangle, immediately if the duration is 0.</summary>
    public static TweenRectTransPosition Begin(SceneObject go, float duration, Vector3 pos, Vector3 size)
    {
        var tween = Begin<TweenRectTransPosition>(go, duration);
        tween.posFrom = tween.position;
        tween.posTo = pos;
        tween.sizeFrom = tween.size;
        tween.sizeTo = size;
        if (duration > 0)
            return tween;
        // Without a duration, the end state is applied at once and the component is disabled.
        tween.Sample(1, finished: true);
        tween.Enabled = false;
        return tween;
    }

    public void SetCurrentValueToStart() => position = posFrom;

    public void SetCurrentValueToEnd() => position = posTo;
}
