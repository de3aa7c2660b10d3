namespace Ordovan.GameLogic.UI;

/// <summary>
/// The frame rate in a corner of the screen, if the remote configuration asks for it. With the debug keys on, F1 or F4
/// hides all windows, or shows them again.
/// </summary>
public sealed class ShowFps : Component
{
    const int FontSize = 20;
    const int Margin = 12;
    static readonly Color textColor = new(1, 0, 0);

    static bool keyBoard;
    Label? label;
    (int Now, int Average) shown;

    static ShowFps() => StaticState.OnReset(static () => keyBoard = false);

    /// <summary>Whether the debug keys F1 and F4 are on.</summary>
    public static bool KeyBoard
    {
        get => keyBoard;
        set
        {
            keyBoard = value;
            Open();
        }
    }

    /// <summary>
    /// Creates this component if the frame rate or the debug keys are switched on. Does nothing if it already exists.
    /// </summary>
    public static void Open()
    {
        if (!Config.bDisplayFps && !KeyBoard || SceneObject.Find(nameof(ShowFps)) is not null)
            return;
        var canvas = new SceneObject(nameof(ShowFps));
        canvas.Add<Canvas>();
        canvas.Add<ShowFps>();
        GameDontDestroys.Instance.DontDestroyOnLoad(canvas);
    }

    protected override void WhenStarted()
    {
        if (!Config.bDisplayFps)
            return;
        label = new SceneObject("Text", Transform).Add<Label>();
        label.Style = new() { Size = FontSize };
        label.Color = textColor;
        label.Box.AnchorMin = label.Box.AnchorMax = label.Box.Pivot = default;
        label.Box.AnchoredPosition = new(Margin, Margin);
    }

    protected override void WhenFrame()
    {
        if (KeyBoard && (Input.KeyDown("f1") || Input.KeyDown("f4")))
            Helper.GUI.TurnRendering();
        var now = (API.GameTime.GameFPS, API.GameTime.AverageGameFps);
        if (label is null || now == shown)
            return;
        shown = now;
        label.Text = $"FPS:{now.GameFPS} AVG:{now.AverageGameFps}";
    }
}
