namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What a change of account needs from the running game.</summary>
public interface IAccountProgressBoundary
{
    /// <summary>Stops play and cloud work, and captures the progress. It is null during a local recovery.</summary>
    Task<ProgressSnapshot?> PauseAndCaptureAsync(AccountSession session, CancellationToken cancellation);

    /// <summary>Ends the pause; nothing has changed.</summary>
    void ResumeLocalProgress();

    /// <summary>Restarts at the splash, where a restore finishes the change.</summary>
    void RequireRestart();

    /// <summary>
    /// Does the same as soon as the disk takes what that needs, and tells the player why nothing happens until then. For a game that is stopped
    /// and can't go on.
    /// </summary>
    void RestartWhenPossible();

    /// <summary>True if the restore of this start has installed that snapshot for that user.</summary>
    bool IsRestoredOnStartup(string userId, string generationId);
}

/// <summary>Implemented by the same object as <see cref="IAccountProgressBoundary"/>.</summary>
public interface IAccountStartupBoundary
{
    /// <summary>True while the restore of that start runs for that session.</summary>
    bool IsStartupReady(string startupId, AccountSession session);
}
