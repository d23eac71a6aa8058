namespace VrelStudios;

/// <summary>What the player saw or pressed, and where.</summary>
public sealed class UiInteractionEventArgs
{
    public string? UiAction;
    public string? UiName;
    public string? UiLocation;
    public string? UiType;
}
