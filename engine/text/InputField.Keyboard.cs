/*
 * Turns typed text, text that an input method is still composing, and key presses into calls on
 * the editor. Changes of the text go through Edit, which refreshes the display and raises Changed,
 * while caret moves only need the Show at the end of HandleKey. Composed text stays outside the
 * editor until Type inserts the final text. Moves by line ask the arranged label for positions,
 * because the editor doesn't know where lines wrap.
 */
using System.Numerics;

namespace Engine;

// Typing, and the keys that move the caret or edit the text.
public partial class InputField
{
    internal void Type(string text)
    {
        // Clear this before the edit, or Show would display the composed text next to the inserted
        // one.
        composed = "";
        Edit(() => editor.Insert(text));
    }

    internal void Compose(string text, int caret)
    {
        (composed, composedCaret) = (text, Math.Clamp(caret, 0, text.Length));
        // Composing replaces the selection, as typing does. An empty text only ends the
        // composition and leaves the selection alone.
        if (text != "" && editor.Caret != editor.Anchor)
            Edit(() => editor.Delete(forward: true, byWord: false));
        Show();
    }

    internal void HandleKey(KeyPress key)
    {
        if (Composing)
            return; // keys control the candidate list of the input method
        var control = key.Control;
        var shift = key.Shift;
        switch (key.Key)
        {
            case "left":
                // In text that runs to the left, the left key leads toward the end.
                editor.Step(IsRightToLeft, control, shift);
                break;
            case "right":
                editor.Step(!IsRightToLeft, control, shift);
                break;
            case "up" or "down" when !ManyLines:
                Stepped.Raise(key.Key == "up" ? -1 : 1);
                break;
            case "up":
                MoveLine(up: true, shift);
                break;
            case "down":
                MoveLine(up: false, shift);
                break;
            case "home":
                editor.MoveTo(control ? 0 : FindLineEdge(atStart: true), shift);
                break;
            case "end":
                editor.MoveTo(control ? editor.Text.Length : FindLineEdge(atStart: false), shift);
                break;
            case "backspace":
                Edit(() => editor.Delete(forward: false, control));
                break;
            case "delete":
                Edit(() => editor.Delete(forward: true, control));
                break;
            case "a" when control:
                editor.Select(0, editor.Text.Length);
                break;
            case "c" when control:
                Copy();
                break;
            case "x" when control:
                // Without a selection, Delete would remove the next character, so cut only what
                // was copied.
                if (Copy())
                    Edit(() => editor.Delete(forward: true, byWord: false));
                break;
            case "v" when control:
                Edit(() => editor.Insert(Host.Clipboard));
                break;
            // This must stay above the redo case, which takes Ctrl+Shift+Z as well as Ctrl+Y.
            case "z" when control && !shift:
                Edit(editor.Undo);
                break;
            case "z" or "y" when control:
                Edit(editor.Redo);
                break;
            case "enter" or "return" when ManyLines && !control:
                Edit(() => editor.Insert("\n"));
                break;
            case "enter" or "return":
                // Lose the focus first, so that Ended comes before Submitted.
                Blur();
                // Without a listener, Enter presses the default button of the form. A number is an exception, so that
                // the player sees the new price before they pay it.
                if (Submitted.HasListeners || Kind is TypedKind.Whole or TypedKind.Decimal)
                    Submitted.Raise();
                else
                    FormKey.TryPress("enter", Owner);
                return;
            case "escape":
                Blur();
                return;
            default:
                return;
        }
        Show();
    }

    bool IsRightToLeft => label is { RunsToLeft: true };

    void Edit(Action change)
    {
        var oldText = editor.Text;
        change();
        // Refresh before raising Changed, so that listeners find the label up to date. An edit
        // without effect, such as Backspace at the start, raises nothing.
        Show();
        if (editor.Text != oldText)
            Changed.Raise(editor.Text);
    }

    bool Copy()
    {
        if (Kind == TypedKind.Secret || editor.Selected == "")
            return false;
        Host.Clipboard = editor.Selected;
        return true;
    }

    void MoveLine(bool up, bool select)
    {
        if (label == null)
            return;
        var (foot, height) = label.Arranged.CaretAt(editor.Caret);
        // The foot is the lower end of the caret and y grows upward. With a foot at -40 and a
        // height of 20, up aims at -10 and down at -50, the middles of the adjacent lines.
        var middleOfLine = foot + new Vector2(0, height * (up ? 1.5f : -0.5f));
        editor.MoveTo(label.Arranged.IndexAt(middleOfLine), select);
    }

    /// <summary>Returns the first or last position in the line of the caret.</summary>
    int FindLineEdge(bool atStart)
    {
        // Without a label there are no wrapped lines, so the whole text counts as one.
        if (label == null)
            return atStart ? 0 : editor.Text.Length;
        var (foot, height) = label.Arranged.CaretAt(editor.Caret);
        // The start is at the left, or at the right if the text runs to the left. A point far
        // beyond that side finds the edge.
        var isAtRight = atStart == IsRightToLeft;
        return label.Arranged.IndexAt(new(isAtRight ? FarDistance : -FarDistance, foot.Y + height / 2));
    }
}
