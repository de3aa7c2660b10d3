namespace VexaEngine.UI.Extends;

// Layouts that keep their size in pixels or centimetres. All layouts grow with the window instead.
public partial class CCanvasScaler
{
    /// <summary>The unit of lengths when the canvas has a constant physical size.</summary>
    public enum Unit
    {
        Centimeters,
        Millimeters,
        Inches,

        /// <summary>A 72nd of an inch.</summary>
        Points,

        /// <summary>A sixth of an inch.</summary>
        Picas,
    }

    const float MinScale = 0.01f;

    [Saved]
    float m_ScaleFactor = 1;

    [Saved]
    float m_DefaultSpriteDPI = 96;

    /// <summary>The scale of layouts that keep their size in pixels.</summary>
    public float ScaleFactor
    {
        get => m_ScaleFactor;
        set => m_ScaleFactor = Math.Max(MinScale, value);
    }

    [Saved]
    public Unit PhysicalUnit { get; set; } = Unit.Points;

    /// <summary>The pixels per inch of a screen that doesn't report this value.</summary>
    [Saved]
    public float FallbackScreenDPI { get; set; } = 96;
    public float DefaultSpriteDPI
    {
        get => m_DefaultSpriteDPI;
        set => m_DefaultSpriteDPI = Math.Max(1, value);
    }

    protected virtual void HandleConstantPixelSize() => Set(ScaleFactor, ReferencePixelsPerUnit);

    protected virtual void HandleConstantPhysicalSize()
    {
        var dpi = Screen.Dpi == 0 ? FallbackScreenDPI : Screen.Dpi;
        var unitsPerInch = PhysicalUnit switch
        {
            Unit.Centimeters => 2.54f,
            Unit.Millimeters => 25.4f,
            Unit.Inches => 1,
            Unit.Picas => 6,
            _ => 72,
        };
        Set(dpi / unitsPerInch, unitsPerInch * ReferencePixelsPerUnit / DefaultSpriteDPI);
    }
}
