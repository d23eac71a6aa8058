namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot kind with a stack of places, the bottom one first.</summary>
public interface IPointsInSlot
{
    bool IsEmptyAllSlots();

    bool IsFullAllSlots();

    /// <summary>Up to that many empty places, from the bottom, or from the top when reversed.</summary>
    List<SlotPlacePoint> GetEmptySlotPlacePoints(int count, bool reverse);

    List<SlotPlacePoint> GetEmptySlotPlacePoints();

    int GetEmptySlotPlacePointCount();

    int GetFullSlotPlacePointsCount();

    int GetSlotPlacePointsCount();

    List<SlotPlacePoint> GetSlotPlacePoints();

    /// <summary>The lowest empty place, or the highest when reversed; null when full.</summary>
    SlotPlacePoint? GetAvailableSlotPlacePoint(bool reverse);

    /// <summary>The highest place that holds a coin.</summary>
    SlotPlacePoint? GetLastFullSlotPlacePoint();

    SlotPlacePoint? GetSpesificSlotPlacePointByGivenIndex(int index);

    int GetIndexOfSlotPlacePoint(SlotPlacePoint place);

    void AddNewSlot(SlotPlacePoint place, bool insertFirst);

    void RemoveSlot(SlotPlacePoint place);

    /// <summary>The coins, bottom to top.</summary>
    List<VudoBase> GetAllAttachedCoins();

    /// <summary>The coins from a place upwards, as groups of equal ones.</summary>
    List<PlacedCoinsOnSlot> GetVudoBundleInfos(int firstPlace);

    List<PlacedCoinsOnSlot> GetAllVudoBundleInfos();
}
