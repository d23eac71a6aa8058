namespace Quenmarsh.Vellacor.Endless;

/// <summary>The account card of the settings. No account can be linked yet.</summary>
[StandIn("cloud")]
public static class CloudAccountSettings
{
    public static bool HasLinkedAccount => false;

    public static bool IsBusy => false;

    public static bool BlocksGameplay => false;
}
