namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Which progress a restore installs. The fields are written in this order.</summary>
public sealed class RestoreSelection
{
    public int Version = 1;
    public string? TargetUid;
    public ProgressSnapshot? Selected;
    public ProgressSnapshot? Other;

    /// <summary>The cloud copy at the time of the choice.</summary>
    public ProgressSnapshot? CloudHead;

    public bool SelectedCloud;

    /// <summary>All candidates of a sign-in; null for other restores.</summary>
    public ProgressSnapshot?[]? LoginSources;

    /// <summary>The account's own progress on this device, of which everything stays that the chosen cloud copy lacks; null for none.</summary>
    public ProgressSnapshot? Kept;
}
