/*
 * Shows the page that offers a new season and leads on to the track. BuildLook makes the picture
 * once, and OnOpened marks the season as offered and fills in the texts that depend on it. The
 * start button runs AcceptOffer, which accepts the season, opens the track directly or after the
 * rules, and closes this page. Back and the close button only close it, without accepting.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>Offers a new season. Closing it leaves the offer open.</summary>
public sealed class SeasonPassOfferCanvas : SeasonPassPage, IBackPressed
{
    /// <summary>
    /// Built without text, because the number of steps is asked for on each opening.
    /// </summary>
    Label sentence = null!;

    public static SeasonPassOfferCanvas? Instance => The<SeasonPassOfferCanvas>();

    /// <summary>The first time, the rules come before the track.</summary>
    public void AcceptOffer()
    {
        // Accepted before another page is asked for, so the track and the rules open on a season
        // that has been accepted.
        SeasonPassOfferController.Accept();
        // Both ways ask for the intro run over the track; in the second, it waits until the rules
        // call back.
        if (SeasonPassController.Season.IntroShowed)
            SeasonPassUiController.Instance!.ShowMain(animateIntro: true);
        else
            SeasonPassRules.Show(static () => SeasonPassUiController.Instance!.ShowMain(animateIntro: true));

        // Closes this page in both cases, without waiting for the rules to be read.
        OnClickCloseButton();
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void BuildLook()
    {
        AddTreasury(TreasuryView.Offer);
        Kit.Picture(Object, new ChestArt(290, ChestTier.Royal, Open: true)).CentredAt(164, 880);
        AddDragon(Object, Middle, 628, 1.42f, DragonPose.HugsKey);
        Kit.Picture(Object, new CardPackArt(176, Palette.Pink)).CentredAt(236, 1060);
        Kit.Picture(Object, new EndlessHeartArt(160)).CentredAt(862, 1064);
        AddSparks((214, 420, 30), (330, 470, 16), (870, 470, 34), (770, 430, 18), (80, 700, 22), (1006, 690, 24), (700, 960, 22));
        AddLettering(static () => SeasonPassManager.SeasonName);
        Countdown.On(Kit.TimeChip(Object, color: TreasuryColors.Night, height: 54).CentredAt(Middle, 280), SeasonPassTimeController.GetRemainingTime);
        Kit.CloseButton(Object).At(968, 36).Clicked = OnClickCloseButton;

        var sheet = Kit.Picture(Object, new SheetArt(1000, 640)).At(40, 1210).Object;
        // Rises 56 above the sheet's edge. With 150 left on either side, its 700 are centred on
        // the sheet's 1000.
        Kit.Ribbon(sheet, Texts.Get("SeasonPass_NewSeason"), TreasuryColors.Violet, 700, 116).At(150, -56).Title.Case = LetterCase.Upper;
        sentence = Kit.Sentence(sheet, size: 46).At(500, 116, 900);
        sentence.Wraps = false;
        AddWay(sheet, 266);
        Kit.Button(sheet, Texts.Get("SeasonPass_Start"), width: 600, height: 160, textSize: 88).At(200, 416).Clicked = AcceptOffer;
    }

    protected override void OnOpened()
    {
        // Marked on opening, not on accepting, so a player who just closes the page has been
        // offered the season too.
        SeasonPassOfferController.MarkOffered();
        // Reads 0 steps when there is no reward set, but the controller itself must exist.
        sentence.Text = Texts.Get("SeasonPass_StartFormat", SeasonPassController.Instance!.RewardSet?.Steps.Count ?? 0);
        // The base fills in the lettering with the season's name.
        base.OnOpened();
    }

    /// <summary>From the first key to the last chest.</summary>
    static void AddWay(SceneObject sheet, float y)
    {
        // The line runs from x 110 to 890, and the key is centred on its start.
        Kit.Picture(sheet, new ChipArt(22, Palette.Track)).At(110, y - 9, 780, 22);
        SeasonPassVisualBinder.Add(sheet, static theme => new SeasonKeyArt(180, theme)).CentredAt(110, y).Object.Transform.Angles = new Vector3(0, 0, 18);
        ReadOnlySpan<Sign> gifts = [Icon.Coin, Sign.Cards(Palette.Green), Icon.Hammer, new Sign(static (length, _) => new EndlessHeartArt(length))];
        for (var i = 0; i < gifts.Length; i++)
        {
            // Tiles of 124 every 140 leave gaps of 16: they start at 190, 330, 470 and 610, and
            // the last ends at 734. A fifth would reach from 750 to 874 and run into the chest at
            // 848. Taking 62 off y centres them on the line.
            var tile = Kit.Picture(sheet, new TileArt(124, 124, TileArt.Lilac)).At(190 + 140 * i, y - 62);
            Kit.Picture(tile, gifts[i].At(92, SKColors.White)).CentredAt(62, 58);
        }

        // Added before the chest, so that it shines from behind it.
        Kit.Glow(sheet, 130, Palette.Gold.Fade(0.8f)).CentredAt(848, y - 8);
        Kit.Picture(sheet, new ChestArt(168, ChestTier.Royal)).CentredAt(848, y - 12);
    }
}
