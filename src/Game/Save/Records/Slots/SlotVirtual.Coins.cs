namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coins on the slot, each with its value, kind, id and shutter state at one place of four lists.</summary>
partial class SlotVirtual
{
    /// <summary>Copies another slot's coins. Older saves have no shutter states.</summary>
    public void SetCoins(SlotVirtual source)
    {
        PlacedVudoIndexes = [.. source.PlacedVudoIndexes ?? []];
        VudoUsageTypes = [.. source.VudoUsageTypes ?? []];
        GUIDList = [.. source.GUIDList ?? []];
        VudoShutterStates = [.. source.VudoShutterStates ?? []];
    }

    public void AddPlacedVudoIndex(int vudoIndex) => PlacedVudoIndexes.Add(vudoIndex);
    public int GetPlacedVudoIndexValue(int index) => PlacedVudoIndexes[index];
    public void SetPlacedVudoIndexValue(int index, int value) => PlacedVudoIndexes[index] = value;
    public void SetPlacedVudoIndexes(List<int> value) => PlacedVudoIndexes = value;
    public void ClearPlacedVudoIndexes() => PlacedVudoIndexes.Clear();

    public void AddVudoUsageTypes(VudoUsageType type) => VudoUsageTypes.Add(type);
    public void SetVudoUsageTypeValue(int index, VudoUsageType value) => VudoUsageTypes[index] = value;
    public void SetVudoUsageTypes(List<VudoUsageType> value) => VudoUsageTypes = value;
    public void ClearVudoUsageTypes() => VudoUsageTypes.Clear();

    public void AddGUID(string id) => GUIDList.Add(id);
    public string GetGUIID(int index) => GUIDList[index];
    public void SetGUIID(int index, string value) => GUIDList[index] = value;
    public void SetGUIDList(List<string> value) => GUIDList = value;
    public void ClearGUIDList() => GUIDList.Clear();

    public void AddVudoShutterState(ShutterState state) => VudoShutterStates.Add(state);

    /// <summary>A coin without an entry is open; older saves have none.</summary>
    public ShutterState GetVudoShutterState(int index) =>
        index >= 0 && index < VudoShutterStates?.Count ? VudoShutterStates[index] : ShutterState.Open;

    public void SetVudoShutterStates(List<ShutterState> value) => VudoShutterStates = value;
    public void ClearVudoShutterStates() => VudoShutterStates.Clear();

    /// <summary>Appends the counters of an iced or bombed group; other kinds have none.</summary>
    public void AddCounters(PlacedCoinsOnSlot group)
    {
        if (group.vudoUsageType == VudoUsageType.BombedVudo)
            AddBombedCoinsMoveCount(group.bombVudoMoveCount);
        if (group.vudoUsageType != VudoUsageType.IcedVudo)
            return;

        AddIceCoinsMoveCount(group.iceVudoMoveCount);
        AddIceCoinsInitialMoveCount(group.iceVudoInitialMoveCount);
    }

    public void AddBombedCoinsMoveCount(int count) => BombVudoMoveCounts.Add(count);
    public void AddIceCoinsMoveCount(int count) => IcedVudoMoveCounts.Add(count);
    public void AddIceCoinsInitialMoveCount(int count) => IcedVudoInitialMoveCounts.Add(count);

    /// <summary>Replaces the wooden pieces with copies of the given ones.</summary>
    public void AddSlotWoodList(List<SlotWoodData> pieces) =>
        SlotWoodList = [.. pieces.Select(piece => new SlotWoodData
        {
            WoodPlacesCount = piece.WoodPlacesCount,
            DamageCount = piece.DamageCount,
        })];
}
