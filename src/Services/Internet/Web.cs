/*
 * Wraps a handler for single GET requests in which a timeout or network error comes back as null,
 * so callers can simply try their next address.
 */
namespace Quenmarsh.Core.Internet;

/// <summary>Sends GET requests with a short timeout.</summary>
sealed class Web(HttpMessageHandler network) : IDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Disposing it also disposes the handler that was passed in.
    /// </summary>
    readonly HttpMessageInvoker client = new(network);

    /// <returns>Null on a timeout or network error.</returns>
    public async Task<HttpResponseMessage?> Get(string url)
    {
        using var cancellation = new CancellationTokenSource(timeout, Time.Provider);
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, url);
            // The caller disposes the response. An error status such as 404 is returned as well,
            // not turned into null.
            return await client.SendAsync(request, cancellation.Token);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            return null;
        }
    }

    public void Dispose() => client.Dispose();
}
