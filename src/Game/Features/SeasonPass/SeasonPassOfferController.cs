using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.SeasonPass;

/// <summary>Offers a new season after a won level, and again on each visit home until the player has accepted it.</summary>
public sealed class SeasonPassOfferController : Component
{
    const string PipelineActionId = "SeasonPassOffer";

    HomeTurn offer = null!;

    public static SeasonPassOfferController? Instance => The<SeasonPassOfferController>();

    static SeasonPassSaveManager Saves => SeasonPassSaveManager.Instance!;

    /// <summary>The offer was shown, but not accepted yet.</summary>
    static bool IsOpen => Saves.Data is { CurrentState: SeasonPassState.Offered, RewardLayoutRequiresReview: false, Run: not { IsAhead: true } };

    static bool CanOffer => IsOpen || (SeasonPassController.Instance is { IsActivated: true } && Saves.CanStartNewCycle() && Saves.CanBegin(SeasonPassTimeController.Scheduled));

    public static void Install(Scene scene)
    {
        var controller = scene.Add<SeasonPassOfferController>();
        controller.offer = HomeTurn.Install(
            scene, PipelineActionId, OfferPriorities.SeasonPassOfferPriority, forced: true,
            static () => EventOffers.IsOn(LiveOpKey.SeasonPass) && CanOffer, Show);

        controller.offer.Introduces = LiveOpKey.SeasonPass;

        // No level brings keys before the player has accepted the season.
        controller.offer.CanWait = static () => IsOpen;
    }

    /// <summary>Prepares a new season: a fresh save with dates, rewards and a number.</summary>
    public static bool TryStartNewCycle()
    {
        if (!Saves.TryPrepareNewCycle())
            return false;

        Saves.ResetData(preserveIntroShowed: true);
        SeasonPassGoldenPassRuntimeBenefits.RevokeProfileCosmeticsAndSyncHearts();
        SeasonPassTimeController.Instance?.InitializeDates();
        if (!Saves.Data.HasValidCycle())
            return false;

        Saves.Data.SeasonPassOrdinal = Preferences.GetInt(SeasonPassSaveManager.OrdinalKey) + 1;
        Preferences.SetInt(SeasonPassSaveManager.OrdinalKey, Saves.Data.SeasonPassOrdinal);
        return Saves.SaveData();
    }

    /// <summary>The player sees the offer.</summary>
    public static void MarkOffered()
    {
        if (Saves.Data.CurrentState != SeasonPassState.Disable)
            return;

        Enter(SeasonPassState.Offered);
        LiveOpsStagedUnlockGate.MarkSeasonPassOffered();
    }

    /// <summary>The player takes part from now on.</summary>
    public static void Accept()
    {
        Enter(SeasonPassState.Started);
        CloudBackupRuntime.RequestLiveOpsBackup();
        SeasonPassAnalytics.SendSimple("Start");
    }

    /// <summary>Shows the offer, for a tap on the home button.</summary>
    public void Reopen() => offer.RequestForThisVisit(isTapped: true);

    protected override void WhenActive() => this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    /// <summary>After the manager, which may activate the season pass at the same level.</summary>
    protected override void WhenStarted() => this.Listen(SeasonPassEventTypes.LevelComplete, () => offer.Request());

    static void Enter(SeasonPassState state)
    {
        Saves.Data.CurrentState = state;
        Saves.SaveData();
        SeasonPassEventTypes.StateChanged.Raise(state);
    }

    static IEnumerator<Wait> Show()
    {
        if (IsOpen || TryStartNewCycle())
            return HomeTurn.Pages(SeasonPassUiController.Instance?.OfferCanvas, SeasonPassUiController.Followers);

        SeasonPassController.Instance!.IsActivated = false;
        return HomeTurn.Popup(null);
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState == GameStates.MAIN_MENU && IsOpen)
            offer.Request();
    }
}
