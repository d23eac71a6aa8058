namespace Engine;

/// <summary>An input event in screen units (1080 × 1920, y up from the lower left corner).</summary>
public readonly record struct InputEvent(InputKind Kind, Vector2 Place = default, float Amount = 0, InputKey Key = default, string? Text = null);

public enum InputKind { Press, Move, Release, Wheel, KeyDown, Text }

/// <summary>The supported keys. Escape is the back button.</summary>
public enum InputKey { None, Back, Enter, Delete, Backspace, Left, Right, Home, End, SelectAll, Copy, Cut, Paste, Tab, BackTab }
