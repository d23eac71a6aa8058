/*
 * Fills a warning card with the progress that winning the current level would bring. BuildLook
 * lays the card out once, and WhenActive fills it again from SeasonPassStripProgress.Current on
 * each activation. A progress without a step stands for the bonus bank: the chest becomes a vault,
 * the coin disappears and the sentence names the gold instead.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>Tells the player that winning this level reaches the next step of the pass, or fills the bonus bank.</summary>
public sealed class SeasonPassWarning : WarningContent
{
    const float CardHeight = 430;
    const float BarWidth = 290;

    Picture prize = null!;
    ProgressBar bar = null!;
    Picture coin = null!;
    Label step = null!;
    Label sentence = null!;

    /// <summary>
    /// Without a controller the comparison is null == true, which is false, so the warning stays
    /// away.
    /// </summary>
    public override bool CanShow => SeasonPassController.Instance?.WouldLevelCompleteAdvanceStep() == true;

    public override SKColor Color => TreasuryColors.Violet;

    protected override void BuildLook()
    {
        var card = SeasonPassVisualBinder.Add(Object, static theme => new TreasuryCardArt(Width, CardHeight, theme)).At(0, 0);
        prize = Kit.Picture(card, new ChestArt(250, ChestTier.Royal)).CentredAt(604, 162);
        bar = Kit.BackdropBar(card, BarWidth, Palette.Orange, height: 72).At(444, 326);
        coin = Kit.Picture(card, new SeasonStepCoinArt(48, Palette.Orange)).CentredAt(742, 360);
        step = Kit.Number(coin, size: 44, on: Palette.Orange.Dark(0.6f)).At(48, 48, 84);
        // Takes the height left below the card, starting at 446.
        sentence = Kit.Sentence(Object, size: 44).At(0, CardHeight + 16, Width, Height - CardHeight - 16);
    }

    protected override void WhenActive()
    {
        // Without progress the card keeps its earlier content and the title is not punched.
        if (SeasonPassStripProgress.Current is not { } progress)
            return;

        prize.Art = progress.Step is null ? new VaultArt(230) : new ChestArt(250, ChestTier.Royal);
        coin.Object.SetActive(progress.Step is not null);
        // A missing step gives an empty text, which nobody sees because the coin is hidden then.
        step.Text = $"{progress.Step}";
        bar.Share = progress.Share;
        bar.Text = progress.Text;
        sentence.Text = progress.Step is { } next
            ? Texts.Get("SeasonPass_WarningStepFormat", next)
            : Texts.Get("SeasonPass_WarningBankFormat", Kit.Amount(progress.Gift));
        PunchRestartTitle();
    }
}
