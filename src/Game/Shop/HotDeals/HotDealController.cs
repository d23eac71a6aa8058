/*
 * Works out which hot deal is current from the calendar, the remote config, the player's progress
 * and past purchases, and shows its popup. CurrentDeal is derived anew at each read, and the other
 * members build on it. At a session start, TryQueueForSessionStart requests a home turn and
 * ShowOnSessionStart shows the popup and saves the day. Open skips the turn and neither checks nor
 * saves the day.
 */
using System.Globalization;
using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Runs the hot deal of the live-ops calendar: one product per window, which can be bought once.</summary>
public sealed class HotDealController : Component
{
    public const string ShownDateKey = "HotDeal1ShownDate";

    /// <summary>The offer's day starts at 02:00.</summary>
    const int DayStartHour = 2;

    public static HotDealController? Instance => The<HotDealController>();

    /// <summary>
    /// At 01:30 this still gives the day before, at 02:00 the new day. The fixed format and culture
    /// keep it comparable with the saved text.
    /// </summary>
    public static string Today => CloudEventClock.Now.AddHours(-DayStartHour).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    /// <summary>Null while no deal runs or the current one was bought.</summary>
    public static OfferDefinition? CurrentDeal =>
        IsUnlocked && Cycle.Current(LiveOpKey.HotDeals) is { } cycle && DealOf(cycle.Variant) is { } deal && !WasBought(deal, cycle) ? deal : null;

    public static TimeSpan TimeLeft => Cycle.Current(LiveOpKey.HotDeals)?.TimeLeft ?? TimeSpan.Zero;

    internal static bool IsDueToday => CurrentDeal is not null && Preferences.GetText(ShownDateKey) != Today;

    internal HomeTurn Turn { get; set; } = null!;

    /// <summary>
    /// A missing config or a type of 0 locks the deal. The offer level itself already unlocks it.
    /// </summary>
    static bool IsUnlocked =>
        GlobalVariables.RemoteConfigRecord is { HotDealsType: not 0 } config
        && GetSetPlayerDataValues.GetCheckPointRealStage() >= config.HotDealsOfferLevel
        && ShopOfferController.IsTutorialOver;

    static HotDealPopup? CurrentPopup => CurrentDeal?.Packs[0].Product switch
    {
        IAPProductType.hotdeal2_pack1 => HotDeal1Pack1UI.Instance,
        IAPProductType.hotdeal2_pack2 => HotDeal1Pack2UI.Instance,
        IAPProductType.hotdeal2_pack3 => HotDeal1Pack3UI.Instance,
        _ => null,
    };

    public void Open() => CurrentPopup?.ShowNow(OfferPriorities.HotDealClickOfferPriority);

    public bool CanQueueForSessionStart() => IsDueToday && !Turn.IsQueued;

    public bool TryQueueForSessionStart()
    {
        if (!CanQueueForSessionStart())
            return false;

        // The result is read back from the turn instead of assuming that the request was accepted.
        Turn.Request(isSessionStartOffer: true);
        return Turn.IsQueued;
    }

    /// <summary>
    /// Call this only while the current deal has a popup, as a null one is not handled here.
    /// </summary>
    internal static IEnumerator<Wait> ShowOnSessionStart() => CurrentPopup!.ShowInTurn(OfferPriorities.HotDealOfferPriority, static () =>
    {
        // Saved in the callback and not when queued, so a deal whose turn never gets that far
        // stays due.
        Preferences.SetText(ShownDateKey, Today);
        SessionStartOfferPool.NotifyOfferShown(SessionStartOfferType.HotDeals);
    });

    static OfferDefinition? DealOf(string variant) => variant switch
    {
        "Rare" => OfferDefinition.RareDeal,
        "Epic" => OfferDefinition.EpicDeal,
        "Mythic" => OfferDefinition.MythicDeal,
        _ => null,
    };

    /// <summary>A purchase after the window was made while the clock was ahead.</summary>
    static bool WasBought(OfferDefinition deal, Cycle cycle)
    {
        // The window is rebuilt around the present time. With 5 hours left of a 24-hour cycle it
        // runs from 19 hours ago to 5 hours ahead, so a purchase in an earlier run of the same
        // deal does not count.
        var end = Time.UtcNow + cycle.TimeLeft;
        return IAPManager.Instance?.HasPurchased(deal.Packs[0].Product, end - (cycle.End - cycle.Start), end) == true;
    }
}
