/*
 * Checks the lists, slots and amounts of the level in play and throws at the first fault.
 * ValidateForSave calls it when the player has such a level. The required lists are tested for
 * null first, because the later steps walk through them without asking again.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class GameDataValidation
{
    /// <summary>Checks the level in play alone.</summary>
    public static void ValidateBoard(LevelValuesVirtual board)
    {
        MustExist(board.Slots, BoardPath);
        MustExist(board.SlotInitialDatas, BoardPath);
        MustExist(board.TargetList, BoardPath);
        MustExist(board.VudoInfos, BoardPath);

        CheckSlots(board.Slots, $"{BoardPath}.{nameof(board.Slots)}");
        CheckSlots(board.SlotInitialDatas, $"{BoardPath}.{nameof(board.SlotInitialDatas)}");
        // This list may be null and then counts as empty, unlike the two above; loading creates
        // it, but saving doesn't demand it.
        CheckSlots(board.SlotInitialDatasForCheckpoint ?? [], $"{BoardPath}.{nameof(board.SlotInitialDatasForCheckpoint)}");

        MustBeComplete(board.TargetList, $"{BoardPath}.{nameof(board.TargetList)}");
        MustBeComplete(board.VudoInfos, $"{BoardPath}.{nameof(board.VudoInfos)}");

        // NaN and the infinities are refused; zero and negative amounts pass.
        MustBeFinite(board.BorrowedMoneyFromUser, BoardPath);
        MustBeFinite(board.StartMoneyAmount, BoardPath);
        MustBeFinite(board.FirstDealPrice, BoardPath);
        MustBeFinite(board.SlotPriceMultiplier, BoardPath);
        MustBeFinite(board.MergeRewardMoney, BoardPath);
        MustBeFinite(board.MultiMergeRewardMultiplier, BoardPath);
        MustBeFinite(board.CurrentMoneyAmount, BoardPath);
        MustBeFinite(board.CurrentDealPrice, BoardPath);
        MustBeFinite(board.PercentageOfHiddenVudoDeal, BoardPath);
        MustBeFinite(board.LevelEndMinReward, BoardPath);
        MustBeFinite(board.LevelEndTargetReward, BoardPath);
    }

    static void CheckSlots(List<SlotVirtual> slots, string path)
    {
        for (var index = 0; index < slots.Count; index++)
        {
            var place = new SavePath(path, index);
            // A null slot has to stop here, before its lists are read.
            var slot = slots[index] ?? throw new InvalidDataException($"{place} is null.");

            MustExist(slot.PlacedVudoIndexes, place);
            MustExist(slot.VudoUsageTypes, place);
            MustExist(slot.GUIDList, place);

            // These lists describe the same coins.
            if (slot.VudoUsageTypes.Count != slot.PlacedVudoIndexes.Count)
                throw new InvalidDataException($"{place}.VudoUsageTypes count does not match PlacedVudoIndexes.");
            // Three placed indexes with two GUIDs fail here; three empty lists pass. Both
            // comparisons use PlacedVudoIndexes as the measure, so the counts of all three lists
            // agree afterwards.
            if (slot.GUIDList.Count != slot.PlacedVudoIndexes.Count)
                throw new InvalidDataException($"{place}.GUIDList count does not match PlacedVudoIndexes.");

            MustBeFinite(slot.SlotOpenPrice, place);
            MustBeFinite(slot.SlotCurrentPrice, place);
            MustBeFinite(slot.RentRemainingTimeToClose, place);
        }
    }

    static void MustBeComplete<T>(List<T> records, string path) where T : class
    {
        // IndexOf gives the first null entry or -1. A list whose second entry is null gives 1, and
        // the error names "[1]".
        var missing = records.IndexOf(null!);
        if (missing >= 0)
            throw new InvalidDataException($"{path}[{missing}] is null.");
    }
}
