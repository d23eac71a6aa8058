/*
 * Flies a reward's icon across the screen. Create builds it, Set stores the start point, target
 * and scale, and Init plays the motion; Init comes last because it reads what Set stored. The
 * object destroys itself at the end, so callers should learn of the arrival through onArrived.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace GiftBox.Common;

/// <summary>A reward's icon that pops up, flies to its target and destroys itself.</summary>
public sealed class RewardFloatingImage : Component
{
    const float FlyDuration = 0.8f;
    const float PopSeconds = 0.15f;
    const float LandedScale = 0.5f;
    const float IconSize = 120;

    float targetScale;
    Tween? sequence;

    public IPlaced? TargetRect { get; private set; }

    public static RewardFloatingImage Create(SceneObject parent, ItemReward reward)
    {
        var holder = parent.AddChild("Flying reward");
        holder.Transform.Size = new Vector2(IconSize);
        Kit.Picture(holder, reward.Icon.At(IconSize, SKColors.White));
        Kit.Number(holder, reward.AmountText, 38, Palette.Ink).At(IconSize / 2, IconSize + 6);
        return holder.Add<RewardFloatingImage>();
    }

    /// <param name="popPoint">A screen position.</param>
    /// <param name="target">Without one, the icon shrinks in place.</param>
    public void Set(Vector2 popPoint, IPlaced? target, float scale)
    {
        (TargetRect, targetScale) = (target, scale);
        // Starts at nothing, so the icon stays unseen through Init's delay and then grows.
        Object.Transform.Scale = Vector3.Zero;
        Object.Transform.Position = new Vector3(popPoint, 0);
    }

    public void Init(float delay, float moveDelay, Action? onArrived)
    {
        // Stops an earlier run, so that two sequences don't move the same icon.
        sequence?.Kill();
        var row = new TweenRow(this).Interval(delay).Append(this.ScaleTo(targetScale, PopSeconds).With(Ease.OutBack)).Call(CreatePopParticle);
        if (TargetRect is { } target && target.Object.Exists())
        {
            // The target's position is read once, when Init runs, so a target that moves during
            // the delay isn't followed. With delay 0.2 and moveDelay 0.3, the icon lands after 0.2
            // + 0.15 + 0.3 + 0.8 = 1.45 seconds.
            var flight = this.MoveTo(new Vector3(target.MiddleOnScreen(), 0), FlyDuration).With(Ease.InQuad);
            row.Interval(moveDelay)
                .Append(flight.OnComplete(static () => AudioEnum.BoosterPopInAdded.Raise()))
                .Join(this.ScaleTo(LandedScale, FlyDuration).With(Ease.Linear));
        }
        else
        {
            // Without a living target, moveDelay is ignored and the shrinking takes 0.4 seconds.
            row.Append(this.ScaleTo(LandedScale, FlyDuration / 2).With(Ease.InQuad));
        }

        sequence = row.OnComplete(() =>
        {
            // The sparkles need the icon's parent and position, so they come before Destroy.
            CreatePopParticle();
            onArrived?.Invoke();
            Object.Destroy();
        });
    }

    void CreatePopParticle()
    {
        // The sound is skipped only while the controller reports a showing UI; with no controller
        // it plays.
        if (UIShowController.Instance is not { IsShowingUI: true })
            AudioEnum.BoosterPopInCreated.Raise();

        // The sparkles belong to the parent, so they outlast the icon, and go behind its other
        // children.
        Particles.PlayOnce(Object.Parent!, Effects.Sparkles, Object.Transform.LocalPosition).Object.SetAsFirstSibling();
    }
}
