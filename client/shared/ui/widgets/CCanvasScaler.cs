namespace VexaEngine.UI.Extends;

/// <summary>
/// The component that scales a root canvas so that layouts drawn for one resolution fit every window.
/// </summary>
public partial class CCanvasScaler : CanvasPart
{
    /// <summary>How the canvas is scaled to the window.</summary>
    public enum ScaleMode
    {
        /// <summary>Not in use: the layout keeps its size in pixels.</summary>
        ConstantPixelSize,

        /// <summary>The layout grows with the window.</summary>
        ScaleWithScreenSize,

        /// <summary>Not in use: the layout keeps its size in centimetres or another unit.</summary>
        ConstantPhysicalSize,
    }

    /// <summary>How the canvas is scaled if the window has another aspect ratio than the layouts.</summary>
    public enum ScreenMatchMode
    {
        /// <summary>The layout fits the width, the height, or something between them.</summary>
        MatchWidthOrHeight,

        /// <summary>The whole layout fits into the window, with more space on one axis.</summary>
        Expand,

        /// <summary>Not in use: the layout fills the window, and parts of it can be cut off.</summary>
        Shrink,
    }

    const float MinResolution = 0.00001f;

    [Saved]
    Vector2 m_ReferenceResolution = new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT);

    float m_PrevScaleFactor = 1;
    float m_PrevReferencePixelsPerUnit = Canvas.DefaultPixelsPerUnit;

    [Saved]
    public ScaleMode UiScaleMode { get; set; }

    /// <summary>The number of a sprite's pixels in one unit of the canvas.</summary>
    [Saved]
    public float ReferencePixelsPerUnit { get; set; } = Canvas.DefaultPixelsPerUnit;

    [Saved]
    public ScreenMatchMode MatchMode { get; set; }

    /// <summary>The number of pixels in one unit for textures that are created at run time, such as text.</summary>
    [Saved]
    public float DynamicPixelsPerUnit { get; set; } = 1;

    /// <summary>How much the scale follows the screen's height instead of its width, from 0 to 1.</summary>
    [Saved]
    public float MatchWidthOrHeight { get; set; }

    /// <summary>The size of the screen for which the layout is drawn.</summary>
    public Vector2 ReferenceResolution
    {
        get => m_ReferenceResolution;
        set => m_ReferenceResolution = new(NotZero(value.X), NotZero(value.Y));
    }

    /// <summary>Applies changed settings immediately.</summary>
    public void ForceScale() => Handle();

    /// <summary>Scales the layout by the screen's width, or by its height.</summary>
    public void ScaleBy(Axis axis)
    {
        MatchWidthOrHeight = axis == Axis.Horizontal ? 0 : 1;
        ForceScale();
    }

    protected override void WhenEnabled() => Handle();

    protected override void WhenFrame() => Handle();

    protected override void WhenDisabled()
    {
        SetScaleFactor(scaleFactor: 1);
        SetReferencePixelsPerUnit(Canvas.DefaultPixelsPerUnit);
    }

    protected virtual void Handle()
    {
        if (Canvas is not { IsRoot: true } canvas)
            return;
        if (canvas.Mode == CanvasMode.World)
            HandleWorldCanvas();
        else if (UiScaleMode == ScaleMode.ConstantPixelSize)
            HandleConstantPixelSize();
        else if (UiScaleMode == ScaleMode.ScaleWithScreenSize)
            HandleScaleWithScreenSize();
        else
            HandleConstantPhysicalSize();
    }

    protected virtual void HandleWorldCanvas() => Set(DynamicPixelsPerUnit, ReferencePixelsPerUnit);

    protected virtual void HandleScaleWithScreenSize()
    {
        var ratio = new Vector2(Screen.Width, Screen.Height) / ReferenceResolution;
        Set(
            MatchMode switch
            {
                ScreenMatchMode.Expand => Math.Min(ratio.X, ratio.Y),
                ScreenMatchMode.Shrink => Math.Max(ratio.X, ratio.Y),
                _ => MathF.Pow(2, float.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), MatchWidthOrHeight)),
            },
            ReferencePixelsPerUnit
        );
    }

    protected void SetScaleFactor(float scaleFactor)
    {
        if (scaleFactor == m_PrevScaleFactor || Canvas is null)
            return;
        m_PrevScaleFactor = Canvas.Scale = scaleFactor;
    }

    protected void SetReferencePixelsPerUnit(float referencePixelsPerUnit)
    {
        if (referencePixelsPerUnit == m_PrevReferencePixelsPerUnit || Canvas is null)
            return;
        m_PrevReferencePixelsPerUnit = Canvas.PixelsPerUnit = referencePixelsPerUnit;
    }

    void Set(float scale, float pixelsPerUnit)
    {
        SetScaleFactor(scale);
        SetReferencePixelsPerUnit(pixelsPerUnit);
    }

    static float NotZero(float v) => Math.Abs(v) < MinResolution ? MinResolution * (v < 0 ? -1 : 1) : v;
}
