namespace Quenmarsh.Vellacor.Endless.CloudSave;

public enum CloudOperation { Auth, Link, SignOut, Read, Upload, Restore, Conflict, Delete }

public enum CloudOutcome { Started, Success, Cancelled, Deferred, Failure, Conflict, Skipped }

public enum CloudProvider { None, Google, Apple }

public enum CloudPhase { Action, Prepare, Apply, Recovery }

public enum CloudReason
{
    None,
    Disabled,
    Busy,
    Offline,
    SessionChanged,
    ConsentRequired,
    NeedsReauthentication,
    NeedsVerifiedSignIn,
    RestoreRequired,
    AlreadyLinked,
    TransitionSupportRequired,
    Unavailable,
    Missing,
    Incompatible,
    ServerConflict,
    Pending,
    InvalidResult,
    LocalPersistence,
    Error,
    LocalFallback,
    Interrupted,
    SelectionChanged,
    SelectedLocal,
    SelectedCloud,
    RemoteDeletion,
}
