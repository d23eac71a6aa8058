namespace Quenmarsh.Vellacor.Endless;

/// <summary>The hammer on the screen: it flies to a slot, swings, and swings back.</summary>
public sealed partial class HammerController : Component
{
    const float ApproachSeconds = 0.5f;
    const float HitSeconds = 0.3f;
    const float ReturnDelaySeconds = 0.05f;
    const float ReturnSeconds = 0.18f;

    /// <summary>The share of the swing after which the coins break.</summary>
    const float ImpactShare = 0.1f;

    const float RaisedDegrees = -50;
    const float StruckDegrees = 40;

    VudoSlot? target;

    public static HammerController? Instance => The<HammerController>();

    /// <summary>From the accepted tap until the hammer is hidden again.</summary>
    public bool IsSwinging => target is not null;

    /// <summary>Shows the hammer at rest, or hides it and aborts its swing.</summary>
    public void Activation(bool value) => Object.SetActive(value);

    /// <param name="impact">Runs at the impact; the swing pauses until it has ended.</param>
    public void HitHammer(VudoSlot slot, Func<IEnumerator<Wait>> impact)
    {
        Activation(true);
        AudioEnum.Hammer.Raise(new HammerAnimaitonAudioEventData(ApproachSeconds, HitSeconds));
        StartSequence(Swing(slot, impact));
    }

    protected override void WhenActive() => MoveToRest();

    /// <summary>An aborted swing still removes the struck coins and releases the booster bar.</summary>
    protected override void WhenInactive()
    {
        Tweens.KillOf(this);
        if (target is not { } slot)
            return;

        target = null;
        if (slot.Exists())
            slot.DestroyCoinsWithoutReference();

        EventTypesBooster.BOOSTER_HAMMER_RETURN_ENDED.Raise();
    }

    IEnumerator<Wait> Swing(VudoSlot slot, Func<IEnumerator<Wait>> impact)
    {
        target = slot;
        this.ScaleTo(1, ApproachSeconds);
        this.TurnTo(new Vector3(0, 0, RaisedDegrees), ApproachSeconds).With(Ease.InOutSine);
        yield return this.MoveTo(StrikePosition(slot), ApproachSeconds);

        var swing = this.TurnTo(new Vector3(0, 0, StruckDegrees), HitSeconds).With(Ease.OutExpo);
        yield return ImpactShare * HitSeconds;
        swing.Pause();
        yield return StartSequence(OnHit(slot, impact));
        swing.Resume();
        yield return swing;

        yield return ReturnDelaySeconds;
        this.ScaleTo(0, ReturnSeconds).With(Ease.InBack);
        yield return this.TurnTo(Vector3.Zero, ReturnSeconds).With(Ease.InOutSine);
        Activation(false);
    }

    IEnumerator<Wait> OnHit(VudoSlot slot, Func<IEnumerator<Wait>> impact)
    {
        PlayHitParticles(slot);
        yield return StartSequence(impact());
        EventTypesBooster.BOOSTER_HAMMER_HIT_ENDED.Raise();
        if (GlobalVariables.RemoteConfigRecord.IngameElementDeal)
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();
    }
}
