using System.Numerics;
namespace Engine;

/// <summary>Scales a window so that the whole canvas it was drawn for fits the screen.</summary>
class PlainScreen : CanvasPart
{
    [Saved] public Vector2 Units { get; set; } = new(1280, 720);

    protected internal override void WhenEnabled() => Fit();
    protected internal override void WhenFrame() => Fit();

    void Fit()
    {
        if (Owner.Get<Canvas>() is { IsRoot: true } canvas) canvas.Scale = Canvas.ScaleFor(Units);
    }
}

/// <summary>Shows its state by pictures of its own, where the layout names them.</summary>
class PlainButton : Button
{
    [Saved] public Sprite?[] Looks { get; set; } = [];

    protected override void Show(PressLook look, bool atOnce)
    {
        if (Style == PressStyle.Swap && Target is Picture picture) picture.OverrideSprite = Looks[(int)look];
        else base.Show(look, atOnce);
    }
}

/// <summary>Shows and hides its child "Checkmark".</summary>
class PlainToggle : PlainButton
{
    [Saved] public bool On { get; set; }

    protected override void Click()
    {
        On = !On;
        Box.Find("Checkmark")?.Owner.SetActive(On);
        base.Click();
    }
}
