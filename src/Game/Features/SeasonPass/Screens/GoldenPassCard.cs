/*
 * Builds a themed card as a child of a page and fills it on demand. BuildLook makes the fixed
 * slots once, and Refresh then writes the theme's name, the gains and the key progress into them.
 * The card as a whole and its button both lead a tap to Clicked.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass on other pages: what it brings there, the player's keys, and the way to its page.</summary>
sealed class GoldenPassCard : Component
{
    const float BarWidth = 220;
    const int Gains = 3;

    readonly List<(Picture Sign, Label Words)> gains = [];
    Label title = null!;
    ProgressBar bar = null!;
    SceneObject keys = null!;

    /// <summary>A tap on the card or its button.</summary>
    public Action? Clicked { get; set; }

    public static GoldenPassCard Add(SceneObject parent)
    {
        var card = parent.AddChild("Golden pass");
        card.Transform.Size = new Vector2(GoldenPassCardArt.Width, GoldenPassCardArt.Height);
        return card.Add<GoldenPassCard>();
    }

    /// <summary>Shows three gains, and how far the current step is.</summary>
    public void Refresh(params ReadOnlySpan<(Art Sign, Phrase Words)> shown)
    {
        title.Text = SeasonPassManager.ThemeName;
        // There are three slots, so the caller may pass at most three gains. With fewer, the
        // remaining slots keep what they showed before.
        for (var i = 0; i < shown.Length; i++)
        {
            gains[i].Sign.Art = shown[i].Sign;
            // The new art can differ in size from the one before it, so the object takes the
            // preferred size before it is centred.
            gains[i].Sign.Object.Transform.Size = gains[i].Sign.PreferredSize;
            gains[i].Sign.CentredAt(97, 46);
            gains[i].Words.Text = shown[i].Words;
        }

        // Without a current step the keys disappear, and the bar keeps its old values unseen until
        // there is progress again.
        if (SeasonPassStripProgress.Current is not { } progress)
        {
            keys.SetActive(false);
            return;
        }

        keys.SetActive(true);
        bar.Share = progress.Share;
        bar.Text = progress.Text;
    }

    protected override void BuildLook()
    {
        var background = SeasonPassVisualBinder.Add(Object, static theme => new GoldenPassCardArt(theme)).At(0, 0);
        background.CatchesTouches = true;
        // Clicked is read at the tap, so it may be set after Add or stay null.
        Object.Add<Button>(button => button.Clicked = () => Clicked?.Invoke());
        title = Kit.Number(Object, size: 66).At(664, 52, 600);
        (title.Case, title.Style) = (LetterCase.Upper, TreasuryColors.Golden(66, TreasuryColors.Night));
        for (var i = 0; i < Gains; i++)
        {
            // The tiles are 194 wide and start 206 apart, at 360, 566 and 772, which leaves gaps
            // of 12.
            var tile = Kit.Picture(Object, new TileArt(194, 126, TileArt.Gold)).At(360 + 206 * i, 96);
            // The DoneArt only holds the place until Refresh sets the real sign.
            gains.Add((Kit.Picture(tile, new DoneArt(66)), Kit.Number(tile, size: 38, on: Palette.Ink).At(97, 100, 164)));
        }

        new LabelGroup().Add([.. gains.Select(static gain => gain.Words)]);

        // The bar and the key hang under this one object, so Refresh can show or hide them
        // together.
        keys = Object.AddChild("Keys");
        keys.Transform.Fill();
        bar = Kit.BackdropBar(keys, BarWidth, Palette.Orange, height: 56).At(384, 268);
        SeasonPassVisualBinder.Add(keys, static theme => new SeasonKeyArt(116, theme)).CentredAt(380, 292).Object.Transform.Angles = new Vector3(0, 0, 20);
        Kit.Button(Object, Texts.Get("SeasonPass_Activate"), width: 350, height: 98, textSize: 56).At(624, 248).Clicked = () => Clicked?.Invoke();
    }
}
