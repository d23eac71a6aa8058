/*
 * Turns the moments of a chain into events. The public methods gather what is particular to a
 * start, view, claim or end, and TrySend adds the common fields and hands the event to
 * EventManager. Views, claims and the end call TrySendStart first, so that a start still
 * outstanding goes out before them. The start flag, start time and view count live in the
 * preferences under OfferKey, so a new period or layout begins with fresh ones.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.RollingOffer;

/// <summary>
/// Reports a chain's life as the event "RollingOffer_ES": its start, each opening of the panel, each claim and its end. Every period
/// gets an id of its own.
/// </summary>
public static class RollingOfferAnalytics
{
    const string RollingOfferEventName = "RollingOffer_ES";
    const string StartSentPrefsPrefix = "RollingOfferAnalytics.StartSent.";
    const string StartUtcTicksPrefsPrefix = "RollingOfferAnalytics.StartUtcTicks.";
    const string ViewCountPrefsPrefix = "RollingOfferAnalytics.ViewCount.";
    const string CyclePeriodPrefsKey = "RollingOfferAnalytics.CyclePeriodIndex";
    const string CycleIdPrefsKey = "RollingOfferAnalytics.CycleId";
    const string NullValue = "NULL";

    static RollingOfferManager? Offer => RollingOfferManager.Instance;

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>
    /// Every layout other than RowThree is reported as 2x3. The result is also part of OfferKey, so
    /// changing these texts would make a running offer count as new.
    /// </summary>
    static string Layout => Offer?.Config.ActiveLayoutType switch
    {
        null => NullValue,
        RollingOfferLayoutType.RowThree => "1x3",
        _ => "2x3",
    };

    /// <summary>The id of the running period and its layout; the preferences of an offer end in it.</summary>
    static string OfferKey => FormattableString.Invariant($"{ResolveRollingOfferId()}.{Layout}");

    /// <summary>Sent once per offer, when the home button or the panel first shows it.</summary>
    public static void TrySendStart()
    {
        var offer = OfferKey;
        // Stored only while there is no start time, and before sending, so the first showing stays
        // the start even if the event can't go out yet.
        if (ReadTicks(StartUtcTicksPrefsPrefix + offer) <= 0)
            Preferences.SetText(StartUtcTicksPrefsPrefix + offer, Time.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));

        // The flag is set only after a successful send. If the offer is off or the hub is missing,
        // the next report tries again.
        if (Preferences.GetInt(StartSentPrefsPrefix + offer) == 1 || !TrySend("Start", Player.RollingOfferCurrentStep, Player.RollingOfferCurrentStep))
            return;

        Preferences.SetInt(StartSentPrefsPrefix + offer, 1);
        Flush();
    }

    public static void SendOpen()
    {
        TrySendStart();
        var key = ViewCountPrefsPrefix + OfferKey;
        // Counted before sending, so the first view reports a ViewCount of 1.
        Preferences.SetInt(key, Math.Max(0, Preferences.GetInt(key)) + 1);
        Flush();
        TrySend("Viewed", Player.RollingOfferCurrentStep, Player.RollingOfferCurrentStep);
    }

    public static void SendClaimFree(int claimedStepIndex) => SendClaim(claimedStepIndex, "FREE", "0");

    /// <param name="pricePoint">0 or less takes the product's price in the catalogue.</param>
    public static void SendClaimPaid(int claimedStepIndex, IAPProductType productType, float pricePoint)
    {
        // Without a price point or an IAPManager the price is 0. The format drops trailing zeros:
        // 4.99 stays "4.99" and 5 becomes "5".
        var price = pricePoint > 0 ? pricePoint : IAPManager.Instance?.GetFallbackUsdPrice(productType) ?? 0;
        SendClaim(claimedStepIndex, "PAID", Math.Max(0, price).ToString("0.##", CultureInfo.InvariantCulture));
    }

    public static void SendChainComplete()
    {
        TrySendStart();
        // Needs a RollingOfferManager. The last step's index goes in, so a chain of 27 steps
        // reports OfferID 27.
        TrySend("Complete", Offer!.Config.Steps.Count - 1, Player.RollingOfferCurrentStep);
    }

    static void SendClaim(int stepIndex, string dealType, string price)
    {
        TrySendStart();
        // An index without a step yields no rewards, which Join reports as NULL.
        var rewards = Offer?.Config.GetStep(stepIndex) is { } step ? RollingOfferManager.GetRewards(step) : [];
        // The claimed count comes from the step's index and not from the player's current step, so
        // it includes this claim: index 4 reports 5 claimed offers.
        TrySend("Claimed", stepIndex, stepIndex + 1, new()
        {
            ["DealType"] = dealType,
            ["PricePoint"] = price,
            ["RewardType"] = Join(rewards.Select(static reward => NameOf(reward.GiftType))),
            ["RewardAmount"] = Join(rewards.Select(static reward => reward.Amount.ToString(CultureInfo.InvariantCulture))),
        });
    }

    /// <returns>False if the offer is off or the analytics are missing.</returns>
    static bool TrySend(string type, int stepIndex, int claimedSteps, EventData? claim = null)
    {
        if (Offer is not { Config.IsEnabled: true } offer || EventManager.Instance is not { } hub)
            return false;

        var steps = offer.Config.Steps;
        // OfferID counts from 1. GateID numbers the paid steps up to and including this one: in
        // free, paid, free, paid, index 3 is Gate2, while index 2 has no gate and reports NULL.
        var data = new EventData
        {
            ["Type"] = type,
            ["RollingOfferID"] = ResolveRollingOfferId(),
            ["OfferID"] = Math.Max(1, stepIndex + 1),
            ["GateID"] = offer.Config.GetStep(stepIndex) is { IsFree: false } ? FormattableString.Invariant($"Gate{PaidAmong(stepIndex + 1)}") : NullValue,
            ["OfferLayout"] = Layout,
            ["DaySinceOffered"] = ResolveDaySinceOffered(),
            ["ViewCount"] = Math.Max(0, Preferences.GetInt(ViewCountPrefsPrefix + OfferKey)),
        };
        // Events other than claims carry these four fields too, as NULL.
        foreach (var name in (string[])["DealType", "PricePoint", "RewardType", "RewardAmount"])
            data[name] = claim?[name] ?? NullValue;

        data["OffersClaimed"] = Math.Max(0, claimedSteps);
        data["GatesClaimed"] = PaidAmong(claimedSteps);
        EventFunctions.Instance?.AddFixedEvents(data);
        hub.SendCustomEvent(RollingOfferEventName, data, sendVrel: true);
        return true;

        // Take accepts a count below 0 or past the end, so these give 0 or the paid steps of the
        // whole chain.
        int PaidAmong(int count) => steps.Take(count).Count(static step => !step.IsFree);
    }

    static string Join(IEnumerable<string> values) => string.Join(',', values) is { Length: > 0 } joined ? joined : NullValue;

    /// <summary>
    /// Gifts without a name of their own are reported as "Pack".
    /// </summary>
    static string NameOf(GiftTypes gift) => gift switch
    {
        GiftTypes.GOLD => "Gold",
        GiftTypes.FREE_MOVE => "FreeMove",
        GiftTypes.RENT => "Rent",
        GiftTypes.UNDO => "Undo",
        GiftTypes.REVERSE => "Reverse",
        GiftTypes.SKIP_IT => "SkipIt",
        GiftTypes.HEART or GiftTypes.HEART_WITH_SECONDS => "Heart",
        GiftTypes.SHUFFLE => "Shuffle",
        GiftTypes.HAMMER => "Hammer",
        _ => "Pack",
    };

    /// <summary>Counts the periods in which the offer was reported.</summary>
    static int ResolveRollingOfferId()
    {
        // A negative event period means that the locked period counts, raised to at least 0.
        var period = Player.RollingOfferEventPeriodIndex >= 0 ? Player.RollingOfferEventPeriodIndex : Math.Max(0, Player.RollingOfferLockedPeriodIndex);
        var id = Preferences.GetInt(CycleIdPrefsKey);
        // The period is never negative, so the fallback int.MinValue can't match it, and a first
        // report counts as a new period.
        var isSamePeriod = Preferences.GetInt(CyclePeriodPrefsKey, int.MinValue) == period;
        if (isSamePeriod && id > 0)
            return id;

        // A new period takes the next id, as 4 after 3. The same period gets here only if its
        // stored id is not above 0, and then starts at 1.
        id = isSamePeriod ? 1 : Math.Max(0, id) + 1;
        Preferences.SetInt(CyclePeriodPrefsKey, period);
        Preferences.SetInt(CycleIdPrefsKey, id);
        Flush();
        return id;
    }

    /// <summary>
    /// Whole days since the stored start, or since the locked period's start if none is stored. 36
    /// hours give 1; a missing start or one in the future gives 0.
    /// </summary>
    static int ResolveDaySinceOffered()
    {
        var start = ReadTicks(StartUtcTicksPrefsPrefix + OfferKey) is > 0 and var ticks ? ticks : Player.RollingOfferLockedPeriodStartUtcTicks;
        return start <= 0 ? 0 : (int)Math.Max(0, TimeSpan.FromTicks(Time.UtcNow.Ticks - start).TotalDays);
    }

    /// <summary>
    /// Ticks don't fit an int preference, so they are stored as text. Unreadable text gives 0,
    /// which both callers take as no start.
    /// </summary>
    static long ReadTicks(string key) =>
        long.TryParse(Preferences.GetText(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var ticks) ? ticks : 0;

    static void Flush()
    {
        if (!Preferences.Flush())
            Log.Warning("The rolling offer's report counters could not be written; the next flush will write them");
    }
}
