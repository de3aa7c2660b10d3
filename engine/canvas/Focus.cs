namespace Engine;

/// <summary>
/// The keyboard in windows, as in any desktop form: Tab goes on to the next control, Shift+Tab back, Enter presses it and
/// Escape lets go of it. A form may name the buttons that these two press otherwise, with a <see cref="FormKey"/>. Only what a
/// click could reach takes part, so nothing behind a window does.
/// </summary>
static class Focus
{
    static readonly List<SceneObject> reachable = [];

    public static void Step()
    {
        for (var i = 0; i < Input.Keys.Count; i++)
            switch (Input.Keys[i].Key)
            {
                case "tab" when !Input.Keys[i].Control: Move(Input.Keys[i].Shift ? -1 : 1); break;
                case "enter" or "return" when !Input.Typing && !Input.Keys[i].Repeat && Answer():
                    // Or a field that has just got the keyboard would take it too.
                    Input.Swallow(Input.Keys[i].Key);
                    return;
                case "escape" when Dropdown.Opened is { } open:
                    open.Close();
                    Input.Swallow("escape");                    // or the window would close with its list
                    return;
                case "escape" when !TextInput.Composing && FormKey.Pressed("escape"):
                    Input.Swallow("escape");
                    return;
                case "escape" when !Input.Typing && !Pointers.SelectedByPress: Pointers.Select(null); break;
            }
    }

    static bool Answer()
    {
        if (Pointers.SelectedByPress || Pointers.Selected is not { } o) return FormKey.Pressed("enter");
        Pointers.Tell<ISubmit>(o, static (part, _) => part.OnSubmit(), null);
        return true;
    }

    static void Move(int by)
    {
        var selected = Pointers.Selected;
        foreach (var canvas in HitTest.Shown())
        {
            // Forms do not span canvases: the one that holds the selection, else the topmost that has controls.
            if (selected is not null && !Holds(canvas, selected)) continue;
            Find(canvas);
            if (reachable.Count == 0) continue;
            var at = selected is null ? -1 : reachable.IndexOf(selected);
            var next = at < 0 ? (by > 0 ? 0 : reachable.Count - 1) : (at + by + reachable.Count) % reachable.Count;
            if (reachable[next].Get<InputField>() is { } field) field.Focus();
            else Pointers.Select(reachable[next]);
            break;
        }
        reachable.Clear();
    }

    static bool Holds(Canvas canvas, SceneObject o)
    {
        foreach (var piece in canvas.Pieces)
            if (ReferenceEquals(Pointers.Above<ISelect>(piece.Graphic.Owner), o)) return true;
        return false;
    }

    static void Find(Canvas canvas)
    {
        reachable.Clear();
        foreach (var piece in canvas.Pieces)
        {
            if (!piece.TakesTouches || Pointers.Above<ISelect>(piece.Graphic.Owner) is not { } o || reachable.Contains(o)) continue;
            if (o.Get<Pressable>() is { Interactable: false } or { TabStop: false }) continue;
            if (Pointers.Above<ISelect>(Pointers.At(HitTest.MiddleOf(o))) == o) reachable.Add(o);
        }
    }
}
