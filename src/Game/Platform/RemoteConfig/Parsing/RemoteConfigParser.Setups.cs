/*
 * Reads the setups that need more than a plain conversion and passes some of them to their
 * features. The Read methods fill record fields, mostly adding normalisation, a merge with
 * built-in values or a log of their own. ApplyFeatureSetups then runs the feature steps, where the
 * usual order is read, normalise, reapply the forced variant, hand over. That order matters,
 * because the registries and appliers get whatever the record holds at the moment of the call.
 * Each feature step has its own guard, so one failing doesn't stop the next.
 */
using LavaQuest;
using LiveOpCalendar;
using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.WinStreak;
using Races.RaceCommon.Scripts.Core;
using static Quenmarsh.Vellacor.Endless.CloudRemoteController;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The setups with rules of their own, and those that are handed to their features.</summary>
partial class RemoteConfigParser
{
    const int MaxLoggedCalendarLength = 400;

    /// <summary>
    /// Builds the handler up front, but the line is written only when Guard invokes it with the
    /// caught exception.
    /// </summary>
    static Action<Exception> LogFailure(string what, string next) =>
        error => Write($"{what} basarisiz | durum=basarisiz | neden=exception | hata={error.Message} | sonraki_adim={next}", Color.Red);

    static Action<Exception> LogFallback(string key) =>
        error => Write($"{key} parse basarisiz | durum=degrade | neden=exception | hata={error.Message} | sonraki_adim=fallback_kullan", Color.Yellow);

    void ReadRaceSetups()
    {
        foreach (var key in new[] { "BigRaceSetup", "IslandRaceSetup", "SpaceRaceSetup" })
        {
            // Null entries are dropped and the mode fields normalised before conversion. An error
            // affects this race only: its field isn't set, and the loop goes on to the next key.
            Read(
                key,
                text => RemoteConfigKeys.Set(Record, key, Convert(key, RaceJsonHelper.NormalizeSetupModeFields(Normalize(key, text, skipNullEntries: true)))),
                error => Write($"{key} parse error: {error.Message}", Color.Red));
        }
    }

    void ReadLocalizationSetup() => ReadValue("LocalizationSetup", static _ =>
        CustomLogger.Log("[Localization] Invalid LocalizationSetup payload; localization and font swapping remain disabled.", Color.Yellow));

    void ReadElementsSetup()
    {
        const string Key = "InGameElementsSetup";
        // The built-in setup is passed in as the default. As the assignment comes last, a text
        // that throws leaves the field as Read prepared it.
        Read(
            Key,
            text => Record.InGameElementsSetup = InGameElementsSetup.FromRemoteOrDefault(Normalize(Key, text), builtIn.InGameElementsSetup),
            static error => CustomLogger.Log($"[{Key}] parse failed | error={error.Message} | fallback=local_default", Color.Yellow));

        // Fetched after the read, so the log shows the setup in effect, including after a rejected
        // text.
        var setup = Record.InGameElementsSetup;
        CustomLogger.Log(
            $"[{Key}] source={(isLocalPass ? "local_default" : "remote")} | masterDealActive={Record.IngameElementDeal}"
            + $" | newElementsActive={Record.NewInGameElementsActive} | shutterSlotActive={setup.IsShutterSlotActive}"
            + $" | shutterVudoGroupActive={setup.IsShutterVudoGroupActive} | frozenSlotActive={setup.IsFrozenSlotActive}"
            + $" | glassBlockerActive={setup.IsGlassBlockerActive} | coloredSlotActive={setup.IsColoredSlotActive}"
            + $" | woodenSlotActive={setup.IsWoodenSlotActive} | ropeSlotActive={setup.IsRopeSlotActive}",
            Color.Cyan);
    }

    void ApplyWinStreakRewardsRemote()
    {
        const string Key = RemoteConfigKeys.WinStreakRewards;
        // Under a forced version that doesn't keep served rewards, the record's table is left
        // exactly as it is, without even the default below.
        if (forcedVersion is { } forced && !CloudForceVariables.KeepsServedWinStreakRewards(forced))
            return;

        // The version decides how the text is read and which default is used, so
        // WinStreakCollectionRewardVersion must have its final value before this method runs.
        var version = Record.WinStreakCollectionRewardVersion;
        WinStreakRewardsRemoteData? table = null;
        // Doesn't go through Read, so a registered default text is parsed as well as a served one;
        // only the served one is normalised first. If parsing throws, table stays null.
        Guard(
            Key,
            () => table = WinStreakRewardsRemoteData.FromJson(IsServed(Key) ? Normalize(Key, TextOf(Key)) : TextOf(Key), version),
            LogFailure("WinStreakRewards parse", "default_winstreak_rewards_kullan"));
        // Assigned on every run that gets here, so a table from an earlier pass can't linger and
        // no reset is needed.
        Record.WinStreakRewardsRemote = table ?? WinStreakRewardsRemoteData.GetDefaultForCollectionRewardVersion(version);
    }

    /// <summary>
    /// The raw version and its source are recorded before a variant changes the record. A served
    /// DDAVersion of -5 is below the minimum of 0, so the diagnostics get the built-in value and
    /// "DefaultValue".
    /// </summary>
    void ReadDifficulty()
    {
        const string GlobalDifficulty = "DDA5GlobalDifficulty";
        (Diagnostics.RawDDAVersion, Diagnostics.DDAVersionValueSource) = ReadWithSource("DDAVersion");
        // The allowed range is -1 to 3, so a served 4 is rejected. The log then shows the raw text
        // next to the value that the record keeps.
        ReadValue(GlobalDifficulty, _ => Write(
            $"{GlobalDifficulty} gecersiz | deger={TextOf(GlobalDifficulty)} | mevcut={Record.DDA5GlobalDifficulty} | isLocalValuesUsed={isLocalPass}",
            Color.Red));
        // The raw text only picks the log line: an empty text or a bare null is logged as a
        // degraded state, anything else with the parse error. In both cases the field isn't set.
        ReadValue("DDASettings", error =>
        {
            if (TextOf("DDASettings") is "" or "null")
                Write($"DDASettings parse sonucu null | durum=degrade | isLocalValuesUsed={isLocalPass}", Color.Yellow);
            else
                Write($"DDASettings parse edilemedi | durum=degrade | isLocalValuesUsed={isLocalPass} | hata={error.Message}", Color.Red);
        });
    }

    void ReadLeaderboardSetup()
    {
        // Normalises only a served setup that was taken; the default stays as built.
        if (ReadSetup<LeaderboardSetup>("LeaderboardSetup", skipNullEntries: true, LogFallback("LeaderboardSetup")))
            Record.LeaderboardSetup.Normalize();
    }

    /// <summary>Unlike most setups, a served one is written over the built-in one.</summary>
    void ReadDrillOfferSetup() => Read("DrillOfferSetup", text =>
    {
        // Works on a copy, because ReadInto may fail after filling some members. The record gets
        // the copy only once it is complete and normalised.
        var setup = BuiltInSetups.Clone(Record.DrillOfferSetup);
        Json.ReadInto(Normalize("DrillOfferSetup", text), setup);
        setup.Normalize();
        Record.DrillOfferSetup = setup;
    }, LogFallback("DrillOfferSetup"));

    /// <summary>
    /// Hands over the text as served, without Normalize; the merge supplies what the text leaves
    /// out. If it throws, the previous field value stays.
    /// </summary>
    void ReadRollingOfferSetup() =>
        Read("RollingOfferSetup", text => Record.RollingOfferSetup = RollingOfferEffectiveSetup.MergeRemoteJsonWithDefaults(text));

    /// <summary>
    /// The handlers are used twice for some keys: inside the step for a text that can't be read,
    /// and here for an error in normalising or handing over.
    /// </summary>
    void ApplyFeatureSetups()
    {
        Guard("SeasonPassSetup", ApplySeasonPass, LogFailure("SeasonPassSetup apply", "resources_seasonpass_config_koru"));
        Guard("LavaQuest", ApplyLavaQuest, LogLavaQuestFailure);
        Guard("AncientAdventure", ApplyAncientAdventure, LogAdventureFailure);
        Guard(RemoteConfigKeys.Calendar, ApplyCalendar, LogCalendarFailure);
        Guard("SeasonalTheme", ApplyThemes, LogFailure("Seasonal/Daily theme parse", "mevcut_theme_data_koru"));
    }

    static void LogLavaQuestFailure(Exception error) => LogFailure("LavaQuest parse/uygulama", "mevcut_lavaquest_data_koru")(error);

    static void LogAdventureFailure(Exception error) => LogFailure("AncientAdventure parse/uygulama", "mevcut_ancient_data_koru")(error);

    static void LogCalendarFailure(Exception error) => LogFailure("LiveOpsCalendarBasic parse/uygulama", "mevcut_calendar_data_koru")(error);

    /// <summary>
    /// Expects SeasonPassSetup to be in the record already. The variant goes first because the
    /// applier receives that object right after it.
    /// </summary>
    void ApplySeasonPass()
    {
        ApplyForcedVariant();
        SeasonPassRemoteSetupApplier.ApplyRemoteSetup(Record.SeasonPassSetup);
    }

    void ApplyLavaQuest()
    {
        // True only if a served text was taken, so neither the normalising nor the warning
        // concerns the built-in setup.
        if (ReadValue("LavaQuest", LogLavaQuestFailure))
        {
            Record.LavaQuestRemote.Normalize();
            // Tested after Normalize, as a partial text can leave the list null before that. An
            // empty list is only logged, not rejected.
            if (Record.LavaQuestRemote.DayConfigs.Count == 0)
            {
                Write("LavaQuest DayConfigs null geldi (kismi/bozuk remote JSON) — bos array'e cekildi, gun config'i SO default'undan okunacak.",
                    Color.Yellow);
            }
        }

        // Outside the condition above, so the variant and the copy into the settings also happen
        // when nothing was served or the text was rejected.
        ApplyForcedVariant();
        var settings = LavaQuestSettingsRegistry.GetSettings();
        (settings.StartCheckpoint, settings.MinVudoCountToStart) = (Record.LavaQuestRemote.StartLevel, Record.LavaQuestRemote.MinVudoCountToStart);
    }

    void ApplyAncientAdventure()
    {
        // Normalised before the variant is reapplied, so that the variant has the last word on the
        // values.
        if (ReadValue("AncientAdventure", LogAdventureFailure))
            Record.AncientAdventureSetup.Normalize();
        ApplyForcedVariant();
    }

    void ApplyCalendar()
    {
        // A bad text is logged in this call and the steps below still run, with the calendar that
        // the record then holds.
        Read(RemoteConfigKeys.Calendar, ReadCalendar, LogCalendarFailure);
        ApplyForcedVariant();
        Log.Info("[LiveOpsCalendar] Applying Cloud Remote Config DTO to Calendar Registry...");
        // Must follow both the read and the variant, since the registry is given the record's
        // calendar as it is now. The theme refresh and the state log come after it.
        LiveOpsCalendarBasicRegistry.SetLiveOpsCalendarFromDTO(Record.LiveOpsCalendarBasicRemote);
        LavaQuestSettingsRegistry.RefreshSavedTheme();
        LiveOpsCalendarBasicRegistry.LogCalendarAppliedState(Record.LiveOpsCalendarBasicRemote);
    }

    void ReadCalendar(string text)
    {
        const string Key = RemoteConfigKeys.Calendar;
        // Cut before the line breaks are removed, so a text of 1000 characters gives an excerpt of
        // at most 400, and fewer if that part has line breaks.
        var excerpt = text[..Math.Min(text.Length, MaxLoggedCalendarLength)].ReplaceLineEndings("");
        Log.Info($"[LiveOpsCalendar] Cloud Remote Config fetched. Key: {Key} | JSON Length: {text.Length} | JSON Value: {excerpt}");
        // A null result, a null list and an empty list all fail this pattern. So
        // {"liveOpCalendarDayOfWeekDTOs":[]} ends in the warning below and leaves the record's
        // calendar alone, though nothing is thrown and Read still returns true.
        if (Json.Read<LiveOpsCalendarBasicDTO>(ServedJson.Parse(Key, text, skipNullEntries: true)) is { liveOpCalendarDayOfWeekDTOs.Count: > 0 } calendar)
        {
            Record.LiveOpsCalendarBasicRemote = calendar;
            Log.Info($"[LiveOpsCalendar] Cloud JSON parsed successfully. DTO Entries count: {calendar.liveOpCalendarDayOfWeekDTOs.Count}");
            return;
        }

        Log.Warning("[LiveOpsCalendar] Cloud JSON parsed but liveOpCalendarDayOfWeekDTOs list is NULL or EMPTY! "
            + $"Preserving default values (Count: {Record.LiveOpsCalendarBasicRemote.liveOpCalendarDayOfWeekDTOs?.Count ?? 0}).");
    }

    /// <summary><see cref="SeasonalTheme_SO"/> reads the theme values from the finished record when it is first used.</summary>
    void ApplyThemes() => ApplyForcedVariant();
}
