/*
 * Shows two amounts as tiles with an arrow between them; owners can hide the whole Row, and After
 * also serves as the starting point of the coin animation.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Migration;

/// <summary>The player's gold before and after a conversion, side by side.</summary>
sealed class MoneyComparison
{
    const float TileWidth = 270;

    readonly RewardTile before;

    public MoneyComparison(SceneObject parent)
    {
        Row = Kit.Row(parent, 20);
        before = Kit.RewardTile(Row, Icon.Coin, "", TileArt.Sky, TileWidth);
        Kit.Picture(Row, new GlyphArt(Glyph.Next, 100, Palette.SoftInk));
        After = Kit.RewardTile(Row, Icon.Coin, "", width: TileWidth);
    }

    public SceneObject Row { get; }

    public RewardTile After { get; }

    /// <summary>
    /// A fraction is rounded up, so 1250.2 shows as 1251. The long leaves room for an old balance
    /// beyond the int range.
    /// </summary>
    public void Show(float moneyBefore, int moneyAfter) => (before.Amount, After.Amount) = (Kit.Amount((long)MathF.Ceiling(moneyBefore)), Kit.Amount(moneyAfter));
}
