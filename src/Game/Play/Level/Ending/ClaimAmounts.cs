/*
 * Fills a claim button with its caption and amounts. Add hangs the component on the button's face
 * and passes in the size, colour and ad flag that BuildLook needs for its layout. The caption can
 * be set only after that, because it lives in a label that BuildLook creates. Show then writes the
 * amounts and can be called again for another multiplier.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The face of a claim button: its text above the gold, and the piggy bank's share, that it pays.</summary>
public sealed class ClaimAmounts : Component
{
    const float TextY = 44;
    const float AmountsY = 96;
    const float IconLength = 42;
    const float AmountSize = 40;

    /// <summary>The ad badge and its margins.</summary>
    const float BadgeWidth = 106;

    Label title = null!;
    SceneObject row = null!;
    Label gold = null!;
    Picture piggyIcon = null!;
    Label piggy = null!;
    Vector2 size;
    SKColor color = Palette.Green;
    bool isForAd;

    public Phrase Text
    {
        get => title.Text;
        set => title.Text = value;
    }

    public static ClaimAmounts Add(CandyButton button, Phrase text, bool isForAd = false)
    {
        var face = button.Face.AddChild("Claim").Add<ClaimAmounts>(face => (face.size, face.color, face.isForAd) = (button.Object.Transform.Size, button.Color, isForAd));
        face.Text = text;
        return face;
    }

    public void Show(int reward, int multiplier)
    {
        gold.Text = Kit.Amount(reward * multiplier);
        // The share counts as 0 while the piggy bank is inactive or full, which hides its icon and
        // number below. With 30 pending and a multiplier of 2 it reads 60.
        var share = GlobalVariables.RemoteConfigRecord.PiggyBankActive && !GetSetPlayerDataValues.IsPiggyBankFull() ? GlobalVariables.GameData.PiggyBankBorrowedMoney : 0;
        piggy.Text = Kit.Amount(share * multiplier);
        piggyIcon.Object.SetActive(share > 0);
        piggy.Object.SetActive(share > 0);
    }

    protected override void BuildLook()
    {
        Object.At(0, 0, size.X, size.Y);
        var left = isForAd ? BadgeWidth : 0;
        // Centres the texts in the space beside the badge: at a width of 520 with an ad, (520 +
        // 106) / 2 = 313.
        var middle = (size.X + left) / 2;
        if (isForAd)
            Kit.AdBadge(Object).CentredAt(BadgeWidth / 2 + 8, 0.46f * size.Y);

        title = Kit.Title(Object, size: 56, on: color).At(middle, TextY, size.X - left - 40);
        row = Kit.Row(Object, spacing: 8);
        row.CentredAt(middle, AmountsY);
        Kit.Picture(row, new IconArt(Icon.Coin, IconLength));
        gold = Kit.Number(row, size: AmountSize);
        piggyIcon = Kit.Picture(row, PiggyBankArt.Sign.At(IconLength, color));
        piggy = Kit.Number(row, size: AmountSize);
    }
}
