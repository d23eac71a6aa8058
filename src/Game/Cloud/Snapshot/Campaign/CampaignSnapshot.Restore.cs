/*
 * Puts a validated campaign into a staged copy of the save and returns the preferences that belong
 * to it. Listed members are copied over, while boards, chapters and scores are turned from sorted
 * arrays back into dictionaries. The staged save takes over the parsed objects themselves, which
 * is sound because each call parses its own.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial class CampaignSnapshot
{
    /// <summary>Writes the campaign into a copy of the save.</summary>
    /// <param name="targetPlayerSession">The number of the next play session on this device, from 1.</param>
    public static CampaignRestorePreferences ApplyToStaged(GameData staged, ProgressSnapshot snapshot, int targetPlayerSession)
    {
        RequireIsolated(staged, "Campaign import requires an isolated root and player.");
        Require(targetPlayerSession >= 1, "Target gameplay session must be known before import.");
        // Validates the whole campaign before the first write, so a damaged snapshot leaves the
        // staged save as it was.
        var campaign = Read(snapshot);
        // Parsing made two equal objects of one. Joined again, progress on the current target also
        // shows in the list.
        foreach (var board in campaign.Boards.Where(static board => board.CurrentTargetSharesListEntry))
            board.Data.CurrentTarget = board.Data.TargetList[board.Data.CurrentTargetIndex];

        campaign.Dda.chapterPerfById = campaign.Chapters.ToDictionary(static chapter => chapter.Key, chapter => Restore(chapter, targetPlayerSession));
        CampaignFields.Copy(campaign.Root, staged);
        CampaignFields.Copy(campaign.Player, staged.Player);
        staged.Player.SlotVirtuals = campaign.Boards.ToDictionary(static board => board.Key, static board => board.Data);
        staged.DDAData = campaign.Dda;
        (staged.MigrationSourceFingerprint, staged.PendingScaledEconomyMigration, staged.PendingControlMigration) = (null, null, null);

        // They belong to the progress that is being replaced.
        (staged.EventClaims, staged.UnseenClaims) = (null, null);
        // Must follow the assignment of SlotVirtuals, from which the current board comes.
        return campaign.ToPreferences(staged.Player.GetCurrentLevelValuesVirtual());
    }

    static ChapterPerformance Restore(CampaignChapter chapter, int playerSession)
    {
        chapter.Data.LastAttemptTimeUtc = new DateTime(chapter.LastAttemptUtcTicks, DateTimeKind.Utc);
        // The payload has no session number; the one of this device is set instead.
        chapter.Data.LastCountedPlayerSession = playerSession;
        chapter.Data.LevelScoreByCheckpoint = chapter.Scores.ToDictionary(static score => score.Key, static score => score.Data);
        return chapter.Data;
    }

    /// <summary>
    /// A board at table 3 whose slots began with -7, 12 and 9 gives 7 as its smallest index. Table
    /// 1, or no board, gives 0.
    /// </summary>
    CampaignRestorePreferences ToPreferences(LevelValuesVirtual? board) => new()
    {
        HasActiveBoard = board is not null,
        LastTableIndex = board?.CurrentTableIndex ?? 0,
        SmallestVudoIndex = board?.CurrentTableIndex > 1 ? FindSmallestVudo(board) : 0,
        LastOpedenVudoNumber = board?.LastOpenedVudoNumber ?? 0,
        CurrentMoneyAmount = board?.CurrentMoneyAmount ?? 0,
        CurrentLevel = Player.CheckPointRealStage,
        MaxReachedVudoNumber = Preferences.MaxReachedVudoNumber,
        TotalPlaySeconds = Preferences.TotalPlaySeconds,
    };

    /// <summary>As it was stored when the table began. The snapshot has the coins that lay there then.</summary>
    static int FindSmallestVudo(LevelValuesVirtual board) =>
        board.SlotInitialDatas?.SelectMany(static slot => slot.PlacedVudoIndexes ?? []).Select(Math.Abs).DefaultIfEmpty().Min() ?? 0;
}
