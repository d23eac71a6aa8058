namespace Quenmarsh.Core.Internet;

/// <summary>Reads the current time from the Date header of large web sites, independent of the device's clock.</summary>
public static class InternetTime
{
    static readonly string[] timeUrls = ["https://www.wikipedia.org", "https://www.cloudflare.com", "https://www.w3.org"];

    /// <returns>The time in UTC, or null if no site answers.</returns>
    /// <param name="network">The HTTP handler; the system's by default.</param>
    public static async Task<DateTime?> GetCurrentTime(HttpMessageHandler? network = null)
    {
        using var web = new Web(network ?? new HttpClientHandler());
        foreach (var url in timeUrls)
        {
            using var response = await web.Get(url);
            if (response?.Headers.Date is { } date)
                return date.UtcDateTime;
        }

        return null;
    }
}
