/*
 * Asks for confirmation before a heart is spent, and sets its picture and sentence on activation
 * and again when endless hearts run out.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Giving up costs a heart.</summary>
public partial class RestartAreYouSureSectionUI : PanelSection
{
    public override Phrase Title => Texts.Get("Restart_AreYouSure");

    public override SKColor Color => Palette.Red;

    /// <summary>Skipped with endless hearts if an event warning was already shown.</summary>
    public override bool CanShow =>
        HeartController.Instance is { HasOwnHeart: true } hearts && !(Panel.HasShownLiveOpsPanel && hearts.isEndlessHeartActive);

    protected override void WhenActive()
    {
        this.Listen(EventTypes.HEART_ENDLESS_END, ShowWarning);
        ShowWarning();
    }

    void ShowWarning()
    {
        HandleTexts(null);
        // Only the restart dialog reports the impression, and only while hearts are not endless.
        // If they run out on the open page, it is reported then.
        if (Panel is RestartUIController && HeartController.Instance is not { isEndlessHeartActive: true })
            MonetizationUITracking.RaiseImpression(nameof(ItemName.heart), "restart_are_you_sure");
    }
}
