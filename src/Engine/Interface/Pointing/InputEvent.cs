namespace Engine;

/// <summary>Something the player did, in units of the game's screen (1080 × 1920, y up from the lower left corner).</summary>
public readonly record struct InputEvent(InputKind Kind, Vector2 Place = default, float Amount = 0, InputKey Key = default, string? Text = null);

public enum InputKind { Press, Move, Release, Wheel, KeyDown, Text }

/// <summary>The few keys a game for fingers knows. Escape is the back button.</summary>
public enum InputKey { None, Back, Enter, Delete, Backspace, Left, Right, Home, End, SelectAll, Copy, Cut, Paste }
