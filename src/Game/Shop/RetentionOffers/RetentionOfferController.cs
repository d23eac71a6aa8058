namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opens the retention offers and reports them. They are in no calendar: only the developer panel opens them.</summary>
public sealed class RetentionOfferController : Component
{
    readonly Dictionary<OfferDefinition, SceneObject> panels = [];
    Sequence? sending;

    public static RetentionOfferController? Instance => The<RetentionOfferController>();

    static bool IsTutorialOver =>
        ShopOfferController.IsTutorialOver && TutorialController.Instance is not ({ IsSectionChanging: true } or { IsHomePageTutorialActive: true });

    static List<RetentionOfferReport>? PendingReports => GlobalVariables.GameData?.RetentionOffers?.PendingReports;

    public static void Install(Scene scene)
    {
        var controller = scene.Add<RetentionOfferController>();
        foreach (var (_, offer) in RetentionOfferPages.All)
            controller.panels[offer] = scene.Popups.AddHidden<RetentionOfferPopup>(popup => popup.Shown = offer);

        RetentionOffersDebugPanel.Install(scene);
    }

    /// <returns>False during a tutorial, and if a pack is owned that can be bought only once.</returns>
    public bool TryOpen(OfferDefinition offer)
    {
        if (!IsTutorialOver || !RetentionOfferPages.IsOnSale(offer))
            return false;

        panels[offer].Get<RetentionOfferPopup>()!.ShowNow(OfferPriorities.HotDealClickOfferPriority);
        return true;
    }

    internal void ReportShown(OfferDefinition offer)
    {
        foreach (var pack in offer.Packs)
            Report("Shown", pack.Product, offer);
    }

    protected override void WhenActive() => this.Listen<IAPPurchaseEventParameters>(IAPResultType.PURCHASE_SUCCEED, ReportBought);

    /// <summary>Sends what the last session has left.</summary>
    protected override void WhenStarted() => SendReports();

    /// <summary>Also for an order that was paid in an earlier session.</summary>
    void ReportBought(IAPPurchaseEventParameters purchase)
    {
        if (panels.Keys.FirstOrDefault(offer => offer.Sells(purchase.IAPProductType)) is { } offer)
            Report("Bought", purchase.IAPProductType, offer);
    }

    void Report(string type, IAPProductType product, OfferDefinition offer)
    {
        var save = GlobalVariables.GameData.RetentionOffers ??= new();
        (save.PendingReports ??= []).Add(new() { Type = type, Content = $"{RetentionOfferPages.ContentOf(product)}", Window = offer.Window });
        SendReports();
    }

    void SendReports()
    {
        if (PendingReports is { Count: > 0 } && sending is not { IsRunning: true })
            sending = StartSequence(SendWhenReady());
    }

    /// <summary>A report that telemetry refuses waits in the save for the next one.</summary>
    static IEnumerator<Wait> SendWhenReady()
    {
        yield return Wait.Until(static () => EventManager.Instance is { CanDispatchRetentionOfferAnalytics: true });
        while (PendingReports is [var report, ..] && EventManager.Instance!.TryDispatchRetentionOfferAnalytics(ParametersOf(report)))
            PendingReports.RemoveAt(0);
    }

    static EventData ParametersOf(RetentionOfferReport report)
    {
        var parameters = new EventData { ["Type"] = report.Type, ["Content"] = report.Content };
        RetentionOfferAnalytics.AddVrelWindow(parameters, report.Window);
        return parameters;
    }
}
