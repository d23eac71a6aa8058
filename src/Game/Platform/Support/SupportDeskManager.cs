/*
 * Connects the game to the current support desk: it opens the help pages with the player's data
 * and turns the desk's events into an unread count. Count requests return nothing; the number
 * comes in through HandleSupportDeskEvent, which hands it after a short delay to SetUnreadCount,
 * and that notifies listeners such as SupportDeskBadge. ShowFAQs sets
 * GlobalVariables.IsSupportDeskActive, and the desk's closed event clears it. A separate polling
 * sequence fills in a missing user id from the attribution id.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opens the support desk with the player's details, and tracks the number of unread messages.</summary>
public sealed class SupportDeskManager : Component
{
    const string InstallDateKey = "SupportDeskInstallDate";
    const float BadgeDelaySeconds = 0.5f;
    const float MessageDelaySeconds = 2;
    const float IdPollSeconds = 0.1f;

    Sequence? waitingForId;

    public static SupportDeskManager? Instance => The<SupportDeskManager>();

    public event Action? UnreadCountChanged;

    public int UnreadCount { get; private set; }

    static ISupportDesk Desk => ISupportDesk.Current;

    public static string? FetchUserId() => GlobalVariables.GameData?.UserUniqueIdentifier;

    /// <summary>The price of all purchases if <paramref name="allTime"/> is set, plus that of the last <paramref name="day"/> days.</summary>
    public static float FetchLtv(bool allTime, int day)
    {
        var purchases = GlobalVariables.GameData?.IAPPlayerWithDateTimeDataList ?? [];
        // TotalDays is fractional, so with day 30 a purchase 29.9 days old counts and one exactly
        // 30 days old does not. With day 0 nothing is recent.
        var recent = purchases.Where(purchase => day > 0 && (Time.UtcNow - ToUtc(purchase.PurchaseDateTime)).TotalDays < day);
        // With purchases of 2 (10 days old) and 3 (45 days old), (true, 0) gives 5, (false, 30)
        // gives 2, and (true, 30) gives 7 because the recent one is added again.
        return (allTime ? purchases.Concat(recent) : recent).Sum(static purchase => purchase.price);
    }

    /// <summary>
    /// Numbers travel as text, so the invariant culture keeps the decimal point the same on every
    /// device: a total of 12.5 becomes "12.50", while the 30 and 60 day sums are rounded to whole
    /// numbers.
    /// </summary>
    public static Dictionary<string, Dictionary<string, string>> BuildCustomFields() => new()
    {
        ["player_ltv"] = Field("number", FetchLtv(allTime: true, 0).ToString("0.00", CultureInfo.InvariantCulture)),
        ["player_30d"] = Field("number", FetchLtv(allTime: false, 30).ToString("0", CultureInfo.InvariantCulture)),
        ["player_60d"] = Field("number", FetchLtv(allTime: false, 60).ToString("0", CultureInfo.InvariantCulture)),
        ["server_id"] = Field("number", ""),
        ["alliance_id"] = Field("number", ""),
        ["player_name"] = Field("singleline", $"player_{FetchUserId()}"),
        ["player_id"] = Field("singleline", FetchUserId() ?? ""),
        ["register_time"] = Field("singleline", Preferences.GetText(InstallDateKey)),
        ["vendor_id"] = Field("singleline", Runtime.Current.Host.Device.InstallationId),
    };

    public void ShowFAQs()
    {
        // A missing or blank id logs in with an empty dictionary instead of a blank userId.
        Desk.Login(FetchUserId() is { } id && !string.IsNullOrWhiteSpace(id) ? new Dictionary<string, string> { ["userId"] = id } : []);
        DebugLogs();
        Desk.ShowFAQs(new EventData { ["cifs"] = BuildCustomFields() });
        UpdateAppBadgeCount();
        GlobalVariables.IsSupportDeskActive = true;
    }

    public void UpdateAppBadgeCount() => Desk.RequestUnreadMessageCount(fromServer: false);

    public void UpdateAppBadgeCountFromServer() => Desk.RequestUnreadMessageCount(fromServer: true);

    public void TryToFetchUserID()
    {
        // Stops the earlier poll first, so that repeated calls leave a single sequence running.
        waitingForId?.Stop();
        waitingForId = StartSequence(GetAttributionId());
    }

    protected override void WhenCreated()
    {
        // Subscribed before Install and the first count request, so that an event raised during
        // either call is not missed.
        Desk.EventReceived += HandleSupportDeskEvent;
        Desk.Install(new EventData { ["enableInAppNotification"] = true });
        UpdateAppBadgeCountFromServer();
    }

    protected override void WhenActive() => UpdateAppBadgeCount();

    protected override void WhenStarted()
    {
        PushMessagingController.Instance?.OnPushTokenReceived += OnTokenReceived;
        PushMessagingController.Instance?.OnPushMessageReceived += OnMessageReceived;
        // Written only when absent, so later starts keep the first date, which BuildCustomFields
        // sends as register_time.
        if (!Preferences.Has(InstallDateKey))
            Preferences.SetText(InstallDateKey, Time.UtcNow.ToString("dd.MM.yyyy", CultureInfo.InvariantCulture));

        TryToFetchUserID();
        GlobalVariables.IsSupportDeskActive = false;
    }

    protected override void WhenInactive()
    {
        PushMessagingController.Instance?.OnPushTokenReceived -= OnTokenReceived;
        PushMessagingController.Instance?.OnPushMessageReceived -= OnMessageReceived;
    }

    protected override void WhenDestroyed() => Desk.EventReceived -= HandleSupportDeskEvent;

    static Dictionary<string, string> Field(string type, string value) => new() { ["type"] = type, ["value"] = value };

    /// <summary>
    /// Subtracting DateTimes ignores their Kind, so a local time must be converted before it is
    /// compared with Time.UtcNow, or the age would be off by the zone offset.
    /// </summary>
    static DateTime ToUtc(DateTime time) => time.Kind == DateTimeKind.Utc ? time : Time.ToUtc(time);

    static void OnTokenReceived(string token) => Desk.RegisterPushToken(token);

    static void DebugLogs()
    {
        var entries = new EventData
        {
            ["AttemptCount"] = GetSetPlayerDataValues.GetLastCheckpointPlayedCount(),
            ["RealCheckPoint"] = GetSetPlayerDataValues.GetCheckPointRealStage(),
            ["SubCheckPoint"] = GetSetPlayerDataValues.GetCheckPointStage(),
            ["HeartCount"] = GetSetPlayerDataValues.GetHeartCount(),
            ["ABName"] = GlobalVariables.RemoteConfigRecord.ABName,
            ["AbVariantName"] = GlobalVariables.RemoteConfigRecord.AbAndVariantName,
            ["ShuffleCount"] = GetSetPlayerDataValues.GetShuffleCountBooster(),
            ["HammerCount"] = GetSetPlayerDataValues.GetHammerCount(),
            ["FreeMoveCount"] = GetSetPlayerDataValues.GetFreeMoveCount(),
            ["Money"] = GetSetPlayerDataValues.GetMoney(),
        };
        Desk.WriteDebugLog(nameof(SupportDeskManager), string.Concat(entries.Select(static entry => $"{entry.Key} - {entry.Value} // ")));
    }

    void OnMessageReceived(PushMessage message) => StartSequence(After(MessageDelaySeconds, UpdateAppBadgeCount));

    void HandleSupportDeskEvent(string eventName, IReadOnlyDictionary<string, object> eventData)
    {
        // The count must be a boxed int, as the pattern does not match a long. The fromCache key
        // only has to be present; its value is not read.
        if (eventName == ISupportDesk.UnreadCountEvent && eventData.GetValueOrDefault("count") is int count && eventData.ContainsKey("fromCache"))
        {
            StartSequence(After(BadgeDelaySeconds, () => SetUnreadCount(count)));
        }
        else if (eventName == ISupportDesk.ClosedEvent)
        {
            GlobalVariables.IsSupportDeskActive = false;
            // Messages may have been read while the desk was open, so the count is requested
            // again.
            UpdateAppBadgeCount();
        }
    }

    void SetUnreadCount(int count)
    {
        // Stored before the event is raised, because listeners read UnreadCount instead of
        // receiving the number.
        UnreadCount = count;
        UnreadCountChanged?.Invoke();
    }

    static IEnumerator<Wait> After(float seconds, Action action)
    {
        yield return Wait.Unscaled(seconds);
        action();
    }

    /// <summary>A player without an id gets the attribution id once that has arrived.</summary>
    IEnumerator<Wait> GetAttributionId()
    {
        // Waits until an attribution id exists and GameData is loaded with an empty user id. Null
        // GameData also fails the pattern, so the assignment below has an object to write to, and
        // an existing id is not overwritten.
        while (string.IsNullOrWhiteSpace(GlobalVariables.AttributionId) || GlobalVariables.GameData is not { UserUniqueIdentifier: null or "" })
            yield return IdPollSeconds;

        GlobalVariables.GameData.UserUniqueIdentifier = GlobalVariables.AttributionId;
        UpdateAppBadgeCount();
    }
}
