/*
 * Builds an offer popup from its definition: a row of packs, a sentence, a row of buy buttons and,
 * for a timed offer, a countdown. BuildLook works out the width of a pack, AddPacks arranges the
 * rewards that LinesOf has split into lines, and AddHero makes each picture. The heroes and
 * buyButtons arrays follow the order of Offer.Packs.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class OfferPopup
{
    const float PackGap = 20;
    const float TileGap = 22;
    const float LineGap = 28;
    const float TileWidth = 180;
    const float MaxButtonWidth = 520;
    const float MaxGoldSize = 84;

    readonly List<SceneObject> illustrations = [];
    Picture[] heroes;
    IAPUIItem[] buyButtons;

    /// <summary>The background of the first pack's picture.</summary>
    protected Picture Hero => heroes[0];

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get(Offer.TitleKey), Offer.Ribbon);
        popup.Title.Case = LetterCase.Upper;
        // One pack gets 832 / 1 - 20 = 812. Two get 832 / 2 - 20 = 396 each, which fill 812 again
        // with the gap.
        var width = (OfferPack.Width + PackGap) / Offer.Packs.Length - PackGap;
        AddPacks(Kit.Row(popup.Content, PackGap), width);
        Kit.Sentence(popup.Content, Texts.Get(Offer.TextKey), 40);
        var buttons = Kit.Row(popup.Content, PackGap);
        buyButtons = Array.ConvertAll(Offer.Packs, pack => IAPUIItem.Add(buttons, pack.Product, Math.Min(MaxButtonWidth, width), 142));
        // Hero is set by AddPacks, so this must come later. Whether there is a countdown is
        // decided once, here.
        if (TimeLeft is not null)
            Countdown.On(Kit.TimeChip(Hero, color: Palette.Pill, height: 60).At(24, 24), () => TimeLeft ?? TimeSpan.Zero);
    }

    /// <summary>Each pack is a picture above tiles. The pictures fill what the tiles leave, so that packs side by side are equally high.</summary>
    void AddPacks(SceneObject row, float width)
    {
        var contents = Array.ConvertAll(Offer.Packs, static pack => new ProductContents(pack.Product));
        // The last tile needs no gap, so one gap is added before dividing: 834 / 202 gives 4 tiles
        // for a width of 812, and 418 / 202 gives 2 for 396.
        var lines = Array.ConvertAll(contents, pack => LinesOf(pack, (int)((width + TileGap) / (TileWidth + TileGap))));
        var mostLines = lines.Max(static pack => pack.Count);
        heroes = new Picture[contents.Length];
        foreach (var (i, pack) in Offer.Packs.Index())
        {
            var column = Kit.Column(row, LineGap);
            // A pack with one line fewer than the longest gets a picture higher by one tile and
            // one LineGap.
            var height = OfferPack.Height + (mostLines - lines[i].Count) * (Kit.RewardTileHeight(TileWidth) + LineGap);
            heroes[i] = AddHero(column, pack, contents[i].Gold, width, height);
            foreach (var line in lines[i])
            {
                var tiles = Kit.Row(column, TileGap);
                foreach (var reward in line)
                    ProductRewardTiles.AddTile(tiles, reward, TileWidth);
            }
        }
    }

    /// <summary>The tiles in even lines. A product without gold is shown by its picture alone.</summary>
    static List<IAPRewardDisplayData[]> LinesOf(ProductContents pack, int maxLength)
    {
        // Stopping at no extras also avoids a division by zero below, where lines would be 0.
        if (pack.Gold == 0 || pack.Extras.Count == 0)
            return [];

        // Both divisions round up. Five extras with at most 4 in a line need 2 lines of up to 3,
        // so they are split 3 and 2 instead of 4 and 1.
        var lines = (pack.Extras.Count + maxLength - 1) / maxLength;
        return [.. pack.Extras.Chunk((pack.Extras.Count + lines - 1) / lines)];
    }

    Picture AddHero(SceneObject column, OfferPack pack, int gold, float width, float height)
    {
        var hero = Kit.Picture(column, new SunburstArt(width, height, pack.Color));
        var illustration = hero.Object.AddChild("Illustration");
        illustration.Transform.Fill();
        // The child fills the picture first, so that the drawings are added to an object of the
        // picture's size.
        pack.Illustrate(illustration);
        illustrations.Add(illustration);
        Particles.Add(hero, Effects.Twinkling).PlaysWhenShown = true;
        if (gold > 0)
        {
            // The size is capped at 84 for a width of 812 and shrinks to 66 for 396.
            ProductRewardTiles.AddGold(hero, Kit.Amount(gold), Math.Min(MaxGoldSize, width / 6), pack.Color)
                .CentredAt(width / 2, height - 62);
        }

        return hero;
    }
}
