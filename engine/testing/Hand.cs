using System.Numerics;

namespace Engine;

/// <summary>
/// A simulated player for tests, who sends mouse and keyboard input and runs the frames for it. The real hit test is
/// used, so tapping an object that is covered by another one throws an exception.
/// </summary>
public static class Hand
{
    const float FrameSeconds = 1 / 60f;

    public static void Tap(SceneObject o) => Hold(o, 0);

    /// <summary>Double-clicks an object, whatever the first click does.</summary>
    public static void TapTwice(SceneObject o)
    {
        var at = SeeMiddle(o);
        Tap(o);
        GameLoop.Step(FrameSeconds);
        SendButton(down: true, at);
        SendButton(down: false, at);
    }

    public static void Hold(SceneObject o, float seconds)
    {
        GameLoop.Step(FrameSeconds);
        var at = SeeMiddle(o);
        RequireOnTop(o, at);
        Input.ReportMove(at);
        SendButton(down: true, at);
        for (var left = seconds; left > 0; left -= FrameSeconds)
            GameLoop.Step(FrameSeconds);
        SendButton(down: false, at);
    }

    /// <summary>Moves the mouse to a point of the screen without pressing anything.</summary>
    public static void Point(Vector2 at)
    {
        Input.ReportMove(at);
        GameLoop.Step(FrameSeconds);
    }

    public static void Drag(Vector2 from, Vector2 to, int frames = 5)
    {
        GameLoop.Step(FrameSeconds);
        while (Pointers.IsTooEarly(from))
            GameLoop.Step(FrameSeconds);
        Input.ReportMove(from);
        SendButton(down: true, from);
        for (var i = 1; i <= frames; i++)
        {
            Input.ReportMove(Vector2.Lerp(from, to, (float)i / frames));
            GameLoop.Step(FrameSeconds);
        }
        SendButton(down: false, to);
    }

    /// <summary>Turns the mouse wheel over an object.</summary>
    /// <param name="by">In canvas units, like <see cref="PointerData.Wheel"/>.</param>
    public static void TurnWheel(SceneObject over, Vector2 by) => TurnWheel(Middle(over), by);

    public static void TurnWheel(Vector2 at, Vector2 by)
    {
        GameLoop.Step(FrameSeconds);
        Input.ReportMove(at);
        Input.ReportWheel(by / Pointers.WheelStep);
        GameLoop.Step(FrameSeconds);
    }

    /// <summary>Types into the text field that has the focus.</summary>
    public static void Type(string text)
    {
        TextInput.ReportText(text);
        GameLoop.Step(FrameSeconds);
    }

    /// <summary>Presses a key, which is named as for <see cref="Input.FeedKey"/>.</summary>
    public static void Press(string key)
    {
        Input.FeedKey(key);
        GameLoop.Step(FrameSeconds);
    }

    public static void Hold(string key, float seconds)
    {
        Input.ReportHeld(key, held: true);
        for (var left = seconds; left > 0; left -= FrameSeconds)
            GameLoop.Step(FrameSeconds);
        Input.ReportHeld(key, held: false);
        GameLoop.Step(FrameSeconds);
    }

    /// <summary>Returns the middle of an object on the screen.</summary>
    public static Vector2 Middle(SceneObject o) => HitTest.MiddleOf(o);

    /// <summary>
    /// Waits until a real player would have seen the object and what it does, and returns its middle.
    /// </summary>
    static Vector2 SeeMiddle(SceneObject o)
    {
        while (Pointers.IsTooEarly(Middle(o)) || o.GetAbove<Button>() is { IsNew: true })
            GameLoop.Step(FrameSeconds);
        return Middle(o);
    }

    static void SendButton(bool down, Vector2 at)
    {
        Input.ReportButton(0, down, at);
        GameLoop.Step(FrameSeconds);
    }

    static void RequireOnTop(SceneObject o, Vector2 at)
    {
        var hit = Pointers.At(at);
        if (!o.Active)
            throw new InvalidOperationException($"\"{PathOf(o)}\" is switched off.");
        for (var above = hit?.Transform; above is not null; above = above.Parent)
        {
            if (ReferenceEquals(above.Owner, o))
                return;
            // A button in between would take the tap.
            if (above.Owner.Get<IClick>() is not null)
                break;
        }
        throw new InvalidOperationException(
            $"A tap on \"{PathOf(o)}\" at {at} hits {(hit is null ? "nothing" : $"\"{PathOf(hit)}\"")}."
        );
    }

    static string PathOf(SceneObject o) => o.Transform.Parent is { } above ? $"{PathOf(above.Owner)}/{o.Name}" : o.Name;
}
