using SDL;

namespace Engine;

/// <summary>Turns what the system reports into what the game understands. Fingers arrive as the mouse does.</summary>
sealed class WindowInput(Action<InputEvent> tell)
{
    /// <summary>No hand clicks again so soon, in nanoseconds. Some window managers hand on a very quick click twice, on a busy machine quite late.</summary>
    const ulong SameClick = 40_000_000;

    Vector2? moved;
    (ulong Time, float X, float Y) pressed;

    public void HandleInput(in SDL_Event happened, ScreenPlace screen, float density)
    {
        if (happened.Type == SDL_EventType.SDL_EVENT_MOUSE_MOTION)
        {
            // Mice report up to a thousand moves a second; the game needs the last one before its frame.
            moved = Place(happened.motion.x, happened.motion.y);
            return;
        }

        if (happened.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN && IsMain(happened.button))
        {
            var (time, x, y) = pressed;
            pressed = (happened.button.timestamp, happened.button.x, happened.button.y);
            if (pressed.Time - time < SameClick && (pressed.X, pressed.Y) == (x, y))
                return;
        }

        InputEvent heard = happened.Type switch
        {
            SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when IsMain(happened.button) => new(InputKind.Press, Place(happened.button.x, happened.button.y)),
            SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when IsMain(happened.button) => new(InputKind.Release, Place(happened.button.x, happened.button.y)),
            SDL_EventType.SDL_EVENT_MOUSE_WHEEL => new(InputKind.Wheel, Place(happened.wheel.mouse_x, happened.wheel.mouse_y), happened.wheel.y),
            SDL_EventType.SDL_EVENT_TEXT_INPUT => new(InputKind.Text, Text: happened.text.GetText()),
            SDL_EventType.SDL_EVENT_KEY_DOWN when KeyOf(happened.key) is var key and not InputKey.None => new(InputKind.KeyDown, Key: key),
            _ => default,
        };
        if (heard == default)
            return;

        SendPointerMove();
        tell(heard);

        // The dark page round a popup goes on beside the screen. So does a tap on it.
        Vector2 Place(float x, float y) => Vector2.Clamp(screen.ToScreen(x * density, y * density), Vector2.One, Screen.Size - Vector2.One);
    }

    /// <summary>To be called when everything before a frame was heard.</summary>
    public void SendPointerMove()
    {
        if (moved is { } place)
            tell(new InputEvent(InputKind.Move, place));

        moved = null;
    }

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
        _ when (pressed.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) == 0 => InputKey.None,
        SDL_Keycode.SDLK_A => InputKey.SelectAll,
        SDL_Keycode.SDLK_C => InputKey.Copy,
        SDL_Keycode.SDLK_X => InputKey.Cut,
        SDL_Keycode.SDLK_V => InputKey.Paste,
        _ => InputKey.None,
    };
}
