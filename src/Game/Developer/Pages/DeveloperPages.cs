/*
 * Lists the developer panel's sections and ties their buttons, toggles and widgets to the cheats
 * and services that do the work. Create builds fresh sections on each call, and most of the code
 * is wiring. The few actions handled here copy or clear the remote configuration and show or hide
 * the debug buttons. Toggles read their state from the game through a getter, so they hold no copy
 * of it.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The pages of the developer panel that belong to no feature.</summary>
public static class DeveloperPages
{
    /// <summary>
    /// Used in the labels as well as the calls, so the buttons state the number they really spawn.
    /// </summary>
    const int CoinsPerTap = 5;

    /// <summary>
    /// Handlers passed as Cheats.Method fix the controller while the sections are being built, so
    /// it must exist before Create runs. Handlers written as lambdas look it up on each press.
    /// </summary>
    static GameHackController Cheats => GameHackController.Instance!;

    /// <summary>
    /// The gallery finds pages by title, so renaming Elements, Languages or Camera also needs a
    /// change in DeveloperExhibits.
    /// </summary>
    public static DebugSection[] Create() =>
    [
        Level(), Coins(), Elements(), Resources(), LiveopsSettingsPanel.CreatePage(),
        new DebugSection("Languages").Widget<DebugLanguageDropdown>().Widget<FontMaterialPreviewer>(),
        new DebugSection("Camera").Widget<CameraSettings>(),
        new DebugSection("Coin motion").Widget<ControlSettings>(),
        new DebugSection("Quality").Widget<QualitySettingsPanel>(),
        new DebugSection("Audio").Widget<AudioSettingsPanel>(),
        AnalyticsEcho(),
        new DebugSection("Push sender").Widget<PushSenderForm>(),
        Application(),
    ];

    /// <summary>Copies the served configuration to the clipboard, sorted by key.</summary>
    public static void OnClickRemoteConfigPayloadButton()
    {
        var service = IRemoteConfigService.Current;
        // Ordinal order does not depend on the device's language, so copies from two devices can
        // be compared line by line.
        var served = service.ServedKeys.Order(StringComparer.Ordinal).ToDictionary(static key => key, key => service.GetValue(key).Text);
        Runtime.Current.Host.Clipboard = JsonConvert.SerializeObject(served, Formatting.Indented);
        DeveloperLog.Done($"Copied {served.Count} remote keys to the clipboard.");
    }

    static void ResetCloudInstallation()
    {
        // Removes only the file on disk; values already loaded are not touched here. A cache file
        // that does not exist causes no error.
        File.Delete(Path.Combine(Runtime.Current.Host.DataFolder, LocalRemoteConfigService.CacheFileName));
        DeveloperLog.Done("The remote configuration cache was cleared.");
    }

    /// <summary>
    /// Asks for the opposite of the current state. Without a LevelManager nothing happens.
    /// </summary>
    static void OnClickOpenCloseDebugButtons() => LevelManager.Instance?.ActivationAllDebugObjects(!LevelManager.AreDebugButtonsShown);

    /// <summary>
    /// Pause ignores the value the toggle passes, because PauseUnPauseGame flips the state itself.
    /// Its getter shows paused for any time scale other than 1, so a slowed game at 0.5 also reads
    /// as paused.
    /// </summary>
    static DebugSection Level() => new DebugSection("Level")
        .Info(static () => $"Level {GetSetPlayerDataValues.GetCheckPointRealStage()}, {GameStateManager.Instance?.GetCurrentGameState()}")
        .Button("Win the level", Cheats.OnClickLevelCompleteButton)
        .Button("Fail the level", GameHackController.OnClickLevelFailButton)
        .Button("Next table", GameHackController.GoToNextTable)
        .Button("Deal", static () => GamePlayUIController.Instance?.OnClickDealButton())
        .Button("Merge", GameHackController.OnClickMergeButton)
        .Toggle("Pause", static () => Time.Scale != 1, static _ => GameHackController.PauseUnPauseGame())
        .Button("Level-end pop-ins", static () => StageCompleteEventPipelineManager.Instance?.TestLiveOpsPops())
        .Widget<CustomLevelSlider>();

    /// <summary>
    /// The three spawn buttons differ only in how far below the last opened coin they go: 0, 1 or 2
    /// steps.
    /// </summary>
    static DebugSection Coins() => new DebugSection("Coins")
        .Button($"{CoinsPerTap} top coins", static () => Cheats.OnClickSpawnLastOpenedVudoButton(CoinsPerTap))
        .Button($"{CoinsPerTap} top-1 coins", static () => Cheats.OnClickSpawnLastOpenedVudoMinus1Button(CoinsPerTap))
        .Button($"{CoinsPerTap} top-2 coins", static () => Cheats.OnClickSpawnLastOpenedVudoMinus2Button(CoinsPerTap))
        .Button("Coin offer", GameHackController.OnClickVudoOfferButton)
        .Button("Delete all coins", Cheats.OnClickDeleteAllCoins);

    /// <summary>
    /// The entries named by InGameElementCheatActions constants check their own conditions and log
    /// a refusal, so they can be pressed at any time. The shuttered group and the glass blocker
    /// also take the controller, which runs their sequences.
    /// </summary>
    static DebugSection Elements() => new DebugSection("Elements")
        .Button("Rainbow", Cheats.SpawnVudoRainbow)
        .Button("Stuck", Cheats.SpawnStickedVudo)
        .Button("Iced", Cheats.SpawnIcedVudo)
        .Button("Hidden", Cheats.SpawnHiddenVudo)
        .Button("Bomb", Cheats.SpawnBombVudo)
        .Button("Lock and key", Cheats.SpawnLockedCoinsAndKeyVudo)
        .Button("Planks", GameHackController.OnClickCreateWoodCoveredSlot)
        .Button(InGameElementCheatActions.ShutteredVudoGroup, static () => InGameElementCheatActions.SpawnShutteredVudoGroup(Cheats))
        .Button(InGameElementCheatActions.ShutteredSlot, InGameElementCheatActions.AddShutteredSlot)
        .Button(InGameElementCheatActions.FrozenSlot, InGameElementCheatActions.AddFrozenSlot)
        .Button(InGameElementCheatActions.GlassBlocker, static () => InGameElementCheatActions.AddGlassBlocker(Cheats))
        .Button(InGameElementCheatActions.ColoredSlot, InGameElementCheatActions.AddColoredSlot)
        .Button(InGameElementCheatActions.WoodenSlot, InGameElementCheatActions.AddWoodenSlot)
        .Button(InGameElementCheatActions.RopeSlot, InGameElementCheatActions.AddRopeSlot);

    /// <summary>
    /// Amounts are signed, so one method both gives and takes: -100 removes gold. The heart button
    /// without a cap calls a different method from the plain +1 heart.
    /// </summary>
    static DebugSection Resources() => new DebugSection("Gold and hearts")
        .Button("+100 gold", static () => GameHackController.OnClickChangeMoneyAmountButton(100))
        .Button("+5000 gold", static () => GameHackController.OnClickChangeMoneyAmountButton(5000))
        .Button("-100 gold", static () => GameHackController.OnClickChangeMoneyAmountButton(-100))
        .Button("+1 heart", static () => GameHackController.GiveHeart(1))
        .Button("-1 heart", static () => GameHackController.GiveHeart(-1))
        .Button("+1 heart, no cap", static () => GameHackController.OnClickHeartButton(1))
        .Button("Endless hearts", GameHackController.GiveEndlessHeart)
        .Button("End endless hearts", GameHackController.ResetEndlessHeart)
        .Button("Delete resources", GameHackController.DeleteResources)
        .Button("Remove no-ads", GameHackController.RemoveNoAds)
        .Button("Reset purchases", GameHackController.ResetIAPCount);

    static DebugSection AnalyticsEcho()
    {
        var section = new DebugSection("Analytics echo").Info(static () => "The sends that are also written to the log.");
        // Makes one toggle per enum value, so a new log type appears here without further work.
        // None is left out because it selects no sends.
        foreach (var flag in Enum.GetValues<EventManager.DebugLogTypes>().Where(static flag => flag != EventManager.DebugLogTypes.None))
        {
            // Shortens the enum name for the label: a flag called Only_X would show as X.
            var name = $"{flag}".Replace("Only", "").Trim('_');
            // The exclusive or flips this flag and leaves the others alone: 101 with 100 becomes
            // 001, and the same press again restores 101. The value passed by the toggle is not
            // needed.
            section.Toggle(name, () => EventManager.DebugLogType.HasFlag(flag), _ => EventManager.DebugLogType ^= flag);
        }

        return section;
    }

    /// <summary>
    /// Quick buttons flips the current state and ignores the toggle's value, while Clear screen
    /// hands the value to its setter. Raise new day sends the event as if it had been triggered
    /// inside the app, without changing a clock.
    /// </summary>
    static DebugSection Application() => new DebugSection("Application")
        .Toggle("Quick buttons", static () => LevelManager.AreDebugButtonsShown, static _ => OnClickOpenCloseDebugButtons())
        .Toggle("Clear screen", static () => GamePlayUIController.IsScreenCleared, GamePlayUIController.SetScreenCleared)
        .Button("30 / 60 frames", GameHackController.OnChangeAppTargetFrameRateChanged)
        .Button("Raise new day", static () => EventTypes.NewDay.Raise(new NewDayEParams(IsTriggeredInAppOpen: true)))
        .Button("Stop interstitials", static () => AdsController.Instance?.BlockInterstitialsForSession())
        .Button("Copy remote config", OnClickRemoteConfigPayloadButton)
        .Button("Clear config cache", ResetCloudInstallation)
        .Button("Quit", static () => Runtime.Current.Quit());
}
