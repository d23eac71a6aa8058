using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A product on an <see cref="OfferPopup"/>, and the picture above its contents.</summary>
/// <param name="Illustrate">Adds the drawings to an object as large as the picture. That is narrower, and may be higher, beside another pack.</param>
public sealed record OfferPack(IAPProductType Product, SKColor Color, Action<SceneObject> Illustrate)
{
    /// <summary>The size of a picture that stands alone.</summary>
    public const float Width = 812;

    /// <inheritdoc cref="Width"/>
    public const float Height = 480;

    static readonly (float X, float Y, float Length, float Angle)[] fallingCoins =
        [(110, 90, 92, 24), (280, 150, 116, -16), (150, 260, 104, -30), (292, 330, 84, 18)];

    /// <summary>A centrepiece between two stacks of gold, with a decoration behind each.</summary>
    public static void AddTreasure(SceneObject hero, Art centre, Art decoration, int stacks)
    {
        foreach (var side in (float[])[-1, 1])
        {
            Kit.Picture(hero, decoration).CentredAt(Width / 2 + 180 * side, 200).Object.Transform.Angles = new(0, 0, -18 * side);
            Kit.Picture(hero, new CoinPileArt(210, stacks)).CentredAt(Width / 2 + 240 * side, 310);
        }

        Kit.Picture(hero, centre).CentredAt(Width / 2, 225);
    }

    /// <summary>Coins that fall onto a heap, for a high and narrow picture.</summary>
    public static void AddFallingGold(SceneObject hero, int stacks)
    {
        foreach (var (x, y, length, angle) in fallingCoins)
            Kit.Picture(hero, new IconArt(Icon.Coin, length)).CentredAt(x, y).Object.Transform.Angles = new(0, 0, angle);

        Kit.Picture(hero, new CoinPileArt(350, stacks)).CentredAt(198, 560);
    }
}
