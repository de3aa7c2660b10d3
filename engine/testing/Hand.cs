using System.Numerics;

namespace Engine;

/// <summary>
/// A simulated player for tests and tools, who sends mouse and keyboard input and runs the frames for it. The real hit
/// test is used, so tapping an object that is covered by another one throws an exception.
/// </summary>
public static class Hand
{
    const float FrameSeconds = 1 / 60f;

    public static void Tap(SceneObject sceneObject) => Hold(sceneObject, seconds: 0);

    /// <summary>Clicks a point of the screen, whatever is there.</summary>
    public static void Tap(Vector2 position) => Drag(position, position, frames: 1);

    /// <summary>Double-clicks an object, whatever the first click does.</summary>
    public static void TapTwice(SceneObject sceneObject)
    {
        var position = SeeMiddle(sceneObject);
        Tap(sceneObject);
        GameLoop.Step(FrameSeconds);
        SendButton(down: true, position);
        SendButton(down: false, position);
    }

    public static void Hold(SceneObject sceneObject, float seconds)
    {
        GameLoop.Step(FrameSeconds);
        var position = SeeMiddle(sceneObject);
        RequireOnTop(sceneObject, position);
        Input.ReportMove(position);
        SendButton(down: true, position);
        for (var remainingSeconds = seconds; remainingSeconds > 0; remainingSeconds -= FrameSeconds)
            GameLoop.Step(FrameSeconds);
        SendButton(down: false, position);
    }

    /// <summary>Moves the mouse to a point of the screen without pressing anything.</summary>
    public static void Point(Vector2 position)
    {
        Input.ReportMove(position);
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
    /// <param name="distance">In canvas units, like <see cref="PointerData.Wheel"/>.</param>
    public static void TurnWheel(SceneObject over, Vector2 distance) => TurnWheel(Middle(over), distance);

    public static void TurnWheel(Vector2 position, Vector2 distance)
    {
        GameLoop.Step(FrameSeconds);
        Input.ReportMove(position);
        Input.ReportWheel(distance / Pointers.WheelStep);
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
        for (var remainingSeconds = seconds; remainingSeconds > 0; remainingSeconds -= FrameSeconds)
            GameLoop.Step(FrameSeconds);
        Input.ReportHeld(key, held: false);
        GameLoop.Step(FrameSeconds);
    }

    /// <summary>Returns the middle of an object on the screen.</summary>
    public static Vector2 Middle(SceneObject sceneObject) => HitTest.MiddleOf(sceneObject);

    /// <summary>
    /// Waits until a real player would have seen the object and what it does, and returns its middle.
    /// </summary>
    static Vector2 SeeMiddle(SceneObject sceneObject)
    {
        while (Pointers.IsTooEarly(Middle(sceneObject)) || sceneObject.GetAbove<Button>() is { IsNew: true })
            GameLoop.Step(FrameSeconds);
        return Middle(sceneObject);
    }

    static void SendButton(bool down, Vector2 position)
    {
        Input.ReportButton(Input.LeftButton, down, position);
        GameLoop.Step(FrameSeconds);
    }

    static void RequireOnTop(SceneObject sceneObject, Vector2 position)
    {
        var hit = Pointers.At(position);
        if (!sceneObject.Active)
            throw new InvalidOperationException($"\"{PathOf(sceneObject)}\" is switched off.");
        for (var ancestor = hit?.Transform; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ReferenceEquals(ancestor.Owner, sceneObject))
                return;
            // A button in between would take the tap.
            if (ancestor.Owner.Get<IClick>() is not null)
                break;
        }
        throw new InvalidOperationException(
            $"A tap on \"{PathOf(sceneObject)}\" at {position} hits {(hit is null ? "nothing" : $"\"{PathOf(hit)}\"")}."
        );
    }

    static string PathOf(SceneObject sceneObject) =>
        sceneObject.Transform.Parent is { } parent ? $"{PathOf(parent.Owner)}/{sceneObject.Name}" : sceneObject.Name;
}
