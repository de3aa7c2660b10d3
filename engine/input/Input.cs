using System.Numerics;

namespace Engine;

/// <summary>The latest change of a finger that touches the screen.</summary>
public enum TouchPhase
{
    Began,
    Moved,

    /// <summary>The finger is down, but hasn't moved.</summary>
    Still,
    Ended,

    /// <summary>The system has taken over the touch, so it doesn't count as a click.</summary>
    Cancelled,
}

/// <summary>A finger on the screen. Delta is its movement since the last frame.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase);

/// <summary>
/// A key that was pressed, or that repeats while it is held. Names are in lower case: "a", "escape", "left", "f11".
/// Typed text is reported in the same way, with an empty name, so that a letter and the key that deletes it keep their
/// order.
/// </summary>
readonly record struct KeyPress(
    string Key,
    bool Control = false,
    bool Shift = false,
    bool Repeat = false,
    string Text = ""
);

/// <summary>
/// The state of mouse, touches and keys in this frame. If a mouse button or finger goes down and up again between two
/// frames, the release waits for the next frame, so that no click is missed.
/// </summary>
public static class Input
{
    /// <summary>The left mouse button, as which the first finger also acts.</summary>
    public const int LeftButton = 0;

    internal const int RightButton = 1;
    internal const int MiddleButton = 2;
    const int Buttons = 3;

    /// <summary>The finger that acts as the left mouse button. The button can also act as this finger.</summary>
    const int FirstFinger = 0;

    /// <summary>The kinds of input.</summary>
    enum Kind
    {
        Move,
        Wheel,
        ButtonDown,
        ButtonUp,
        Touch,

        /// <summary>A key was pressed, or repeats.</summary>
        Key,

        /// <summary>A key is held down from now on.</summary>
        KeyHeld,
        KeyReleased,
    }

    /// <summary>An input that waits for the next frame. Only the values for its kind are set.</summary>
    /// <param name="Point">The position of the mouse, or the notches by which its wheel was turned.</param>
    readonly record struct Event(
        Kind Kind,
        int Button = 0,
        Vector2 Point = default,
        Touch Touch = default,
        KeyPress Key = default
    );

    static readonly Queue<Event> waitingEvents = [];
    static readonly List<Touch> touches = [];
    static readonly List<KeyPress> keys = [];
    static readonly bool[] heldButtons = new bool[Buttons];
    static readonly bool[] pressedButtons = new bool[Buttons];
    static readonly bool[] releasedButtons = new bool[Buttons];
    static readonly HashSet<string> heldKeys = new(StringComparer.OrdinalIgnoreCase);
    static bool wasTypingAtStart;

    /// <summary>The position of the mouse or of the first finger, in pixels from the lower left.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>Notches of the mouse wheel since the last frame. Up is positive.</summary>
    public static float Wheel => WheelSteps.Y;

    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>Returns whether a mouse button, such as <see cref="LeftButton"/>, was pressed in this frame.</summary>
    public static bool Down(int button) => button is >= 0 and < Buttons && pressedButtons[button];

    public static bool Held(int button) => button is >= 0 and < Buttons && heldButtons[button];

    public static bool Up(int button) => button is >= 0 and < Buttons && releasedButtons[button];

    /// <summary>
    /// Returns whether a key was pressed in this frame. Always false while a text field has the focus.
    /// </summary>
    public static bool KeyDown(string key)
    {
        if (Typing || wasTypingAtStart)
            return false;
        foreach (var press in keys)
            if (!press.Repeat && press.Key.Equals(key, StringComparison.OrdinalIgnoreCase))
                return true;
        return false;
    }

    /// <summary>Returns whether a key is held down. Always false while a text field has the focus.</summary>
    public static bool Held(string key) => !Typing && heldKeys.Contains(key);

    public static bool AnyHeld => heldKeys.Count > 0;

    /// <summary>
    /// Simulates touches from the next frame on. A finger that isn't mentioned again stays where it is.
    /// </summary>
    public static void Feed(params Touch[] touches)
    {
        foreach (var touch in touches)
            waitingEvents.Enqueue(new(Kind.Touch, Touch: touch));
    }

    /// <summary>Simulates a key press, with "ctrl+" and "shift+" before the name if these are held.</summary>
    public static void FeedKey(string key)
    {
        var parts = key.ToLowerInvariant().Split('+', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length > 0)
            ReportKey(new(parts[^1], parts[..^1].Contains("ctrl"), parts[..^1].Contains("shift")));
    }

    internal static Vector2 WheelSteps { get; private set; }

    /// <summary>All keys of this frame, for the focused text field.</summary>
    internal static IReadOnlyList<KeyPress> Keys => keys;

    /// <summary>Removes a key from this frame, so that no other code handles it.</summary>
    /// <param name="from">The index in <see cref="Keys"/> from which on it is removed.</param>
    internal static void Consume(string key, int from)
    {
        for (var i = keys.Count - 1; i >= from; i--)
            if (keys[i].Key == key)
                keys.RemoveAt(i);
    }

    /// <summary>Whether a text field has the focus.</summary>
    internal static bool Typing { get; set; }

    internal static void ReportMove(Vector2 point) => waitingEvents.Enqueue(new(Kind.Move, Point: point));

    internal static void ReportWheel(Vector2 steps) => waitingEvents.Enqueue(new(Kind.Wheel, Point: steps));

    internal static void ReportButton(int button, bool down, Vector2 point) =>
        waitingEvents.Enqueue(new(down ? Kind.ButtonDown : Kind.ButtonUp, button, point));

    internal static void ReportText(string text) => ReportKey(new("", Text: text));

    internal static void ReportKey(KeyPress key) => waitingEvents.Enqueue(new(Kind.Key, Key: key));

    internal static void ReportHeld(string key, bool held) =>
        waitingEvents.Enqueue(new(held ? Kind.KeyHeld : Kind.KeyReleased, Key: new(key)));

    internal static void ReadFrameInput()
    {
        Array.Clear(pressedButtons);
        Array.Clear(releasedButtons);
        keys.Clear();
        WheelSteps = default;
        wasTypingAtStart = Typing;
        touches.RemoveAll(static t => t.Phase is TouchPhase.Ended or TouchPhase.Cancelled);
        for (var i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Phase = TouchPhase.Still, Delta = default };
        while (waitingEvents.TryPeek(out var next) && TryApply(next))
            waitingEvents.Dequeue();
    }

    /// <summary>Applies an event to the state. Returns false if it must wait for the next frame.</summary>
    static bool TryApply(in Event e)
    {
        switch (e.Kind)
        {
            case Kind.Move:
                if (IsMouseTouching && !TryMoveFinger(FirstFinger, e.Point, delta: default))
                    return false;
                Pointer = e.Point;
                return true;
            case Kind.Wheel:
                WheelSteps += e.Point;
                return true;
            case Kind.Key:
                keys.Add(e.Key);
                return true;
            case Kind.KeyHeld:
                heldKeys.Add(e.Key.Key);
                return true;
            case Kind.KeyReleased:
                heldKeys.Remove(e.Key.Key);
                return true;
            case Kind.ButtonDown or Kind.ButtonUp:
                return TryApplyButton(e.Button, e.Kind == Kind.ButtonDown, e.Point);
            default:
                if (!TryApplyTouch(e.Touch))
                    return false;
                if (e.Touch.Finger == FirstFinger)
                    PressByFinger(e.Touch);
                return true;
        }
    }

    static bool TryApplyButton(int button, bool isDown, Vector2 point)
    {
        if (button is < 0 or >= Buttons)
            return true;
        if (pressedButtons[button] || releasedButtons[button])
            return false;
        Pointer = point;
        Press(button, isDown);
        return button != LeftButton
            || !GameLoop.Options.TouchFromMouse
            || TryApplyTouch(new(FirstFinger, point, Delta: default, isDown ? TouchPhase.Began : TouchPhase.Ended));
    }

    /// <summary>Lets the first finger act as the left mouse button.</summary>
    static void PressByFinger(Touch touch)
    {
        Pointer = touch.Position;
        if (touch.Phase == TouchPhase.Began)
            Press(LeftButton, isDown: true);
        if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            Press(LeftButton, isDown: false);
    }

    static bool IsMouseTouching => heldButtons[LeftButton] && GameLoop.Options.TouchFromMouse;

    static void Press(int button, bool isDown)
    {
        if (heldButtons[button] == isDown)
            return;
        heldButtons[button] = isDown;
        (isDown ? pressedButtons : releasedButtons)[button] = true;
    }

    static bool TryApplyTouch(Touch touch)
    {
        var index = touches.FindIndex(t => t.Finger == touch.Finger);
        switch (touch.Phase)
        {
            case TouchPhase.Began when index < 0:
                touches.Add(touch with { Delta = default });
                return true;
            case TouchPhase.Began:
                return touches[index].Phase is not (TouchPhase.Ended or TouchPhase.Cancelled);
            case TouchPhase.Moved or TouchPhase.Still:
                return TryMoveFinger(touch.Finger, touch.Position, touch.Delta);
            default:
                if (index < 0)
                    return true;
                if (touches[index].Phase == TouchPhase.Began)
                    return false;
                touches[index] = touch with { Delta = touch.Position - touches[index].Position + touches[index].Delta };
                return true;
        }
    }

    static bool TryMoveFinger(int finger, Vector2 point, Vector2 delta)
    {
        var index = touches.FindIndex(t => t.Finger == finger);
        if (index < 0 || touches[index].Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            return true;
        var touch = touches[index];
        if (touch.Phase == TouchPhase.Began)
            return point == touch.Position;
        if (delta == default)
            delta = point - touch.Position;
        if (delta != default)
            touches[index] = new(finger, point, touch.Delta + delta, TouchPhase.Moved);
        return true;
    }

    internal static void Reset()
    {
        waitingEvents.Clear();
        touches.Clear();
        keys.Clear();
        heldKeys.Clear();
        Array.Clear(heldButtons);
        Array.Clear(pressedButtons);
        Array.Clear(releasedButtons);
        Pointer = default;
        WheelSteps = default;
        Typing = false;
        wasTypingAtStart = false;
    }
}
