namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What a deletion needs from the running game.</summary>
public interface IAccountDeletionBoundary
{
    /// <summary>Stops play and all cloud work.</summary>
    Task PauseAsync(AccountSession session, CancellationToken cancellation);

    void ResumeLocalProgress();

    Task CleanLocalAsync(string deletedUserId);

    void RequireRestart();
}

public enum AccountDeletionStatus
{
    Completed,

    /// <summary>The deletion is recorded and will be continued.</summary>
    Pending,

    ConsentRequired,
    Busy,
    Cancelled,
    SessionChanged,
    ReauthenticationRequired,
    Unavailable,
    Error,
}
