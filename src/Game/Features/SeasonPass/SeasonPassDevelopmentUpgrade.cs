using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.SeasonPass;

/// <summary>Upgrades the save of an older version, which has no reward layout of its own.</summary>
public static class SeasonPassDevelopmentUpgrade
{
    const int MaxDepth = 24;
    const int MaxLength = 4_194_304;

    static readonly string[] fields =
    [
        nameof(SeasonPassSaveData.StepIndex), nameof(SeasonPassSaveData.CollectedKeys), nameof(SeasonPassSaveData.PendingKeys),
        nameof(SeasonPassSaveData.CurrentState), nameof(SeasonPassSaveData.IsVip), nameof(SeasonPassSaveData.IntroShowed),
        nameof(SeasonPassSaveData.ClaimTutorialEverShown), nameof(SeasonPassSaveData.EventStartTime), nameof(SeasonPassSaveData.EventEndTime),
        nameof(SeasonPassSaveData.ClaimedNormalRewards), nameof(SeasonPassSaveData.ClaimedVipRewards), nameof(SeasonPassSaveData.NewLevelsCount),
        nameof(SeasonPassSaveData.BonusBankMoney), nameof(SeasonPassSaveData.ActiveTheme), nameof(SeasonPassSaveData.SeasonPassOrdinal),
        nameof(SeasonPassSaveData.TotalKeysEarnedSeason), nameof(SeasonPassSaveData.HighestStageReported),
    ];

    /// <summary>True for a save with exactly the older version's fields.</summary>
    public static bool IsDevelopmentSource(string? text)
    {
        if (string.IsNullOrWhiteSpace(text) || text.Length > MaxLength)
            return false;

        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { MaxDepth = MaxDepth, DateParseHandling = DateParseHandling.None };
            var season = JObject.Load(reader, new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
            return !reader.Read() && season.Count == fields.Length && Array.TrueForAll(fields, season.ContainsKey);
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>Freezes the current rewards for the older season, and keeps its text as proof.</summary>
    /// <returns>False if the text is no older save, or its season hasn't begun.</returns>
    /// <exception cref="InvalidDataException">The season can't be upgraded with these rewards.</exception>
    public static bool TryPrepare(string source, SeasonPassRewardSet rewards, out SeasonPassSaveData? upgraded)
    {
        upgraded = null;
        if (!IsDevelopmentSource(source))
            return false;

        var season = SeasonHeartJson.Read<SeasonPassSaveData>(source, legacy: true);
        if (string.IsNullOrEmpty(season.EventStartTime) && string.IsNullOrEmpty(season.EventEndTime))
            return false;

        if (season.CycleId is not { } cycleId)
            throw new InvalidDataException("Development Season needs its session reward contract.");

        // Gold that is in the bank already stays valid.
        var bankLimit = Math.Max(rewards.BonusBankLimit, season.BonusBankMoney);
        var catalog = new SeasonPassSnapshotCatalog(rewards.Steps, rewards.BonusBankKeyCount, rewards.BonusBankMoney, bankLimit);
        season.RestoredRewardLayout = catalog.CreateRestoredLayout(cycleId);
        (season.LegacyDevelopmentSourceJson, season.LegacyDevelopmentSourceSha256) = (source, BackupJournal.Hash(source));
        SeasonHeartValidation.ValidateProgress(season, catalog);
        upgraded = season;
        return true;
    }
}
