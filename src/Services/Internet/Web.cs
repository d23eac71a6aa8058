namespace Quenmarsh.Core.Internet;

/// <summary>Asks one address after another, each for a short while.</summary>
sealed class Web(HttpMessageHandler network) : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    readonly HttpMessageInvoker client = new(network);

    /// <returns>Null when nothing came back.</returns>
    public async Task<HttpResponseMessage?> Ask(string url)
    {
        using var limit = new CancellationTokenSource(patience, Time.Provider);
        try
        {
            using var question = new HttpRequestMessage(HttpMethod.Get, url);
            return await client.SendAsync(question, limit.Token);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            return null;
        }
    }

    public void Dispose() => client.Dispose();
}
