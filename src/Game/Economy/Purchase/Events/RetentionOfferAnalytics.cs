namespace Quenmarsh.Vellacor.Endless;

/// <summary>Adds an offer's time window to an analytics event.</summary>
public static class RetentionOfferAnalytics
{
    public static void AddVrelWindow(EventData parameters, string? window)
    {
        if (!string.IsNullOrEmpty(window))
            parameters["OfferWindow"] = window;
    }
}
