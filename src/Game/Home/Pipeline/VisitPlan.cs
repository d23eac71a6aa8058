using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Decides which pages show on a visit home, and in which order. It keeps the way to the next level short: a visit brings only a few pages by
/// itself, and many visits none. Those that can wait come on a later visit, and until then a tap on their home button opens them. Events that
/// begin wait a few visits at most. It remembers earlier visits, but knows nothing of the game.
/// </summary>
/// <param name="postponed">What <see cref="Postponed"/> was at the end of the last session.</param>
public sealed class VisitPlan(string postponed = "")
{
    const int MaxPagesAfterLevel = 1;
    const int MaxPagesAtStart = 2;

    /// <summary>Whatever begins, no visit brings more offers.</summary>
    const int MaxOffers = 2;

    /// <summary>After a visit that brought a page of those that can wait, this many in a row bring none.</summary>
    const int QuietVisits = 4;

    /// <summary>On the way to a level, card packs and the next album wait for the next visit home if this one has taken so long.</summary>
    const double LongVisitSeconds = 12;

    /// <summary>In order of preference. No more than <see cref="MaxOffers"/> of them may wait at once.</summary>
    static readonly string[] liveOpsOfferIDs =
    [
        "LavaQuestOffer", "LavaQuestCountdownOverOffer", "DrillOfferOffer", "DrillOfferLastChance", "DrillOfferLevelCompleteClaim",
        "RollingOfferPanel", "ComboRushOffer", "WinstreakRewardPanel", "HatRushOffer", "ShowNewRaceStartPopup",
        "ShowNewRaceMainPopup", "CollectionOffer",
    ];

    /// <summary>Whoever joins them late has missed nothing. In all others, each level before the offer is a lost win.</summary>
    static readonly LiveOpKey[] eventsWithoutLostWins =
    [
        LiveOpKey.ComboRush, LiveOpKey.Collection, LiveOpKey.DrillOffer, LiveOpKey.RollingOffer,
        LiveOpKey.WeeklyContest, LiveOpKey.HotDeals,
    ];

    /// <summary>The visit on which each page was first put off; negative for an earlier session.</summary>
    readonly Dictionary<string, int> postponedSince = postponed.Split(' ', StringSplitOptions.RemoveEmptyEntries).Distinct().Reverse().Index()
        .ToDictionary(static item => item.Item, static item => -1 - item.Index);

    int visit;
    int quietVisitsLeft;
    bool hasPutOffPacks;

    /// <summary>This visit brings the card packs, or the next album, that the last one has put off.</summary>
    public bool BringsPutOffPacks { get; private set; }

    /// <summary>The ids of the pages that were put off, the longest wait first. Short sessions would otherwise always begin with the same.</summary>
    public string Postponed => string.Join(' ', postponedSince.OrderBy(static page => page.Value).Select(static page => page.Key));

    /// <summary>Returns those of the asking pages that show, in their order. The others have to wait for a later visit.</summary>
    /// <param name="asking">All that ask to be shown now, and those on the screen.</param>
    /// <param name="seen">Those that this visit has already shown.</param>
    /// <param name="due">The events that have begun and haven't offered themselves since, also those without a page on this visit.</param>
    /// <param name="isBetweenLevels">The player has come from a level, and probably wants to play the next one.</param>
    public List<MainPageEventPipelineAction> Choose(
        IReadOnlyList<MainPageEventPipelineAction> asking, IReadOnlyList<MainPageEventPipelineAction> seen, IReadOnlyList<DueEvent> due, bool isBetweenLevels)
    {
        var pages = LimitLiveOpsOffers(asking);
        var waiting = pages.FindAll(static page => page is { CanWait: true, HasBegun: false });
        var certain = seen.Concat(pages.Where(static page => page.IsPage)).Except(waiting).ToList();

        // Events that begin come first, then the offers that have waited longest.
        var introduced = certain.Select(static page => page.Introduction?.LiveOp).OfType<LiveOpKey>().Distinct().ToList();
        var others = certain.FindAll(static page => page.Introduction is null);
        var left = due.Where(item => !introduced.Contains(item.LiveOp)).ToList();
        var kept = waiting.Where(static page => page.Introduction is not null).OrderBy(static page => RankOf(page.Introduction))
            .Take(RoomForIntroductions(left, introduced.Count, others, isBetweenLevels)).ToList();
        var room = (!isBetweenLevels ? MaxPagesAtStart : quietVisitsLeft > 0 ? 0 : MaxPagesAfterLevel) - certain.Count - kept.Count;
        kept.AddRange(waiting.Where(static page => page.Introduction is null)
            .OrderBy(static page => page.ActionPriority < 0).ThenBy(WaitsSince).ThenBy(static page => page.ActionPriority).Take(Math.Max(0, room)));

        foreach (var page in asking.Except(pages).Concat(waiting.Except(kept)))
            postponedSince.TryAdd(page.ActionID, visit);

        return InOrder(pages.Except(waiting.Except(kept)));
    }

    /// <summary>Sorts by priority; of several offers, those of events that begin come first.</summary>
    public static List<MainPageEventPipelineAction> InOrder(IEnumerable<MainPageEventPipelineAction> pages) =>
        [.. pages.OrderBy(static page => page.ActionPriority).ThenBy(static page => RankOf(page.Introduction))];

    /// <summary>For the developer log.</summary>
    public string WhyPostponed(MainPageEventPipelineAction page) => quietVisitsLeft > 0 && page.Introduction is null
        ? "an earlier visit has brought a page"
        : "others go first on this visit";

    /// <summary>
    /// For a player on the way to a level, who has been at home for long: card packs, which their owners keep, and the next album can come on the
    /// next visit home. Nothing waits on two visits in a row.
    /// </summary>
    public bool CanPutOffPacks(double secondsAtHome) => !BringsPutOffPacks && secondsAtHome > LongVisitSeconds;

    public void PutOffPacks() => hasPutOffPacks = true;

    /// <param name="shown">The pages that could have waited.</param>
    /// <param name="missed">Those that the player didn't wait for. They let the others go first, or a fast player would never see those.</param>
    public void EndVisit(IReadOnlyList<MainPageEventPipelineAction> shown, IReadOnlyList<MainPageEventPipelineAction> missed)
    {
        visit++;
        (BringsPutOffPacks, hasPutOffPacks) = (hasPutOffPacks, false);
        quietVisitsLeft = shown.Count > 0 ? QuietVisits : Math.Max(0, quietVisitsLeft - 1);
        foreach (var page in shown)
            postponedSince.Remove(page.ActionID);

        foreach (var page in missed)
            postponedSince[page.ActionID] = visit;
    }

    /// <summary>Drops the offers that the others outrank, except one on the screen. Events that begin go first.</summary>
    static List<MainPageEventPipelineAction> LimitLiveOpsOffers(IReadOnlyList<MainPageEventPipelineAction> pages)
    {
        var surplus = pages.Where(static page => liveOpsOfferIDs.Contains(page.ActionID))
            .OrderByDescending(static offer => offer.HasBegun)
            .ThenBy(static offer => RankOf(offer.Introduction))
            .ThenByDescending(static offer => offer.IsSessionStartOffer)
            .ThenBy(static offer => Array.IndexOf(liveOpsOfferIDs, offer.ActionID))
            .Skip(MaxOffers);
        return [.. pages.Except(surplus)];
    }

    /// <summary>How many events can begin on this visit: as many as there are free places, or those that the later visits can't take.</summary>
    /// <param name="due">The events that wait.</param>
    /// <param name="introduced">How many others this visit introduces in any case.</param>
    /// <param name="others">Its other pages.</param>
    static int RoomForIntroductions(List<DueEvent> due, int introduced, List<MainPageEventPipelineAction> others, bool isBetweenLevels)
    {
        var freePlaces = (isBetweenLevels ? MaxPagesAfterLevel : MaxPagesAtStart) - introduced - others.Count;

        // Each later visit takes one event. If this one brings a result or a reward, every second one has to take two.
        var hasResult = others.Exists(static page => !page.CanWait);
        int PlacesOn(int laterVisits) => hasResult ? laterVisits + laterVisits / 2 : laterVisits;
        var tooLateOtherwise = due.Select(item => due.Count(other => other.VisitsLeft <= item.VisitsLeft) - PlacesOn(item.VisitsLeft)).DefaultIfEmpty().Max();

        var offers = introduced + others.Count(static page => page.CanWait || page.BringsOffer);
        return Math.Max(0, Math.Max(freePlaces, Math.Min(tooLateOtherwise, MaxOffers - offers)));
    }

    /// <summary>First the events with the fewest visits left; of these, the ones that count wins, and then the one that ends first.</summary>
    static (int VisitsLeft, bool LosesNoWins, TimeSpan TimeLeft) RankOf(DueEvent? introduction) => introduction is null
        ? (int.MaxValue, true, default)
        : (introduction.VisitsLeft, eventsWithoutLostWins.Contains(introduction.LiveOp), introduction.TimeLeft);

    int WaitsSince(MainPageEventPipelineAction page) => postponedSince.GetValueOrDefault(page.ActionID, visit);
}

/// <summary>An event that has begun and hasn't offered itself since.</summary>
/// <param name="VisitsLeft">The visits home after this one on which it may still offer itself.</param>
public sealed record DueEvent(LiveOpKey LiveOp, int VisitsLeft, TimeSpan TimeLeft);
