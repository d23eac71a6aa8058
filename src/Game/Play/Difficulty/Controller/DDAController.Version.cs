/*
 * Prepares the saved difficulty data for the configured version before play. PrepareState replaces
 * an unsupported difficulty, then has PrepareDDAVersionState hand over a legacy marker, resolve
 * the transition and commit a changed copy, and last applies a remotely fixed difficulty.
 * TryCommit puts the new data into the root, writes it and restores the old data after an ordinary
 * failure. The outcome is kept in four flags: the event handlers read them to run, wait or block,
 * and FinishInitialization saves what is left and clears the change flags.
 */
using Quenmarsh.Vellacor.Migration;
using Quenmarsh.SaveLoadManager;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Brings the saved state in line with the configured version. A change is committed at once, or rolled back.</summary>
partial class DDAController
{
    /// <summary>
    /// Code that dereferences DDAState.Saved relies on this, as it becomes true only after the
    /// saved data was found and matched to the version.
    /// </summary>
    bool isPrepared;

    /// <summary>Level 1 has no chapter, so a version change may wait for level 2.</summary>
    bool canStartBeforeChapter;

    /// <summary>The saved difficulty was replaced or normalised, which rules out a welcome back.</summary>
    bool wasStateReplaced;

    /// <summary>
    /// Stays set across repeated preparations until FinishInitialization has asked for a save.
    /// </summary>
    bool hasUnsavedPreparation;

    /// <summary>True if play can start.</summary>
    public bool PrepareDDAVersionStateBeforeGameplay()
    {
        // The version change was already written by TryCommit. A true result means that the
        // remotely fixed difficulty changed the state afterwards, which needs a commit of its own.
        if (PrepareState())
        {
            // The state stays unprepared if the commit throws.
            isPrepared = false;
            SaveDDAVersionState();
            isPrepared = true;
        }

        var reason = !isPrepared ? "DDAVersionStatePending" : hasUnsavedPreparation ? "DDAVersionStatePrepared" : "DDAVersionStateUnchanged";
        CaptureDebugPanelSnapshot(nameof(PrepareDDAVersionStateBeforeGameplay), reason, recomputeContext: "BeforeGameplay");
        // On level 1 play may start unprepared; OnCheckpointReached then prepares again at the
        // next real checkpoint.
        return isPrepared || canStartBeforeChapter;
    }

    /// <returns>True if the remotely fixed difficulty changed the state.</returns>
    bool PrepareState()
    {
        // The results of an earlier try are cleared first, so a failure cannot pass for a success.
        // The two change flags accumulate instead, because a second try may find nothing left to
        // change while the first change still counts.
        isPrepared = canStartBeforeChapter = false;
        // Runs before the version step, so a migrated copy already carries the supported
        // difficulty.
        wasStateReplaced |= NormalizeSavedDifficultyForActiveBalance();
        isPrepared = DDAState.Version > 0 && PrepareDDAVersionState();
        // Comes last because a clean initialisation replaces the whole difficulty data and would
        // discard the fixed value.
        var isChanged = isPrepared && ApplyRemoteLockedGlobalDifficulty();
        hasUnsavedPreparation |= isChanged;
        return isChanged;
    }

    bool PrepareDDAVersionState()
    {
        // The order matters: the handoff dereferences the saved data that HasSavedState checks. A
        // save that failed to load or needs recovery is left untouched.
        if (SaveLoadController.Instance is not { StartupState: not (SaveStartupState.RetryableFailure or SaveStartupState.RecoveryNeeded) } save
            || !HasSavedState() || !TryHandoffLegacySource(save))
            return false;

        // Read after the handoff, which may have replaced the saved data with data that carries
        // the legacy source version.
        var (source, target) = (DDAState.Saved!.LastAppliedDDAVersion, DDAState.Version);
        var transition = LegacyDDASourceStore.ResolveTransition(source, target, source >= 0);
        if (transition == DDAVersionTransition.NoOp)
            return true;
        if (transition is DDAVersionTransition.Invalid or DDAVersionTransition.Reset)
        {
            DDALog.Detail($"DDAController: DDAVersion state gecisi desteklenmeyen degerler nedeniyle atlandi. "
                + $"OncekiDDAVersion={source}, ActiveDDAVersion={target}");
            return false;
        }

        // Changes go into a new object or a copy and not into the live data, so TryCommit can
        // still put the old object back.
        var next = transition == DDAVersionTransition.CleanInitialize ? new DDASaveData() : DDAState.Saved.CreateMigrationCopy();
        // StampOnly just records the version and keeps the evaluation window. The other
        // transitions restart that window and so need a chapter; without one they are deferred and
        // nothing is committed.
        if (transition != DDAVersionTransition.StampOnly && !TryRebase(next, save))
        {
            LogDeferredTransition(transition, source);
            return false;
        }

        next.LastAppliedDDAVersion = target;
        // -1 means that no rebase is pending. A version that does not judge by the weighted window
        // would have no use for the request.
        if (transition == DDAVersionTransition.StampOnly || !UsesSavedWeightedEvaluationWindow())
            next.PendingEvaluationRebaseChapterIndex = -1;
        if (!TryCommit(next, NameOf(transition)))
            return false;

        LogTransition(transition, source, next);
        wasStateReplaced |= transition == DDAVersionTransition.CleanInitialize;
        hasUnsavedPreparation = true;
        return true;
    }

    static bool HasSavedState()
    {
        if (DDAState.Saved is null)
            DDALog.Detail("DDAController: DDAVersion state hazirligi atlandi. Remote config veya DDA save verisi hazir degil.");
        return DDAState.Saved is not null;
    }

    static string NameOf(DDAVersionTransition transition) => transition switch
    {
        DDAVersionTransition.StampOnly => "DDAVersion bootstrap",
        DDAVersionTransition.CleanInitialize => "DDA clean initialize",
        _ => "DDAVersion rebase",
    };

    static void LogDeferredTransition(DDAVersionTransition transition, int source)
    {
        var change = transition == DDAVersionTransition.CleanInitialize ? "DDA'siz save'den DDA'li versiyona gecis" : "Aktif DDAVersion compatibility rebase";
        DDALog.Detail($"DDAController: {change} ertelendi. Checkpoint icin chapter bulunamadi. "
            + $"OncekiDDAVersion={source}, ActiveDDAVersion={DDAState.Version}, Checkpoint={DDAState.Level}");
    }

    static void LogTransition(DDAVersionTransition transition, int source, DDASaveData saved)
    {
        if (transition == DDAVersionTransition.StampOnly)
        {
            DDALog.Detail($"DDAController: DDAVersion save bootstrap tamamlandi. ActiveDDAVersion={DDAState.Version}");
            return;
        }

        var change = transition == DDAVersionTransition.CleanInitialize ? "DDA'siz save'den DDA'li versiyona temiz gecis" : "Aktif DDAVersion compatibility rebase";
        DDALog.Detail($"DDAController: {change} tamamlandi. OncekiDDAVersion={source}, ActiveDDAVersion={DDAState.Version}, Checkpoint={DDAState.Level}, "
            + $"ChapterIndex={saved.CurrentChapterIndex}, PendingEvaluationRebase={saved.PendingEvaluationRebaseChapterIndex}");
    }

    /// <summary>
    /// The window restarts in the uncommitted copy. Without a chapter the result is false; play may
    /// go on only from level 1, if level 2 has a chapter and the save can prepare or is ready.
    /// Level 5 without a chapter would hold up the start.
    /// </summary>
    bool TryRebase(DDASaveData next, SaveLoadController save)
    {
        var chapter = Resolver.GetChapterIndexByCheckpoint(DDAState.Level);
        if (chapter >= 0)
            RestartEvaluationWindow(next, chapter);
        else
            canStartBeforeChapter = DDAState.Level == 1 && Resolver.GetChapterIndexByCheckpoint(2) >= 0 && (save.CanPrepareStartup || save.IsReady);
        return chapter >= 0;
    }

    bool UsesSavedWeightedEvaluationWindow() => JudgesChapters && Weights.ChapterDifficultyWeights.Count > 0 && Weights.IsWeightedOnly();

    /// <summary>Moves the version that an older release played with into the save. A useless marker is dropped.</summary>
    static bool TryHandoffLegacySource(SaveLoadController save)
    {
        if (!LegacyDDASourceStore.HasPendingRecord)
            return true;

        var durable = DDAState.Saved!.LastAppliedDDAVersion;
        if (LegacyDDASourceStore.TryGetPending(out var pending))
        {
            // The save names no version yet, so the marker's version is committed first. While
            // progress is still unwritten the marker is kept and the handoff counts as done;
            // otherwise the marker must also be consumed.
            if (durable < 0)
            {
                // The marker stays until the save that replaces it is on the disk.
                return TryCommit(LegacyDDASourceStore.CreateSourceHandoffData(DDAState.Saved, pending.SourceDDAVersion), "Legacy source GameData handoff")
                    && (save.HasUnwrittenProgress || LegacyDDASourceStore.TryConsume(pending.SourceDDAVersion, DDAState.Version));
            }

            // The save already names a version that agrees with the marker, the configured version
            // or a committed handoff, so the marker is redundant. With 5 saved, 3 in the marker
            // and 5 configured, it is consumed. Failing to remove it is only logged.
            if (durable == DDAState.Version || durable == pending.SourceDDAVersion || save.HasCommittedLegacyDDAHandoff(durable, pending))
            {
                if (!LegacyDDASourceStore.TryConsume(durable, durable))
                    Log.Warning("DDAController: the legacy source marker stays until the next start, as the disk refuses to write");

                return true;
            }
        }

        // Reached when the marker cannot be read or contradicts the save. The version in the save
        // stands and preparation continues.
        Log.Warning($"DDAController: Legacy source marker uyusmazligi. Durable={durable}, Source={pending?.SourceDDAVersion}, Target={DDAState.Version}");
        Preferences.Delete(LegacyDDASourceStore.PendingKey);
        return true;
    }

    /// <summary>After an uncertain commit the new state stays in memory, as the file may already hold it.</summary>
    static bool TryCommit(DDASaveData next, string change)
    {
        var root = GlobalVariables.GameData;
        var previous = root.DDAData;
        // The write takes its data from the root, so the new state has to be in place before it
        // starts.
        root.DDAData = next;
        try
        {
            SaveDDAVersionState();
            return true;
        }
        catch (MigrationCommitUncertainException error)
        {
            Log.Error($"DDAController: {change} commit sonucu dogrulanamadi; memory state korunuyor. Hata={error.Message}");
        }
        catch (Exception error)
        {
            // Also covers the refusal thrown before any write, so a pending reward leaves the old
            // state in memory.
            root.DDAData = previous;
            Log.Error($"DDAController: {change} kaydedilemedi; memory state geri alindi. Hata={error.Message}");
        }

        // False even when the new state was kept after an uncertain commit: the caller must not
        // treat it as prepared.
        return false;
    }

    static void SaveDDAVersionState()
    {
        var save = SaveLoadController.Instance ?? throw new InvalidOperationException("SaveLoadController null.");
        var root = GlobalVariables.GameData;
        // Writing the root now could store a half applied purchase or race reward together with
        // the new version. TryCommit catches this exception, while
        // PrepareDDAVersionStateBeforeGameplay lets it through.
        if (NativePurchasePersistence.DefersRootSave || RaceRewardPersistence.IsApplying || RaceRewardPersistence.HasInterruptedGrant(root))
            throw new InvalidOperationException("DDA migration requires a completely applied reward and board.");

        var commit = save.CommitMigration();
        // A commit that was put off is accepted, although the file is not written yet. A real
        // failure marks the startup as failed before it throws.
        if (!commit.FileCommitted && !commit.IsPutOff)
        {
            save.FailStartupPreparation("DDAVersionCommitFailed", commit.FileCommitUncertain);
            throw commit.FileError!;
        }

        // The file already holds the version, so failed preferences do not undo the commit.
        if (commit.PreferencesError is { } error)
            Log.Error("The difficulty version was saved, but the preferences were not", error);
    }

    bool ApplyRemoteLockedGlobalDifficulty()
    {
        if (!IsGlobalDifficultyRemoteLocked || DDAState.Saved is not { } saved)
            return false;

        var locked = (DDA_CheckpointDifficultyTypes)GlobalVariables.RemoteConfigRecord.DDA5GlobalDifficulty;
        // The remote number is cast without a check and may lie outside the enum. Such a value is
        // refused here like an unsupported one, and the log tells the two apart.
        if (!Macro.Supports(locked))
        {
            DDALog.Detail($"DDAController: DDA{DDAState.Version} remote global difficulty uygulanamadi. "
                + $"{(Enum.IsDefined(locked) ? $"Aktif balance {locked} zorlugunu desteklemiyor." : $"Gecersiz deger={locked}")}");
            return false;
        }

        // Clearing a pending rebase counts as a change, as it must be saved too: HARD fixed over a
        // saved HARD with chapter 4 pending returns true.
        var isChanged = locked != DDAState.GlobalDifficulty || saved.PendingEvaluationRebaseChapterIndex >= 0;
        if (isChanged)
        {
            DDALog.Detail($"DDAController: DDA{DDAState.Version} remote global difficulty uygulandi. Once={DDAState.GlobalDifficulty}, Simdi={locked}, "
                + $"PendingEvaluationCleared={saved.PendingEvaluationRebaseChapterIndex >= 0}");
        }

        // An unchanged difficulty is not replaced, since that would clear the micro override and
        // the welcome back for nothing.
        if (locked != DDAState.GlobalDifficulty)
            ReplaceGlobalDifficulty(locked);
        saved.PendingEvaluationRebaseChapterIndex = -1;
        return isChanged;
    }

    /// <summary>Replaces a difficulty that the balance lacks by the nearest one, the easier of two.</summary>
    bool NormalizeSavedDifficultyForActiveBalance()
    {
        var saved = DDAState.GlobalDifficulty;
        if (DDAState.Saved is null || Macro.Supports(saved))
            return false;
        if (!DDAState.Difficulties.Any(Macro.Supports))
        {
            DDALog.Detail($"DDAController: Kayitli difficulty normalize edilemedi. Aktif balance icin General Macro ayari bulunamadi. SavedDifficulty={saved}");
            return false;
        }

        // MinBy keeps the first of two equal distances, which is the easier one as long as the
        // list ascends. If MEDIUM is saved and EASY and HARD are each one step away, EASY is
        // taken. The casts to long keep an extreme saved number from overflowing the subtraction.
        ReplaceGlobalDifficulty(DDAState.Difficulties.Where(Macro.Supports).MinBy(difficulty => Math.Abs((long)difficulty - (long)saved)));
        DDALog.Detail($"DDAController: Kayitli difficulty aktif balance'a normalize edildi. DDAVersion={DDAState.Version}, "
            + $"Once={saved}, Simdi={DDAState.GlobalDifficulty}");
        return true;
    }

    /// <summary>
    /// Needs saved data and changes memory only; writing it is up to the caller. The micro override
    /// and the welcome back were chosen for the old difficulty and are cleared with it.
    /// </summary>
    void ReplaceGlobalDifficulty(DDA_CheckpointDifficultyTypes difficulty)
    {
        DDAState.Saved!.CurrentDifficulty = (int)difficulty;
        MicroOverrideService.Clear(difficulty);
        WelcomeBack.ClearWelcomeBackOverride();
    }
}
