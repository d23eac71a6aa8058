using System.Net;

namespace Services;

/// <summary>Checks with one request whether the internet can be reached.</summary>
public static class ConnectivityProbe
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(5);

    /// <summary>Only status 204 counts: login pages of public networks answer 200 or redirect. The host may bring its own handler.</summary>
    public static async Task<bool> IsConnected(string url, CancellationToken cancellation)
    {
        var hostHandler = Runtime.Current.Host.Service<HttpMessageHandler>();
        using var client = new HttpMessageInvoker(hostHandler ?? new HttpClientHandler { AllowAutoRedirect = false }, disposeHandler: hostHandler is null);
        using var limit = new CancellationTokenSource(timeout, Time.Provider);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, cancellation);
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, url);
            request.Headers.TryAddWithoutValidation("Cache-Control", "no-cache, no-store");
            using var response = await client.SendAsync(request, either.Token);
            return response.StatusCode == HttpStatusCode.NoContent;
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or InvalidOperationException
            or UriFormatException or NotSupportedException)
        {
            return false;
        }
    }
}
