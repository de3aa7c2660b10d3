namespace Ordovan.Lanuch.SystemText;

/// <summary>A line of text that is as wide as its content. Older lines move up and shrink.</summary>
public sealed class SystemTextItem : SystemBaseItem
{
    const float MoveSeconds = 0.2f;
    const float StartScale = 0.6f;
    const float UsualAspect = GuiSystem.ORIGIN_UI_WIDTH / GuiSystem.ORIGIN_UI_HEIGHT;

    /// <summary>The minimum ratio of the screen's width to the width of a line.</summary>
    const float ScreenPerLine = 1.25f;

    /// <summary>How far a line is above the newest one, and its scale, by its position in the stack.</summary>
    static readonly (float Height, float Scale)[] stackSlots = [(0, 1.2f), (54, 1), (102, 0.9f)];

    /// <summary>The space to the left and right of the text, in units of the canvas.</summary>
    [Saved]
    public float HorizontalSpace { get; set; } = 60;

    /// <summary>The height of a line whose text needs no further room.</summary>
    [Saved]
    public float ItemHeight { get; set; } = 48;

    CText? text;

    public override SystemType GetSystemType() => SystemType.Text;

    public override void Init(VarStore? varStore)
    {
        Rest();
        if (varStore is not null)
        {
            Content = varStore.GetString(0);
            if (text is not null)
                FitToText(text);
        }
        Beigin();
    }

    /// <summary>
    /// Adapts the line to its text. It takes at most four fifths of the screen's width and grows in height instead.
    /// </summary>
    void FitToText(CText text)
    {
        text.text = Content;
        var width = text.preferredWidth + 2 * HorizontalSpace;
        var height = ItemHeight;
        var screenWidth = GuiSystem.ORIGIN_UI_WIDTH * Math.Max(1, (float)Screen.Width / Screen.Height / UsualAspect);
        if (width * ScreenPerLine > screenWidth)
        {
            height += (width * ScreenPerLine - screenWidth) * ItemHeight / screenWidth;
            width = screenWidth / ScreenPerLine;
        }
        ((CanvasRect)Transform).SizeDelta = new(width, height);
    }

    protected override void OnIndexChange()
    {
        base.OnIndexChange();
        if (Index < 0 || Index >= stackSlots.Length)
            return;
        var (height, scale) = stackSlots[Index];
        TweenPosition.Begin(Owner, MoveSeconds, new(0, height, 0)).Ease = TweenEase.Out;
        TweenScale.Begin(Owner, MoveSeconds, new(scale)).Ease = TweenEase.Out;
    }

    protected override void Finish()
    {
        if (text is not null)
            text.text = "";
        base.Finish();
    }

    protected override void Rest()
    {
        text = Transform.Find("Text")?.Owner.Get<CText>();
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalScale = new(StartScale);
        base.Rest();
    }
}
