namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The switches of cloud accounts and cloud save, fixed once per splash.</summary>
[StandIn("cloud")]
public static class CloudRollout
{
    public static bool AccountsEnabled => false;

    public static bool SaveEnabled => false;

    /// <summary>Turns both switches off until they are frozen.</summary>
    public static void BeginSplash(Scene splash) { }

    public static void FreezeFromRemoteConfig() { }
}
