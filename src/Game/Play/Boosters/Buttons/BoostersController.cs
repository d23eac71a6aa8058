/*
 * Drives the booster bar's visibility and locks from events. Game state changes show or hide it;
 * the set-up lock lasts from the start of initialization until a delay after its completion, and
 * the deal lock holds while any counted deal is running. The request flag behind ChangeClickable
 * is touched here only when the calendar closes.
 */
using Quenmarsh.Calendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows or hides the booster bar by game state and tutorial progress, and locks it during level set-up and deals.</summary>
public sealed class BoostersController : Component
{
    Tween? levelInitializationUnlockTween;
    /// <summary>
    /// A count, not a flag, so that overlapping deals work: after two starts and one end it is 1,
    /// and the bar stays locked.
    /// </summary>
    int activeDealCount;

    public static BoostersController? Instance => The<BoostersController>();

    static BoosterMenuUI? Bar => BoosterMenuUI.Instance;

    public static void ActivationBoosterMenu(bool value) => Bar?.Activation(value);

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(EventTypes.GAME_INITIALIZATION_START, () => ResetLocks(isInitializing: true));
        this.Listen(EventTypes.LEVEL_INITIALIZATION_COMPLETE, UnlockAfterCoinsLanded);
        this.Listen(EventTypes.DealFunctionStarted, () => SetDealCount(activeDealCount + 1));
        // ResetLocks may zero the count while a deal runs. Unclamped, that deal's late end would
        // give -1, and the next start would give 0 and leave the bar open.
        this.Listen(EventTypes.DealFunctionEnded, () => SetDealCount(Math.Max(0, activeDealCount - 1)));
        this.Listen(EventTypesCalendar.CUSTOM_EVENT, OnCalendarEvent);
    }

    protected override void WhenStarted()
    {
        if (TutorialController.Instance is { } tutorial && GlobalVariables.GameData?.Player is not null)
            ActivationBoosterMenu(!tutorial.HidesPage);
    }

    protected override void WhenInactive() => ResetLocks(isInitializing: false);

    /// <summary>
    /// States not matched here leave the bar as it is, and so does PLAYING when the remote
    /// configuration turns the boosters off.
    /// </summary>
    static void OnGameStateChanged(GameStateChangedEParams change)
    {
        var tutorial = TutorialController.Instance;
        if (change.GameState == GameStates.CHALLENGE_MODE || (change.GameState == GameStates.TUTORIAL && tutorial is { IsNewer: true }))
            ActivationBoosterMenu(false);
        else if (change.GameState == GameStates.PLAYING && tutorial is not null && GlobalVariables.RemoteConfigRecord.InGameBoostersActive)
            ActivationBoosterMenu(!tutorial.HidesPage);
    }

    static void OnCalendarEvent(object? parameter)
    {
        if (parameter is CustomEventsParameters { EventType: CustomEventsParameters.EventTypes.CALENDAR_CLOSED })
            Bar?.ChangeClickable(true);
    }

    void ResetLocks(bool isInitializing)
    {
        // An unlock still pending from an earlier set-up would otherwise open the bar in the
        // middle of the new one.
        levelInitializationUnlockTween?.Kill();
        SetDealCount(0);
        Bar?.SetLevelInitializationLocked(isInitializing);
    }

    void UnlockAfterCoinsLanded()
    {
        levelInitializationUnlockTween?.Kill();
        // Waits for two coin movement times: 0.3 seconds each would give 0.6.
        levelInitializationUnlockTween = Tweens.Later(
            this, 2 * GlobalVariables.VudoMovementTimeWithoutTransition, static () => Bar?.SetLevelInitializationLocked(false));
    }

    void SetDealCount(int count)
    {
        activeDealCount = count;
        Bar?.SetDealLocked(count > 0);
    }
}
