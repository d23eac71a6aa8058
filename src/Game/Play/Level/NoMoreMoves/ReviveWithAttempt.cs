/*
 * Decides from the remote ads setup whether the current level has had enough attempts for a revive
 * to be offered. GetDebugState goes through the cases in order and returns at the first that
 * settles it: no setup, a disabled rule, an unreadable list, then the comparison of attempts.
 * CanShowRevive takes its answer from the same state, so the decision and its logged reason come
 * from one place.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Decides whether a stuck player may be offered a revive: perhaps only after some attempts at the same level.</summary>
public static class ReviveWithAttempt
{
    /// <summary>Each configuration error is logged once.</summary>
    static string lastLoggedInvalidConfigSignature = "";

    public static bool CanShowRevive() => GetDebugState().CanShowRevive;

    /// <summary>The decision and its inputs. An unreadable threshold list blocks the revive.</summary>
    public static DebugState GetDebugState()
    {
        // CanShowRevive starts as true, so a missing setup or a disabled rule lets the revive
        // through; only the later cases can block it.
        var state = new DebugState(false, "", "", RVAttemptThreshold.GetCurrentLevel(), RVAttemptThreshold.GetCurrentAttempt(), -1, true, "ads_setup_missing");
        if (ResolveActiveAdsSetup() is not { } setup)
            return state;

        state = state with { Thresholds = setup.ReviveAfterFailCount?.Trim() ?? "", Reason = "disabled" };
        if (!setup.ReviveAfterFailEnabled)
            return state;

        state = state with { IsEnabled = true };
        if (!RVAttemptThreshold.TryResolveRequiredAttempt(state.Thresholds, state.CurrentLevel, out var required, out var matched, out var error))
        {
            LogInvalidConfigOnce(state.Thresholds, error);
            return state with { CanShowRevive = false, Reason = error };
        }

        // A readable list clears the memory, so an error that returns later is logged again.
        lastLoggedInvalidConfigSignature = "";
        // Reaching the threshold is enough: with 3 required, attempts 1 and 2 are blocked and
        // attempt 3 is open.
        var isOpen = state.CurrentAttempt >= required;
        return state with { MatchedThreshold = matched, RequiredAttempt = required, CanShowRevive = isOpen, Reason = isOpen ? "open" : "blocked_by_attempt" };
    }

    public static AdsSetupRemote? ResolveActiveAdsSetup() => GlobalVariables.RemoteConfigRecord?.AdsSetupRemote;

    static void LogInvalidConfigOnce(string thresholds, string reason)
    {
        var found = thresholds == "" ? "Empty" : thresholds;
        // Combines reason and list, so a different error or a changed list is logged, while
        // repeated checks of the same one stay quiet.
        var signature = $"{reason}|{found}";
        if (signature == lastLoggedInvalidConfigSignature)
            return;

        lastLoggedInvalidConfigSignature = signature;
        CustomLogger.Log($"[ReviveWithAttempt] ReviveAfterFailCount can't be read, so no revive is offered | reason={reason} | payload={found}", CustomLogger.Color.Red);
    }

    /// <param name="RequiredAttempt">-1 when there is none.</param>
    public readonly record struct DebugState(
        bool IsEnabled, string Thresholds, string MatchedThreshold, int CurrentLevel, int CurrentAttempt, int RequiredAttempt, bool CanShowRevive, string Reason);
}
