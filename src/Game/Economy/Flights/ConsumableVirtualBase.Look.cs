/*
 * Builds the opacity group and, if a sign was set, the picture of a flying item. Flights fade the
 * group, so a picture and a text fade alike.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class ConsumableVirtualBase
{
    Label? imageText;

    /// <summary>The picture; set it before the look is built.</summary>
    public Sign? Sign { get; set; }

    public float Size { get; set; } = 84;

    protected Group Opacity { get; private set; }

    protected Picture? Image { get; private set; }

    /// <summary>Created on first use, as most items have no text.</summary>
    protected Label ImageText => imageText ??= Label.Add(Object, "", ButtonArt.Text(Size, Palette.DeepGold));

    /// <summary>
    /// Passing false also creates the label if there was none.
    /// </summary>
    public void ActivationImageText(bool value) => ImageText.Object.SetActive(value);

    public void SetImageText(string value) => ImageText.Text = value;

    public Tween DoSizeImageText(float value, float duration) =>
        Tweens.Value(this, ImageText.FontSize, value, duration, size => ImageText.FontSize = size);

    protected override void BuildLook()
    {
        Opacity = Object.Add<Group>();
        // Sign and Size are read here once; changing them later leaves the picture as it is.
        Image = Sign is null ? null : Kit.Picture(this, Sign.At(Size, SKColors.White));
    }
}
