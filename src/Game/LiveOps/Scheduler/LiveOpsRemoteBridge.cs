namespace Quenmarsh.LiveOps;

/// <summary>Resets the listed live ops at start and switches them on or off.</summary>
public sealed class LiveOpsRemoteBridge : Component
{
    public List<RemoteLiveOpEntry> Entries { get; } = [];

    /// <summary>Reads a switch by key and default. No remote source is wired in, so it answers the default.</summary>
    public Func<string, bool, bool> GetRemoteBool { get; set; } = static (_, fallback) => fallback;

    protected override void WhenStarted()
    {
        foreach (var (config, key) in Entries.Where(static entry => entry.EnabledKey != ""))
            LiveOpsManager.Instance?.ApplyRemoteToggle(config.liveOpId, GetRemoteBool(key, config.enabledByDefault));
    }
}

public sealed record RemoteLiveOpEntry(LiveOpConfig Config, string EnabledKey);
