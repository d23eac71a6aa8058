using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Restarts a level from its last checkpoint or quits it; both cost a heart. Heart and board are saved atomically.</summary>
public sealed class RestartController : Component
{
    RestartLocation pendingQuitLocation;

    public static RestartController? Instance => The<RestartController>();

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>Not during a table change.</summary>
    static bool CanGiveUp => SaveLoadController.IsGameDataReady && GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) == false;

    /// <summary>Where the player gave up. Reset when the next level starts.</summary>
    public RestartLocation GetRestartLocation() => GlobalVariables.RestartLocation;

    public void SetRestartLocation(RestartLocation value) => GlobalVariables.RestartLocation = value;

    /// <summary>The player wants to try again.</summary>
    public void RestartButtonClicked()
    {
        if (!CanGiveUp)
            return;

        SaveLoadController.Instance!.FlushCurrentSessionPlaytime();
        Player.Restart_Count++;
        EventTypes.RESTART_BUTTON_CLICKED.Raise();
        ClosePanels();
        if (!TryShowInterstitial(GlobalVariables.RestartLocation, AdsInterstitialLocation.RESTART))
            Restart();
    }

    /// <summary>The player wants to leave the level.</summary>
    public void OnClickQuitLevelButton(RestartLocation location)
    {
        if (!CanGiveUp)
            return;

        ClosePanels();
        pendingQuitLocation = location;
        if (!TryShowInterstitial(location, AdsInterstitialLocation.RETURNHOMEPAGE))
            QuitLevel(location);
    }

    /// <summary>Runs the restart that waited for an interstitial, if there is one.</summary>
    public void RestartWithInterstitial()
    {
        if (AdsController.Instance is not { IsRestartEndOfTheInterstitial: true } ads || !SaveLoadController.IsGameDataReady)
            return;

        UnqueueStarterBundle();
        ads.IsRestartEndOfTheInterstitial = false;
        Restart(ads.InterLocation.ToString(), ads.InterCount + 1);
    }

    /// <summary>Runs the quit that waited for an interstitial, if there is one.</summary>
    public void QuitWithInterstitial()
    {
        if (AdsController.Instance is not { IsChallengeModeInterstitial: true } ads)
            return;

        ads.IsChallengeModeInterstitial = false;
        var location = pendingQuitLocation != RestartLocation.None ? pendingQuitLocation : GlobalVariables.RestartLocation;
        pendingQuitLocation = RestartLocation.None;
        QuitLevel(location != RestartLocation.None ? location : RestartLocation.Settings);
    }

    /// <summary>A failure here must not keep the level from restarting.</summary>
    static void UnqueueStarterBundle()
    {
        try
        {
            if (StarterBundleUIController.Instance is { } offer && UIShowController.Instance is { } popups && popups.IsInQueue(offer))
                popups.RemoveOffer(offer);
        }
        catch (Exception error)
        {
            Log.Error($"RestartWithInterstitial Exception: {error}");
        }
    }

    /// <returns>True if the restart or quit now waits for the end of an interstitial.</returns>
    static bool TryShowInterstitial(RestartLocation from, AdsInterstitialLocation placement)
    {
        if (AdsController.Instance is not { IsInterstitialAdReady: true } ads || !ads.GetInterstitialShowConditionWhileRestart(from))
            return false;

        ads.InterLocation = placement;
        ads.IsRestartEndOfTheInterstitial = placement == AdsInterstitialLocation.RESTART;
        ads.IsChallengeModeInterstitial = !ads.IsRestartEndOfTheInterstitial;
        if (ads.TryShowInterstitialAd(placement.ToString()))
            return true;

        ads.IsRestartEndOfTheInterstitial = ads.IsChallengeModeInterstitial = false;
        return false;
    }

    /// <param name="interLocation">The location of the interstitial that came first; empty if none did.</param>
    static void Restart(string interLocation = "", int interCount = 0)
    {
        var location = GlobalVariables.RestartLocation;
        GlobalVariables.IsRestarted = true;
        Player.RestartInCheckpoint++;
        Player.PlayOnIncreasePriceCountInCP = 0;
        EventTypes.RESTART.Raise(new RestartEventParameters(CanSendInsterstitialEvent: interLocation != "", interLocation, interCount, location));
        if (location is RestartLocation.NoMoreMoves or RestartLocation.Settings or RestartLocation.MainScreen)
            CountAttempt();

        IAPManager.Instance?.OnRestart();
        ConsumeHeartForRestart(location);
        GiveUpListeners.Instance?.NotifyRestart();
        ReturnToCheckpoint();
        SaveLoadController.Instance!.SaveGameData();
        FadeInAfterReload();
        Scenes.Reload();
    }

    /// <summary>Keeps the dialog's dimming across the reload and fades it out.</summary>
    static void FadeInAfterReload()
    {
        var overlay = Canvas.Add("Darkness").Object;
        Picture.Add(overlay, new DimmingArt());
        Kit.FadeAcrossReload(overlay);
    }

    static void QuitLevel(RestartLocation location)
    {
        ConsumeHeartForRestart(location);
        GlobalVariables.GameData.BorrowedHeart = false;
        GiveUpListeners.Instance?.NotifyQuit();
        GamePlayUIController.Instance?.CheckPointBarUIController.ResetFillBar();
        ReturnToCheckpoint();
        EventTypes.ExitLevelButtonClicked.Raise(location);
        if (location == RestartLocation.NoMoreMoves)
            CountAttempt();

        SaveLoadController.Instance!.SaveGameData();
    }

    /// <summary>Takes no heart while hearts are endless or none is left.</summary>
    static void ConsumeHeartForRestart(RestartLocation location)
    {
        if (HeartController.Instance is not { } hearts)
            return;

        if (hearts is { isEndlessHeartActive: false, currentHeartAmount: > 0 })
        {
            MonetizationUITracking.RaiseClick("heart", ResolveHeartSinkLocation(location), MonetizationUIType.economy);
            hearts.ChangeWithNextSave(-1);
            EventManager.Instance?.SendTrade("heart", new(ItemType.heart, ItemName.heart, 1));
        }

        hearts.RaiseCountChanged(-1, HeartCountChangeType.Used);
        hearts.RecordTimers();
    }

    /// <summary>The name under which a spent heart is reported.</summary>
    static string ResolveHeartSinkLocation(RestartLocation location) => location switch
    {
        RestartLocation.NoMoreMoves => "nmm",
        RestartLocation.Settings => "settings",
        RestartLocation.MainScreen => "main_screen",
        RestartLocation.LevelQuit => "level_quit",
        RestartLocation.ReturnHomePage => "return_home_page",
        _ => "restart",
    };

    static void ReturnToCheckpoint()
    {
        if (TutorialController.Instance is { IsTutorialCompleted: false } tutorial)
            tutorial.ResetTutorialState();

        RestartDataManipulation.ReturnToCheckpoint();
        GetSetPlayerDataValues.ReorganizePlayerValues();
    }

    static void CountAttempt()
    {
        GetSetPlayerDataValues.IncreaseAttempt(LevelAttemptTypes.level_up);
        EventTypes.AttemptChanged.Raise(false);
    }

    static void ClosePanels()
    {
        TheCreated<RestartUIController>()?.ChangeActivation(false);
        TheCreated<NoMoreMovesPanel>()?.ClosePanel();
    }
}
