/*
 * Supplies two gallery entries, each with a prepared save and a function that opens its screen.
 * The privacy notice is created directly, so PrivacyPolicyUpdateManager's conditions don't apply
 * to it.
 */
using VrelStudios;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The privacy notice and the help page in the gallery.</summary>
public sealed class PublisherExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("privacy-notice", new PreparedSave(5), static () =>
            Canvas.Add("Privacy notice", CanvasLayers.Notices).Object.Add<PrivacyPolicyUpdateUI>().Initialize(new() { Url = "https://example.com" }, "EN")),
        Exhibit.InGame("help", new PreparedSave(5), static () => SupportDeskManager.Instance!.ShowFAQs()),
    ];
}
