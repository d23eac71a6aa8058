using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Offers a race or its next stage; while the race rests, it only tells when the next one comes.</summary>
public abstract class RaceStartPopupBase : RaceOfferPage
{
    /// <summary>Opened by the race itself, so that closing it counts as a refusal.</summary>
    bool isAutoOffer;

    protected abstract RaceUIManagerBase UI { get; }

    RaceManagerBase Manager => UI.Manager;

    /// <summary>Also called for the back button and a tap beside the sheet.</summary>
    public sealed override void OnClickCloseButton()
    {
        if (isAutoOffer && Manager.Engine?.CurrentState == RaceEngineState.InOffer)
            Manager.RecordOfferRejected();

        base.OnClickCloseButton();
    }

    protected sealed override void BuildLook()
    {
        base.BuildLook();
        Countdown.On(TimeChip, GetTimeLeft).Ended = RefreshOrClose;
    }

    protected sealed override void OnOpened()
    {
        isAutoOffer = Manager.PopupOpenSource == RacePopupOpenSource.AutoOffer;
        Refresh();
        base.OnOpened();
    }

    protected sealed override void OnClosed()
    {
        isAutoOffer = false;
        base.OnClosed();
    }

    protected sealed override void WhenActive()
    {
        base.WhenActive();
        Manager.OnStateChanged += OnEngineStateChanged;
    }

    protected sealed override void WhenInactive()
    {
        Manager.OnStateChanged -= OnEngineStateChanged;
        base.WhenInactive();
    }

    protected sealed override void OnStartTapped()
    {
        if (UI.IsInCooldown)
            return;

        // Starting changes the state, which must not refresh the popup that is about to close.
        Manager.OnStateChanged -= OnEngineStateChanged;
        Manager.StartRace();
        isAutoOffer = false;
        if (Manager.Engine?.CurrentState is RaceEngineState.Active or RaceEngineState.PendingClaim)
            UI.Flow.HandleStartPopupAccepted();
        else
            OnClickCloseButton();
    }

    void OnEngineStateChanged(RaceEngineState previous, RaceEngineState current) => RefreshOrClose();

    /// <summary>Until the next race; else what is left of the run, or what one that starts now has. Zero once the event is over.</summary>
    TimeSpan GetTimeLeft() =>
        UI.IsInCooldown ? Manager.Engine!.GetRemainingCooldown()
        : Manager.Engine is { IsTournamentInProgress: true } engine ? engine.GetRemainingTime()
        : Manager.IsStartable ? TimeSpan.FromSeconds(Manager.GetRaceDurationSeconds())
        : TimeSpan.Zero;

    /// <summary>The event may end while the player looks at its offer.</summary>
    void RefreshOrClose()
    {
        if (UI.IsInCooldown || Manager.IsStartable)
            Refresh();
        else
            base.OnClickCloseButton();
    }

    void Refresh()
    {
        var stage = UI.IsInCooldown ? 0 : Manager.Engine?.CurrentStageIndex ?? 0;
        if (Manager.TotalStages > 1)
            ShowStages(stage, UI.GetGoldByStage());
        else
            ShowChests(UI.GetRewards);

        if (UI.IsInCooldown)
            ShowTexts(Texts.Get("Race_CooldownDescription"), "", canStart: false);
        else
            ShowTexts(UI.GetOfferTitle(), UI.GetOfferGain(), canStart: true);
    }
}
