/*
 * Turns the raw state of session, backup and rollout into flags and a text key that the card and
 * the page can show without further rules. CloudAccountSettings calls Create anew at each refresh
 * and adds AccountName afterwards. StatusKey does double duty: it picks the text and, through
 * Sign, the picture. ResultKey stands apart and words the outcome of one finished action.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the settings show of the player's account.</summary>
/// <param name="CanAct">An action may start.</param>
/// <param name="CanChangeAccount">Linking and signing in are allowed.</param>
/// <param name="StatusKey">The text of the backup's state.</param>
public sealed record CloudAccountPresentation(
    bool Linked, bool Google, bool Apple, bool CanAct, bool ShowGoogle, bool ShowApple, bool ShowEntry, bool CanChangeAccount, string StatusKey)
{
    /// <summary>What the player calls the account.</summary>
    public string AccountName { get; init; } = "";

    /// <param name="ready">The account service exists.</param>
    public static CloudAccountPresentation Create(
        AccountSession? session, bool ready, bool busy, bool needsRestore, bool signedOut, CloudSaveState backup, bool supported, bool isApple,
        bool accountsEnabled, bool saveEnabled)
    {
        // A player who must sign in again counts as having no providers, so Linked turns false and
        // the page shows the guest column, even if the session itself is linked.
        var providers = signedOut ? [] : session?.ProviderIds ?? [];
        var (google, apple) = (providers.Contains(CloudProviders.Google), providers.Contains(CloudProviders.Apple));
        var linked = google || apple;
        var changes = accountsEnabled && saveEnabled;
        // Rollout flags are left out on purpose of the rule: signing out needs CanAct alone, while
        // linking and signing in need CanChangeAccount too.
        var canAct = supported && ready && !busy && !needsRestore;
        // A linked account or a needed restore keeps the entry visible when the rollout is off.
        // While deletion restricts the account, the caller passes no session and both flags false,
        // so ShowEntry and CanChangeAccount are false though CanAct is true.
        return new(
            linked, google, apple, canAct, supported && changes && !google, supported && isApple && changes && !apple,
            linked || needsRestore || changes, canAct && changes, Status());

        // The first match wins, so the order ranks the causes: a busy service hides a needed
        // restore. A linked session in Conflict that needs a new sign-in has Linked false, yet
        // skips Guest and gets "CloudAccount_Conflict" if saving is enabled. Other defined backup
        // states become keys by their enum names, so renaming a member changes its text and
        // perhaps its sign; an undefined value gives the error key.
        string Status() =>
            !supported ? "CloudAccount_Unsupported"
            : !ready ? "CloudAccount_Loading"
            : busy ? "CloudAccount_Working"
            : needsRestore ? "CloudAccount_RestoreRequired"
            : !linked && !(backup == CloudSaveState.Conflict && session?.IsLinked == true) ? "CloudAccount_Guest"
            : !saveEnabled ? "CloudAccount_CloudPaused"
            : backup == CloudSaveState.Unlinked ? "CloudAccount_NoSave"
            : Enum.IsDefined(backup) ? $"CloudAccount_{backup}"
            : "CloudAccount_Error";
    }

    /// <summary>The message of an action's result; null if there is nothing to say.</summary>
    public static string? ResultKey(AccountActionStatus status, bool isSignOut) => status switch
    {
        AccountActionStatus.Linked or AccountActionStatus.SignedIn or AccountActionStatus.SignedOut or AccountActionStatus.Refreshed => null,
        AccountActionStatus.AlreadyLinked => "CloudAccount_AlreadyLinked",
        AccountActionStatus.RestoreRequired => "CloudAccount_RestoreRequired",
        AccountActionStatus.Busy => "CloudAccount_Working",
        AccountActionStatus.Cancelled when !isSignOut => "CloudAccount_Cancelled",
        AccountActionStatus.Offline => "CloudAccount_Offline",
        AccountActionStatus.SessionChanged => "CloudAccount_SessionChanged",
        _ => isSignOut ? "CloudAccount_SignOutError" : "CloudAccount_AccountError",
    };

    /// <summary>Each state has a sign of its own.</summary>
    public Art Sign(float length) => StatusKey switch
    {
        "CloudAccount_Saved" => new DoneArt(length),
        "CloudAccount_Pending" => new IconArt(Icon.TurningArrows, length),
        "CloudAccount_Loading" or "CloudAccount_Working" => new IconArt(Icon.Hourglass, length),
        "CloudAccount_Offline" => new IconArt(Icon.Plug, length),
        "CloudAccount_Conflict" or "CloudAccount_RestoreRequired" => new IconArt(Icon.Key, length),
        "CloudAccount_CloudPaused" => new IconArt(Icon.Sleep, length),
        "CloudAccount_Guest" or "CloudAccount_NoSave" => new IconArt(Icon.OpenLock, length),
        "CloudAccount_Unsupported" => new IconArt(Icon.Forbidden, length),
        _ => new IconArt(Icon.Warning, length),
    };
}
