namespace Quenmarsh.Vellacor.Endless;

/// <summary>Adds the start-up chain to the splash scene, and the configuration's developer tools to the level scene.</summary>
public static class RemoteConfigInstaller
{
    public static void InstallInSplash(Scene scene)
    {
        scene.Add<SplashSceneEventManager>();
        scene.Add<CloudRemoteController>();
        scene.Add<SdkManager>();

        // These three outlive the splash, and start over when it is loaded again.
        if (RemoteConfigController.Instance is not null)
            return;

        scene.Add<LogController>();
        scene.Add<RemoteConfigController>();
        scene.Add<CloudInit>();
    }

    public static void Install(Scene scene)
    {
        if (!Runtime.Current.Host.IsDeveloper)
            return;

        var buckets = scene.Add<BucketTestController>();
        var leaderboard = scene.Add<LeaderboardRemoteConfigTestOverride>();
        scene.DebugSection("Configuration")
            .Info(() => $"Test bucket {buckets.Bucket.BucketNumber}: {buckets.Bucket.BucketName}")
            .Button("Previous bucket", buckets.OnMinusButtonClicked)
            .Button("Next bucket", buckets.OnPlusButtonClicked)
            .Button("Force leaderboard on", () => leaderboard.Override(true))
            .Button("Force leaderboard off", () => leaderboard.Override(false))
            .Button("Leaderboard as served", () => leaderboard.Override(null));
    }
}
