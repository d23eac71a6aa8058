using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>A challenge level of one release.</summary>
public sealed class ChallengeSnapshotLevel
{
    public string? Id;
    public int UnlockLevel;
    public int CompleteHardLevelToUnlock;
    public LevelHardnessEnum Hardness;
}

/// <summary>
/// The challenge levels of one release. A save holds its rows in their order and without ids, so a snapshot names them; a later release
/// may add levels and reorder them, but never change or drop one.
/// </summary>
public sealed class ChallengeSnapshotCatalog
{
    const int MaxLevels = 16_384;
    const int MaxIdLength = 128;

    readonly ChallengeSnapshotLevel[] levels;

    /// <exception cref="InvalidDataException">A level is invalid or repeats.</exception>
    public ChallengeSnapshotCatalog(string? build, IEnumerable<ChallengeSnapshotLevel>? levels)
    {
        Require(!string.IsNullOrWhiteSpace(build) && levels is not null, "Missing Challenge catalog.");
        (Build, this.levels) = (build, [.. levels]);
        Require(
            this.levels.Length is > 0 and <= MaxLevels && Array.TrueForAll(this.levels, IsValid)
                && this.levels.DistinctBy(static level => level.Id).Count() == this.levels.Length,
            "Unknown or ambiguous Challenge catalog.");
        Hash = BackupJournal.Hash(string.Join(';', this.levels
            .OrderBy(static level => level.Id, StringComparer.Ordinal)
            .Select(static level => FormattableString.Invariant($"{level.Id}:{level.UnlockLevel}:{level.CompleteHardLevelToUnlock}:{(int)level.Hardness}"))));
    }

    public string Build { get; }

    /// <summary>Doesn't depend on the order of the levels.</summary>
    public string Hash { get; }

    /// <summary>
    /// Gives the rows of a save the values of this release. A level whose file is damaged or was edited has others, and there can be rows
    /// for files that were added by hand, which no other device has.
    /// </summary>
    public ChallengeGameData Align(ChallengeGameData data)
    {
        if (data.ChallangeLevelData?.LevelDatas is not { } rows)
            return data;

        if (rows.Count > levels.Length)
            rows.RemoveRange(levels.Length, rows.Count - levels.Length);

        foreach (var (level, row) in levels.Zip(rows))
            (row.UnlockLevel, row.CompleteHardLevelToUnlock, row.levelHardness) = (level.UnlockLevel, level.CompleteHardLevelToUnlock, level.Hardness);

        return data;
    }

    /// <summary>The ids of the rows of a save.</summary>
    public string[] IdsFor(ChallengeGameData? data)
    {
        var rows = data?.ChallangeLevelData?.LevelDatas;
        Require(rows is not null && rows.Count <= levels.Length, "Challenge source does not match its catalog.");
        return [.. levels.Take(rows.Count).Select(static level => level.Id!)];
    }

    /// <exception cref="InvalidDataException">The snapshot was made with other levels, or its progress is invalid.</exception>
    public void Validate(ChallengeSnapshot snapshot)
    {
        Require(
            snapshot.CatalogHash == Hash && snapshot.LevelIds?.Length <= levels.Length && !Array.Exists(snapshot.LevelIds, string.IsNullOrWhiteSpace)
                && snapshot.LevelIds.Distinct().Count() == snapshot.LevelIds.Length,
            "Challenge catalog identity is unsupported.");
        if (snapshot.Data is not { } data)
        {
            Require(snapshot.LevelIds.Length == 0, "Missing Challenge progress.");
            return;
        }

        Require(
            data is { ChallengeLevelCompleteCount: >= 0, ChallengeLevelGiftCount: >= 0, FailCountAfterCBundleOffer: >= 0, CBundleOfferCount: >= 0 }
                && data.ChallangeLevelData?.LevelDatas?.Count == snapshot.LevelIds.Length,
            "Invalid Challenge counters.");
        Require(
            data.ChallangeLevelData.LevelDatas.Zip(snapshot.LevelIds).All(row => row.First is { PlayedCount: >= 0 } progress
                && Find(row.Second) is { } level && IsOf(level, progress) && Enum.IsDefined(progress.levelProgressEnum)),
            "Invalid Challenge level identity or progress.");
    }

    /// <summary>Puts the rows of a snapshot into this catalogue's order.</summary>
    public ChallengeGameData? Map(ChallengeSnapshot snapshot)
    {
        if (snapshot.Data is null)
            return null;

        var rows = RowsById(snapshot, "Partial Challenge catalog cannot be reordered safely.");
        snapshot.Data.ChallangeLevelData.LevelDatas = [.. levels.Take(rows.Count).Select(level => rows[level.Id!])];
        return snapshot.Data;
    }

    /// <summary>Puts the rows of a snapshot of this release into the order of another one, and adds rows for its new levels.</summary>
    /// <param name="restoredVudoNumber">The highest coin of the restored campaign, which decides which new levels are open.</param>
    public ChallengeGameData? MapToCurrent(ChallengeSnapshot snapshot, ChallengeSnapshotCatalog? current, int restoredVudoNumber)
    {
        Validate(snapshot);
        Require(current is not null && restoredVudoNumber >= 0, "Missing current Challenge mapping context.");
        Require(
            Array.TrueForAll(levels, level => current.Find(level.Id) is { } same
                && (same.UnlockLevel, same.CompleteHardLevelToUnlock, same.Hardness) == (level.UnlockLevel, level.CompleteHardLevelToUnlock, level.Hardness)),
            "Challenge mapping cannot replace an existing level's meaning.");

        // A player who hasn't opened the challenges has no rows yet; the game makes them all on first use.
        if (snapshot.Data is null || snapshot.LevelIds!.Length == 0)
            return snapshot.Data;

        var rows = RowsById(snapshot, "Incomplete source Challenge prefix.");
        var hardLevels = rows.Values.Count(static row => row is { levelHardness: LevelHardnessEnum.Hard, IsCompleted: true });
        snapshot.Data.ChallangeLevelData.LevelDatas = [.. current.levels.Select(level => rows.GetValueOrDefault(level.Id!) ?? NewRow(level))];
        return snapshot.Data;

        ChallengeLevelInfo NewRow(ChallengeSnapshotLevel level)
        {
            var isOpen = restoredVudoNumber >= level.UnlockLevel
                && (level.Hardness != LevelHardnessEnum.Epic || hardLevels >= level.CompleteHardLevelToUnlock);
            return new(
                level.UnlockLevel, playedCount: 0, level.CompleteHardLevelToUnlock, isCompleted: false, level.Hardness,
                isOpen ? ChallengeLevelTypeEnum.NewChallenge : ChallengeLevelTypeEnum.Disable);
        }
    }

    static bool IsValid(ChallengeSnapshotLevel? level) =>
        level is { Id.Length: <= MaxIdLength, UnlockLevel: >= 0, CompleteHardLevelToUnlock: >= 0 } && !string.IsNullOrWhiteSpace(level.Id)
        && !level.Id.AsSpan().ContainsAny(':', ';') && Enum.IsDefined(level.Hardness);

    static bool IsOf(ChallengeSnapshotLevel level, ChallengeLevelInfo row) =>
        (row.UnlockLevel, row.CompleteHardLevelToUnlock, row.levelHardness) == (level.UnlockLevel, level.CompleteHardLevelToUnlock, level.Hardness);

    ChallengeSnapshotLevel? Find(string? id) => Array.Find(levels, level => level.Id == id);

    /// <summary>The rows must be those of the first levels.</summary>
    Dictionary<string, ChallengeLevelInfo> RowsById(ChallengeSnapshot snapshot, string error)
    {
        var rows = snapshot.LevelIds!.Zip(snapshot.Data!.ChallangeLevelData.LevelDatas).ToDictionary(static row => row.First, static row => row.Second);
        Require(levels.Take(rows.Count).All(level => rows.ContainsKey(level.Id!)), error);
        return rows;
    }
}
