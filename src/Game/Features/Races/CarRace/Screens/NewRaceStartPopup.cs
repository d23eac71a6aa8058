/*
 * Shows the offer of a car race and passes the player's answer on to RaceManager. BuildLook wires
 * the outside tap and the countdown, OnOpened fills the page through Refresh, and the countdown's
 * end runs Refresh again, so that an open page changes over when a cooldown ends. Leaving goes
 * through Close, which tells the manager whether it was a refusal. Starting goes through
 * OnStartTapped, which hands over to NewRaceMainPopup and hides this page.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>Offers the next car race, or tells when it comes.</summary>
public sealed class NewRaceStartPopup : RaceOfferPage
{
    public static NewRaceStartPopup? Instance => The<NewRaceStartPopup>();

    protected override RaceKind Race => RaceKind.Car;

    protected override Phrase Title => CarRaceScreens.Name;

    static RaceManager Manager => RaceManager.Instance!;

    /// <summary>Also called for the back button.</summary>
    public override void OnClickCloseButton() => Close(isRefused: true);

    protected override void BuildLook()
    {
        base.BuildLook();
        // Tapping beside the popup closes the offer without refusing it, while the close button
        // passes true.
        Popup!.LeavingByOutsideTap = () => Close(isRefused: false);
        Countdown.On(TimeChip, static () => GetTimeLeft()).Ended = Refresh;
    }

    protected override void OnOpened()
    {
        Refresh();
        PopupAnimator.AnimateButtons(StartButton, Popup!.CloseButton, Manager.IsOfferByClicking);
        base.OnOpened();
    }

    /// <summary>A reward that waits is shown in place of a new race.</summary>
    protected override void OnStartTapped()
    {
        var hasStarted = Manager.StartRace();
        if (hasStarted)
            RaceReports.CreateMission(Manager).SendStarted();

        // The main popup is left out only if a race has just started and the player is on the way
        // to a level. When StartRace returns false, it is queued in any case.
        var race = NewRaceMainPopup.Instance!;
        if (!hasStarted || !HomeTurn.IsOnWayToLevel)
            UIShowController.Instance?.AddOffer(race, race.Priority, showNow: true, GameStates.MAIN_MENU);

        ChangeActivation(false);
    }

    /// <summary>Until the next race; else how long one lasts.</summary>
    static TimeSpan GetTimeLeft() =>
        Manager.IsInCooldown() ? Manager.NextRaceDate - Time.LocalNow : TimeSpan.FromMinutes(RaceManager.Config.RaceTimeMinuteCount);

    void Close(bool isRefused)
    {
        Manager.CloseOffer(isRefused);
        base.OnClickCloseButton();
    }

    void Refresh()
    {
        ShowChests(Manager.GetDisplayedRewards);
        // The manager is asked again at each refresh, so the start button and the texts follow the
        // cooldown's present state.
        if (Manager.IsInCooldown())
            ShowTexts(Texts.Get("Race_CooldownDescription"), "", canStart: false);
        else
            ShowTexts(CarRaceScreens.GetAim(isOffer: true), Texts.Get("Race_FirstThreeWin"), canStart: true);
    }
}
