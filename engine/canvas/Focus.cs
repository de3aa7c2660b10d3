namespace Engine;

/// <summary>
/// Keyboard control of windows: Tab selects the next control, Shift+Tab the previous one, Enter or Space presses it and
/// Escape deselects it. A <see cref="FormKey"/> marks the button that Escape presses, and the one that Enter or Space
/// presses if no control is selected. Only controls that a click could reach take part, so nothing behind a window
/// does.
/// </summary>
static class Focus
{
    static readonly List<SceneObject> reachable = [];

    /// <summary>
    /// Handles the keys one by one, because a Tab can lie between two words that were typed in one slow frame and
    /// belong to different fields.
    /// </summary>
    public static void Step()
    {
        for (var i = 0; i < Input.Keys.Count; i++)
        {
            var key = Input.Keys[i];
            if (key.Text != "")
                TextInput.Field?.Type(key.Text);
            else if (key.Key == "tab" && !key.Control && !TextInput.Composing)
                SelectNext(key.Shift ? -1 : 1);
            // Remove the key from the input, otherwise it could close a second window in the same frame.
            else if (HandleKey(key))
                Input.Consume(key.Key, i--);
            else if (TextInput.Field is { } field)
                field.HandleKey(key);
            else if (key.Key == "escape" && !Pointers.SelectedByPress)
                Pointers.Select(null);
        }
        TextInput.Field?.Blink();
    }

    /// <summary>Lets a key press a button or close an open list. Returns whether it did.</summary>
    static bool HandleKey(KeyPress key)
    {
        switch (key.Key)
        {
            case "enter" or "return" or "space":
                return !Input.Typing && !key.Repeat && PressSelected();
            case "escape" when Dropdown.Opened is { } open:
                open.Close();
                return true;
            case "escape":
                return !TextInput.Composing && FormKey.TryPress("escape");
            default:
                return false;
        }
    }

    static bool PressSelected()
    {
        if (Pointers.SelectedByKeyboard is not { } sceneObject)
            return FormKey.TryPress("enter");
        Pointers.Call<ISubmit>(sceneObject, static (part, _) => part.OnSubmit(), null);
        return true;
    }

    static void SelectNext(int direction)
    {
        var selected = Pointers.Selected;
        foreach (var canvas in HitTest.ListCanvases())
        {
            // Tab stays on the canvas of the selected control. Without a selection, use the topmost canvas that has
            // controls.
            if (selected is not null && !IsOnCanvas(canvas, selected))
                continue;
            FindReachable(canvas);
            if (reachable.Count == 0)
                continue;
            var index = selected is null ? -1 : reachable.IndexOf(selected);
            int nextIndex;
            if (index >= 0)
                nextIndex = (index + direction + reachable.Count) % reachable.Count;
            else
                nextIndex = direction > 0 ? 0 : reachable.Count - 1;
            if (reachable[nextIndex].Get<InputField>() is { } field)
                field.Focus();
            else
                Pointers.Select(reachable[nextIndex]);
            break;
        }
        reachable.Clear();
    }

    static bool IsOnCanvas(Canvas canvas, SceneObject sceneObject)
    {
        foreach (var piece in canvas.Pieces)
            if (ReferenceEquals(Pointers.FindOwner<ISelect>(piece.Graphic.Owner), sceneObject))
                return true;
        return false;
    }

    static void FindReachable(Canvas canvas)
    {
        reachable.Clear();
        foreach (var piece in canvas.Pieces)
        {
            if (
                !piece.TakesTouches
                || Pointers.FindOwner<ISelect>(piece.Graphic.Owner) is not { } sceneObject
                || reachable.Contains(sceneObject)
            )
                continue;
            if (sceneObject.Get<Pressable>() is { Interactable: false } or { TabStop: false })
                continue;
            if (Pointers.FindOwner<ISelect>(Pointers.At(HitTest.MiddleOf(sceneObject))) == sceneObject)
                reachable.Add(sceneObject);
        }
    }
}
