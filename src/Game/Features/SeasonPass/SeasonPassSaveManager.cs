using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.SeasonPass;

/// <summary>Holds the player's season, and writes it to the preferences.</summary>
[Order(ExecutionOrder.Save)]
public sealed partial class SeasonPassSaveManager : Component
{
    public const string FullSaveKey = "SeasonPass_MainProgress";
    public const string OrdinalKey = "SeasonPass_SeasonOrdinal";

    const string DamagedKey = FullSaveKey + "_Damaged";

    /// <summary>An older save could not be upgraded yet. Its text stays as it is until the next start.</summary>
    bool developmentMigrationDeferred;

    public static SeasonPassSaveManager? Instance => The<SeasonPassSaveManager>();

    public SeasonPassSaveData Data { get; private set; } = new();

    public bool CanSave => !developmentMigrationDeferred;

    /// <summary>A season that begins after now gives way to another one.</summary>
    public bool CanStartNewCycle() => Data.CanStartNewCycle || Data is { RewardLayoutRequiresReview: false, RunInProgress.IsAhead: true };

    /// <summary>Puts a season that waits for its time aside.</summary>
    public bool TryPrepareNewCycle()
    {
        if (!CanStartNewCycle())
            return false;

        KeepSeason();
        return true;
    }

    /// <summary>Every step is passed, so that more keys go to the bonus bank.</summary>
    public bool IsAllStepsCompleted() => SeasonPassManager.Instance?.ActiveRewardSet is { } rewards && Data.StepIndex >= rewards.Steps.Count;

    public void LoadData()
    {
        developmentMigrationDeferred = false;
        var text = Preferences.GetText(FullSaveKey)!;
        Data = text == "" ? new() : Read(text) ?? SetAside(text);
        Data.ReachClaimedSteps();
        Data.MarkLegacyRewardLayoutForReview();
    }

    /// <summary>Returns false if the disk refuses, or an older save waits for its upgrade.</summary>
    public bool SaveData()
    {
        if (!CanSave)
            return false;

        Preferences.SetText(FullSaveKey, Json.Write(Data));
        if (Preferences.Flush())
            return true;

        Log.Warning("The season pass could not be saved; it goes out with the next flush");
        return false;
    }

    /// <summary>Changes the season and writes it. If that fails, both the season and the stored text are as before.</summary>
    public bool TryChange(Action<SeasonPassSaveData> change)
    {
        var (season, text) = (Data, Preferences.GetText(FullSaveKey));
        Data = season.Copy();
        change(Data);
        if (SaveData())
            return true;

        Data = season;
        Preferences.SetText(FullSaveKey, text);
        return false;
    }

    /// <summary>Starts over for a new season. The archive stays.</summary>
    public void ResetData(bool preserveIntroShowed = false)
    {
        var old = Data;
        Data = new()
        {
            IntroShowed = preserveIntroShowed && old.IntroShowed,
            ClaimTutorialEverShown = preserveIntroShowed && old.ClaimTutorialEverShown,
            RetiredCycles = old.RetiredCycles,
            LegacyDevelopmentSourceJson = old.LegacyDevelopmentSourceJson,
            LegacyDevelopmentSourceSha256 = old.LegacyDevelopmentSourceSha256,
        };
        SaveData();
    }

    /// <summary>For developers: forgets everything.</summary>
    public void HardReset()
    {
        Data = new();
        developmentMigrationDeferred = false;
        runs.Clear();
        Preferences.Delete(FullSaveKey);
        CustomLogger.Log($"[SeasonPass] Hard reset complete{(Preferences.Flush() ? "" : ", but not on the disk")}.", CustomLogger.Color.Red);
    }

    /// <summary>Freezes the current rewards for a season with these dates; null if no season can have them.</summary>
    public SeasonPassRestoredRewardLayout? CreateNewCycleRewards(string startText, string endText)
    {
        if (!SeasonPassCyclePolicy.TryGetCycleId(startText, endText, out var cycleId))
            return null;

        try
        {
            var rewards = SeasonPassRemoteConfigAccess.Current.ActiveRewardSet;
            return new SeasonPassSnapshotCatalog(rewards.Steps, rewards.BonusBankKeyCount, rewards.BonusBankMoney, rewards.BonusBankLimit)
                .CreateRestoredLayout(cycleId!);
        }
        catch (InvalidDataException)
        {
            CustomLogger.Log("[SeasonPass] New cycle awaits a valid reward catalog; local progress is unchanged.", CustomLogger.Color.Yellow);
            return null;
        }
    }

    /// <summary>Archives a season without confirmed rewards once it has ended, so that the next one can start.</summary>
    public bool TryRetireExpiredReview(DateTime utcNow)
    {
        if (!CanSave || SeasonPassClaimPersistence.IsApplying)
            return false;

        var (season, text) = (Data, Preferences.GetText(FullSaveKey));
        try
        {
            if (SeasonPassCycleRetirement.Create(season, utcNow) is not { } fresh)
                return false;

            Data = fresh;
            if (!SaveData())
                throw new IOException("The season could not be saved.");
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Data = season;
            Preferences.SetText(FullSaveKey, text);
            CustomLogger.Log($"[SeasonPass] Expired cycle retirement awaits persistence: {error.GetType().Name}", CustomLogger.Color.Yellow);
            return false;
        }

        SeasonPassGoldenPassRuntimeBenefits.RevokeProfileCosmeticsAndSyncHearts();
        return true;
    }

    /// <summary>Records paid claims in the season. Returns false if that can't be saved now; the next recovery does it.</summary>
    public bool TryCompleteClaims(IReadOnlyList<SeasonPassClaim> claims)
    {
        var cycleId = Data.CycleId;
        var own = claims.Where(claim => claim.CycleId == cycleId).ToList();
        if (own.Count == 0)
            return true;

        // The bank is the season's final prize.
        if (own.Exists(static claim => claim is { Applied: true, StepIndex: SeasonPassClaim.BonusBank }) && Data.Run is { } run)
            runs.Finish(run);

        if (!own.TrueForAll(static claim => claim.Applied) || !TryChange(season => own.ForEach(claim => Complete(season, claim))))
        {
            CustomLogger.Log("[SeasonPass] Claim completion awaits retry: it can't be saved", CustomLogger.Color.Yellow);
            return false;
        }

        CloudBackupRuntime.RequestLiveOpsBackup();
        return true;
    }

    /// <summary>Writes the season before a backup reads it.</summary>
    /// <exception cref="InvalidOperationException">It can't be backed up now.</exception>
    public void FlushCloudBackup()
    {
        if (SeasonPassClaimPersistence.IsApplying || !SaveData())
            throw new InvalidOperationException("Season Pass is not ready for capture.");
    }

    /// <summary>The stored season's state, also while no scene runs. A damaged save has none.</summary>
    internal static SeasonPassState StoredState =>
        Instance?.Data.CurrentState ?? (Preferences.GetText(FullSaveKey) is { Length: > 0 } text ? Parse(text)?.CurrentState : null) ?? SeasonPassState.Disable;

    /// <summary>The hearts ask for the golden pass before the season pass starts.</summary>
    protected override void WhenCreated() => LoadData();

    static void Complete(SeasonPassSaveData season, SeasonPassClaim claim)
    {
        if (claim.StepIndex == SeasonPassClaim.BonusBank)
            (season.BonusBankMoney, season.PendingKeys, season.CurrentState, season.IsVip) = (0, 0, SeasonPassState.Disable, false);
        else if (!season.IsClaimed(claim.StepIndex, claim.IsPaidTrack))
            season.ClaimedSteps(claim.IsPaidTrack).Add(claim.StepIndex);

        season.ReachClaimedSteps();
    }

    /// <summary>Null if the text is damaged or no season can be like that.</summary>
    static SeasonPassSaveData? Parse(string text)
    {
        try
        {
            var season = SeasonHeartJson.Read<SeasonPassSaveData>(text, legacy: true);
            var isSound = season is { StepIndex: >= 0, CollectedKeys: >= 0, PendingKeys: >= 0, BonusBankMoney: >= 0 };
            return isSound && SeasonHeartValidation.HasSoundBounds(season) ? season : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    static SeasonPassSaveData SetAside(string text)
    {
        Log.Warning($"The stored '{FullSaveKey}' is damaged and was moved to '{DamagedKey}'");
        Preferences.SetText(DamagedKey, text);
        Preferences.Delete(FullSaveKey);
        return new();
    }

    SeasonPassSaveData? Read(string text)
    {
        if (Parse(text) is not { } season)
            return null;

        try
        {
            if (!SeasonPassDevelopmentUpgrade.TryPrepare(text, SeasonPassRemoteConfigAccess.Current.ActiveRewardSet, out var upgraded))
                return season;

            Preferences.SetText(FullSaveKey, Json.Write(upgraded));
            if (Preferences.Flush())
                return upgraded;

            throw new IOException("The upgraded season could not be saved.");
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            Preferences.SetText(FullSaveKey, text);
            developmentMigrationDeferred = true;
            CustomLogger.Log(
                $"[SeasonPass] Development upgrade awaits a valid catalog and confirmed save: {error.GetType().Name}", CustomLogger.Color.Yellow);
            return season;
        }
    }
}
