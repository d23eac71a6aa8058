using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.SeasonPass;

/// <summary>Archives a season whose rewards could not be confirmed, once it has ended.</summary>
public static class SeasonPassCycleRetirement
{
    /// <summary>The fresh record that replaces the season; null while it may not be replaced.</summary>
    public static SeasonPassSaveData? Create(SeasonPassSaveData? season, DateTime utcNow) =>
        season is { RewardLayoutRequiresReview: true } && SeasonPassCycleTime.TryGetUtcBounds(season, out _, out var end) && utcNow > end
            ? new()
            {
                IntroShowed = season.IntroShowed,
                ClaimTutorialEverShown = season.ClaimTutorialEverShown,
                LegacyDevelopmentSourceJson = season.LegacyDevelopmentSourceJson,
                LegacyDevelopmentSourceSha256 = season.LegacyDevelopmentSourceSha256,
                RetiredCycles = Archive(season),
            }
            : null;

    /// <summary>The season's archive with the season itself added, unless it is in there already.</summary>
    /// <exception cref="InvalidDataException">The archive was changed.</exception>
    public static List<SeasonPassRetiredCycle> Archive(SeasonPassSaveData season)
    {
        SeasonHeartValidation.ValidateRetiredCycles(season);
        var copy = SeasonHeartJson.Copy(season);
        var archive = copy.RetiredCycles;
        copy.RetiredCycles = [];
        var json = SeasonHeartJson.Serialize(copy);
        var hash = BackupJournal.Hash(json);
        if (!archive.Exists(entry => entry.PayloadSha256 == hash || IsGoldenTwin(entry, copy)))
            archive.Add(new() { SaveJson = json, PayloadSha256 = hash });

        return archive;
    }

    /// <summary>The save or its archive proves that the player had bought this season's golden pass.</summary>
    /// <exception cref="InvalidDataException">The archive was changed.</exception>
    public static bool HasLegacyVipEvidence(SeasonPassSaveData? season)
    {
        if (season is null)
            return false;

        SeasonHeartValidation.ValidateRetiredCycles(season);
        return (season.RewardLayoutRequiresReview || !string.IsNullOrEmpty(season.LegacyDevelopmentSourceJson))
            && (season.IsVip || season.RetiredCycles.Exists(entry =>
                Read(entry) is { IsVip: true } retired && retired.EventStartTime == season.EventStartTime && retired.EventEndTime == season.EventEndTime));
    }

    /// <summary>The entry is the same season, with the golden pass.</summary>
    static bool IsGoldenTwin(SeasonPassRetiredCycle entry, SeasonPassSaveData season)
    {
        if (season.IsVip || Read(entry) is not { IsVip: true } twin)
            return false;

        twin.IsVip = false;
        twin.RestoredRewardLayout = season.RestoredRewardLayout is null ? null : twin.RestoredRewardLayout;
        return Json.Write(twin) == Json.Write(season);
    }

    static SeasonPassSaveData Read(SeasonPassRetiredCycle entry) => SeasonHeartJson.Read<SeasonPassSaveData>(entry.SaveJson);
}
