/*
 * Decides when the season pass's pages open on the home screen. Install has to run first: it adds
 * the component to the scene and registers a HomeTurn for the track, the ending, the session start
 * offer and the key animation, pairing a condition with a function that starts the show. Callers
 * then request those turns, while ShowNow, ShowBuy and the newbie rotation open a page without
 * one. The conditions read the season state and SeasonPassController afresh at each check, so
 * nothing about the season is cached here. The session start offer also hands its report location
 * over through a field.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;

namespace Quenmarsh.SeasonPass;

/// <summary>Opens the season pass's pages, each in its turn.</summary>
public sealed class SeasonPassUiController : Component
{
    const string MainCanvasActionId = "SeasonPassMainCanvas";
    const string CompleteActionId = "SeasonPassComplete";
    const string KeyAnimationActionId = "SeasonPassKeyAnimation";
    const string SessionStartActionId = "SeasonPassBuyCanvasSessionStart";

    /// <summary>Where a purchase also plays the stuck level on.</summary>
    const string FailScreenLocation = "Fail Screen";

    /// <summary>
    /// The turns stay null until Install has filled them, right after it adds the component. Both
    /// track turns open the same page under the same action id; they differ in priority and in
    /// condition.
    /// </summary>
    HomeTurn forcedTrack = null!;
    HomeTurn track = null!;
    HomeTurn complete = null!;
    HomeTurn sessionStart = null!;
    /// <summary>
    /// Written when the session start offer is queued and read when its page appears, because the
    /// turn's start function takes no arguments.
    /// </summary>
    string sessionStartLocation = "";

    public static SeasonPassUiController? Instance => The<SeasonPassUiController>();

    /// <summary>The pages that can follow the first one of a turn.</summary>
    public static Func<bool>[] Followers =>
    [
        HomeTurn.IsOpen<SeasonPassMainCanvas>, HomeTurn.IsOpen<InfoPopup>, HomeTurn.IsOpen<SeasonPassBuyCanvas>,
        HomeTurn.IsOpen<SeasonPassBonusBankRewardCanvas>, HomeTurn.IsOpen<SeasonPassCompleteCanvas>, static () => GiftBox.Common.GiveRewardPopup.IsShowing,
    ];

    public SeasonPassOfferCanvas? OfferCanvas => SeasonPassOfferCanvas.Instance;

    static SeasonPassSaveData Season => SeasonPassController.Season;

    /// <summary>
    /// Reaching the claim state isn't enough: while the reward layout still requires review, the
    /// season doesn't count as ended here.
    /// </summary>
    static bool IsEnded => Season is { RewardLayoutRequiresReview: false, CurrentState: SeasonPassState.RewardClaimRemaining };

    /// <summary>
    /// The offer page is checked by itself because Followers doesn't list it.
    /// </summary>
    static bool IsPageOpen => HomeTurn.IsOpen<SeasonPassOfferCanvas>() || Array.Exists(Followers, static isOpen => isOpen());

    /// <summary>
    /// False without a controller, and false while a season pass page, the info popup or the reward
    /// popup is open, so an automatic offer doesn't cover them.
    /// </summary>
    static bool CanOfferGoldenPass => SeasonPassController.Instance is { CanPurchaseGoldenPass: true } && !IsPageOpen;

    public static void Install(Scene scene)
    {
        var screens = scene.Add<SeasonPassUiController>();
        // One above the key transition's priority, so this turn's number differs from those of the
        // ending and the key animation, which use the constant itself.
        screens.forcedTrack = HomeTurn.Install(
            scene, MainCanvasActionId, OfferPriorities.SeasonPassKeyTransitionPriority + 1, forced: true,
            static () => SeasonPassController.Instance!.IsClaimDue(), static () => Pages(SeasonPassMainCanvas.Instance));
        screens.track = HomeTurn.Install(
            scene, MainCanvasActionId, OfferPriorities.ButtonClickPriority, forced: true,
            static () => Season.CurrentState == SeasonPassState.Started, static () => Pages(SeasonPassMainCanvas.Instance));
        screens.complete = HomeTurn.Install(
            scene, CompleteActionId, OfferPriorities.SeasonPassKeyTransitionPriority, forced: true, static () => IsEnded, static () => Pages(SeasonPassCompleteCanvas.Instance));
        // The start function is an instance method, unlike its neighbours' static lambdas, because
        // it needs sessionStartLocation.
        screens.sessionStart = HomeTurn.Install(
            scene, SessionStartActionId, OfferPriorities.SessionStartOfferPipelinePriority, forced: true, static () => CanOfferGoldenPass, screens.ShowSessionStartOffer);
        // No field keeps this turn, since no method here requests it; RequestsOnArrival is set on
        // the returned object instead. It needs a started season, newly added keys and an
        // available home button, whose arrival animation it plays.
        HomeTurn.Install(
            scene, KeyAnimationActionId, OfferPriorities.SeasonPassKeyTransitionPriority, forced: false,
            static () => Season.CurrentState == SeasonPassState.Started && SeasonPassController.Instance is { NewlyAddedKeys: > 0 } && SeasonPassHomepageButton.IsSeasonPassActiveAndAvailable(),
            static () => HomeTurn.Transition(OfferPriorities.SeasonPassKeyTransitionPriority, SeasonPassHomepageButton.Instance!.PlayArrival)).RequestsOnArrival = true;
        screens.forcedTrack.CanWait = screens.sessionStart.CanWait = static () => true;
        screens.complete.RequestsOnArrival = true;
    }

    /// <summary>Shows the end of the season, now or on the next visit home.</summary>
    public static void TryEnqueueCompleteCanvasIfRewardClaimPending()
    {
        if (!IsEnded || Instance is not { } screens)
            return;

        // An open track or offer page is closed before the ending is requested. The active check
        // leaves a page that is already hidden alone.
        if (TheCreated<SeasonPassMainCanvas>() is { Object.IsActive: true } track)
            track.OnClickCloseButton();

        if (TheCreated<SeasonPassOfferCanvas>() is { Object.IsActive: true } offer)
            offer.OnClickCloseButton();

        screens.complete.Request();
    }

    /// <summary>Opens a page over whatever is open.</summary>
    public static void ShowNow(QueuedPanel page) => UIShowController.Instance?.AddOffer(page, page.Priority, showNow: true, GameStates.MAIN_MENU);

    /// <summary>Opens the track by itself, now or on the next visit home.</summary>
    public void RequestTrack() => forcedTrack.Request();

    /// <summary>Whatever the season has to show.</summary>
    public void OpenFromButton()
    {
        // The order matters: an offered season reopens its offer, an ended one shows the ending,
        // and every other state falls through to the track, whose turn was installed with the
        // condition that the season has started.
        if (Season.CurrentState == SeasonPassState.Offered)
            SeasonPassOfferController.Instance!.Reopen();
        else if (IsEnded)
            complete.RequestForThisVisit();
        else
            track.RequestForThisVisit();
    }

    public void ShowMain() => ShowMain(animateIntro: false);

    public void ShowMain(bool animateIntro)
    {
        var page = SeasonPassMainCanvas.Instance!;
        page.PlaysIntro = animateIntro;
        // The saved flag guards only the write to the save, not the animation: PlaysIntro follows
        // the argument even if the intro was shown before.
        if (animateIntro && !Season.IntroShowed)
        {
            Season.IntroShowed = true;
            SeasonPassSaveManager.Instance!.SaveData();
        }

        ShowNow(page);
    }

    public void RefreshHomepageButton() => TheCreated<SeasonPassHomepageButton>()?.Refresh();

    /// <summary>Offers the golden pass over whatever is open. Does nothing while it can't be bought.</summary>
    /// <param name="offerLocation">The place's name in reports.</param>
    public void ShowBuy(string offerLocation, IAPLocation? purchaseLocation = null)
    {
        // The pattern also fails when there is no controller, so a missing one is logged and
        // ignored like a pass that can't be bought.
        if (SeasonPassController.Instance is not { CanPurchaseGoldenPass: true })
        {
            Log.Warning("SeasonPassUiController: Golden Pass purchase is not available for the current season state.");
            return;
        }

        ReportViewed(offerLocation);
        var page = SeasonPassBuyCanvas.Instance!;
        // The play-on variant depends on an exact match with FailScreenLocation, so a caller that
        // spells the place differently gets the plain page.
        page.Prepare(showsPlayOn: offerLocation == FailScreenLocation, purchaseLocation);
        // Activates the page directly instead of adding it to UIShowController, which is how it
        // can open outside the main menu's queue.
        page.ChangeActivation(true);
    }

    /// <summary>
    /// The IsQueued check keeps a second request from replacing the location of an offer that is
    /// still waiting.
    /// </summary>
    public bool CanQueueGoldenPassBuyForSessionStart() => CanOfferGoldenPass && !sessionStart.IsQueued;

    public bool TryQueueGoldenPassBuyForSessionStart(string offerLocation)
    {
        if (!CanQueueGoldenPassBuyForSessionStart())
            return false;

        // The location is stored before the request because the page reads it when it shows, which
        // may happen as soon as the turn is requested.
        sessionStartLocation = offerLocation;
        sessionStart.RequestForThisVisit(isSessionStartOffer: true);
        // Reads the turn's state back, so the caller learns whether the request really left an
        // offer queued.
        return sessionStart.IsQueued;
    }

    public bool TryShowGoldenPassBuyForNewbieRotation(string offerLocation)
    {
        // Also refuses when there is no UIShowController or it is showing something, as this offer
        // opens at once instead of waiting for a turn.
        if (!CanOfferGoldenPass || UIShowController.Instance is not { IsShowingUI: false } popups)
            return false;

        ReportViewed(offerLocation);
        var page = SeasonPassBuyCanvas.Instance!;
        page.Prepare(showsPlayOn: false);
        popups.AddOffer(page, page.Priority, showNow: true);
        return page.Object.IsActive;
    }

    /// <summary>
    /// Shared by every route to the buy page in this class. The pending location is set first,
    /// before the viewed event may go out.
    /// </summary>
    static void ReportViewed(string offerLocation)
    {
        SeasonPassAnalytics.SetPendingPaidPassOfferLocation(offerLocation);
        if (offerLocation != "")
            SeasonPassAnalytics.TrySendPaidPassViewed(offerLocation);
    }

    static IEnumerator<Wait> Pages(QueuedPanel? first) => HomeTurn.Pages(first, Followers);

    /// <summary>
    /// Not an iterator itself, as it has no yield: the page is prepared as soon as this is called,
    /// and HomeTurn.Popup supplies the steps.
    /// </summary>
    IEnumerator<Wait> ShowSessionStartOffer()
    {
        var page = SeasonPassBuyCanvas.Instance!;
        page.Prepare(showsPlayOn: false);
        // Reporting waits for the page to show, so an offer that is queued but doesn't appear
        // isn't counted as viewed. The assignment replaces an earlier action instead of adding to
        // it.
        page.OnShowAction = () =>
        {
            ReportViewed(sessionStartLocation);
            SessionStartOfferPool.NotifyOfferShown(SessionStartOfferType.SeasonPass);
        };
        return HomeTurn.Popup(page);
    }
}
