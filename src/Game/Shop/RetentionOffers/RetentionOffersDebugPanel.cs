/*
 * Lists a button for each retention offer below a line of those already bought; a button asks
 * RetentionOfferController to open its offer.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer panel's page that opens each retention offer.</summary>
public static class RetentionOffersDebugPanel
{
    public static void Install(Scene scene)
    {
        var section = scene.DebugSection("Retention offers").Info(static () => $"Bought: {string.Join(", ", RetentionOfferPages.Bought)}");
        foreach (var (name, offer) in RetentionOfferPages.All)
            section.Button(name, () => Open(name, offer));
    }

    static void Open(string name, OfferDefinition offer)
    {
        // A missing controller yields null, which isn't true either, so that case is logged too.
        if (RetentionOfferController.Instance?.TryOpen(offer) != true)
            DeveloperLog.Skipped($"{name} is not offered: it is bought already, or a tutorial is running.");
    }
}
