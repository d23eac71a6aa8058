/*
 * Sends the season pass's own events and supplies the values that describe the pass in other
 * events. The public senders all end in Send, which drops the event if the remote config is
 * inactive or there is no save, and otherwise adds the season's id, theme and keys. Reports about
 * the sale go through TrySendPaidPass first, which stops them for owners of the golden pass. The
 * place an offer was opened from is held in a static field between SetPendingPaidPassOfferLocation
 * and ConsumePendingPaidPassOfferLocation.
 */
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The season pass's reports, and its values in all other events.</summary>
public static class SeasonPassAnalytics
{
    public const string EventName = "SeasonPass_ES";
    public const string IntroductionLocation = "Introduction";

    const int LastReportedStep = 30;

    /// <summary>Where the golden pass's page was opened from; the purchase names it too.</summary>
    static string pendingPaidPassOfferLocation = "";

    static SeasonPassSaveData? Season => SeasonPassSaveManager.Instance?.Data;

    /// <summary>Players with the golden pass send nothing about its sale.</summary>
    static bool CanSendPaidPassFunnel => Season is { IsVip: false };

    /// <param name="type">"Start", "Complete" or "End".</param>
    public static void SendSimple(string type) => Send(type);

    /// <summary>
    /// Turns the index into a number from 1: index 0 is sent as "1", and index 34 is held at "30".
    /// </summary>
    public static void SendRewardCollected(int rewardStepIndexZeroBased, bool isPaidTrack) =>
        Send("RewardCollected", $"{Math.Clamp(rewardStepIndexZeroBased + 1, 1, LastReportedStep)}", seasonPassType: isPaidTrack ? "Paid" : "Free");

    public static void SendStageReachFromHomepageAnimation(int stage) => Send("StageReach", $"{Math.Clamp(stage, 1, LastReportedStep)}");

    public static void TrySendPaidPassOffered(string location) => TrySendPaidPass("Offered", location);

    public static void TrySendPaidPassViewed(string location) => TrySendPaidPass("Viewed", location);

    public static void TrySendPaidPassAccepted(string location) => TrySendPaidPass("Accepted", location);

    public static void SetPendingPaidPassOfferLocation(string location) => pendingPaidPassOfferLocation = location;

    /// <summary>
    /// Reading clears the place, so a second call without a new one set in between returns the
    /// introduction.
    /// </summary>
    public static string ConsumePendingPaidPassOfferLocation()
    {
        var location = pendingPaidPassOfferLocation == "" ? IntroductionLocation : pendingPaidPassOfferLocation;
        pendingPaidPassOfferLocation = "";
        return location;
    }

    /// <summary>
    /// Can be called without a running season: the missing parts give 0, false and 0.
    /// </summary>
    public static EventData GetFixedParameters()
    {
        var rewards = SeasonPassManager.Instance?.ActiveRewardSet;
        return new()
        {
            ["SeasonPassCompletedStep"] = Season is { } season && rewards is { Steps.Count: > 0 } ? CompletedSteps(season, rewards) : 0,
            ["SeasonPassIsPurchased"] = Season is { IsVip: true },
            ["SeasonPassBonusBankPercentage"] = BankPercentage(Season?.BonusBankMoney ?? 0, rewards?.BonusBankLimit ?? 0),
        };
    }

    /// <summary>Rounded to tens.</summary>
    public static int BankPercentage(int money, int limit)
    {
        if (limit <= 0)
            return 0;

        // 340 of 1000 gives 34, then 3.4, then 3, so 30. MathF.Round takes halves to the even
        // number: 25 percent becomes 20, but 35 becomes 40.
        var percentage = MathF.Round(Math.Clamp(money / (float)limit, 0, 1) * 100);
        return Math.Min(100, (int)MathF.Round(percentage / 10) * 10);
    }

    /// <summary>
    /// With 30 steps, an index of 0 or 1 reports 0, 5 reports 4, and 30 or more reports 30.
    /// </summary>
    static int CompletedSteps(SeasonPassSaveData season, SeasonPassRewardSet rewards) =>
        season.StepIndex < rewards.Steps.Count ? Math.Max(0, season.StepIndex - 1) : rewards.Steps.Count;

    static void TrySendPaidPass(string subtype, string location)
    {
        if (CanSendPaidPassFunnel)
            Send("PaidPass", subtype, location: location);
    }

    static void Send(string type, string? subtype = null, string seasonPassType = "", string location = "")
    {
        if (!SeasonPassManager.RemoteConfig.IsActive || Season is not { } season)
            return;

        // The shared values go in first, so a value set below replaces a shared one of the same
        // name.
        var data = EventFunctions.Instance?.AddFixedEvents([]) ?? [];
        data["Type"] = type;
        if (subtype is not null)
            data["Subtype"] = subtype;

        // A save without an ordinal falls back to the one in the preferences, and to at least 1.
        data["SeasonPassID"] = season.SeasonPassOrdinal > 0 ? season.SeasonPassOrdinal : Math.Max(1, Preferences.GetInt(SeasonPassSaveManager.OrdinalKey));
        data["SeasonPassTheme"] = $"{SeasonPassManager.CurrentTheme}";
        data["SeasonPassCompletedKeys"] = season.TotalKeysEarnedSeason;
        if (seasonPassType != "")
            data["SeasonPassType"] = seasonPassType;

        if (location != "")
            data["SeasonPassOfferLocation"] = location;

        EventManager.Instance?.SendCustomEvent(EventName, data, sendVrel: true);
    }
}
