/*
 * Puts the game into two states for the gallery: the wheel waiting for an ad spin, and a free spin
 * under way.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The spin wheel in the gallery.</summary>
public sealed class SpinExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("spin-wheel", new PreparedSave(14), static () =>
        {
            // Set before the screen opens, because WhenActive picks the button from it.
            SpinController.Instance!.SetHasDailyFreeSpin(false);
            SpinController.Cap!.ClaimReward();
            SpinUI.Instance!.ChangeActivation(true);
        }),
        Exhibit.InGame("spin-prize", new PreparedSave(14), static () =>
        {
            SpinUI.Instance!.ChangeActivation(true);
            SpinUI.Instance.OnClickFreeSpinButton();
        }),
    ];
}
