using System.Net;

namespace Quenmarsh.Core.Internet;

/// <summary>Checks internet access by requesting connectivity-test URLs.</summary>
public static class InternetChecker
{
    static readonly string[] testUrls =
        ["https://www.gstatic.com/generate_204", "https://cp.cloudflare.com/generate_204", "https://www.msftconnecttest.com/connecttest.txt"];

    /// <param name="network">The HTTP handler; the system's by default.</param>
    public static async Task<bool> HasInternet(HttpMessageHandler? network = null)
    {
        // A redirect means a captive portal, not internet access.
        using var web = new Web(network ?? new HttpClientHandler { AllowAutoRedirect = false });
        foreach (var url in testUrls)
        {
            using var response = await web.Get(url);
            if (response?.StatusCode is HttpStatusCode.OK or HttpStatusCode.NoContent)
                return true;
        }

        return false;
    }
}
