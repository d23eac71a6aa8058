/*
 * Writes the tabs of the debug panel as coloured text lines, with one Render method for each tab.
 * Each takes the recorded history and appends to Lines through Add, mostly by way of State, which
 * formats a title and a value. Nothing here empties Lines, so a second render into the same
 * instance lands below the first. Raw setting names and values are made readable only at this last
 * step; lookups by key still use the raw names.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coloured lines of the debug panel's tabs.</summary>
sealed class DDADebugText
{
    const int MaxHistoryCount = 10;
    /// <summary>
    /// Older entries are not rendered, but RenderChanges reports how many were left out.
    /// </summary>
    const int MaxActiveSettingsChangeLogCount = 100;

    /// <summary>
    /// The colours are ARGB with an opaque alpha byte. Besides marking changed rows, "changed" is
    /// the default colour of State, and "off" is its colour for false values.
    /// </summary>
    static readonly SKColor header = new(0xFFFFD95E), changed = new(0xFF66E18F), off = new(0xFFFF6B6B);
    static readonly SKColor muted = new(0xFF8FA3B6), info = new(0xFF7BC4FF), warning = new(0xFFF6A04D);

    public List<(string Text, SKColor Color)> Lines { get; } = [];

    public void RenderSummary(DDADebugHistory history)
    {
        // The list pattern binds the last snapshot, which is the newest. An empty history does not
        // match and gets one placeholder line.
        if (history.Snapshots is not [.., var snapshot])
        {
            Add("DDA Snapshot: -", muted);
            return;
        }

        Add("STATE", header);
        AddOverview(snapshot);
        State("ChapterIndex", snapshot.ChapterIndex);
        State("Global Difficulty", snapshot.GlobalDifficulty, info);
        // ON when the settings come from another checkpoint than the one being played: checkpoint
        // 120 with settings of 45 is ON, while equal or missing settings ids give OFF.
        State("Loop Active", snapshot.SettingsCheckpointId != snapshot.CheckpointId && snapshot.SettingsCheckpointId is not null);
        State("Settings Checkpoint", snapshot.SettingsCheckpointId, muted);
        State("RunType", snapshot.RunForCheckpointType);
        State("Recompute", snapshot.RecomputeContext);
        State("BarType", snapshot.BarType);
        State("Context", snapshot.Progress.Context);
        State("WelcomeBackOverride", snapshot.WelcomeBackOverrideActive);
        State("Micro Overrided", snapshot.Saved.HasMicroCheckpointOverride);
        // The ids are shown only while the override flag is set, since a cleared override stores
        // -1 for both.
        if (snapshot.Saved is { HasMicroCheckpointOverride: true } saved)
            State("Micro Override Source", $"CP={saved.MicroOverrideCheckpointId}, ChapterIndex={saved.MicroOverrideChapterIndex}", muted);
        State("SelectedSettingExists", snapshot.SelectedSetting is not null);
        // Without a selected setting the value is null and State prints "-". A percentage of 40
        // reads "%40".
        State("Selected Bar Threshold", snapshot.SelectedSetting is { } setting ? $"%{setting.Percentage}" : null);
        State("Selected Setting Contains Macro Config", snapshot.SelectedSetting?.Macro is not null);
        State("Selected Setting Contains In-Game Elements Config", snapshot.SelectedSetting?.InGameElements is not null);
        State("Selected Setting Contains Micro Rules", snapshot.SelectedSetting?.Micro is not null);
        AddAttempts(snapshot.Context);
        State("Chapter Score", snapshot.Scores.CappedChapterScore, info);
        State("Next Chapter Is Harder Below", snapshot.ScoreBand.Min, info);
        State("Next Chapter Is Easier Above", snapshot.ScoreBand.Max, info);
        AddScores(snapshot.Scores);
    }

    public void RenderRows(DDADebugHistory history)
    {
        // A lookup returns an empty group for a key it lacks, so both sections can be counted and
        // looped over even without a snapshot.
        var rows = (history.Snapshots.LastOrDefault()?.Rows ?? []).ToLookup(static row => row.IsChanged);
        Add("LEGEND", header);
        Add("[Changed] final value differs from at least one previous layer.", changed);
        Add("Source = layer that produced active value.", info);
        Add("Chain = override order from base to active.", info);
        Add($"CHANGED SETTINGS ({rows[true].Count()})", header);
        if (!rows.Contains(true))
            Add("No changed rows in current snapshot.", muted);

        foreach (var row in rows[true])
        {
            Add($"[Changed] {HumanizeCategory(row.Category)} > {Humanize(row.Key)} = {FormatValue(row.Key, row.ActiveValue)}", changed);
            // The arrow is swapped for display only; the stored chain keeps "->".
            Add($"    Source: {HumanizeSource(row.Source)} | Chain: {row.OverrideChain.Replace("->", "=>")}"
                + $" | NoMicro: {FormatValue(row.Key, row.WithoutMicroOverrideValue)}"
                + $" | NoCheckpoint: {FormatValue(row.Key, row.WithoutCheckpointOverrideValue)}", info);
        }

        Add($"UNCHANGED SETTINGS ({rows[false].Count()})", header);
        foreach (var row in rows[false])
            Add($"- {HumanizeCategory(row.Category)} > {Humanize(row.Key)} = {FormatValue(row.Key, row.ActiveValue)} | Source={HumanizeSource(row.Source)}", muted);
    }

    public void RenderHistory(DDADebugHistory history)
    {
        Add("RECENT SNAPSHOTS", header);
        if (history.Snapshots.Count == 0)
            Add("No snapshot has been recorded yet.", muted);
        // TakeLast has to come before Reverse: it picks the newest ten, which are then listed
        // newest first. Of 14 snapshots, the 14th down to the 5th appear.
        foreach (var snapshot in history.Snapshots.TakeLast(MaxHistoryCount).Reverse())
        {
            AddOverview(snapshot);
            Add("", muted);
        }
    }

    public void RenderChanges(DDADebugHistory history)
    {
        var log = history.ActiveSettingsChangeLog;
        Add("ACTIVE SETTINGS CHANGELOG", header);
        AddCurrentState(history.Snapshots.LastOrDefault());
        if (log.Count == 0)
            Add("No active setting change has been recorded in this session.", muted);
        foreach (var (revision, snapshot, setting, previous, active) in log.TakeLast(MaxActiveSettingsChangeLogCount).Reverse())
        {
            Add($"[#{revision} {snapshot.LocalTime:HH:mm:ss}] Level={snapshot.CheckpointId} | Chapter={snapshot.ChapterIndex}", changed);
            // FormatValue gets the raw setting name, because its cases match raw keys such as
            // "DealSlotCounts"; the readable form would miss them.
            Add($"    {Humanize(setting)}: {FormatValue(setting, previous)} => {FormatValue(setting, active)}", info);
            Add($"    Trigger: {snapshot.UpdateSource} / {snapshot.Reason}", muted);
        }

        // With 130 entries, 100 are listed and this line reports 30 hidden.
        if (log.Count > MaxActiveSettingsChangeLogCount)
            Add($"... {log.Count - MaxActiveSettingsChangeLogCount} older changelog entries hidden.", warning);
    }

    /// <summary>
    /// Shared by the summary and the history tab, so a line added here appears in both, once for
    /// each listed snapshot in the history.
    /// </summary>
    void AddOverview(DDADebugPanelSnapshot snapshot)
    {
        var pending = snapshot.Saved.PendingEvaluationRebaseChapterIndex;
        State("Revision", $"#{snapshot.Revision}");
        State("Update Function Name", snapshot.UpdateSource);
        State("Reason", snapshot.Reason);
        State("Checkpoint", snapshot.CheckpointId);
        State("LastAppliedDDAVersion", snapshot.Saved.LastAppliedDDAVersion);
        // A negative index means that no rebase is pending and is muted; zero and above stand out
        // as a warning.
        State("PendingEvaluationRebaseChapterIndex", pending, pending < 0 ? muted : warning);
        State("DDAVersion Chapter Wait", snapshot.IsWaitingForDDAVersionChapter, snapshot.IsWaitingForDDAVersionChapter ? warning : muted);
        State("Level Type", snapshot.LevelDifficultyType?.ToString() ?? "Unknown");
        // MathF.Round takes halves to the even number, so 62.5 is shown as %62 and 63.5 as %64.
        State("CPReal", $"%{MathF.Round(snapshot.Progress.Percent)}");
        State("CPReal Source", snapshot.Progress.FallbackReason is { } reason ? $"Fallback: {reason}" : "Primary", muted);
        State("Active Difficulty", snapshot.ActiveCheckpointDifficulty);
        State("Base Difficulty", snapshot.BaseCheckpointDifficulty, info);
    }

    /// <summary>
    /// Gives the change log its context and ends with a blank line. Without a snapshot it adds only
    /// a notice, so the log below still renders.
    /// </summary>
    void AddCurrentState(DDADebugPanelSnapshot? latest)
    {
        if (latest is null)
        {
            Add("Current DDA state is not available yet.", muted);
            return;
        }

        State("Checkpoint (Level)", latest.CheckpointId);
        State("ChapterIndex", latest.ChapterIndex);
        State("ActiveDifficulty", latest.ActiveCheckpointDifficulty);
        AddAttempts(latest.Context);
        Add("", muted);
    }

    void AddAttempts(DDAGameContext context)
    {
        State("Attempts", context.Attempts);
        State("SessionAttempts", context.AttemptsInSession);
        State("FailStreak", context.FailsInRow, warning);
        State("SuccessStreak", context.SuccessStreak);
    }

    void AddScores(DDAScoreCapDiagnostics scores)
    {
        Add("LEVEL SCORE CAP (DDA 3+)", header);
        State("Applicable", scores.IsApplicable);
        // The remaining figures belong to the capped score path, so nothing more is listed when
        // that path does not apply.
        if (!scores.IsApplicable)
        {
            State("Behavior", "Legacy score path (DDA < 3)", muted);
            return;
        }

        State("Enabled", scores.IsEnabled);
        State("Current Level Tracked", scores.CurrentLevelScoreTracked);
        State("Current Level Micro Hardened", scores.CurrentLevelMicroHardened);
        State("Raw Level Score", scores.CurrentLevelRawScore, info);
        State("Selected Level Cap", scores.CurrentLevelCap);
        // The enum becomes its name first, because HumanizeSource matches on text:
        // CheckpointOverride turns into "Checkpoint Override".
        State("Cap Source", HumanizeSource($"{scores.CurrentLevelCapSource}"));
        State("Capped Level Score", scores.CurrentLevelCappedScore);
        State("Chapter Raw Score", scores.RawChapterScore, info);
        State("Chapter Tracked Raw", scores.TrackedRawChapterScore, info);
        State("Chapter Legacy Untracked", scores.LegacyUntrackedChapterScore, muted);
        State("Chapter Capped Total", scores.CappedChapterScore);
    }

    /// <summary>
    /// Booleans become ON or OFF and null becomes "-". A colour given by the caller wins even for
    /// false; without one, false is red and everything else, null included, is green.
    /// </summary>
    void State(string title, object? value, SKColor? color = null) =>
        Add($"{title} => {value switch { true => "ON", false => "OFF", _ => value ?? DDADebugRows.Missing }}", color ?? (value is false ? off : changed));

    void Add(string text, SKColor color) => Lines.Add((text, color));

    /// <summary>
    /// Humanize would leave "IGE" as it is, since it has no small letter to split after.
    /// </summary>
    static string HumanizeCategory(string category) => category == "IGE" ? "InGameElements" : Humanize(category);

    /// <summary>
    /// Names without a case pass through unchanged, such as "FreePass", "LocalDefault" and "None"
    /// from DDADebugRows.
    /// </summary>
    static string HumanizeSource(string source) => source switch
    {
        "General" => "General Macro",
        "Checkpoint" => "Checkpoint Setting",
        "Micro" => "Micro Override",
        "Runtime" => "Runtime Value",
        "LuckyDrop" or "DiffDrop" => $"Micro {source}",
        "GeneralMicroHardened" or "CheckpointMicroHardenedOverride" or "CheckpointOverride" or "NotApplicable" => Humanize(source),
        _ => source,
    };

    /// <summary>A stored value as testers read it.</summary>
    static string FormatValue(string key, string value) => (key, value) switch
    {
        (_, "True") => "ON",
        (_, "False") => "OFF",
        ("DealSlotCounts", _) => value.Replace("{Neg=", "{SlotNeg=").Replace(",Pct=", ", Pct="),
        ("ExtraDealToSlotCounts", _) => value.Replace("{Group=", "{VudoGroup=").Replace(",Pct=", ", Pct="),
        _ => value,
    };

    /// <summary>
    /// Puts a space before a capital only if a small letter precedes it: "FailStreak" becomes "Fail
    /// Streak", while "DDAVersion" stays whole because its V follows a capital.
    /// </summary>
    static string Humanize(string name) => string.Concat(name.Select((letter, i) => i > 0 && char.IsUpper(letter) && char.IsLower(name[i - 1]) ? $" {letter}" : $"{letter}"));
}
