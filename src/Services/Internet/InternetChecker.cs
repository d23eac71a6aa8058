using System.Net;

namespace Quenmarsh.Core.Internet;

/// <summary>Tells whether the internet can be reached, by asking places that exist for this question.</summary>
public static class InternetChecker
{
    static readonly string[] testUrls =
        ["https://www.gstatic.com/generate_204", "https://cp.cloudflare.com/generate_204", "https://www.msftconnecttest.com/connecttest.txt"];

    /// <param name="network">The system's own unless given.</param>
    public static async Task<bool> HasInternet(HttpMessageHandler? network = null)
    {
        // A redirect comes from the login page of a hotel, not from the internet.
        using var web = new Web(network ?? new HttpClientHandler { AllowAutoRedirect = false });
        foreach (var url in testUrls)
        {
            using var answer = await web.Ask(url);
            if (answer?.StatusCode is HttpStatusCode.OK or HttpStatusCode.NoContent)
                return true;
        }

        return false;
    }
}
