namespace Quenmarsh.Vellacor.Endless;

/// <summary>Knows when the player was here last, so that a long absence can be made up for.</summary>
[StandIn("difficulty engine")]
public static class DDAWelcomeBackController
{
    public static void UpdateLastActivityTimestamp()
    {
        if (GlobalVariables.GameData?.DDAData is { } memory)
            memory.LastAttemptUtcTicks = Time.UtcNow.Ticks;
    }
}
