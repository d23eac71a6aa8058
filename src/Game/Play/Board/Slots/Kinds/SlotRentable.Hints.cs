/*
 * Highlights the rent offer in one of two ways: the slot breathes, with its own hand if needed, or
 * the tutorial overlay's hand points at it. PlaySlotsAreAlmostFullSequence starts the first and
 * ShowOverlayHand the second, which stops any breathing. CloseTutorialHand ends both.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Points the player to the rent offer when the opened slots are nearly full.</summary>
partial class SlotRentable
{
    const float BreatheScale = 1.1f;
    const float BreatheSeconds = 0.5f;

    Tween? slotsAreAlmostFullTween;
    bool isOverlayHandShown;

    /// <summary>Tutorial variant 2 points with the overlay's hand instead of letting the slot breathe.</summary>
    public static bool IsTutorial2Active => TutorialController.Instance?.IsNewer
        ?? (GlobalVariables.RemoteConfigRecord?.TutorialVariant ?? GlobalVariables.GameData?.TutorialVariant) switch
        {
            { } variant => variant > 1,
            null => GlobalVariables.IsTutorialVariant2,
        };

    public bool IsHandShown => isOverlayHandShown || hand.Object.ActiveSelf;

    public void PlaySlotsAreAlmostFullSequence()
    {
        if (IsTutorial2Active)
        {
            KillBreatheTween();
            return;
        }

        if (slotsAreAlmostFullTween is { IsAlive: true })
            return;

        // The hand is only for players who have never rented a slot.
        if (GlobalVariables.RemoteConfigRecord.InGameBoostersActive)
            hand.Object.SetActive(!RentBoosterController.HasSlotRentedEver);

        slotsAreAlmostFullTween = this.ScaleTo(BreatheScale, BreatheSeconds).With(Ease.Linear).Forever(toAndFro: true);
        if (Object.IsActive)
            NoMoreMovesController.Instance?.ReportRentHighlight();
    }

    public void StopSlotsAreAlmostFullSequence() => CloseTutorialHand();

    /// <summary>Shows the tutorial overlay's hand over the offer, without dimming.</summary>
    public void ShowOverlayHand()
    {
        KillBreatheTween();
        // The overlay also serves the tutorial, so its hand is borrowed only when that is
        // completed and no home page tutorial is active.
        if (isOverlayHandShown || TutorialController.Instance is not { IsHomePageTutorialActive: false, IsTutorialCompleted: true } tutorial)
            return;

        isOverlayHandShown = true;
        tutorial.UpdateHomePageTutorial(new TutorialHint("") { Hand = this.OnScreen() + handOffset });
        NoMoreMovesController.Instance?.ReportRentHighlight();
    }

    public void CloseTutorialHand()
    {
        KillBreatheTween();
        hand.Object.SetActive(false);
        // Clearing the overlay without having set it would remove a hint that isn't this slot's.
        if (isOverlayHandShown)
            TutorialController.Instance?.UpdateHomePageTutorial(null);

        isOverlayHandShown = false;
    }

    public void KillBreatheTween()
    {
        slotsAreAlmostFullTween?.Kill();
        // Killing the tween stops it at any scale between 1 and 1.1.
        Object.Transform.Scale = Vector3.One;
        RentBoosterButton.CancelIndicateTween();
    }
}
