namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the saved level records in line with the level list, and unlocks levels when a new coin value opens.</summary>
public sealed class ChallengeModeManager : Component
{
    const string OneTimeOfferKey = "HasOneTimeChallengeOfferBought";

    public int challengeModeActivationVudoIndex;

    ChallengeGameData? fetchedRoot;

    public static ChallengeModeManager? Instance => The<ChallengeModeManager>();

    static ChallengeLevelData Records => GlobalVariables.ChallengeGameData.ChallangeLevelData;

    public int GetChallangeModeActiveVudo() => challengeModeActivationVudoIndex;

    public bool GetHasChallengeOneTimeOffer1Bought() => Preferences.GetInt(OneTimeOfferKey) == 1;

    public void SetHasChallengeOneTimeOffer1Bought(int value) => Preferences.SetInt(OneTimeOfferKey, value);

    /// <summary>Fetches once per loaded save. It reads every level file, so it waits until the records are needed.</summary>
    public void EnsureLevelInfos()
    {
        if (ChallengeSaveLoadController.HasUsableData && fetchedRoot != GlobalVariables.ChallengeGameData)
            FetchChallengeLevelInfos();
    }

    /// <summary>Adds, updates and removes records until there is one per level. Progress is kept.</summary>
    public void FetchChallengeLevelInfos()
    {
        if (!ChallengeSaveLoadController.HasUsableData || ChallengeLevelsContainer.Instance?.GetSelectedList() is not { } levels)
            return;

        fetchedRoot = GlobalVariables.ChallengeGameData;
        foreach (var (index, level) in levels.Index())
        {
            if (Records.GetLevelInfoByGivenIndex(index) is not { } saved)
                Records.AddLevelData(CreateRecord(level));
            else if (level is not null)
                Records.UpdateLevelData(UpdateRecord(saved, level), index);
        }

        while (Records.GetLevelDatasCount() > levels.Count)
            Records.RemoveLastLevel();
    }

    public void CheckAndOpenNewLevel(NewVudoOpenedEventParameters opened)
    {
        // Without records there is nothing to unlock: they are created with the progress of that day.
        if (!ChallengeSaveLoadController.HasUsableData || Records.GetUnlockableLevels(opened.OpenedVudoIndex + 1) is not { Count: > 0 } unlockable)
            return;

        var available = new ChallengeLevelAvailableEventParameters([]);
        foreach (var record in unlockable.Where(static record => record.levelProgressEnum == ChallengeLevelTypeEnum.Disable))
        {
            record.levelProgressEnum = ChallengeLevelTypeEnum.NewChallenge;
            available.LevelOrderIDs.Add(Records.LevelDatas.IndexOf(record));
        }

        EventTypesChallengeMode.CHALLENGE_NEW_LEVEL_AVAILABLE.Raise(available);
    }

    protected override void WhenCreated()
    {
        if (!Preferences.Has(OneTimeOfferKey))
            SetHasChallengeOneTimeOffer1Bought(0);
    }

    protected override void WhenActive()
    {
        if (GlobalVariables.RemoteConfigRecord.ChallengeModeActive)
            this.Listen<NewVudoOpenedEventParameters>(EventTypes.NEW_VUDO_OPENED, CheckAndOpenNewLevel);
    }

    /// <summary>A broken level gets a locked record without a hardness, which holds its place.</summary>
    static ChallengeLevelInfo CreateRecord(ChallengeLevelTablePropertiesScriptable? level)
    {
        if (level is null)
            return new(int.MaxValue, 0, 0, false, LevelHardnessEnum.None, ChallengeLevelTypeEnum.Disable);

        var record = new ChallengeLevelInfo(level.UnlockLevel, 0, level.CompleteHardLevelToUnlock, false, level.LevelHardness, ChallengeLevelTypeEnum.Disable);
        if (Records.IsUnlockedBy(record, GetSetPlayerDataValues.GetLastOpenedVudoNumber()))
            record.levelProgressEnum = ChallengeLevelTypeEnum.NewChallenge;

        return record;
    }

    static ChallengeLevelInfo UpdateRecord(ChallengeLevelInfo saved, ChallengeLevelTablePropertiesScriptable level) => new(
        level.UnlockLevel, saved.PlayedCount, level.CompleteHardLevelToUnlock, saved.IsCompleted,
        saved.levelHardness == LevelHardnessEnum.None ? level.LevelHardness : saved.levelHardness, saved.levelProgressEnum);
}
