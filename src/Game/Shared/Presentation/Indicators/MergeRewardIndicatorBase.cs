/*
 * Builds a row of number and icon, animates it and destroys it. BuildLook has to run before the
 * text or picture is set, as it creates both. The target position must be set before WhenStarted,
 * because variants read it while they build their tween there.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A "+N" label with an icon. It plays its animation from its first frame and then destroys itself.</summary>
public abstract class MergeRewardIndicatorBase : Component
{
    const float IconSize = 76;

    Picture image = null!;
    Label text = null!;
    Vector3 targetPosition;

    public string Text => text.Text;

    protected abstract Icon Icon { get; }

    protected Group Opacity { get; private set; } = null!;

    /// <summary>
    /// Halves round away from zero and only positive values get a plus: 2.5 gives "+3", 0 gives "0"
    /// and -1.5 gives "-2".
    /// </summary>
    public void SetIndicatorText(float value) =>
        text.Text = FormattableString.Invariant($"{(value > 0 ? "+" : "")}{MathF.Round(value, MidpointRounding.AwayFromZero):0}");

    public void SetIndicatorSprite(Sign sprite) => image.Art = sprite.At(IconSize, SKColors.White);

    public void SetTargetTransform(Vector3 position) => targetPosition = position;

    public Vector3 GetTargetPosition() => targetPosition;

    /// <summary>By default the label grows, rises and fades.</summary>
    protected virtual Tween PlayIndicateTween() => new TweenRow(this)
        .Join(Grow(1.25f))
        .Join(this.MoveLocalYTo(Object.Transform.LocalPosition.Y + 120, 1).With(Ease.OutCubic))
        .Join(Opacity.FadeTo(0, 1.25f).With(Ease.InCubic));

    protected Tween Grow(float scale) => this.ScaleTo(scale, 0.5f).With(Ease.InCubic);

    protected override void BuildLook()
    {
        Opacity = Object.Add<Group>();
        var row = Kit.Row(this, spacing: 6);
        text = Kit.Number(row, size: 60, on: Palette.Ink);
        image = Kit.Picture(row, new IconArt(Icon, IconSize));
    }

    /// <summary>
    /// The object lives as long as its tween, so a variant's PlayIndicateTween must return one that
    /// completes.
    /// </summary>
    protected override void WhenStarted() => PlayIndicateTween().OnComplete(Object.Destroy);
}
