/*
 * Turns a running count into at most two attribution events: one for the exact milestone reached
 * and one plain event. SendEvent looks the name up in TokensOf, which gives a milestone list and
 * an optional plain token from a table that is kept after its first read. A name that TokensOf
 * doesn't list gets an empty list and no plain token, so nothing is tracked.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sends running counts to the attribution service, which knows events by token.</summary>
public sealed class AttributionCustomEvent
{
    const string XpLevelComplete = "xp_level_complete";

    TokenTable Tokens => field ??= DataFolder.Assets.Read<TokenTable>("analytics/attribution-tokens", static _ => []);

    /// <summary>
    /// Only 1 counts as signed in; another number, such as 2, is written as "0".
    /// </summary>
    public static AttributionEvent CreateEvent(string token, int isSignedIn) =>
        new(token) { CallbackParameters = { ["IsSignedIn"] = isSignedIn == 1 ? "1" : "0" } };

    /// <summary>
    /// The count must match exactly, so one that jumps from 4 to 6 passes over a milestone at 5.
    /// Null entries never match, and the first of several equal entries wins.
    /// </summary>
    public static TokenData? GetTokenDataByLevelIndex(List<TokenData> list, int levelIndex) => list.Find(entry => entry?.LevelIndex == levelIndex);

    /// <param name="signedIn">1 or 0; the current state if not given.</param>
    public void SendEvent(string EventName, int value, int? signedIn = null)
    {
        var isSignedIn = signedIn ?? SaveSyncAnalytics.IsSignedIn;
        var (milestones, plainToken) = TokensOf(EventName);
        if (GetTokenDataByLevelIndex(milestones, value)?.Token is { } milestoneToken)
            IAttribution.Current.Track(CreateEvent(milestoneToken, isSignedIn));
        // Names such as "watch_rewarded" have milestones only and end here.
        if (plainToken is null)
            return;

        var plain = CreateEvent(plainToken, isSignedIn);
        // The XP level travels as a partner parameter padded to four digits: 7 becomes "0007",
        // while 12345 keeps its five.
        if (EventName == XpLevelComplete)
            plain.PartnerParameters[XpLevelComplete] = value.ToString("D4", CultureInfo.InvariantCulture);

        IAttribution.Current.Track(plain);
    }

    (List<TokenData> Milestones, string? Plain) TokensOf(string eventName) => eventName switch
    {
        "level_complete" => (Tokens.LevelCompleteAndroidTokens, Tokens.AndroidLevelComplete),
        "watch_interstitial" => (Tokens.WatchInterstitialAndroidTokens, Tokens.AndroidWatchInterstitial),
        "watch_rewarded" => (Tokens.WatchRewardedAndroidTokens, null),
        "Completed_Races" => (Tokens.CompleteRacesAndroidTokens, null),
        "Won_Races" => (Tokens.WonRacesAndroidTokens, null),
        "Runnerup_Races" => (Tokens.RunnerUpRacesAndroidTokens, null),
        XpLevelComplete => (Tokens.XpLevelCompleteAndroidTokens, Tokens.AndroidXpLevelComplete),
        _ => ([], null),
    };

    public sealed class TokenTable
    {
        public List<TokenData> LevelCompleteAndroidTokens = [];
        public List<TokenData> WatchInterstitialAndroidTokens = [];
        public List<TokenData> WatchRewardedAndroidTokens = [];
        public List<TokenData> CompleteRacesAndroidTokens = [];
        public List<TokenData> WonRacesAndroidTokens = [];
        public List<TokenData> RunnerUpRacesAndroidTokens = [];
        public List<TokenData> XpLevelCompleteAndroidTokens = [];
        public string AndroidLevelComplete = "";
        public string AndroidWatchInterstitial = "";
        public string AndroidXpLevelComplete = "";
    }
}
