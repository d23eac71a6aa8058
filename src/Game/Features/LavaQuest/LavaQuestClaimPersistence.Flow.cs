/*
 * Turns a reward that is due into a stored claim, pays it through a ClaimFlow and then moves the
 * quest on. TryClaim serves the reward that is due now, and RecoverPending the claims that an
 * interruption left behind. Both first hold back an old stage reward that may have been paid
 * already. The quest's save and the claim list are shared state, tied together by the claim's Id:
 * while the save still yields that Id with a reward due, the claim's run has yet to be ended by
 * EndRun.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace LavaQuest;

/// <summary>Preparing, paying and finishing a claim.</summary>
partial class LavaQuestClaimPersistence
{
    const string AppliedLabel = "LavaRewardApplied";

    static LavaQuestManagerSaveLoad Saves => LavaQuestManagerSaveLoad.Instance!;
    static LavaQuestSave Quest => Saves.LavaQuestSave;
    /// <summary>
    /// Creates the list in the game data on first use, so callers get a list that is saved with it,
    /// and not null.
    /// </summary>
    static List<LavaQuestClaim> Claims => GlobalVariables.GameData.LavaQuestClaims ??= [];

    /// <summary>Pays the reward that is due, and ends its run or stage.</summary>
    /// <param name="paid">The claim, unless it is an old one whose run came back.</param>
    /// <returns>False if nothing is due or it can't be paid now.</returns>
    public static bool TryClaim(int amount, out LavaQuestClaim? paid)
    {
        paid = null;
        if (!Quest.HasReward || !RewardClaimGuard.CanDeliver)
            return false;

        // Must run before the check of LegacyRewardHeld below, as it may set that flag.
        HoldUnprovenLegacyStage();
        var isFinal = Quest._lavaQuestState != LavaQuestStates.StageComplete;
        if (Quest.LegacyRewardHeld && !isFinal)
        {
            // The held stage moves on without coins or a claim, so paid stays null. The index is
            // passed only to fill the parameter: EndRun uses it for a final reward alone.
            EndRun(isFinal: false, gold: 0, Quest.sequentialIndex);
            return true;
        }

        // A claim with this Id means the reward is already written down, so that one is delivered
        // instead of a second. The Id doesn't tell a stage from a final share, hence the check of
        // FinalReward.
        if (Claims.Find(known => known.Id == Identity(Quest)) is { } earlier)
        {
            var flow = new Flow();
            if (earlier.FinalReward != isFinal || !flow.TryDeliver(earlier))
                return false;

            paid = flow.Unseen.FirstOrDefault();
            return true;
        }

        // Copies all that paying and finishing need, since the save may have changed by the time a
        // recovery runs. The next index is worked out once here, so a repeated finish sets the
        // same value and doesn't advance twice.
        var claim = new LavaQuestClaim
        {
            Id = Identity(Quest),
            CycleDate = Quest.cycleDate,
            EventEndTime = Quest.eventEndTime,
            MissionId = Quest.missionID,
            Attempt = Quest.MissionAttempt,
            StageIndex = Quest.currentStage,
            FinalReward = isFinal,
            Amount = amount,
            NextSequentialIndex = isFinal ? NextSequentialIndex : Quest.sequentialIndex,
            MissionEventId = MissionGold.CaptureEventId(),
            GoldTargets = MissionGold.CaptureTargets(),
        };
        if (!new Flow().TryClaim(claim))
            return false;

        paid = claim;
        return true;
    }

    /// <summary>Finishes what an interrupted claim left open. Returns true if nothing is left.</summary>
    public static bool RecoverPending()
    {
        if (!RewardClaimGuard.CanDeliver)
            return false;

        HoldUnprovenLegacyStage();
        if (Claims.Count == 0)
            return true;

        var flow = new Flow();
        var isSettled = flow.RecoverPending();
        if (flow.HasEndedRun)
            LavaQuestManagerState.Announce();

        // Even settled claims need an applied copy in the backup. If one is missing, the first
        // claim is delivered again and its result decides.
        return isSettled && (BackupHasAllClaims() || new Flow().TryDeliver(Claims[0]));
    }

    /// <summary>
    /// Wraps at the end of the list: with 3 entries, index 2 leads to 0. An empty list fails the
    /// pattern, so there is no division by zero, and the index stays.
    /// </summary>
    static int NextSequentialIndex =>
        LavaQuestStepCountProvider.IsSequentialMode && LavaQuestRemote.Live.GetSequentialStepCounts() is { Count: > 0 } steps
            ? (Quest.sequentialIndex + 1) % steps.Count
            : Quest.sequentialIndex;

    /// <summary>
    /// A stage that was won before rewards were written down as claims may have been paid already. Its reward is held back, with the
    /// save that proves it.
    /// </summary>
    static void HoldUnprovenLegacyStage()
    {
        if (Quest is not { RewardPersistenceVersion: 0, _lavaQuestState: LavaQuestStates.StageComplete, LegacyRewardHeld: false }
            || Claims.Exists(static claim => claim.Id == Identity(Quest)))
            return;

        // The stored text is read and checked before the change below writes a new one. If the
        // check throws, nothing is marked as held. Evidence kept from before is not replaced.
        var source = Preferences.GetText(LavaQuestManagerSaveLoad.StoredKey);
        if (Quest.LegacyRewardSourceJson == "")
            ValidateLegacyEvidence(source);

        Saves.Change(quest => (quest.LegacyRewardHeld, quest.LegacyRewardSourceJson) =
            (true, quest.LegacyRewardSourceJson == "" ? source : quest.LegacyRewardSourceJson));
    }

    static bool BackupHasAllClaims()
    {
        try
        {
            var backup = SaveLoadController.Instance!.ReadRewardBackup().LavaQuestClaims ?? [];
            return Claims.TrueForAll(claim => backup.Exists(copy => copy.Applied && copy.Id == claim.Id));
        }
        catch (Exception error)
        {
            // A backup that can't be read counts as one that lacks the claims, which makes
            // RecoverPending deliver again.
            CustomLogger.Log($"[LavaQuest] Reward backup needs repair: {error.GetType().Name}", CustomLogger.Color.Yellow);
            return false;
        }
    }

    /// <summary>
    /// State and counters change in one write. If that doesn't reach the disk, the next start finds the paid claim and does it again.
    /// </summary>
    static void EndRun(bool isFinal, int gold, int nextSequentialIndex)
    {
        if (isFinal)
            Saves.Runs.Finish();

        Saves.Change(quest =>
        {
            if (isFinal)
            {
                // Set after the reset, so these values stand whatever it leaves behind.
                quest.ResetLiveOpsOnCompleteAndFail(complete: true);
                (quest.attempt, quest.sequentialIndex) = (1, nextSequentialIndex);
                quest.Enter(LavaQuestStates.Disabled);
            }
            else
            {
                quest.totalGainedCurrency += gold;
                quest.AdvanceToNextStage();
                quest.Enter(LavaQuestStates.Offered);
            }
        });
    }

    sealed class Flow : ClaimFlow<LavaQuestClaim>
    {
        /// <summary>The runs as they were before their claims ended them.</summary>
        readonly List<(LavaQuestSave Run, LavaQuestClaim Paid)> ended = [];

        public bool HasEndedRun => ended.Count > 0;

        protected override ClaimLabels Labels => new("LavaRewardPrepared", AppliedLabel, "LavaRewardInterrupted", "[LavaQuest] Claim awaits recovery: ");

        protected override List<LavaQuestClaim> Records => Claims;

        protected override bool IsSame(LavaQuestClaim a, LavaQuestClaim b) => a.Id == b.Id;

        protected override void Validate(LavaQuestClaim claim) => LavaQuestClaimPersistence.Validate(claim);

        /// <summary>
        /// The Id holds attempt and stage, so it stops matching once the quest has moved on. This
        /// keeps a repeated delivery from ending the next stage too.
        /// </summary>
        protected override bool IsFinished(LavaQuestClaim claim) => !Quest.HasReward || Identity(Quest) != claim.Id;

        protected override void Finish(LavaQuestClaim claim)
        {
            // The copy must come first, as EndRun changes the run that OnRecovered reports.
            ended.Add((LavaQuestControllerReward.CopyRun(), claim));
            EndRun(claim.FinalReward, claim.Amount, claim.NextSequentialIndex);
            CloudBackupRuntime.RequestLiveOpsBackup();
        }

        protected override void OnRecovered(IReadOnlyList<LavaQuestClaim> claims)
        {
            // Reports just the runs that this flow ended itself; a claim whose run was over before
            // has no entry in the list.
            foreach (var (run, paid) in ended.Where(ended => claims.Contains(ended.Paid)))
                LavaQuestControllerReward.ReportRecovered(run, paid);
        }

        /// <summary>
        /// Uses the mission week and targets captured with the claim, so a late payment counts for
        /// the week in which it was claimed.
        /// </summary>
        protected override ClaimPayment PaymentOf(LavaQuestClaim claim) => new(claim.Id, [new(ItemName.money, claim.Amount)])
        {
            MissionEventId = claim.MissionEventId,
            GoldTargets = claim.GoldTargets,
        };

        protected override void CountPaid(LavaQuestClaim claim)
        {
            if (claim.FinalReward)
                GlobalVariables.GameData.LavaQuestWinCount++;
        }
    }
}
