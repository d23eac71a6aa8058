namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The end of a link, sign-in, sign-out or refresh.</summary>
/// <param name="Session">The one after the action.</param>
/// <param name="SourceArchiveId">The archive of the progress that was played before; null without one.</param>
/// <param name="ErrorCode">See <see cref="SaveSyncError"/>.</param>
/// <param name="RestorePending">The game restarts to finish the change.</param>
public sealed record AccountActionResult(
    AccountActionStatus Status, AccountSession? Session = null, string? SourceArchiveId = null, string? ErrorCode = null, bool RestorePending = false);

public enum AccountActionStatus
{
    Linked,
    SignedIn,
    AlreadyLinked,
    SignedOut,
    Refreshed,

    /// <summary>The start-up restore finishes the change, or must run first.</summary>
    RestoreRequired,

    ConsentRequired,
    TransitionSupportRequired,
    NeedsReauthentication,
    NeedsVerifiedSignIn,
    Busy,
    Cancelled,
    Offline,

    /// <summary>Another account signed in meanwhile.</summary>
    SessionChanged,

    Error,

    /// <summary>The identity belongs to another account, which the player must agree to change to.</summary>
    SwitchConfirmationRequired,
}
