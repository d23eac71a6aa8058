namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which elements may appear on the board.</summary>
public sealed class InGameElementsSetup
{
    public bool IsShutterSlotActive = true;
    public bool IsShutterVudoGroupActive = true;
    public bool IsFrozenSlotActive = true;
    public bool IsGlassBlockerActive = true;
    public bool IsColoredSlotActive = true;
    public bool IsWoodenSlotActive = true;
    public bool IsRopeSlotActive = true;

    public static InGameElementsSetup CreateDefault() => new();

    /// <summary>The setup with the members that the text holds; a text that can't be read changes nothing.</summary>
    public static InGameElementsSetup FromRemoteOrDefault(string? payload, InGameElementsSetup? localDefault)
    {
        localDefault ??= CreateDefault();
        var setup = (InGameElementsSetup)localDefault.MemberwiseClone();
        if (string.IsNullOrWhiteSpace(payload))
            return setup;

        try
        {
            Json.ReadInto(payload, setup);
            return setup;
        }
        catch (Exception error)
        {
            Log.Warning($"[InGameElementsSetup] parse failed | error={error.Message} | fallback=local_default");
            return (InGameElementsSetup)localDefault.MemberwiseClone();
        }
    }
}
