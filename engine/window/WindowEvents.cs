/*
 * Empties SDL's event queue and passes its events on as the engine's own input. Pump does one
 * round: it checks for a long gap since the last round, brings SDL's text input in line with the
 * focused field, then gives each waiting event to Handle. Handle forwards to Input, TextInput or
 * the window, with positions in pixels counted from the bottom. Finger numbers, the time of the
 * last round and the last caret are kept between rounds.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The conversion of window events to input for the engine.</summary>
sealed unsafe class WindowEvents(GameWindow owner, SDL_Window* window)
{
    /// <summary>If no frame came for this long, the game assumes that the computer was asleep.</summary>
    static readonly TimeSpan sleepThreshold = TimeSpan.FromSeconds(15);

    readonly List<SDL_FingerID> fingers = []; // the index is the engine's number of the finger; default if it is free
    /// <summary>
    /// UTC, so that a change of time zone or summer time doesn't look like a long gap.
    /// </summary>
    DateTime lastPump = DateTime.UtcNow;
    /// <summary>
    /// The caret area that SDL was last told about, or null while text input is off.
    /// </summary>
    Rect? caret;

    /// <summary>Handles all waiting events. Returns false if the player has closed the window.</summary>
    public bool Pump()
    {
        ReportSleep();
        UpdateTextInput();
        var isOpen = true;
        SDL_Event e;
        // A quit event doesn't end the loop: &= still calls Handle for the events behind it, while
        // isOpen stays false.
        while (SDL_PollEvent(&e))
            isOpen &= Handle(e);
        return isOpen;
    }

    bool Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                return false;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                owner.ReportSize();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.ReportMove(Pixel(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // SDL reverses the values of a flipped wheel. The factor turns them back, so a y
                // of -1 is reported as 1.
                var direction = e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
                Input.ReportWheel(new Vector2(e.wheel.x, e.wheel.y) * direction);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                if (ButtonOf(e.button.Button) is { } button)
                    Input.ReportButton(
                        button,
                        e.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN,
                        Pixel(e.button.x, e.button.y)
                    );
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                HandleFinger(e);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                HandleKey(e.key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                // A release is reported whatever modifiers are down. Otherwise a key pressed alone
                // but released with Control would stay held.
                Input.ReportHeld(NameOf(e.key.key), held: false);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                TextInput.ReportText(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                TextInput.Compose(e.edit.GetText() ?? "", e.edit.start);
                break;
        }
        return true;
    }

    void HandleKey(in SDL_KeyboardEvent e)
    {
        if (e.key == SDL_Keycode.SDLK_F11 || e.key == SDL_Keycode.SDLK_RETURN && (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0)
        {
            // Repeats are swallowed too, but must not toggle, or the window would flicker between
            // both modes while the key is down.
            if (!e.repeat)
                owner.FullScreen = !owner.FullScreen;
            return;
        }
        // The command key of a Mac does what Control does elsewhere.
        const SDL_Keymod control = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI;
        // A letter with Control is a shortcut. Don't report it as held, because held keys move the view.
        if (!e.repeat && (e.mod & control) == 0)
            Input.ReportHeld(NameOf(e.key), held: true);
        // Gets repeats and shortcuts as well: holding A down calls ReportHeld once, but this for
        // each repeat.
        Input.ReportKey(new(NameOf(e.key), (e.mod & control) != 0, (e.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0, e.repeat));
    }

    /// <summary>
    /// Lower case by invariant rules keeps the names equal in all languages: "I" becomes "i" in
    /// Turkish too.
    /// </summary>
    static string NameOf(SDL_Keycode key) =>
        key switch
        {
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => "enter",
            _ => (SDL_GetKeyName(key) ?? "").ToLowerInvariant(),
        };

    static int? ButtonOf(SDLButton button) =>
        button switch
        {
            SDLButton.SDL_BUTTON_LEFT => Input.LeftButton,
            SDLButton.SDL_BUTTON_RIGHT => Input.RightButton,
            SDLButton.SDL_BUTTON_MIDDLE => Input.MiddleButton,
            _ => null,
        };

    void HandleFinger(in SDL_Event e)
    {
        // Must come before the lookup, which would not find a new finger otherwise.
        if (e.Type == SDL_EventType.SDL_EVENT_FINGER_DOWN)
            AddFinger(e.tfinger.fingerID);
        var finger = fingers.IndexOf(e.tfinger.fingerID);
        if (finger < 0)
            return;
        var phase = e.Type switch
        {
            SDL_EventType.SDL_EVENT_FINGER_DOWN => TouchPhase.Began,
            SDL_EventType.SDL_EVENT_FINGER_MOTION => TouchPhase.Moved,
            SDL_EventType.SDL_EVENT_FINGER_UP => TouchPhase.Ended,
            _ => TouchPhase.Cancelled,
        };
        // Frees the number for the next finger. The local variable still holds it for the touch
        // reported below.
        if (phase is TouchPhase.Ended or TouchPhase.Cancelled)
            fingers[finger] = default;
        // Finger positions are fractions of the window from its top left, so they need its size
        // and not Density. With a height of 720, a y of 0.25 becomes 540.
        var size = owner.Size;
        Input.Feed(
            new Touch(finger, new(e.tfinger.x * size.Width, (1 - e.tfinger.y) * size.Height), Delta: default, phase)
        );
    }

    /// <summary>Gives a finger the lowest free number.</summary>
    void AddFinger(SDL_FingerID id)
    {
        if (fingers.Contains(id))
            return;
        // Free places are reused and not removed, so the other fingers keep their numbers. If
        // fingers 0 and 1 are down and 0 lifts, the next finger gets 0 and the one after it 2.
        var freeNumber = fingers.IndexOf(default);
        if (freeNumber < 0)
            fingers.Add(id);
        else
            fingers[freeNumber] = id;
    }

    /// <summary>Converts units of the window, from the top, to pixels from the bottom.</summary>
    Vector2 Pixel(float x, float y) => new(x * owner.Density, owner.Size.Height - y * owner.Density);

    /// <summary>
    /// Turns on text input while a field has the focus, and places the candidate list below its caret.
    /// </summary>
    void UpdateTextInput()
    {
        // Runs in each round, so SDL is called only when the caret has changed.
        if (TextInput.CaretArea == caret)
            return;
        caret = TextInput.CaretArea;
        if (caret is not { } area)
        {
            SDL_StopTextInput(window);
            return;
        }
        var density = owner.Density;
        // The caret's area counts from the bottom, SDL's from the top. With a height of 720, Y 100
        // and Height 20, the top is 600, which is 300 window units at density 2.
        var top = owner.Size.Height - area.Y - area.Height;
        var caretArea = new SDL_Rect
        {
            x = (int)(area.X / density),
            y = (int)(top / density),
            w = Math.Max(1, (int)(area.Width / density)),
            h = Math.Max(1, (int)(area.Height / density)),
        };
        SDL_SetTextInputArea(window, &caretArea, cursor: 0);
        SDL_StartTextInput(window);
    }

    void ReportSleep()
    {
        var now = DateTime.UtcNow;
        if (now - lastPump > sleepThreshold && !owner.OffScreen)
        {
            Host.ReportPause(paused: true);
            GameLoop.Post(() => Host.ReportPause(paused: false));
        }
        // Set even without a report, so that each gap is measured from the previous round and
        // reported once.
        lastPump = now;
    }
}
