/*
 * Holds one switch for each element that can be turned off, all on by default, and builds a setup
 * by laying JSON text over a default. Members that the text leaves out keep the default's value.
 */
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

    /// <summary>Overrides the default with the members in the JSON text; an unreadable text gives the default.</summary>
    public static InGameElementsSetup FromRemoteOrDefault(string? payload, InGameElementsSetup? localDefault)
    {
        localDefault ??= CreateDefault();
        // The JSON is read into a copy, so the caller's default stays unchanged; a shallow copy is
        // enough for plain bool fields.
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
            // Reading may have changed some switches before it failed, so a fresh copy is returned
            // instead of the half-filled one.
            return (InGameElementsSetup)localDefault.MemberwiseClone();
        }
    }
}
