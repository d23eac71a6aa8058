namespace Quenmarsh.Vellacor.Endless;

/// <summary>Turns a press on the board into a tap on a slot. Switching it off makes the board deaf.</summary>
public sealed class InputManager : Component
{
    public static InputManager? Instance => The<InputManager>();

    /// <summary>Does the interface lie under the pointer?</summary>
    public bool IsPointerOverUIObject() => throw new NotImplementedException();
}
