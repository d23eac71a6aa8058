using System.Text;
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A developer tool that sends one push message to a device token. The server key would let anyone message every player, so it isn't
/// shipped: address and key come from a file in the developer's data folder, and without them nothing is sent.
/// </summary>
public sealed class PushNotificationSender : Component
{
    public const string SettingsFileName = "push-sender.json";

    const int DefaultDelaySeconds = 5;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    public static PushNotificationSender? Instance => The<PushNotificationSender>();

    /// <summary>The HTTP handler; the system's by default.</summary>
    public HttpMessageHandler? Network { get; set; }

    /// <summary>Starts the request and returns; its outcome is logged.</summary>
    /// <returns>False if the sender isn't set up.</returns>
    public bool SendNotification(string targetToken, string title, string body, int delaySeconds)
    {
        if (ReadSettings() is not { ServerKey: { Length: > 0 } key } settings
            || !Uri.TryCreate(settings.PushApiUrl, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps)
        {
            Log.Warning($"No push message was sent: {SettingsFileName} must give an https PushApiUrl and a ServerKey");
            return false;
        }

        var due = Time.UtcNow.AddSeconds(delaySeconds >= 1 ? delaySeconds : DefaultDelaySeconds);
        var message = new PushNotification { title = title, body = body, scheduleTime = Dates.Write(due, "yyyy-MM-dd'T'HH:mm:ss'Z'") };
        _ = Post(address, key, Json.Write(new PushPayload { data = message, to = targetToken }));
        return true;
    }

    static Settings? ReadSettings()
    {
        try
        {
            return Json.Read<Settings>(File.ReadAllText(Path.Combine(Runtime.Current.Host.DataFolder, SettingsFileName)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }

    async Task Post(Uri address, string serverKey, string json)
    {
        try
        {
            using var client = new HttpMessageInvoker(Network ?? new HttpClientHandler { AllowAutoRedirect = false }, disposeHandler: Network is null);
            using var cancellation = new CancellationTokenSource(timeout, Time.Provider);
            using var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new StringContent(json, Encoding.UTF8, "application/json") };
            request.Headers.TryAddWithoutValidation("Authorization", $"key={serverKey}");
            using var response = await client.SendAsync(request, cancellation.Token);
            response.EnsureSuccessStatusCode();
            Log.Info("FCM notification sent successfully");
        }
        catch (Exception error)
        {
            Log.Error($"FCM notification send error: {error.Message}");
        }
    }

    public sealed class Settings
    {
        public string? PushApiUrl;
        public string? ServerKey;
    }

    sealed class PushPayload
    {
        public PushNotification? data;
        public string? to;
        public string priority = "high";
    }

    sealed class PushNotification
    {
        public string? title;
        public string? body;
        public bool isScheduled = true;
        public string? scheduleTime;
    }
}
