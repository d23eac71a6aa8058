namespace Quenmarsh.Vellacor.Endless;

/// <summary>Once the save is ready, retries a recovery every second until it succeeds.</summary>
public sealed class ClaimRecovery : Component
{
    const double RetrySeconds = 1;

    Func<bool> recover = null!;
    double nextCheck;

    /// <summary>In an installer: <c>ClaimRecovery.Install(scene, flow.RecoverPending);</c></summary>
    /// <returns>The component; enable it to start the retries again.</returns>
    public static ClaimRecovery Install(Scene scene, Func<bool> recover)
    {
        var recovery = scene.Add<ClaimRecovery>();
        recovery.recover = recover;
        return recovery;
    }

    /// <summary>A claim that can't be finished now needs its feature's recovery again.</summary>
    public static void RetryAll() => Scenes.All<ClaimRecovery>().ForEach(static recovery => recovery.Enabled = true);

    protected override void EachFrame()
    {
        if (Time.Real < nextCheck || !SaveLoadController.IsGameDataReady)
            return;

        nextCheck = Time.Real + RetrySeconds;
        Enabled = !recover();
    }
}
