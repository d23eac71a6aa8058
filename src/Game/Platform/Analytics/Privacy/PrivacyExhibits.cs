/*
 * Offers the privacy page as an exhibit, opened through GetGDPR like the settings button.
 */
namespace Quenmarsh.Vellacor.Endless;

public sealed class PrivacyExhibits : IExhibits
{
    public IEnumerable<Exhibit> All => [Exhibit.InGame("privacy-page", new PreparedSave(5), static () => GDPRController.Instance?.GetGDPR())];
}
