namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A component that moves the camera over the map or the city while an arrow key or W, A, S or D is held, and zooms
/// with Z and X. The keys do nothing while a window covers the land.
/// </summary>
public sealed class RtsCameraKeys : Component
{
    const float ScreensPerSecond = 0.8f;
    const float ZoomPerSecond = 0.3f;

    /// <summary>Whether the player may move the view now.</summary>
    public Func<bool> IsAllowed = static () => true;

    /// <summary>
    /// The points of the screen that are checked for whether the land is visible. A button or a card may cover some of
    /// them, but a window covers them all.
    /// </summary>
    static readonly Vector2[] checkedPoints = [new(0.5f, 0.5f), new(0.35f, 0.4f), new(0.6f, 0.3f), new(0.4f, 0.7f)];

    RtsCamera? camera;

    static bool IsLandVisible =>
        Array.Exists(checkedPoints, static place =>
            Pointers.At(place * new Vector2(Screen.Width, Screen.Height)) is null
        );

    protected override void WhenStarted() => camera = Owner.Get<RtsCamera>();

    protected override void WhenFrame()
    {
        if (camera is null || !Input.AnyHeld)
            return;
        var direction = new Vector2(GetAxis("left", "a", "right", "d"), GetAxis("down", "s", "up", "w"));
        var zoom = (Input.Held("z") ? 1 : 0) - (Input.Held("x") ? 1 : 0);
        if (direction == default && zoom == 0 || !IsAllowed() || !IsLandVisible)
            return;
        if (zoom != 0)
            camera.Distance *= MathF.Pow(ZoomPerSecond, zoom * Time.Delta);
        if (direction == default)
            return;
        camera.EndFollow();
        var step = direction * (ScreensPerSecond * Screen.Height * camera.UnitsPerPixel * Time.Delta);
        camera.AddToPosition(step.X, step.Y, 0);
    }

    static int GetAxis(string negativeKey, string otherNegativeKey, string positiveKey, string otherPositiveKey) =>
        (Input.Held(positiveKey) || Input.Held(otherPositiveKey) ? 1 : 0)
        - (Input.Held(negativeKey) || Input.Held(otherNegativeKey) ? 1 : 0);
}
