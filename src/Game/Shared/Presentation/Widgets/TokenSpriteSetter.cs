/*
 * SetColor turns a colour name into two round pictures, and ApplySprites hands them to the halves;
 * it can also be called directly with other art.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Switches the two halves of a round token between its eight colours.</summary>
public sealed class TokenSpriteSetter : Component
{
    const float TokenSize = 96;

    public enum TokenColor { Blue, Red, Green, DarkGreen, Purple, DarkBlue, Pink, DarkPink }

    public Picture? TopImage { get; set; }

    public Picture? BottomImage { get; set; }

    public void SetColor(TokenColor tokenColor)
    {
        // The dark variants are derived from the base colours. The last arm serves DarkPink and
        // any undefined value.
        var color = tokenColor switch
        {
            TokenColor.Blue => Palette.Blue,
            TokenColor.Red => Palette.Red,
            TokenColor.Green => Palette.Green,
            TokenColor.DarkGreen => Palette.Green.Dark(0.35f),
            TokenColor.Purple => Palette.Purple,
            TokenColor.DarkBlue => Palette.Blue.Dark(0.35f),
            TokenColor.Pink => Palette.Pink,
            _ => Palette.Pink.Dark(0.35f),
        };
        // The bottom is a darker shade of the top, so a dark variant is darkened twice there.
        ApplySprites(new BadgeArt(TokenSize, color), new BadgeArt(TokenSize, color.Dark(0.4f)));
    }

    public void ApplySprites(Art top, Art bottom)
    {
        // A half that isn't set is skipped.
        TopImage?.Art = top;
        BottomImage?.Art = bottom;
    }
}
