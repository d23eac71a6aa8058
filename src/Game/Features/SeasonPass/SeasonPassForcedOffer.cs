using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.SeasonPass;

/// <summary>The developer button that offers a new season, or opens the screen that belongs to the running one.</summary>
sealed class SeasonPassForcedOffer(SeasonPassSaveManager saves, SeasonPassController pass, SeasonPassUiController screens)
{
    const string OrdinalKey = "SeasonPass_SeasonOrdinal";
    const int OfferPriority = 5;

    public static void Force(SeasonPassManager manager)
    {
        manager.ApplySeasonPassConfigurationAfterRemote();
        if (!manager.IsRemoteConfigActive)
            Skip("SeasonPassRemoteConfig is missing or inactive.");
        else if (SeasonPassSaveManager.Instance is not { Data: { } season } saves)
            Skip("SaveManager or Data is missing.");
        else if (SeasonPassController.Instance is not { } pass)
            Skip("SeasonPassController is missing.");
        else if (SeasonPassUiController.Instance is not { } screens)
            Skip("SeasonPassUiController is missing.");
        else if (!season.RewardLayoutRequiresReview || saves.CanStartNewCycle())
            new SeasonPassForcedOffer(saves, pass, screens).Open(season.CurrentState);
    }

    static void Skip(string reason) => DeveloperLog.Skipped($"Season Pass force offer skipped. {reason}");

    static void OpenRewardClaim()
    {
        SeasonPassUiController.TryEnqueueCompleteCanvasIfRewardClaimPending();
        MainPageEventPipelineManager.Instance?.TryStartAsyncActionQueueIfPossible();
    }

    void Open(SeasonPassState state)
    {
        switch (state)
        {
            case SeasonPassState.Disable or SeasonPassState.Offered when screens.OfferCanvas is null:
                Skip("Offer canvas is missing.");
                break;
            case SeasonPassState.Disable:
                if (TryStartNewSeason())
                    Activate(QueueOffer, "opened");

                break;
            case SeasonPassState.Offered:
                Activate(QueueOffer, "reopened existing offer");
                break;
            case SeasonPassState.Started:
                Activate(screens.ShowMain, "opened active Season Pass");
                break;
            case SeasonPassState.RewardClaimRemaining:
                Activate(OpenRewardClaim, "opened reward-claim flow");
                break;
            default:
                Skip($"Unsupported state: {state}");
                break;
        }
    }

    bool TryStartNewSeason()
    {
        if (!saves.TryPrepareNewCycle())
            return false;

        saves.ResetData(preserveIntroShowed: true);
        SeasonPassGoldenPassRuntimeBenefits.RevokeProfileCosmeticsAndSyncHearts();
        SeasonPassTimeController.Instance?.InitializeDates();
        if (saves.Data is not { } season || !season.HasValidCycle())
            return false;

        season.SeasonPassOrdinal = Preferences.GetInt(OrdinalKey) + 1;
        Preferences.SetInt(OrdinalKey, season.SeasonPassOrdinal);
        if (!Preferences.Flush())
            Log.Warning("The season's number couldn't be saved; the next flush will write it");

        saves.SaveData();
        return true;
    }

    void Activate(Action open, string outcome)
    {
        pass.IsActivated = true;
        LiveOpsStagedUnlockGate.MarkSeasonPassOffered();
        open();
        screens.RefreshHomepageButton();
        DeveloperLog.Done($"Season Pass force offer {outcome} from development settings.");
    }

    void QueueOffer() => UIShowController.Instance?.AddOffer(screens.OfferCanvas!, OfferPriority, showNow: true, GameStates.MAIN_MENU);
}
