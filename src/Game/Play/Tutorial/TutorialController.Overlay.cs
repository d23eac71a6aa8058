namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tutorial overlay: dimming with a spotlight, a text bubble and a hand.</summary>
partial class TutorialController
{
    const float HandSeconds = 0.28f;

    Tween? pending;

    public Spotlight Spotlight => spotlight;

    /// <summary>The hint that is shown or about to be.</summary>
    public TutorialHint? CurrentHint { get; private set; }

    public bool IsHomePageTutorialActive => CurrentHint is not null;

    public bool IsHomePageTutorialHandVisible => hand.IsActive;

    /// <summary>The hand's target position on the screen.</summary>
    public Vector2 HandPlace { get; private set; }

    /// <summary>Replaces the current or pending hint.</summary>
    /// <param name="hint">Null hides the overlay.</param>
    public void UpdateHomePageTutorial(TutorialHint? hint)
    {
        pending?.Kill();
        CurrentHint = hint;
        if (hint is { Delay: > 0 })
            pending = Tweens.Later(this, hint.Delay, () => Show(hint));
        else
            Show(hint);
    }

    void Show(TutorialHint? hint)
    {
        // The slot's own hand would point somewhere else than the hint.
        if (hint is not null)
            TableManager.CurrentSlots?.GetFirstLockedSlot()?.SlotLocked.TutorialHandActivation(false, 0);

        spotlight.AlsoLit = hint?.AlsoLit ?? [];
        if (hint?.Around is { } area)
            spotlight.ShowAt(area);
        else
            spotlight.Hide();

        ShowText(hint);
        ShowHand(hint?.Hand);
    }

    void ShowText(TutorialHint? hint)
    {
        if (hint is null or { Text.IsEmpty: true })
        {
            bubble.Hide();
            return;
        }

        var isNew = !bubble.Object.ActiveSelf || bubble.Text != hint.Text;
        bubble.Text = hint.Text;
        if (isNew)
            bubble.PointAt(spotlight.Opening);
        else
            bubble.StandAt(spotlight.Opening);
    }

    /// <summary>Moves the hand if it is visible; otherwise pops it in.</summary>
    void ShowHand(Vector2? place)
    {
        var wasShown = hand.ActiveSelf;
        hand.SetActive(place is not null);
        if (place is not { } at)
            return;

        Tweens.KillOf(hand);
        HandPlace = at;
        var target = new Vector3(at + handOffset, 0);
        if (wasShown)
        {
            hand.MoveTo(target, HandSeconds);
            return;
        }

        hand.Transform.Position = target;
        hand.Pop();
    }
}
