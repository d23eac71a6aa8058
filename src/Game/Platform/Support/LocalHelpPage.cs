/*
 * Shows a popup of illustrated help steps whenever the local support desk raises HelpRequested,
 * and gives the popup the desk's Close as its callback.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the local support desk's help page.</summary>
public sealed class LocalHelpPage : Component
{
    /// <summary>
    /// Null when another kind of desk is current, in which case nothing is subscribed and Show is
    /// not reached.
    /// </summary>
    static LocalSupportDesk? Desk => ISupportDesk.Current as LocalSupportDesk;

    protected override void WhenActive() => Desk?.HelpRequested += Show;

    protected override void WhenInactive() => Desk?.HelpRequested -= Show;

    static void Show()
    {
        InfoStep[] steps =
        [
            new(Icon.PointingFinger, Texts.Get("Support_HelpMove")),
            new(new Sign(static (length, _) => new CoinFanArt(3, 3, 3, length) { Sparkles = true }), Texts.Get("Support_HelpMerge")),
            new(Icon.Hammer, Texts.Get("Support_HelpStuck")),
            new(Icon.FloppyDisk, Texts.Get("Support_HelpSave")),
        ];
        InfoPopup.Instance?.Show(Texts.Get("Support_Title"), Palette.Blue, steps, Desk!.Close);
    }
}
