using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A prize's picture and amount, on the wheel or on the reward panel.</summary>
public sealed class SpinItemBase : Component
{
    const float IconSize = 142;
    const float ShownScale = 2.6f;
    const float ShowSeconds = 0.5f;

    public SpinItemInject Prize { get; private set; } = new(0, default, 0);

    /// <summary>The item's angle on the wheel, clockwise from the top.</summary>
    public int Degree { get; private set; }

    public static SpinItemBase Add(SceneObject parent, SpinItemInject prize, int degree = 0) =>
        parent.AddChild("Prize").Add<SpinItemBase>(item => (item.Prize, item.Degree) = (prize, degree));

    /// <summary>Grows and moves to the centre of its parent.</summary>
    public void RewardGivingState()
    {
        this.ScaleTo(ShownScale, ShowSeconds).With(Ease.OutBack, Motions.Overshoot);
        this.SlideTo(Vector2.Zero, ShowSeconds);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(IconSize);
        Kit.Picture(Object, Prize.Sprite.At(IconSize, SKColors.White)).CentredAt(IconSize / 2, IconSize / 2 - 18);
        Kit.Number(Object, Prize.AmountText, 60, Palette.Ink).At(IconSize / 2, IconSize / 2 + 56);
    }
}
