/*
 * Turns the current level, difficulty and bar progress into the configuration in force.
 * RebuildConfig starts from an empty configuration, while a bar update applies the settings again
 * to the existing one and keeps the difficulty. Both end in ApplyCheckpointSettings, which reads
 * currentCheckpointId, CurrentDifficulty and progress, so these must be up to date first. The
 * micro rules are evaluated by the callers afterwards, on the finished layers.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Builds the configuration in layers: general rules, the level's setting, drops, remote windows and loop help.</summary>
partial class DDAController
{
    /// <summary>A reading that differs from the stored progress by this many percent is logged.</summary>
    const float LoggedProgressJump = 5;

    /// <summary>
    /// Null when no setting matches the level, difficulty and progress; the general macro then
    /// applies alone.
    /// </summary>
    DDA_Checkpoint_DifficultySettings? selectedSetting;
    DDAProgressReading progress = new(0, "N/A", null);

    /// <summary>
    /// Difficulty and progress are set before the settings are applied, as the selection depends on
    /// both. The new object matters too: parts that a setting lacks are kept, so a reused one would
    /// carry over values from the previous level.
    /// </summary>
    void RebuildConfig(DDA_CheckpointDifficultyTypes difficulty, string reason)
    {
        CurrentDifficulty = difficulty;
        CurrentConfig = new();
        ReadProgress(reason);
        ApplyCheckpointSettings(CurrentConfig);
    }

    void OnCheckPointBarRealUpdated(object? parameter)
    {
        const string Reason = "BarRealUpdated";
        // A float is taken as the fill from 0 to 1 and clamped, so 0.25 stores 25 percent and 1.2
        // stores 100. Any other payload, null included, makes the progress be read again.
        if (parameter is float fill)
            StoreProgress(new(Math.Clamp(fill, 0, 1) * 100, Reason, null));
        else
            ReadProgress(Reason);
        // The progress is stored even before the state is prepared, but the settings wait, as the
        // level may not have been entered yet.
        if (isPrepared)
            RecomputeAndApplyCheckpointSettings(DDAState.Level, "BarRealUpdatedEvent");
    }

    /// <summary>Selects the setting for the bar's progress again. The difficulty stays.</summary>
    void RecomputeAndApplyCheckpointSettings(int checkpointId, string recomputeContext)
    {
        var chapter = Resolver.GetChapterIndexByCheckpoint(checkpointId);
        if (chapter >= 0)
            EnterLevel(checkpointId, chapter);

        var reason = chapter < 0 ? "ChapterNotFound" : "ConfigNotInitialized";
        // RunForCheckpoint leaves the configuration null when it skips a level, and an unsupported
        // difficulty leaves Macro null. In either case there is nothing to refresh, and the skip
        // is only logged.
        if (chapter >= 0 && CurrentConfig is { Macro: not null } config)
        {
            // The same configuration object is updated in place, so whoever holds it sees the new
            // values. Its micro part may be replaced, hence the second evaluation of the micro
            // rules.
            ApplyCheckpointSettings(config);
            EvaluateMicroRules();
            reason = "ConfigRecomputed";
        }
        else if (chapter >= 0)
        {
            DDALog.Detail($"DDAController: Recompute atlandi. DDA config henuz initialize edilmemis. CP={checkpointId}, "
                + $"Difficulty={CurrentDifficulty}, Context={recomputeContext}");
        }
        else
        {
            DDALog.Detail($"DDAController: Recompute atlandi. CP={checkpointId} icin chapter bulunamadi.");
        }

        CaptureDebugPanelSnapshot(nameof(RecomputeAndApplyCheckpointSettings), reason, recomputeContext: recomputeContext);
    }

    void ReadProgress(string reason)
    {
        // With the classical bar the stored progress is the source itself, so it is read and not
        // written back.
        if (GetSetPlayerDataValues.GetBarType() == BarType.Classical)
        {
            progress = new(GetSetPlayerDataValues.GetProgressInCPReal(), reason, null);
            return;
        }

        // Must be read before StoreProgress overwrites it, or there would be no jump to measure.
        // From 40, a new reading of 44 passes silently and 45 is logged; a fallback is logged
        // whatever the distance.
        var previous = GetSetPlayerDataValues.GetProgressInCPReal();
        var percent = CanonicalCheckpointProgress.GetProgressPercentOrFallback(out var usedFallback, out var fallbackReason);
        if (usedFallback || Math.Abs(previous - percent) >= LoggedProgressJump)
        {
            DDALog.Detail($"DDAController: CPReal progress kaynagi canonical. Context={reason}, BarType={GetSetPlayerDataValues.GetBarType()}, "
                + $"Prev={previous:F2}, New={percent:F2}, Fallback={usedFallback}, FallbackReason={fallbackReason}");
        }

        StoreProgress(new(percent, reason, usedFallback ? fallbackReason : null));
    }

    /// <summary>
    /// The field and the stored value are set together, so the next ReadProgress compares against
    /// this reading.
    /// </summary>
    void StoreProgress(DDAProgressReading reading)
    {
        progress = reading;
        GetSetPlayerDataValues.SetProgressInCPReal(reading.Percent);
    }

    /// <summary>A part that the setting lacks stays as it was.</summary>
    void ApplyCheckpointSettings(DDAFinalConfig config)
    {
        // Taken before the layers change, to tell below whether the trim count moved.
        var trimBefore = config.TotalLowestVudoTypeTrimCount;
        selectedSetting = Resolver.GetActiveSettingForCheckpoint(currentCheckpointId, CurrentDifficulty, progress.Percent);
        var general = Macro.GetMacroSettingsByDifficulty(CurrentDifficulty);
        // The overlay writes into the object it is called on, so it works on a copy and the
        // general settings stay intact for other levels. Without general settings Macro becomes
        // null, even if the level has its own.
        config.Macro = general?.Copy();
        config.Macro?.ChangeMacro(selectedSetting?.Macro);
        LogSelectedSetting(general, config.Macro);
        config.IGE = selectedSetting?.InGameElements?.Resolve() ?? config.IGE;
        if (selectedSetting?.Micro is { } authored)
        {
            var micro = ResolveMicroParams(authored);
            DDALog.Overlay("DDAMicroParams.ChangeMicro", config.Micro, micro, authored.ActiveRules);
            config.Micro = micro;
            // Raised for a positive count that differs from the earlier one: going from 2 to 3
            // raises the event, while 3 to 3 or 2 to 0 does not.
            if (config.TotalLowestVudoTypeTrimCount is > 0 and var trim && trim != trimBefore)
                GameEventManagerDDA.Instance?.Raise(null, GameEventManagerDDA.EventTypes.LowestDealVudoTypeTrimChanged);
        }

        MarkCurrentLevelMicroHardenedIfNeeded();
    }

    void LogSelectedSetting(DDAMacroParams? general, DDAMacroParams? applied)
    {
        var level = currentCheckpointId;
        if (general is null)
            DDALog.Detail($"DDAController: Checkpoint {level} macro yenilemesi atlandi. Aktif balance {CurrentDifficulty} zorlugunu desteklemiyor.");
        if (selectedSetting is null)
        {
            DDALog.Detail($"DDAController: Checkpoint {level} için aktif zorluk ayarı bulunamadı. "
                + $"Checkpoint overlay atlandı, General Macro kullanılmaya devam ediyor.");
            return;
        }

        if (selectedSetting.Macro is { } overlay)
            DDALog.Overlay("DDAMacroParams.ChangeMacro", general, applied, overlay.ActiveRules);
        else
            DDALog.Detail($"DDAController: Checkpoint {level} için macro ayarı bulunamadı, default kullanılıyor.");
        if (selectedSetting.InGameElements is null)
            DDALog.Detail($"DDAController: Checkpoint {level} için in-game element ayarı bulunamadı, default kullanılıyor.");
        if (selectedSetting.Micro is null)
            DDALog.Detail($"DDAController: Checkpoint {level} için micro ayarı bulunamadı!");
    }

    /// <param name="kind">"LuckyDrop" or "DiffDrop".</param>
    static DDA_Drop? ResolveDrop(string kind, DDA_Drop? authored, List<DDA_Drop> general)
    {
        // A rule can be active while its data is absent; the null returned here then leaves the
        // level without that drop.
        if (authored is null)
        {
            DDALog.Detail($"DDAController: {kind} verisi null geldi, genel parametre atanamadı.");
            return null;
        }

        var drop = authored.Over(general);
        // The general entry is looked up again purely for the log, so the search is skipped while
        // logging is off.
        if (CustomLogger.IsEnabled)
            DDALog.Overlay($"DDAMicro{kind}Params.ChangeMicro{kind}", authored.FindGeneral(general), drop, authored.ActiveRules);
        return drop;
    }

    DDAMicroParams ResolveMicroParams(DDAMicroParams authored)
    {
        // Remote values and loop help are written into the copy. The authored setting is applied
        // again at the next bar update and must not accumulate them.
        var micro = authored.Copy();
        micro.LuckyDrop = micro.HasRuleExists(DDA_MicroRules.LuckyDrop) ? ResolveDrop("LuckyDrop", authored.LuckyDrop, Resolver.Balance.LuckyDropSettings) : null;
        micro.DiffDrop = micro.HasRuleExists(DDA_MicroRules.DiffDrop) ? ResolveDrop("DiffDrop", authored.DiffDrop, Resolver.Balance.DiffDropSettings) : null;
        if (DDAState.Remote is { } remote)
        {
            // A result of 0 means that no remote range applies, or that its threshold is 0, and
            // the authored value stays.
            if (micro.HasRuleExists(DDA_MicroRules.FailControl) && GetRemoteFailControl(remote.failControl) is > 0 and var threshold)
                micro.FailControl = threshold;
            ApplyRemoteDropAttemptSettings(micro.LuckyDrop, remote.luckyDropAttemptSettings, isEndOptional: true);
            ApplyRemoteDropAttemptSettings(micro.DiffDrop, remote.diffDropAttemptSettings, isEndOptional: false);
        }

        // Runs when the level borrows the settings of another one. If level 250 used those of
        // level 50, loop help would receive 50. It comes after the remote values and therefore
        // works on top of them.
        if (DDAState.Version is 8 or 9 && Resolver.GetCheckpointSettings(currentCheckpointId) is { } source && source.Checkpoint != currentCheckpointId)
            Resolver.Balance.Chapters.LoopHelp.ApplyTo(micro, source.Checkpoint);
        return micro;
    }

    /// <summary>0 unless exactly one range contains the level.</summary>
    int GetRemoteFailControl(DDAFailControlRemoteData? remote) => remote switch
    {
        { ranges: [_, ..] ranges } =>
            ranges.FindAll(range => range is not null && IsLevelInRange(range.startLevel, range.endLevel)) is [var only] ? only.successStreakThreshold : 0,
        not null when IsLevelInRange(remote.startLevel, remote.endLevel) => remote.successStreakThreshold,
        _ => 0,
    };

    /// <summary>
    /// A window counts if it covers the level and names its type, ignoring case and outer spaces.
    /// With no match, or with two or more, the drop keeps its own attempts rather than taking an
    /// arbitrary window.
    /// </summary>
    void ApplyRemoteDropAttemptSettings(DDA_Drop? drop, IEnumerable<DDADropAttemptSettingRemoteData?>? windows, bool isEndOptional)
    {
        var matches = windows?.Where(window => window is not null && IsLevelInRange(window.startLevel, window.endLevel)
            && string.Equals(window.levelType?.Trim(), $"{currentLevelType}", StringComparison.OrdinalIgnoreCase));
        if (matches?.ToList() is [{ } only])
            drop?.ApplyRemoteAttemptWindow(only.startAttempt, only.endAttempt, isEndOptional);
    }

    /// <summary>
    /// Both ends are inclusive and an end of -1 is open. 10 to 20 covers levels 10 and 20, 10 to -1
    /// covers everything from 10 up, and a start below 1 matches nothing.
    /// </summary>
    bool IsLevelInRange(int start, int end) => start >= 1 && currentCheckpointId >= start && (end == -1 || end >= currentCheckpointId);
}

/// <summary>How full the level's bar is, and who asked.</summary>
/// <param name="FallbackReason">Why the stored progress was used; null if it was computed.</param>
public readonly record struct DDAProgressReading(float Percent, string Context, string? FallbackReason);
