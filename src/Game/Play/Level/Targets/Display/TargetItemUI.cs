/*
 * Draws a target's coin and runs two animations on different objects, so that their scales don't
 * fight. The blink scales the whole item, while the enlargement for an arriving coin scales only
 * the picture inside it. SetTargetItemValues picks the art and restarts the blink; activation and
 * deactivation start and stop it.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coin of one target. The current one pulses.</summary>
public sealed class TargetItemUI : Component
{
    const float BlinkScale = 1.15f;
    const float BlinkSeconds = 0.75f;
    const float ReachedScale = 1.25f;

    Picture coin = null!;
    Picture check = null!;

    public int TargetNumber { get; private set; }

    public TargetItemUITypes Type { get; private set; }

    public void SetTargetItemValues(int targetNumber, TargetItemUITypes type)
    {
        // Compared before the fields are overwritten. The number must match too, because an item
        // can be reused for another target: 5 turning from current to completed pops, but an item
        // going from 5 to a completed 8 doesn't.
        var isNewlyReached = type == TargetItemUITypes.CompletedTarget && targetNumber == TargetNumber && type != Type;
        (TargetNumber, Type) = (targetNumber, type);
        coin.Art = type == TargetItemUITypes.LastTarget
            ? RingedCoinArt.Goal(targetNumber)
            : RingedCoinArt.Step(targetNumber, reached: type == TargetItemUITypes.CompletedTarget);
        coin.Object.Transform.Size = coin.PreferredSize;
        check.Object.SetActive(type == TargetItemUITypes.CompletedTarget);
        if (isNewlyReached)
            check.Pop();

        TargetBlinkSequence();
    }

    /// <summary>Enlarges the coin while the player's coin flies to it.</summary>
    public void TargetReachSequence()
    {
        KillTargetBlinkSequence();
        coin.ScaleTo(ReachedScale, GlobalVariables.TargetUIImageMovementDuration);
    }

    /// <summary>
    /// Stopping the blink resets only the item's scale, so the coin stays enlarged until this runs.
    /// </summary>
    public void TargetToNormalSequence(float delayTime) => coin.ScaleTo(1, GlobalVariables.TargetUIImageMovementDuration).After(delayTime);

    protected override void BuildLook()
    {
        coin = Kit.Picture(Object, RingedCoinArt.Step(1, reached: false));
        check = Kit.Picture(coin, new DoneArt(25));
        check.Object.Transform.AnchoredPosition = new Vector2(25, -22);
    }

    protected override void WhenActive() => TargetBlinkSequence();

    protected override void WhenInactive() => KillTargetBlinkSequence();

    void TargetBlinkSequence()
    {
        // Stopping first keeps repeated calls from stacking endless tweens.
        KillTargetBlinkSequence();
        if (Type == TargetItemUITypes.CurrentTarget)
            this.ScaleTo(BlinkScale, BlinkSeconds).Forever(toAndFro: true);
    }

    void KillTargetBlinkSequence()
    {
        Tweens.KillOf(this);
        // A stopped tween leaves the scale wherever it was, so it is put back.
        Object.Transform.Scale = Vector3.One;
    }
}

public enum TargetItemUITypes : byte { None, CompletedTarget, CurrentTarget, NextTarget, LastTarget, SingleTarget }
