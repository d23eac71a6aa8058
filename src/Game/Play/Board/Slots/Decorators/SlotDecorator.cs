namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot's effects: opening, mergeable glow, merge flash and the tutorial hand.</summary>
public sealed partial class SlotDecorator : Component
{
    const float SweepIntervalSeconds = 3;

    Sequence? shining;
    Tween? openSequence;
    Tween? tutorialHandActivation;

    public void OnPlayOpenSequence()
    {
        openSequence?.Kill(complete: true);
        openSequence = this.ShakeScale(new Vector3(0.25f), 0.25f);
        Particles.PlayOnce(Object, Effects.Sparkles).Order = BoardOrder.OverCoins;
    }

    /// <summary>A gold ring runs round the slot, and from time to time light sweeps over its coins.</summary>
    public void OnPlayMergeableParticle()
    {
        if (light.ActiveSelf)
            return;

        light.SetActive(true);
        ring.Object.SetActive(true);
        shining = StartSequence(Shine());
    }

    public void OnStopMergeableParticle()
    {
        shining?.Stop();
        light.SetActive(false);
        ring.Object.SetActive(false);
    }

    /// <summary>A flash where the coins have gathered, a ring of light and sparkles.</summary>
    public void OnPlayDisappearingParticle()
    {
        foreach (var effect in (ReadOnlySpan<ParticleEffect>)[flash, Effects.LightRing, Effects.Sparkles])
            Particles.PlayOnce(Object, effect, BoardPlan.Place(0)).Order = BoardOrder.OverCoins;
    }

    /// <param name="delayTime">Unscaled seconds.</param>
    public void TutorialHandActivation(bool value, float delayTime)
    {
        tutorialHandActivation?.Kill();
        tutorialHandActivation = Tweens.Later(this, delayTime, () => hand.Object.SetActive(value)).Unscaled();
    }

    IEnumerator<Wait> Shine()
    {
        yield return ring.RunRound(0.25f);
        ring.Sweep(0.6f, SweepIntervalSeconds);
    }
}
