namespace Quenmarsh.Core.Internet;

/// <summary>The time as large web sites tell it, whatever the device's clock says.</summary>
public static class InternetTime
{
    static readonly string[] timeUrls = ["https://www.wikipedia.org", "https://www.cloudflare.com", "https://www.w3.org"];

    /// <returns>In UTC; null when nobody answers.</returns>
    /// <param name="network">The system's own unless given.</param>
    public static async Task<DateTime?> GetCurrentTime(HttpMessageHandler? network = null)
    {
        using var web = new Web(network ?? new HttpClientHandler());
        foreach (var url in timeUrls)
        {
            using var answer = await web.Ask(url);
            if (answer?.Headers.Date is { } date)
                return date.UtcDateTime;
        }

        return null;
    }
}
