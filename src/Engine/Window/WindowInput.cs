using SDL;

namespace Engine;

/// <summary>Translates SDL events into input events. Touches arrive as mouse events.</summary>
sealed class WindowInput(Action<InputEvent> send)
{
    /// <summary>Clicks closer than this many nanoseconds are duplicates, which some window managers send.</summary>
    const ulong DuplicateClickNanoseconds = 40_000_000;

    Vector2? moved;
    (ulong Time, float X, float Y) pressed;

    public void HandleInput(in SDL_Event sdlEvent, ScreenPlace screen, float density)
    {
        if (sdlEvent.Type == SDL_EventType.SDL_EVENT_MOUSE_MOTION)
        {
            // Mice report up to a thousand moves a second; the game needs the last one before its frame.
            moved = Place(sdlEvent.motion.x, sdlEvent.motion.y);
            return;
        }

        if (sdlEvent.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN && IsMain(sdlEvent.button))
        {
            var (time, x, y) = pressed;
            pressed = (sdlEvent.button.timestamp, sdlEvent.button.x, sdlEvent.button.y);
            if (pressed.Time - time < DuplicateClickNanoseconds && (pressed.X, pressed.Y) == (x, y))
                return;
        }

        InputEvent input = sdlEvent.Type switch
        {
            SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when IsMain(sdlEvent.button) => new(InputKind.Press, Place(sdlEvent.button.x, sdlEvent.button.y)),
            SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when IsMain(sdlEvent.button) => new(InputKind.Release, Place(sdlEvent.button.x, sdlEvent.button.y)),
            SDL_EventType.SDL_EVENT_MOUSE_WHEEL => new(InputKind.Wheel, Place(sdlEvent.wheel.mouse_x, sdlEvent.wheel.mouse_y), sdlEvent.wheel.y),
            SDL_EventType.SDL_EVENT_TEXT_INPUT => new(InputKind.Text, Text: sdlEvent.text.GetText()),
            SDL_EventType.SDL_EVENT_KEY_DOWN when KeyOf(sdlEvent.key) is var key and not InputKey.None => new(InputKind.KeyDown, Key: key),
            _ => default,
        };
        if (input == default)
            return;

        SendPointerMove();
        send(input);

        // A popup's dimming extends past the screen, so taps beside the screen are clamped to its edge.
        Vector2 Place(float x, float y) => Vector2.Clamp(screen.ToScreen(x * density, y * density), Vector2.One, Screen.Size - Vector2.One);
    }

    /// <summary>Call after all events of a frame were read.</summary>
    public void SendPointerMove()
    {
        if (moved is { } place)
            send(new InputEvent(InputKind.Move, place));

        moved = null;
    }

    public void DropPointerMove() => moved = null;

    static bool IsMain(SDL_MouseButtonEvent button) => button.Button == SDLButton.SDL_BUTTON_LEFT;

    static InputKey KeyOf(SDL_KeyboardEvent pressed) => pressed.key switch
    {
        SDL_Keycode.SDLK_BACKSPACE => InputKey.Backspace,
        SDL_Keycode.SDLK_DELETE => InputKey.Delete,
        SDL_Keycode.SDLK_LEFT => InputKey.Left,
        SDL_Keycode.SDLK_RIGHT => InputKey.Right,
        SDL_Keycode.SDLK_HOME => InputKey.Home,
        SDL_Keycode.SDLK_END => InputKey.End,
        // A key that is held down moves the cursor on, but confirms or closes one thing only.
        _ when pressed.repeat => InputKey.None,
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => InputKey.Back,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => InputKey.Enter,
        SDL_Keycode.SDLK_TAB when (pressed.mod & (SDL_Keymod.SDL_KMOD_ALT | SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) == 0 =>
            (pressed.mod & SDL_Keymod.SDL_KMOD_SHIFT) == 0 ? InputKey.Tab : InputKey.BackTab,
        _ when (pressed.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) == 0 => InputKey.None,
        SDL_Keycode.SDLK_A => InputKey.SelectAll,
        SDL_Keycode.SDLK_C => InputKey.Copy,
        SDL_Keycode.SDLK_X => InputKey.Cut,
        SDL_Keycode.SDLK_V => InputKey.Paste,
        _ => InputKey.None,
    };
}
