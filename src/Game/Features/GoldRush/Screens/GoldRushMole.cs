/*
 * Pairs the mole's picture with a label for the gold on its plate, both drawn to one scale. Add
 * reserves the space and BuildLook creates the parts in the Dolphin tier's metal; Show then swaps
 * picture and amount for the tier at hand.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The mole in its cart, with all the gold of a tier on the plate.</summary>
sealed class GoldRushMole : Component
{
    const float PlateWidth = 184;

    float scale;
    Picture picture = null!;
    Label total = null!;

    /// <summary>The amount, for animations.</summary>
    public IPlaced Total => total;

    public static GoldRushMole Add(SceneObject parent, float scale)
    {
        // Built only to measure the art; this one is never drawn.
        var size = new MoleArt(scale, Palette.Gold).Size;
        var place = parent.AddChild("Mole");
        place.Transform.Size = new Vector2(size.Width, size.Height);
        // BuildLook reads the scale, so it is handed over within Add and not set afterwards.
        return place.Add<GoldRushMole>(mole => mole.scale = scale);
    }

    public void Show(DrillOfferTier tier, int gold)
    {
        // Only the art is replaced: the label stays where BuildLook put it.
        picture.Art = new MoleArt(scale, GoldRushColors.MetalOf(tier));
        total.Text = Kit.Amount(gold);
    }

    protected override void BuildLook()
    {
        var art = new MoleArt(scale, GoldRushColors.MetalOf(DrillOfferTier.Dolphin));
        picture = Kit.Picture(Object, art).At(0, 0);
        total = Kit.Number(Object, size: 62 * scale, on: SKColor.Parse("#2A1A58")).At(art.AmountCentre.X, art.AmountCentre.Y, PlateWidth * scale);
        total.Style = total.Style with { Color = GoldRushColors.Lettering, LowerColor = Palette.Gold };
    }
}
