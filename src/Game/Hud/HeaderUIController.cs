/*
 * Switches touches on the settings button off and on as events come in. Rest and BeReady serve
 * whole groups of events and set one flag, which the back button obeys too. No starts are counted,
 * so the latest event decides.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The settings button over the board. It rests while coins are on their way or a booster is in hand.</summary>
public sealed partial class HeaderUIController : Component, IBackPressed
{
    /// <summary>
    /// Seconds between the end of a merge and the button's return.
    /// </summary>
    const float AfterMerge = 1;

    static readonly EventTypes[] busyFrom =
        [EventTypes.DealFunctionStarted, EventTypes.MERGE_STARTED, EventTypes.TRANSFER_START, EventTypes.NMM_Calculation_Started];

    static readonly EventTypes[] readyFrom =
        [EventTypes.DealFunctionEnded, EventTypes.TRANSFER_COMPLETE, EventTypes.GAME_INITIALIZATION_END];

    static readonly EventTypesBooster[] boosterFrom =
        [EventTypesBooster.BOOSTER_SHUFFLE_STARTED, EventTypesBooster.BOOSTER_HAMMER_HIT_STARTED, EventTypesBooster.BOOSTER_FREE_MOVE_STARTED];

    /// <summary>
    /// Lists cancelled boosters as well as finished ones. Without those entries, a hammer put away
    /// unused would leave the button resting until some other event woke it.
    /// </summary>
    static readonly EventTypesBooster[] boosterUntil =
    [
        EventTypesBooster.BOOSTER_SHUFFLE_ENDED,
        EventTypesBooster.BOOSTER_HAMMER_CANCELED,
        EventTypesBooster.BOOSTER_HAMMER_HIT_CANCELED,
        EventTypesBooster.BOOSTER_HAMMER_RETURN_ENDED,
        EventTypesBooster.BOOSTER_FREE_MOVE_CANCELED,
        EventTypesBooster.BOOSTER_FREE_MOVE_ENDED,
    ];

    public static HeaderUIController? Instance => The<HeaderUIController>();

    public void InteractionSettingsButton(bool value) => touches.CatchesTouches = value;

    /// <summary>With nothing open, the back button asks for the menu.</summary>
    public bool BackPressed()
    {
        // Keeps the back button from opening the settings while the button itself rests.
        if (touches.CatchesTouches)
            UIManager.Instance?.SettingsButtonClicked();

        // The answer is the same when the press did nothing.
        return true;
    }

    protected override void WhenActive()
    {
        this.Listen(busyFrom, Rest);
        this.Listen(readyFrom, BeReady);
        this.Listen(EventTypes.MERGE_ENDED, BeReadySoon);
        this.Listen(boosterFrom, Rest);
        this.Listen(boosterUntil, BeReady);
    }

    void Rest(object? parameter) => InteractionSettingsButton(false);

    void BeReady(object? parameter) => InteractionSettingsButton(true);

    void BeReadySoon(object? parameter) => Tweens.Later(this, AfterMerge, () => InteractionSettingsButton(true));
}
