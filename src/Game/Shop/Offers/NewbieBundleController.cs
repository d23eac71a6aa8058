/*
 * Waits for a free screen after a restart or when the hearts run out, then shows the newbie pack
 * or an offer from the rotation. Both triggers go through Offer, which keeps one sequence at a
 * time, and OfferWhenFree checks the conditions after waiting. The flags and the time of the last
 * offer are kept in Preferences.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Offers the newbie pack after a failed level or when the hearts have run out: once at first, then at most once a day.</summary>
public sealed class NewbieBundleController : Component
{
    const string CooldownInitializedKey = "NewbieBundleCooldownInitialized";
    const string LastOfferKey = "NewbieBundleLastOfferUtcTicks";
    const string FirstOfferedKey = "NewbieBundleFirstOffered";

    /// <summary>Lets the level or the home page appear first.</summary>
    const float OfferDelaySeconds = 1;

    /// <summary>
    /// Measured in either direction: a last offer 23 hours ago or 23 hours ahead still blocks, one
    /// 24 hours away does not.
    /// </summary>
    static readonly TimeSpan cooldown = TimeSpan.FromHours(24);

    Sequence? offering;

    public static NewbieBundleController? Instance => The<NewbieBundleController>();

    /// <summary>
    /// A level of 0 or less turns the offers off.
    /// </summary>
    static bool IsUnlocked =>
        GlobalVariables.RemoteConfigRecord.NewbieBundleActivationLevel is > 0 and var level
        && GetSetPlayerDataValues.GetCheckPointRealStage() >= level
        && ShopOfferController.IsTutorialOver;

    /// <summary>A last offer that lies days ahead comes from a wrong clock.</summary>
    static bool HasCooledDown =>
        !long.TryParse(Preferences.GetText(LastOfferKey), NumberStyles.None, CultureInfo.InvariantCulture, out var ticks)
        || Math.Abs(Time.UtcNow.Ticks - ticks) >= cooldown.Ticks;

    /// <summary>
    /// A missing game state or UI controller counts as not free, so the wait goes on.
    /// </summary>
    static bool IsScreenFree =>
        SaveLoadController.IsGameDataReady
        && GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.MAIN_MENU
        && UIShowController.Instance is { IsShowingUI: false }
        && !ShopController.IsOpen;

    /// <summary>Starts the cooldown the first time ever.</summary>
    public void InitializeSessionCooldownState()
    {
        if (Preferences.GetFlag(CooldownInitializedKey))
            return;

        Preferences.SetFlag(CooldownInitializedKey, true);
        // This does not hold back the very first offer, which needs no cooldown.
        StartCooldown();
    }

    public void OfferNewbieBundleAfterRestart() => Offer(DrillOfferOpenSource.NoMoreMoves, "Restart");

    public void OfferNewbieBundleAfterHeartRunOut() => Offer(DrillOfferOpenSource.AutoQueue, "HeartScreen");

    static void StartCooldown() => Preferences.SetText(LastOfferKey, Time.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));

    static IEnumerator<Wait> OfferWhenFree(DrillOfferOpenSource source, string location)
    {
        yield return OfferDelaySeconds;
        yield return Wait.Until(static () => IsScreenFree);
        // Read after the waits, as a purchase may have come in meanwhile. Once the pack is taken,
        // only the rotation remains.
        var isFirst = !Preferences.GetFlag(FirstOfferedKey) && !NewbieOfferHelper.IsTaken;
        if (!IsUnlocked || !(isFirst || HasCooledDown))
            yield break;

        // Asking moves the rotation on even if the offer declines, so this comes after the other
        // checks.
        if (!isFirst && NewbieOfferRotationController.TryShowNextOffer(source, location))
        {
            StartCooldown();
        }
        else if (!NewbieOfferHelper.IsTaken && NewbieBundleUI.Instance is { } popup)
        {
            // Reached at the first offer, or when the rotation declined. If this popup is not
            // available either, no cooldown starts and the next trigger can try again.
            popup.ShowNow(OfferPriorities.StarterBundleOfferPriority);
            Preferences.SetFlag(FirstOfferedKey, true);
            StartCooldown();
        }
    }

    void Offer(DrillOfferOpenSource source, string location)
    {
        // A trigger that comes while another one is waiting is dropped.
        if (offering is not { IsRunning: true })
            offering = StartSequence(OfferWhenFree(source, location));
    }
}
