/*
 * Features register a pair of callbacks per offer type, and the home page's pipeline manager asks
 * once for the session's offers to be queued. Handlers that can queue are taken in enum order,
 * rotated to begin at the type stored in the preferences, and tried until enough have accepted.
 * Each report of a shown offer then stores where the next session begins. That report relies on
 * the lists the queueing left in the shared state, so it has no effect before it.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Picks the offers that greet the player on the first visit home, and rotates them from session to session.</summary>
public static class SessionStartOfferPool
{
    public const string NextStartOfferTypePrefsKey = "SessionStartOfferPoolNextStartOfferType";

    public static bool IsEnabled => Setup is { enabled: true };

    /// <summary>
    /// The live list, not a copy: the next queueing run clears and refills it.
    /// </summary>
    public static IReadOnlyList<SessionStartOfferType> QueuedOfferTypesForCurrentSession => Session.Queued;

    static SessionStartOfferPoolRemoteData? Setup => GlobalVariables.RemoteConfigRecord?.SessionStartOfferPool;

    static State Session => Runtime.Current.Part<State>();

    /// <summary>Adds an offer to the rotation, or replaces its handler. Features call this from their installer.</summary>
    public static void Register(SessionStartOfferType offerType, Func<bool> canQueue, Func<bool> tryQueue) =>
        Session.Handlers[offerType] = new Handler(offerType, canQueue, tryQueue);

    /// <summary>
    /// A missing config or a negative count gives 0, which queues nothing.
    /// </summary>
    public static int GetMaxOfferCount() => Math.Max(0, Setup?.maxOfferCount ?? 0);

    /// <summary>
    /// False for a type without a registered handler, since the lookup then gives null.
    /// </summary>
    public static bool CanQueue(SessionStartOfferType offerType) => IsEnabled && Session.Handlers.GetValueOrDefault(offerType)?.CanQueue() == true;

    public static bool Queue(SessionStartOfferType offerType) => IsEnabled && Session.Handlers.GetValueOrDefault(offerType)?.TryQueue() == true;

    /// <summary>Returns how many offers were queued. One that declines doesn't count, and the next is tried.</summary>
    public static int TryQueueSelectedOffersForSessionStart()
    {
        if (!IsEnabled || GetMaxOfferCount() == 0)
            return 0;

        var session = Session;
        // Kept for NotifyOfferShown, which needs the order of this run even if handlers answer
        // CanQueue differently later.
        session.Eligible = GetEligibleHandlersByPriority();
        session.Queued.Clear();
        session.FurthestShownIndex = -1;
        foreach (var handler in GetRotatedHandlersForSessionStart(session.Eligible))
        {
            // Once the limit is reached, the loop goes on only to log the offers left out; their
            // TryQueue isn't called.
            if (session.Queued.Count == GetMaxOfferCount())
                MainPageEventPipelineManager.LogNotShown($"{handler.OfferType}", "this session begins with other offers");
            else if (handler.TryQueue())
                session.Queued.Add(handler.OfferType);
        }

        return session.Queued.Count;
    }

    /// <summary>Moves the rotation on: the next session begins with the first offer that the player hasn't seen.</summary>
    public static void NotifyOfferShown(SessionStartOfferType offerType)
    {
        var session = Session;
        var index = session.Queued.IndexOf(offerType);
        // An offer that wasn't queued has index -1, which is never above FurthestShownIndex. One
        // shown after a later offer is ignored too, so the rotation doesn't move back.
        if (!IsEnabled || index <= session.FurthestShownIndex)
            return;

        session.FurthestShownIndex = index;
        // With A to E eligible, a limit of 3 and D stored, the queue is D, E, A. Showing D stores
        // E; showing A, the last, stores B from the eligible list.
        if (index + 1 < session.Queued.Count)
            SaveNextStartOfferType(session.Queued[index + 1]);
        else
            SaveNextStartOfferAfter(offerType, session.Eligible);
    }

    public static List<SessionStartOfferType> GetSelectedOfferTypes() =>
        GetSelectedHandlersForSessionStart().ConvertAll(static handler => handler.OfferType);

    /// <summary>
    /// A preview that queues nothing. It can differ from the real run, where a handler that
    /// declines gives its place to the next.
    /// </summary>
    public static List<ISessionStartOfferHandler> GetSelectedHandlersForSessionStart() =>
        IsEnabled ? [.. GetRotatedHandlersForSessionStart(GetEligibleHandlersByPriority()).Take(GetMaxOfferCount())] : [];

    public static List<ISessionStartOfferHandler> GetCandidateHandlersByPriority() => [.. Session.Handlers.Values];

    public static List<ISessionStartOfferHandler> GetEligibleHandlersByPriority() =>
        GetCandidateHandlersByPriority().FindAll(static handler => handler.CanQueue());

    /// <summary>
    /// Expects ascending offer types, as GetRotationStartIndex searches for the first one not below
    /// the stored type. With A, B, D and C stored, the result is D, A, B; with E stored, nothing
    /// matches and the order stays A, B, D.
    /// </summary>
    public static List<ISessionStartOfferHandler> GetRotatedHandlersForSessionStart(List<ISessionStartOfferHandler> eligible)
    {
        var start = GetRotationStartIndex(eligible);
        return [.. eligible[start..], .. eligible[..start]];
    }

    /// <summary>The position of the stored offer or, if that isn't eligible, of the next one that is.</summary>
    public static int GetRotationStartIndex(List<ISessionStartOfferHandler> eligible) =>
        Enum.TryParse<SessionStartOfferType>(Preferences.GetText(NextStartOfferTypePrefsKey), out var stored)
            ? Math.Max(0, eligible.FindIndex(handler => handler.OfferType >= stored))
            : 0;

    public static int FindOfferIndex(List<ISessionStartOfferHandler> handlers, SessionStartOfferType offerType) =>
        handlers.FindIndex(handler => handler.OfferType == offerType);

    public static void SaveNextStartOfferType(SessionStartOfferType offerType)
    {
        // Stored by name; a name that no longer parses starts the rotation at the first eligible
        // offer.
        Preferences.SetText(NextStartOfferTypePrefsKey, offerType.ToString());
        if (!Preferences.Flush())
            Log.Warning("The offer rotation couldn't be saved; the next flush will write it");
    }

    public static void SaveNextStartOfferAfter(SessionStartOfferType lastShown, List<ISessionStartOfferHandler> eligible)
    {
        // The remainder wraps from the last offer to the first: of 5, index 4 leads to 0. An offer
        // not in the list has index -1 and also leads to 0.
        if (eligible.Count > 0)
            SaveNextStartOfferType(eligible[(FindOfferIndex(eligible, lastShown) + 1) % eligible.Count].OfferType);
    }

    sealed class Handler(SessionStartOfferType offerType, Func<bool> canQueue, Func<bool> tryQueue) : ISessionStartOfferHandler
    {
        public SessionStartOfferType OfferType => offerType;

        public bool CanQueue() => canQueue();

        public bool TryQueue() => tryQueue();
    }

    sealed class State
    {
        /// <summary>
        /// Sorted by enum value, which gives the rotation its order whatever the order of
        /// registration.
        /// </summary>
        public readonly SortedDictionary<SessionStartOfferType, ISessionStartOfferHandler> Handlers = [];
        public readonly List<SessionStartOfferType> Queued = [];
        public List<ISessionStartOfferHandler> Eligible = [];
        public int FurthestShownIndex = -1;
    }
}
