/*
 * Guards the step that fills in missing fields while a save is loaded. The constructor must run
 * before that step and Check after it, on the same GameData. Each promise pairs a path with a
 * closure that reads the save again when Check calls it. Objects are compared by identity, so a
 * list may be changed in place but not exchanged, while counters are compared by value.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Records the values of a loaded save and verifies that filling in missing fields replaced none of them.</summary>
sealed class CompatibilityProof
{
    readonly List<(string Path, Func<bool> Holds)> promises = [];

    /// <summary>
    /// Needs a save that has passed CheckReferences, because Player and SlotVirtuals are read here
    /// without a null check.
    /// </summary>
    public CompatibilityProof(GameData save)
    {
        Keep("GameData.Settings", () => save.Settings);
        Keep("GameData.Player", () => save.Player);
        Keep("GameData.Player.SlotVirtuals", () => save.Player.SlotVirtuals);

        foreach (var value in CheckpointValue.All)
            KeepOrBegin(value, save.Player);

        if (save.Player.SlotVirtuals.TryGetValue(GameDataValidation.ActiveCampaignKey, out var board))
            KeepBoard(save.Player, board);

        Keep("GameData.Player.RollingOfferPendingPacks", () => save.Player.RollingOfferPendingPacks);
        Keep("GameData.PendingScaledEconomyMigration", () => save.PendingScaledEconomyMigration);
        Keep("GameData.PendingControlMigration", () => save.PendingControlMigration);
        // A bool can't go through Keep: each read would box it into a new object, and the identity
        // check would fail. Only a set flag is promised; a cleared one may still become set.
        if (save.PendingHomePageMigrationIntroduction)
            promises.Add(("GameData.PendingHomePageMigrationIntroduction", () => save.PendingHomePageMigrationIntroduction));
        Keep("GameData.RaceRewards", () => save.RaceRewards);
        Keep("GameData.LegacyRaceRewards", () => save.LegacyRaceRewards);
        Keep("GameData.DrillMilestoneClaims", () => save.DrillMilestoneClaims);
        Keep("GameData.MissionChestClaims", () => save.MissionChestClaims);
        Keep("GameData.SeasonPassClaims", () => save.SeasonPassClaims);
        Keep("GameData.AncientAdventureClaims", () => save.AncientAdventureClaims);
        Keep("GameData.LavaQuestClaims", () => save.LavaQuestClaims);
    }

    /// <summary>Throws for the first value that was replaced.</summary>
    public void Check()
    {
        // Promises are tested in the order they were recorded, so a replaced Player is reported
        // before anything inside it.
        foreach (var (path, holds) in promises)
            if (!holds())
                throw new InvalidDataException($"{path} changed during compatibility normalization.");
    }

    void KeepBoard(PlayerData player, LevelValuesVirtual board)
    {
        const string Board = GameDataValidation.BoardPath;

        // If the key is gone, the default is null, which breaks the promise and gives the usual
        // error instead of a failed lookup.
        Keep(Board, () => player.SlotVirtuals.GetValueOrDefault(GameDataValidation.ActiveCampaignKey));
        Keep($"{Board}.Slots", () => board.Slots);
        Keep($"{Board}.SlotInitialDatas", () => board.SlotInitialDatas);
        Keep($"{Board}.TargetList", () => board.TargetList);
        Keep($"{Board}.VudoInfos", () => board.VudoInfos);

        KeepCoins($"{Board}.Slots", board.Slots);
        KeepCoins($"{Board}.SlotInitialDatas", board.SlotInitialDatas);
        KeepCoins($"{Board}.SlotInitialDatasForCheckpoint", board.SlotInitialDatasForCheckpoint);
    }

    void KeepCoins(string path, List<SlotVirtual>? slots)
    {
        foreach (var (index, slot) in (slots ?? []).Index())
        {
            // Null slots are passed over here because CheckSlots rejects them later, with their
            // index.
            if (slot is null)
                continue;

            // The closure holds the slot itself; the index only serves the error's path.
            Keep($"{path}[{index}].PlacedVudoIndexes", () => slot.PlacedVudoIndexes);
            Keep($"{path}[{index}].VudoUsageTypes", () => slot.VudoUsageTypes);
            Keep($"{path}[{index}].GUIDList", () => slot.GUIDList);
        }
    }

    /// <summary>What exists must stay the same object; what is missing may be created.</summary>
    void Keep(string path, Func<object?> read)
    {
        // The first read happens now and fixes the object; the second waits for Check.
        if (read() is { } before)
            promises.Add((path, () => ReferenceEquals(read(), before)));
    }

    /// <summary>The number must be unchanged, unless the save predates the field; then it must have the initial value.</summary>
    void KeepOrBegin(CheckpointValue value, PlayerData player)
    {
        var before = value.Of(player);
        // A 0 counts as new only if the save's field names are known and lack this one.
        // CheckPointStage at 0 may then stay 0 or become 1, but not 2. Without any names a 0 must
        // stay 0.
        var isNew = before == 0 && player.PreviousFieldNames is { Length: > 0 } names && !names.Contains(value.Name);
        promises.Add((value.Path, () => value.Of(player) == before || (isNew && value.Of(player) == value.Fresh)));
    }
}
