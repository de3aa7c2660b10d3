using System.Numerics;

namespace Engine;

/// <summary>
/// The events of touches and mouse, which are sent right after the input of a frame has been read. An event goes only
/// to the first object, from the hit one upwards, that has a component with the matching interface. Enter and exit
/// events also go to all objects above.
/// </summary>
public static class Pointers
{
    /// <summary>The number of canvas units per notch of the mouse wheel.</summary>
    internal const float WheelStep = 60;

    static PointerData[] mouseButtons = CreateMouseButtons(); // left, right and middle
    static readonly List<PointerData> fingers = [];
    static SceneObject? selected;

    const float DefaultDragStart = 10;

    /// <summary>The maximum time between the two clicks of a double-click.</summary>
    public const float DoubleClickSeconds = 0.4f;

    /// <summary>How many pixels a press must move to become a drag.</summary>
    public static float DragStart { get; set; } = DefaultDragStart;

    /// <summary>
    /// Returns whether this finger is over a canvas or was pressed on one. This stays true in the frame of its release,
    /// so that a tap that closes a window doesn't also tap what lies behind it.
    /// </summary>
    public static bool IsOverCanvas(int id = 0) =>
        FindPointer(id) is { } e && (e.IsOverCanvas || e.Under is { Active: true });

    /// <summary>Returns the topmost object that takes touches at this point, as last drawn.</summary>
    /// <param name="except">A canvas to ignore, for finding what lies behind it.</param>
    public static SceneObject? At(Vector2 screen, Canvas? except = null) => HitTest.At(screen, out _, except);

    // ---------- selection

    public static SceneObject? Selected => selected is { Active: true } ? selected : null;

    public static void Select(SceneObject? sceneObject) => Select(sceneObject, byPress: false);

    internal static void Select(SceneObject? sceneObject, bool byPress)
    {
        SelectedByPress = byPress;
        if (ReferenceEquals(sceneObject, selected))
            return;
        var previous = selected;
        selected = sceneObject;
        if (previous is { Alive: true })
            Call<ISelect>(previous, static (part, _) => part.OnDeselect(), null, ending: true);
        if (sceneObject is not null && ReferenceEquals(sceneObject, selected))
            Call<ISelect>(sceneObject, static (part, _) => part.OnSelect(), null);
    }

    /// <summary>
    /// Whether the selection was made by a press. Such an object is not highlighted, and Enter doesn't press it again.
    /// </summary>
    public static bool SelectedByPress { get; private set; }

    /// <summary>
    /// The object that was selected by keyboard or by code, which Enter presses. Null if there is none, or while
    /// something covers it.
    /// </summary>
    public static SceneObject? SelectedByKeyboard =>
        !SelectedByPress
        && Selected is { Transform: CanvasRect } sceneObject
        && ReferenceEquals(FindOwner<ISelect>(At(HitTest.MiddleOf(sceneObject))), sceneObject)
            ? sceneObject
            : null;

    // ---------- events of a frame

    internal static void Step()
    {
        if (selected is { Active: false })
            Select(null);
        Focus.Step();

        var cancelled = false;
        for (var i = 0; i < Input.Touches.Count; i++)
        {
            var (finger, position, _, phase) = Input.Touches[i];
            if (finger == 0)
                cancelled = phase == TouchPhase.Cancelled;
            else
                Step(
                    GetOrAddFinger(finger),
                    position,
                    down: phase == TouchPhase.Began,
                    up: phase is TouchPhase.Ended or TouchPhase.Cancelled,
                    cancelled: phase == TouchPhase.Cancelled
                );
        }
        Step(Mouse, Input.Pointer, Input.Down(Input.LeftButton), Input.Up(Input.LeftButton), cancelled);
        for (var i = 1; i < mouseButtons.Length; i++)
            if (Input.Down(i) || mouseButtons[i].Down)
                Step(mouseButtons[i], Input.Pointer, Input.Down(i), Input.Up(i), cancelled: false);
        for (var i = 0; i < fingers.Count; i++)
            if (!IsTouching(fingers[i].Id))
                fingers.RemoveAt(i--);

        if (Input.WheelSteps == default)
            return;
        Mouse.Wheel = Input.WheelSteps * WheelStep;
        CallNearest<IWheel>(Mouse.Under, static (part, e) => part.OnScroll(e), Mouse);
        Mouse.Wheel = default;
    }

    static void Step(PointerData e, Vector2 position, bool down, bool up, bool cancelled)
    {
        e.Delta = position - e.Position;
        e.Position = position;
        if (!e.Down)
            e.IsOverCanvas = false;
        e.Under = HitTest.At(position, out var camera);
        if (e.Button == PointerButton.Primary)
            UpdateHover(e, cancelled ? null : e.Under);
        if (down)
            Press(e, camera);
        if (e.Down && !down && e.Delta != default)
            Move(e);
        if (up && e.Down)
            Release(e, cancelled);
        // A finger has no position once it has left the screen. The mouse still has one.
        if (up && e.Id > 0)
            UpdateHover(e, under: null);
    }

    static void UpdateHover(PointerData e, SceneObject? under)
    {
        if (e.Entered.Count > 0 ? ReferenceEquals(e.Entered[0], under) : under is null)
            return;
        for (var i = 0; i < e.Entered.Count; i++)
        {
            var exited = e.Entered[i];
            if (exited.Alive && under is not null && IsAncestor(exited, under))
                continue;
            e.Entered.RemoveAt(i--);
            if (exited.Alive)
                Call<IExit>(exited, static (part, e) => part.OnPointerExit(e), e, ending: true);
        }
        var index = 0;
        for (var ancestor = under?.Transform; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (e.Entered.Count > index && ReferenceEquals(e.Entered[index], ancestor.Owner))
                break;
            e.Entered.Insert(index++, ancestor.Owner);
            Call<IEnter>(ancestor.Owner, static (part, e) => part.OnPointerEnter(e), e);
        }
    }

    static void Press(PointerData e, Camera? camera)
    {
        if (IsStaleDoubleClick(e, e.Position, e.Under))
        {
            e.Down = true;
            e.IsOverCanvas = true;
            e.Ignored = true;
            return;
        }
        e.Down = true;
        e.IsOverCanvas = e.Under is not null;
        e.PressPosition = e.Position;
        e.PressCamera = camera;
        e.DragsAtOnce = false;
        Select(FindOwner<ISelect>(e.Under), byPress: true);
        e.ClickOwner = FindOwner<IClick>(e.Under);
        e.Pressed = CallNearest<IPress>(e.Under, static (part, e) => part.OnPointerDown(e), e) ?? e.ClickOwner;
        e.DragSource = FindOwner<IDrag>(e.Under);
        CallNearest<IDragReady>(e.Under, static (part, e) => part.OnInitializePotentialDrag(e), e);
    }

    static void Move(PointerData e)
    {
        if (e.DragSource is not { Alive: true })
            return;
        if (e.Dragged is null)
        {
            var distance = Vector2.Abs(e.Position - e.PressPosition);
            if (!e.DragsAtOnce && Math.Max(distance.X, distance.Y) < DragStart)
                return;
            e.Dragged = e.DragSource;
            Call<IDragBegin>(e.Dragged, static (part, e) => part.OnBeginDrag(e), e);
            // Dragging a list must not press a button in it.
            if (!ReferenceEquals(e.Pressed, e.Dragged))
                EndPress(e);
        }
        Call<IDrag>(e.Dragged, static (part, e) => part.OnDrag(e), e);
    }

    static void Release(PointerData e, bool cancelled)
    {
        e.Down = false;
        if (e.Ignored)
        {
            e.Ignored = false;
            return;
        }
        var clicked = e.ClickOwner;
        EndPress(e);
        e.LastClickTime = float.MinValue;
        // Remember a tap outside of all canvases too, because it can have opened something on the map.
        if (
            !cancelled
            && ReferenceEquals(FindOwner<IClick>(e.Under), clicked)
            && (clicked is not null || Vector2.Distance(e.Position, e.PressPosition) < DragStart)
        )
        {
            e.LastClicked = clicked;
            e.LastClickTime = Time.RealNow;
            e.HasClickedChanged = false;
            if (clicked is { Active: true })
                Call<IClick>(clicked, static (part, e) => part.OnPointerClick(e), e);
        }
        if (e.Dragged is { } dragged)
        {
            if (!cancelled)
                CallNearest<IDrop>(e.Under, static (part, e) => part.OnDrop(e), e);
            // End the drag even if the object was disabled in the meantime, otherwise it would stay in the dragged
            // state.
            if (dragged.Alive)
                Call<IDragEnd>(dragged, static (part, e) => part.OnEndDrag(e), e, ending: true);
        }
        e.Dragged = null;
        e.DragSource = null;
    }

    /// <summary>Ends the pressed state of an object, which can then no longer be clicked.</summary>
    static void EndPress(PointerData e)
    {
        if (e.Pressed is { Alive: true } pressed)
            Call<IRelease>(pressed, static (part, e) => part.OnPointerUp(e), e, ending: true);
        e.Pressed = null;
        e.ClickOwner = null;
    }

    // ---------- taps and double-clicks

    /// <summary>
    /// Returns whether a press is the second half of a double-click that was meant for something else. It must not tap
    /// what was behind a window that the first half closed, what has opened in front, or the next row or price in the
    /// same place (<see cref="CancelTaps"/>).
    /// </summary>
    static bool IsStaleDoubleClick(PointerData e, Vector2 position, SceneObject? under) =>
        Time.RealNow - e.LastClickTime < DoubleClickSeconds
        && Vector2.Distance(position, e.PressPosition) < DragStart
        && (e.HasClickedChanged || !ReferenceEquals(FindOwner<IClick>(under), e.LastClicked));

    /// <summary>
    /// Returns whether a mouse click at this point would still be ignored as the second half of a double-click on
    /// something else.
    /// </summary>
    internal static bool IsTooEarly(Vector2 position) => IsStaleDoubleClick(Mouse, position, At(position));

    /// <summary>
    /// Returns whether a press on this object, or on one below it, can still become a tap or a double-click.
    /// </summary>
    public static bool IsTapping(SceneObject sceneObject)
    {
        if (IsTapping(Mouse, sceneObject))
            return true;
        foreach (var finger in fingers)
            if (IsTapping(finger, sceneObject))
                return true;
        return false;
    }

    /// <summary>Cancels pending taps and double-clicks on an object that shows something else by now.</summary>
    public static void CancelTaps(SceneObject sceneObject)
    {
        CancelTaps(Mouse, sceneObject);
        foreach (var finger in fingers)
            CancelTaps(finger, sceneObject);
    }

    static bool IsTapping(PointerData e, SceneObject sceneObject) =>
        IsBelow(e.ClickOwner, sceneObject)
        || Time.RealNow - e.LastClickTime < DoubleClickSeconds && IsBelow(e.LastClicked, sceneObject);

    static void CancelTaps(PointerData e, SceneObject sceneObject)
    {
        if (IsBelow(e.ClickOwner, sceneObject))
            EndPress(e);
        if (IsBelow(e.LastClicked, sceneObject))
            e.HasClickedChanged = true;
    }

    static bool IsBelow(SceneObject? tapped, SceneObject sceneObject) =>
        tapped is { Alive: true } && IsAncestor(sceneObject, tapped);

    // ---------- mouse and fingers

    internal static void Reset()
    {
        selected = null;
        fingers.Clear();
        mouseButtons = CreateMouseButtons();
        DragStart = DefaultDragStart;
    }

    static PointerData[] CreateMouseButtons() =>
        [new(0, PointerButton.Primary), new(-1, PointerButton.Secondary), new(-2, PointerButton.Middle)];

    static PointerData Mouse => mouseButtons[0];

    static PointerData GetOrAddFinger(int id)
    {
        if (FindPointer(id) is { } existing)
            return existing;
        var finger = new PointerData(id, PointerButton.Primary);
        fingers.Add(finger);
        return finger;
    }

    static PointerData? FindPointer(int id)
    {
        if (id == 0)
            return Mouse;
        foreach (var finger in fingers)
            if (finger.Id == id)
                return finger;
        return null;
    }

    static bool IsTouching(int id)
    {
        for (var i = 0; i < Input.Touches.Count; i++)
            if (Input.Touches[i].Finger == id)
                return true;
        return false;
    }

    // ---------- calls of components

    static bool IsAncestor(SceneObject upper, SceneObject lower)
    {
        for (var ancestor = lower.Transform; ancestor is not null; ancestor = ancestor.Parent)
            if (ReferenceEquals(ancestor.Owner, upper))
                return true;
        return false;
    }

    /// <summary>Returns the first object, from this one upwards, with a running component of the type.</summary>
    internal static SceneObject? FindOwner<T>(SceneObject? from)
        where T : class
    {
        for (var ancestor = from?.Transform; ancestor is not null; ancestor = ancestor.Parent)
        {
            var parts = ancestor.Owner.Parts;
            for (var i = 0; i < parts.Count; i++)
                if (parts[i] is T && parts[i].Running)
                    return ancestor.Owner;
        }
        return null;
    }

    static SceneObject? CallNearest<T>(SceneObject? from, Action<T, PointerData> call, PointerData e)
        where T : class
    {
        var owner = FindOwner<T>(from);
        if (owner is not null)
            Call(owner, call, e);
        return owner;
    }

    /// <summary>Calls all components of the type on an object.</summary>
    /// <param name="ending">Whether to call disabled components too, because something ends for them.</param>
    internal static void Call<T>(SceneObject owner, Action<T, PointerData> call, PointerData? e, bool ending = false)
        where T : class
    {
        var parts = owner.Parts;
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i] is not T part || !parts[i].Running && !ending)
                continue;
            try
            {
                call(part, e!);
            }
            catch (Exception error)
            {
                Log.Error(error, $"{typeof(T).Name} of \"{owner.Name}\"");
            }
        }
    }
}
