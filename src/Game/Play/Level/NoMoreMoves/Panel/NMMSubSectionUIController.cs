/*
 * Gives the first section its title, its colour and a hint about the coins missing for a play-on.
 * Each activation plays the sound, starts the coin flights and listens for money changes. ShowHint
 * serves both that event and the first display.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The first section: no move is left, but a shuffle would help.</summary>
public sealed partial class NMMSubSectionUIController : PanelSection, INmmUISection
{
    public NMMSections Section => NMMSections.NMM;

    public string MonetizationLocation => "nmm_main";

    public override Phrase Title => Texts.Get("NoMoreMoves_Title");

    /// <summary>The colour of the level's difficulty.</summary>
    public override SKColor Color
    {
        get
        {
            var type = DDA_LevelDifficultyType.Normal;
            // Without a controller the call is skipped and type stays Normal.
            DDAController.Instance?.TryGetCurrentLevelDifficultyType(out type);
            return type.Color();
        }
    }

    protected override void WhenActive()
    {
        AudioEnum.NMM.Raise();
        StartFlights();
        this.Listen(EventTypes.MONEY_AMOUNT_CHANGED, ShowHint);
        ShowHint(null);
    }

    void ShowHint(object? parameter)
    {
        // Null if either manager is absent, and null > 0 is false, so the shuffle text appears. A
        // price of 900 with 650 coins gives 250 missing; with 900 coins it gives 0 and again the
        // shuffle text.
        var missing = NoMoreMovesController.Instance?.PlayOnPrice - MoneyManager.Instance?.GetCurrentMoneyAmount();
        hint.Text = missing > 0 ? Texts.Get("NoMoreMoves_NeedsCoinsFormat", missing) : Texts.Get("NoMoreMoves_ShuffleHelps");
    }
}
