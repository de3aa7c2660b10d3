namespace Engine;

/// <summary>Between the focused input field and the window, or a test.</summary>
public static class TextInput
{
    internal static InputField? Field { get; private set; }
    /// <summary>The keys belong to the list of candidates.</summary>
    internal static bool Composing => Field is { Composing: true };

    /// <summary>The caret on the screen, where the list of candidates opens. Null: nobody types.</summary>
    public static Rect? Area => Field?.CaretOnScreen;

    /// <summary>Typed or committed text. It keeps its place among the keys of the next frame.</summary>
    public static void Feed(string text) => Input.ReportText(text);

    /// <summary>Text that is still being composed. Empty: the composition ended.</summary>
    public static void Compose(string text, int caret) => Field?.Compose(text, caret);

    internal static void Start(InputField field)
    {
        if (Field == field) return;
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
