/*
 * Checks whether the boards and the difficulty data of a parsed campaign can be played on.
 * CampaignSnapshot.Validate calls both entry points, so the rules hold for captures as well as
 * restores. A board is checked from the outside in: balances and targets first, then each slot
 * with its coins, its elements and its link to another slot. Nothing is returned; the first broken
 * rule ends the check with an exception. Some steps rely on earlier ones, for example on list
 * lengths that were compared before.
 */
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Checks the boards and the difficulty of a campaign that comes from a snapshot.</summary>
static class CampaignValidation
{
    const int MaxSlots = 1024;

    /// <summary>Each coin value up to the highest one of a board is prepared when it is built.</summary>
    const int HighestCoin = 10_000;

    public static void Board(CampaignBoard board)
    {
        Require(board.Data is not null, "Missing campaign board.");
        // Runs ahead of the checks below, which use TargetList, VudoInfos and SlotInitialDatas
        // without testing for null.
        GameDataValidation.ValidateBoard(board.Data);

        var data = board.Data;
        // The target index must lie inside the list, since a restore uses it to look up the shared
        // target. With three targets, 0 to 2 are valid, and an empty list allows no index.
        Require(
            data is { CurrentTableIndex: > 0, CurrentMoneyAmount: >= 0, BorrowedMoneyFromUser: >= 0, LastOpenedVudoNumber: >= 0 and <= HighestCoin, CurrentTableSlotCount: > 0, Slots.Count: > 0 and <= MaxSlots }
                && data.CurrentTargetIndex >= 0 && data.CurrentTargetIndex < data.TargetList.Count,
            "Invalid campaign board cursor or balance.");

        data.TargetList.ForEach(RequireTarget);
        // The other board may do without a current target and checkpoint slots.
        if (board.Key == PlayerData.CurrentLevelKey)
            Require(data is { CurrentTarget: not null, SlotInitialDatasForCheckpoint.Count: > 0 }, "Active campaign target or checkpoint is missing.");

        if (data.CurrentTarget is { } target)
            RequireTarget(target);

        // A restore replaces the current target by the list entry when the flag is set. Equal
        // texts guarantee that this changes no value. The two are separate objects after parsing,
        // so comparing references would fail.
        Require(
            !board.CurrentTargetSharesListEntry
                || (data.CurrentTarget is not null && CampaignFields.Serialize(data.CurrentTarget) == CampaignFields.Serialize(data.TargetList[data.CurrentTargetIndex])),
            "Campaign target reference disagrees with its value.");
        // Each coin must stand at the place of its own index: the entry at place 5 has vudoIndex
        // 5. This allows a lookup by position.
        Require(!data.VudoInfos.Where(static (coin, place) => coin.vudoIndex != place).Any(), "Invalid campaign coin definition.");

        Slots(data.Slots);
        Slots(data.SlotInitialDatas);
        Slots(data.SlotInitialDatasForCheckpoint ?? []);
        // A missing rule list is valid, because null differs from false. A null entry in a list is
        // not.
        Require(data.ColoredSlotRules?.TrueForAll(static rule => rule is { SpecificVudoIndex: >= 0 }) != false, "Invalid colored slot rule.");
        Require(data.RopeSlotRules?.TrueForAll(static rule => rule is { SpecificVudoIndex: >= 0, StartingCount: > 0 }) != false, "Invalid rope slot rule.");
        Require(data.WoodenSlotRules?.TrueForAll(static rule => rule is { Durability: > 0 }) != false, "Invalid wooden slot rule.");
    }

    public static void Difficulty(DDASaveData dda, CampaignChapter[] chapters)
    {
        // These members are tested one by one because several may be -1, which
        // CampaignFields.NonNegative would refuse. An active override needs a real checkpoint and
        // chapter, so -1 is allowed for them only without one.
        Require(
            dda is
            {
                CurrentChapterIndex: >= 0, LastDifficultyEvaluationChapterIndex: >= -1, PendingEvaluationRebaseChapterIndex: >= -1,
                MicroOverrideCheckpointId: >= -1, MicroOverrideChapterIndex: >= -1,
                StableCount: >= 0 and <= SnapshotRules.HighestCount, DifficultyIncreaseCount: >= 0 and <= SnapshotRules.HighestCount,
                DifficultyDecreaseCount: >= 0 and <= SnapshotRules.HighestCount,
            }
                && ClaimRules.IsTime(dda.LastAttemptUtcTicks)
                && dda is { HasMicroCheckpointOverride: false } or { MicroOverrideCheckpointId: >= 0, MicroOverrideChapterIndex: >= 0 },
            "Unsupported campaign difficulty state.");

        HashSet<int> keys = [];
        foreach (var chapter in chapters)
        {
            // Keys must be unique, as a restore makes a dictionary of them, and must repeat the
            // chapter's own id. The start is a local date without a time, hence a whole number of
            // days in ticks. A negative start is left to NonNegative below.
            Require(
                chapter is { Key: >= 0, Data: not null, Scores: not null } && keys.Add(chapter.Key) && chapter.Key == chapter.Data.ChapterId
                    && ClaimRules.IsTime(chapter.LastAttemptUtcTicks) && chapter.Data.ChapterStartLocalDateTicks <= DateTime.MaxValue.Ticks
                    && chapter.Data.ChapterStartLocalDateTicks % TimeSpan.TicksPerDay == 0,
                "Invalid campaign difficulty chapter.");
            CampaignFields.NonNegative(chapter.Data);
            Require(
                Array.TrueForAll(chapter.Scores, static score => score is { Key: >= 0, Data: not null })
                    && chapter.Scores.DistinctBy(static score => score.Key).Count() == chapter.Scores.Length,
                "Invalid campaign checkpoint score.");
            Array.ForEach(chapter.Scores, static score => CampaignFields.NonNegative(score.Data));
        }
    }

    /// <summary>
    /// Progress may reach the required count but not pass it: 3 of 3 is valid, 4 of 3 is not.
    /// </summary>
    static void RequireTarget(Target? target) => Require(
        target is { targetNumberValue: >= 0, requiredItemCountForTargetReach: >= 0, countForTargetReach: >= 0 }
            && target.countForTargetReach <= target.requiredItemCountForTargetReach,
        "Invalid campaign target.");

    static void Slots(List<SlotVirtual> slots)
    {
        Require(slots.Count <= MaxSlots, "Unsupported campaign slot count.");
        for (var i = 0; i < slots.Count; i++)
        {
            Coins(slots[i]);
            Elements(slots[i]);
            // Each slot with a blocker id is checked from its own side, so both ends of a link are
            // covered.
            Require(string.IsNullOrEmpty(slots[i].GlassBlockerId) || IsBlockerLinked(slots, i), "Broken campaign glass blocker link.");
        }
    }

    static void Coins(SlotVirtual slot)
    {
        var coins = slot.PlacedVudoIndexes.Count;
        // Coin, usage type and GUID belong together by position, so their lists must be equally
        // long. Shutter states may be missing altogether, but not for some of the coins.
        Require(
            slot.VudoUsageTypes.Count == coins && slot.GUIDList.Count == coins && (slot.VudoShutterStates is null or [] || slot.VudoShutterStates.Count == coins)
                && slot is { SlotOpenPrice: >= 0, SlotCurrentPrice: >= 0, RentRemainingTimeToClose: >= 0 },
            "Misaligned campaign slot data.");
        Require(slot.PlacedVudoIndexes.TrueForAll(static value => value <= HighestCoin), "Unsupported campaign coin.");
        Require(
            AreCounters(slot.BombVudoMoveCounts) && AreCounters(slot.IcedVudoMoveCounts) && AreCounters(slot.IcedVudoInitialMoveCounts),
            "Negative campaign element counter.");
        // Bombs and ice need their counters. Two remaining ice counters with one initial counter
        // are refused, as is a missing initial list, because a comparison with null is false.
        Require(
            (!slot.VudoUsageTypes.Contains(VudoUsageType.BombedVudo) || slot.BombVudoMoveCounts is { Count: > 0 })
                && (!slot.VudoUsageTypes.Contains(VudoUsageType.IcedVudo)
                    || (slot.IcedVudoMoveCounts is { Count: > 0 } && slot.IcedVudoInitialMoveCounts?.Count >= slot.IcedVudoMoveCounts.Count)),
            "Campaign element delivery state is incomplete.");
        // Looking up the GUID by the position of the type is possible because the lengths were
        // compared above.
        Require(
            !slot.VudoUsageTypes.Where((type, i) => type == VudoUsageType.StickedVudo && string.IsNullOrEmpty(slot.GUIDList[i])).Any(),
            "Sticky coin group identity is missing.");
    }

    static bool AreCounters(List<int>? counters) => counters is null || ClaimRules.NoneNegative(counters);

    static void Elements(SlotVirtual slot)
    {
        Require(slot.SlotWoodList?.TrueForAll(static wood => wood is { WoodPlacesCount: >= 0, DamageCount: >= 0 }) != false, "Invalid campaign wood state.");
        Require(
            HasSoundRest(slot.HasFrozenSlot, slot.FrozenSlotInitialMergeCount, slot.FrozenSlotRemainingMergeCount)
                && HasSoundRest(slot.HasWoodenSlot, slot.WoodenSlotInitialDurability, slot.WoodenSlotRemainingDurability)
                && HasSoundRest(slot.HasRopeSlot, slot.RopeSlotStartingCount, slot.RopeSlotRemainingCount),
            "Invalid campaign element remaining state.");
        // The specific coin must be a real index, while the current or required one may be -1.
        // Slots without the element skip the test.
        Require(
            slot is { HasColoredSlot: false } or { ColoredSlotSpecificVudoIndex: >= 0, ColoredSlotCurrentVudoIndex: >= -1 }
                && slot is { HasRopeSlot: false } or { RopeSlotSpecificVudoIndex: >= 0, RopeSlotRequiredVudoIndex: >= -1 },
            "Invalid campaign element coin reference.");
    }

    /// <summary>
    /// An active element needs a positive start and may be used up: 0 of 5 and 3 of 5 pass, 6 of 5
    /// and 0 of 0 fail. An inactive one passes with 0 of 0.
    /// </summary>
    static bool HasSoundRest(bool isActive, int initial, int remaining) => remaining >= 0 && remaining <= initial && (initial > 0 || !isActive);

    /// <summary>A glass blocker covers two slots, which name each other. It may also cover places without a coin.</summary>
    static bool IsBlockerLinked(List<SlotVirtual> slots, int index)
    {
        var slot = slots[index];
        // If slot 2 names slot 5, slot 5 must name slot 2 and have the same blocker id. A slot
        // that names itself fails, and an index outside the list finds no slot and fails too.
        return slot.GlassBlockerLinkedSlotIndex != index
            && slots.ElementAtOrDefault(slot.GlassBlockerLinkedSlotIndex) is { } other
            && other.GlassBlockerId == slot.GlassBlockerId
            && other.GlassBlockerLinkedSlotIndex == index
            && slot is { GlassBlockerBlockedVudoCount: >= 0 and <= SlotPlan.Places, GlassBlockerVisualSectionCount: >= 1 };
    }
}
