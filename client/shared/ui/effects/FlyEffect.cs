namespace Ordovan.GameLogic.UI;

/// <summary>
/// The flight of an object, such as a reward that flies to its counter. It sends an event when the object has arrived.
/// </summary>
public sealed class FlyEffect : EventDispatcher
{
    /// <summary>The event that is sent when the object has arrived.</summary>
    public const int OnFlyFinish = 10001;
    const float PopSeconds = 0.25f;
    const float FlySeconds = 1;
    const float PopScale = 1.2f;

    /// <summary>Lets an object grow for a moment and then fly to a position.</summary>
    /// <param name="soure">The object that flies. Pass a copy if the original should stay.</param>
    /// <param name="TargetPos">The target position, relative to the object's parent.</param>
    public void CopyItem(SceneObject? soure, Vector3 TargetPos, float toScale)
    {
        if (soure is null)
            return;
        // Stop an earlier flight: its end would hide the object.
        if (soure.Get<TweenPosition>() is { } earlier)
            earlier.Enabled = false;
        var scale = soure.Transform.LocalScale;
        TweenScale
            .Begin(soure, PopSeconds, scale * PopScale)
            .Finished.Add(() =>
            {
                TweenPosition.Begin(soure, FlySeconds, TargetPos).Finished.Add(OnFinish);
                soure.Transform.LocalScale = scale;
                TweenScale.Begin(soure, PopSeconds, scale * toScale);
            });
    }

    /// <summary>Lets an object fly to the counter on the main screen that belongs to the reward.</summary>
    public void ToCounter(SceneObject flying, object reward, float toScale)
    {
        var counterPosition = CounterOf(reward);
        var local = Vector2.Zero;
        if (Canvases.IsRightToLeft)
            counterPosition.X = Screen.Width - counterPosition.X;
        if (flying.Transform.Parent is CanvasRect parent)
            parent.ScreenToLocal(counterPosition, flying.GetAbove<Canvas>()?.Camera, out local);
        CopyItem(flying, new(local, 0), toScale);
    }

    /// <summary>
    /// Returns the position of a counter in pixels, for a screen that isn't mirrored. The game's settings measure it
    /// from the screen's edges in units of 1280 x 720; negative values count from the right and the upper edge.
    /// </summary>
    public static Vector2 CounterOf(object reward)
    {
        if (!API.StringHelper.TryParseVector3(API.Text.GetGameConfigString("FlyTarget_" + reward), out var position))
            return new Vector2(Screen.Width, Screen.Height) / 2;
        // The settings were measured on a main screen that is 10% larger in its own units, and very wide screens draw
        // it even larger.
        const float measuredScale = 1.1f;
        position *= Helper.GUI.GetPanel<MainPanel>()?.Canvas is { } screen
            ? screen.Scale * measuredScale
            : Canvas.ScaleFor(new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT));
        return new(
            position.X < 0 ? Screen.Width + position.X : position.X,
            position.Y < 0 ? Screen.Height + position.Y : position.Y
        );
    }

    public void OnFinish() => Raise(OnFlyFinish);
}
