/*
 * Keeps the push token in GlobalVariables and Preferences and passes tokens and messages on
 * through its own events. On start it restores the saved token, then subscribes to the platform's
 * messages if notifications are permitted. Otherwise nothing arrives until RegisterEvents is
 * called from elsewhere.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stores the device's push token and forwards incoming push messages.</summary>
public sealed class PushMessagingController : Component
{
    const string TokenKey = "FCM_TOKEN";

    bool isRegistered;

    public static PushMessagingController? Instance => The<PushMessagingController>();

    /// <summary>Raised after a new token has been stored.</summary>
    public event Action<string>? OnPushTokenReceived;

    public event Action<PushMessage>? OnPushMessageReceived;

    public void RegisterEvents()
    {
        // Repeated calls must not subscribe twice, or each message would be forwarded twice.
        if (isRegistered)
            return;

        isRegistered = true;
        CloudInit.Instance?.InitializeCloud();
        IPushMessages.Current.TokenReceived += OnTokenReceived;
        IPushMessages.Current.MessageReceived += OnMessageReceived;
    }

    protected override void WhenStarted()
    {
        if (Preferences.Has(TokenKey))
            GlobalVariables.PushMessagingToken = Preferences.GetText(TokenKey);

        if (INotifications.Current.IsPermitted)
            RegisterEvents();
    }

    protected override void WhenDestroyed()
    {
        // Unsubscribes only what was subscribed; otherwise the message source would keep this
        // component reachable and go on calling it.
        if (!isRegistered)
            return;

        IPushMessages.Current.TokenReceived -= OnTokenReceived;
        IPushMessages.Current.MessageReceived -= OnMessageReceived;
    }

    void OnTokenReceived(string token)
    {
        // Both copies are updated before the event, so its handlers already read the new token.
        GlobalVariables.PushMessagingToken = token;
        Preferences.SetText(TokenKey, token);
        OnPushTokenReceived?.Invoke(token);
    }

    void OnMessageReceived(PushMessage message)
    {
        Log.Info($"A message arrived from {message.From}: {message.Title}");
        OnPushMessageReceived?.Invoke(message);
    }
}
