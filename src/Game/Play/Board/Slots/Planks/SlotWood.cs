namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The planks of an opened slot. They take its lowest places out of play, and every merge sends a crusher to the nearest slot that has any.
/// </summary>
public sealed class SlotWood : Component
{
    const float MinFlightSeconds = 0.3f;
    const float CrusherSpeed = 7.5f;
    const float CrusherSize = 130;
    const float BreakSeconds = 0.3f;

    /// <summary>In the order of the slot's records, lowest first.</summary>
    readonly List<WoodBase> planks = [];

    SlotOpened Slot => Object.Get<SlotOpened>()!;

    /// <summary>Builds the planks of a slot that has no coins yet. Planks that are already broken or have no size are dropped.</summary>
    public void CreateWoodSlots(IEnumerable<SlotWoodData> records)
    {
        List<SlotWoodData> standing =
        [
            .. records.Where(static record => record is { DamageCount: > 0, WoodPlacesCount: > 0 })
                .Select(static record => new SlotWoodData { WoodPlacesCount = record.WoodPlacesCount, DamageCount = record.DamageCount }),
        ];
        while (planks.Count > 0)
            RemoveTopPlank();

        Slot.SlotWoodList = standing;
        foreach (var record in standing)
        {
            var places = Slot.GetEmptySlotPlacePoints(record.WoodPlacesCount, reverse: false);
            planks.Add(WoodBase.Add(Slot, SlotPlan.Places - Slot.slots.Count, places, record.DamageCount));
            places.ForEach(Slot.RemoveSlot);
        }
    }

    /// <summary>Brings the planks in line with an earlier state. The slot's coins must be taken off first if a plank has to come back.</summary>
    public void UpdateWoodList(IReadOnlyList<SlotWoodData> records)
    {
        // A breaking plank is already shrinking away, so it is rebuilt.
        if (records.Count != planks.Count || Slot.SlotWoodList.Exists(static record => record.DamageCount <= 0))
        {
            CreateWoodSlots(records);
            return;
        }

        foreach (var (i, record) in records.Index())
        {
            Slot.SlotWoodList[i].DamageCount = record.DamageCount;
            planks[i].ShowHitsLeft(record.DamageCount);
        }
    }

    protected override void WhenActive() => this.Listen(EventTypes.MERGE, OnMergeWood);

    void OnMergeWood(object? parameter)
    {
        if (planks.Count == 0 || parameter is not MergeEventParameters merge
            || Object.GetInParents<SlotController>() is not { } table || table.SlotSystems.ElementAtOrDefault(merge.SlotIndex) is not { } source)
        {
            return;
        }

        var nearest = table.GetAllOpenedSlots().Where(static slot => slot.SlotOpened.SlotWoodList.Count > 0).MinBy(slot => DistanceBetween(source, slot));
        if (nearest?.SlotOpened != Slot)
            return;

        var seconds = Math.Max(MinFlightSeconds, DistanceBetween(source, nearest) / CrusherSpeed);
        ElementEffects.Throw(this, new IconArt(Icon.Hammer, CrusherSize), source, planks[^1], seconds).OnComplete(Damage);
    }

    /// <summary>Rounded, so that slots at the same distance tie and the lower index wins.</summary>
    static float DistanceBetween(SlotSystem one, SlotSystem other) =>
        MathF.Round(Vector3.Distance(one.Object.Transform.Position, other.Object.Transform.Position), 3);

    /// <summary>A hit that lands while the top plank is breaking goes to the plank below.</summary>
    void Damage()
    {
        var index = Slot.SlotWoodList.FindLastIndex(static record => record.DamageCount > 0);
        if (index < 0)
            return;

        var hitsLeft = --Slot.SlotWoodList[index].DamageCount;
        planks[index].PlayHit(hitsLeft);
        if (hitsLeft == 0)
            Tweens.Later(this, BreakSeconds, DestroyLastWoodSlots);
    }

    void DestroyLastWoodSlots()
    {
        if (Slot.SlotWoodList is not [.., { DamageCount: <= 0 }])
            return;

        RemoveTopPlank();
        Slot.SlotWoodList.RemoveAt(Slot.SlotWoodList.Count - 1);

        // The coins take their new places at once, so that no move finds a gap below them.
        Slot.CancelHold();
        Slot.SlideAllCoinsToBack();
        Slot.GetAttachedSlotSystem()?.RefreshMergeableSlots();
    }

    void RemoveTopPlank()
    {
        var plank = planks[^1];
        planks.Remove(plank);
        foreach (var place in plank.Places.Reverse())
            Slot.AddNewSlot(place, insertFirst: true);

        plank.Object.Destroy();
    }
}
