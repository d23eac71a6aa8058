namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The player's cloud account. It is in no scene yet.</summary>
[StandIn("cloud accounts")]
public sealed class CloudAccountService : Component
{
    public static CloudAccountService? Instance => The<CloudAccountService>();

    /// <summary>Keeps the save local until its cloud source is available again.</summary>
    public void EnterLocalRecovery(bool ownerUncertain) { }
}
