/*
 * Picks what to open from the saved season state, after checking that the pass is switched on and
 * its screens exist. A state without a season first prepares a new cycle through
 * SeasonPassOfferController; the others reuse the saved one. Every successful path goes through
 * Activate, while refusals with a reason are logged through Skip.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The developer button that offers a new season, or opens the screen that belongs to the running one.</summary>
static class SeasonPassForcedOffer
{
    const int OfferPriority = 5;

    public static void Force(SeasonPassManager manager)
    {
        // A save whose reward layout requires review gets past the last check only if a new cycle
        // can start.
        var saves = SeasonPassSaveManager.Instance!;
        if (!SeasonPassManager.RemoteConfig.IsActive)
            Skip("SeasonPassRemoteConfig is missing or inactive.");
        else if (SeasonPassUiController.Instance is not { } screens)
            Skip("SeasonPassUiController is missing.");
        else if (!saves.Data.RewardLayoutRequiresReview || saves.CanStartNewCycle())
            Open(screens, saves.Data.CurrentState);
    }

    static void Skip(string reason) => DeveloperLog.Skipped($"Season Pass force offer skipped. {reason}");

    static void Open(SeasonPassUiController screens, SeasonPassState state)
    {
        switch (state)
        {
            case SeasonPassState.Disable:
                // This resets the season save and raises the season number, so it runs only
                // without a season; if it returns false, nothing is activated or queued.
                if (SeasonPassOfferController.TryStartNewCycle())
                    Activate(screens, () => QueueOffer(screens), "opened");

                break;
            case SeasonPassState.Offered:
                Activate(screens, () => QueueOffer(screens), "reopened existing offer");
                break;
            case SeasonPassState.Started:
                Activate(screens, screens.ShowMain, "opened active Season Pass");
                break;
            case SeasonPassState.RewardClaimRemaining:
                Activate(screens, OpenRewardClaim, "opened reward-claim flow");
                break;
            // Completed, for example, has no case of its own and ends here, with only a log entry.
            default:
                Skip($"Unsupported state: {state}");
                break;
        }
    }

    static void OpenRewardClaim()
    {
        SeasonPassUiController.TryEnqueueCompleteCanvasIfRewardClaimPending();
        MainPageEventPipelineManager.Instance?.TryStartAsyncActionQueueIfPossible();
    }

    static void Activate(SeasonPassUiController screens, Action open, string outcome)
    {
        // Set directly, so the calendar and level checks in SeasonPassManager.CheckActivation
        // don't hold the button back.
        SeasonPassController.Instance!.IsActivated = true;
        open();
        screens.RefreshHomepageButton();
        DeveloperLog.Done($"Season Pass force offer {outcome} from development settings.");
    }

    static void QueueOffer(SeasonPassUiController screens) =>
        UIShowController.Instance?.AddOffer(screens.OfferCanvas!, OfferPriority, showNow: true, GameStates.MAIN_MENU);
}
