namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Permits one restore at start-up, for as long as nothing changes about the account or the start.</summary>
/// <param name="localSource">The archived progress that an account switch may take over; null without one.</param>
public sealed class AccountRestoreToken(
    Func<AccountRestoreToken, bool> isCurrent, AccountSession targetSession, ProgressSnapshot selected, string generationId, string startupId,
    string? localOwnerUserId, bool isAccountSwitch, ProgressSnapshot? localSource)
{
    // As texts, so that nobody can change what was permitted.
    readonly string selectedJson = selected.Write();
    readonly string? localSourceJson = localSource?.Write();

    public AccountSession TargetSession { get; } = targetSession;

    /// <summary>That of the progress once it is installed.</summary>
    public string GenerationId { get; } = generationId;

    public string? SourceOwnerUserId { get; } = selected.OwnerUserId;

    public string? SourceGenerationId { get; } = selected.GenerationId;

    public bool IsAccountSwitch { get; } = isAccountSwitch;

    public string StartupId { get; } = startupId;

    public string? LocalOwnerUserId { get; } = localOwnerUserId;

    /// <summary>A new copy at every call.</summary>
    public ProgressSnapshot SelectedSnapshot => ProgressSnapshot.Read(selectedJson);

    public bool IsCurrent
    {
        get
        {
            try
            {
                return isCurrent(this);
            }
            catch (Exception error)
            {
                Log.Error("The permission of a restore could not be checked", error);
                return false;
            }
        }
    }

    /// <summary>True if the snapshot belongs to the target account, or is exactly the progress that it may take over.</summary>
    public bool CanPreserveSource(ProgressSnapshot? source) =>
        source is not null && IsCurrent && (source.OwnerUserId == TargetSession.UserId || (localSourceJson is not null && source.Write() == localSourceJson));
}
