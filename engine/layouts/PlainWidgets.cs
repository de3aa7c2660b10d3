using System.Numerics;

namespace Engine;

// The widgets of layouts that are shown without the game.

/// <summary>
/// The scale of a window. It is chosen so that the area that the window was designed for fits on the screen.
/// </summary>
class PlainScreen : CanvasPart
{
    [Saved]
    public Vector2 Units { get; set; } = new(1280, 720);

    protected internal override void WhenEnabled() => UpdateScale();

    protected internal override void WhenFrame() => UpdateScale();

    void UpdateScale()
    {
        if (Owner.Get<Canvas>() is { IsRoot: true } canvas)
            canvas.Scale = Canvas.ScaleFor(Units);
    }
}

/// <summary>A button that shows each state by a picture of its own, if the layout names them.</summary>
class PlainButton : Button
{
    [Saved]
    public Sprite?[] Looks { get; set; } = [];

    protected override void Show(PressLook look, bool atOnce)
    {
        if (Style == PressStyle.Swap && Target is Picture picture)
            picture.OverrideSprite = Looks[(int)look];
        else
            base.Show(look, atOnce);
    }
}

/// <summary>A toggle that shows and hides its child "Checkmark".</summary>
class PlainToggle : PlainButton
{
    [Saved]
    public bool On { get; set; }

    protected override void Click()
    {
        On = !On;
        Box.Find("Checkmark")?.Owner.SetActive(On);
        base.Click();
    }
}
