namespace Engine;

/// <summary>
/// The connection between the window and the input field that has the focus. Tests can type through it too.
/// </summary>
public static class TextInput
{
    internal static InputField? Field { get; private set; }

    /// <summary>Whether text is being composed. Keys then control the candidate list of the input method.</summary>
    internal static bool Composing => Field is { Composing: true };

    /// <summary>The caret on the screen, where the candidate list opens. Null if no field has the focus.</summary>
    public static Rect? CaretArea => Field?.CaretOnScreen;

    /// <summary>Reports typed text. It is handled in the next frame, in order with the pressed keys.</summary>
    public static void ReportText(string text) => Input.ReportText(text);

    /// <summary>Shows text that is still being composed. It is empty when the composition has ended.</summary>
    public static void Compose(string text, int caret) => Field?.Compose(text, caret);

    internal static void Start(InputField field)
    {
        if (Field == field)
            return;
        Field?.Blur();
        Field = field;
        Input.Typing = true;
    }

    internal static void Stop()
    {
        Field = null;
        Input.Typing = false;
    }
}
