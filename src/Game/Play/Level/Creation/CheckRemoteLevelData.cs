/*
 * Builds the values of a level from the remote table definitions. GetLevelData hands back the
 * saved level when it belongs to the requested table and otherwise builds one, while
 * GetFreshLevelData builds without looking at the save. Both find the definition with FindTable
 * and pass it to CreateLevelClass, which creates the slots with their coins, places the slot
 * elements, and then sets targets, balance and deal limits. The order of those steps matters,
 * since later ones work on what earlier ones wrote.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Turns the definition of a table into the values of a level that is played on it.</summary>
public static partial class CheckRemoteLevelData
{
    /// <summary>The starting coins of the tutorial, per slot.</summary>
    static readonly (int VudoIndex, int Count)[] tutorialCoins = [(0, 4), (0, 6), (1, 4), (1, 1), (1, 3)];

    /// <summary>
    /// Read again on each use, so a replaced record counts from the next call on. Without a record
    /// FindTable has no tables to search.
    /// </summary>
    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    /// <summary>The saved level if it belongs to that table; otherwise fresh values, whose table index is still 1.</summary>
    public static LevelValuesVirtual GetLevelData(int tableLevel)
    {
        // Must precede the reading of the stage. CreateLevelClass may read the active stage too,
        // but doesn't initialize it.
        InGameElementStage.Initialize();
        var stage = InGameElementStage.GetActiveStage();
        if (GlobalVariables.GameData?.Player?.GetCurrentLevelValuesVirtual() is { } saved && saved.CurrentTableIndex == tableLevel)
        {
            // Changes the saved object itself, which is then returned. Without a config, or with
            // version 0, the last argument is false and the stage syncs run.
            SyncSavedLevelInGameElements(saved, stage, Config is { DDAVersion: > 0 });
            return saved;
        }

        var table = FindTable(tableLevel) ?? throw new InvalidDataException($"There is neither a table {tableLevel} nor a table 0 to play on");
        return CreateLevelClass(table, -1);
    }

    public static LevelValuesVirtual GetFreshLevelData(int tableLevel, int inGameElementStage)
    {
        // A missing table gives blank values here, where GetLevelData throws.
        if (FindTable(tableLevel) is not { } table)
            return new LevelValuesVirtual();

        var level = CreateLevelClass(table, inGameElementStage);
        // Stores the requested number, not the index of the table found. If table 12 is missing
        // and table 0 stands in, the level still counts as table 12.
        level.CurrentTableIndex = tableLevel;
        return level;
    }

    /// <summary>The targets as the table defines them; none for a table that doesn't exist.</summary>
    public static List<Target> GetTargets(int tableLevel) => FindTable(tableLevel)?.LevelTablePropertiesRemote?.TargetList ?? [];

    /// <param name="inGameElementStage">0 or less: the active one.</param>
    public static LevelValuesVirtual CreateLevelClass(TableRemoteData table, int inGameElementStage)
    {
        // The definition must have its properties, its balance and at least one target; without
        // them the build ends in an exception.
        var layout = table.LevelTablePropertiesRemote!;
        var stage = inGameElementStage > 0 ? inGameElementStage : InGameElementStage.GetActiveStage();
        var shutters = ShutterBalanceController.Instance.GetBalance(stage);
        var placesShutteredCoins = InGameElementsActivation.IsShutterVudoGroupActive && shutters.PlaceShutteredVudoGroup;

        var level = new LevelValuesVirtual { AdaptiveDiscount = table.AdaptiveDiscount, CurrentTableSlotCount = table.SlotCount, LevelThemeValue = 1 };
        level.SetSlowCoins(table.SlowCoins);
        SetSlots(level, table, placesShutteredCoins);
        PlaceSlotElements(level, layout.SlotInitialValues, stage, shutters);
        level.TargetList = CreateTargetListValues.SetMultipleTargetValue(layout.TargetList);
        // Play starts with the first target, built anew from its number and required count instead
        // of sharing the entry of the definition.
        level.CurrentTarget = new Target(layout.TargetList[0].targetNumberValue, false, layout.TargetList[0].requiredItemCountForTargetReach);
        SetBalance(level, table.BalanceData!);
        // The coins on the slots need just the flag, the deal also a valid balance. If either
        // fails, the level keeps its default shutter deal values.
        if (placesShutteredCoins && shutters.IsValid())
        {
            SetShutterDeal(
                level, shutters.MaxVudoGroupCountByDeal, shutters.PercentageOfVudoDeal, shutters.MaxVudoCountInOneGroupByDeal, shutters.VudoInitialState);
        }

        // Follows SetBalance, which writes the glass blocker limits of the table and would
        // overwrite any the stage had set before.
        GlassBlockerStageController.SyncLevelData(level, stage);
        return level;
    }

    /// <summary>True for coin kinds a table may start with. Locks and keys only occur in challenges.</summary>
    public static bool CanBePlaced(VudoUsageType type) =>
        Enum.IsDefined(type) && type is not (VudoUsageType.LockedVudo or VudoUsageType.KeyVudo);

    /// <summary>
    /// An exact match wins, and table 0 serves every other index. With tables 0, 1 and 2, index 2
    /// gives table 2 and index 7 gives table 0. The result is null if neither exists.
    /// </summary>
    static TableRemoteData? FindTable(int index)
    {
        var tables = Config?.RemoteAllTables.TableDatas ?? [];
        return tables.Find(table => table.TableIndex == index) ?? tables.Find(static table => table.TableIndex == 0);
    }

    static void SetSlots(LevelValuesVirtual level, TableRemoteData table, bool placesShutteredCoins)
    {
        // The variant of the running tutorial goes before the configured one. If both are missing,
        // the comparison with null is false and the table's own coins are used, as for variant 1.
        var isTutorial = table.TableIndex == 1 && (TutorialController.Instance?.GetTutorialVariant() ?? Config?.TutorialVariant) > 1;
        // The tutorial replaces just the coins; kind, price and elements still come from the
        // definition. Slots keep the order of the definitions, which is what links index i to the
        // tutorial coins.
        level.Slots = [.. table.LevelTablePropertiesRemote!.SlotInitialValues.Select((definition, i) =>
            CreateSlot(definition, isTutorial ? TutorialGroups(i) : definition.PlacedCoinsOnSlot ?? [], placesShutteredCoins))];
        // Taken once the coins are on the slots, but before PlaceSlotElements adds the elements of
        // table and stage.
        level.SlotInitialDatas = level.Slots.ConvertAll(static slot => slot.Copy());
    }

    /// <summary>
    /// Slots 0 and 1 get 4 and 6 coins of index 0, slots 2 to 4 get 4, 1 and 3 of index 1. Slots
    /// from 5 on start empty.
    /// </summary>
    static List<PlacedCoinsOnSlot> TutorialGroups(int slot) =>
        slot < tutorialCoins.Length ? [new() { vudoIndex = tutorialCoins[slot].VudoIndex, count = tutorialCoins[slot].Count }] : [];

    static SlotVirtual CreateSlot(SlotScriptable definition, List<PlacedCoinsOnSlot> groups, bool placesShutteredCoins)
    {
        var slot = new SlotVirtual
        {
            slotType = definition.slotType,
            SlotOpenPrice = definition.SlotOpenPrice,
            SlotCurrentPrice = definition.SlotOpenPrice,
        };
        slot.AddSlotWoodList(definition.SlotWoodList ?? []);
        // Coloured goes before wooden, so the conflict check for wood is given a slot whose colour
        // is already set.
        ApplyColoredSlotConfig(slot, definition);
        ApplyWoodenSlotConfig(slot, definition);
        foreach (var group in groups)
            AddCoins(slot, group, placesShutteredCoins);

        return slot;
    }

    /// <summary>
    /// Adds one entry per coin to each of four lists, where the same position describes the same
    /// coin. Leaving out one of the calls would shift the later coins against each other.
    /// </summary>
    static void AddCoins(SlotVirtual slot, PlacedCoinsOnSlot group, bool placesShutteredCoins)
    {
        var type = GetRuntimeVudoUsageType(group, placesShutteredCoins);
        slot.AddCounters(group);

        var isGroup = type is not (VudoUsageType.InGameVudo or VudoUsageType.TransparentForAdsVudo or VudoUsageType.None);
        // Created once per group, outside the loop: three hidden coins placed together share one
        // id, and a second group on the same slot gets another.
        var id = isGroup ? Guid.NewGuid().ToString() : SpawnManager.NoGroup;
        for (var i = 0; i < group.count; i++)
        {
            slot.AddPlacedVudoIndex(group.vudoIndex);
            slot.AddVudoUsageTypes(type);
            // Other kinds are recorded as Open instead of being skipped, which keeps this list as
            // long as the list of kinds.
            slot.AddVudoShutterState(type == VudoUsageType.ShutteredVudo ? group.shutterState : ShutterState.Open);
            slot.AddGUID(id);
        }
    }

    /// <summary>
    /// A shuttered group stays shuttered if the level places such coins and its state is a defined
    /// value. Otherwise its coins become ordinary ones, so the slot still starts with the same
    /// number. A kind that CanBePlaced refuses stops the whole build.
    /// </summary>
    static VudoUsageType GetRuntimeVudoUsageType(PlacedCoinsOnSlot group, bool placesShutteredCoins)
    {
        if (!CanBePlaced(group.vudoUsageType))
            throw new InvalidDataException("Vudo Usage Type is null");

        var isShuttered = group.vudoUsageType == VudoUsageType.ShutteredVudo;
        return isShuttered && !(placesShutteredCoins && Enum.IsDefined(group.shutterState)) ? VudoUsageType.InGameVudo : group.vudoUsageType;
    }

    /// <summary>
    /// Copies the numbers one by one, so a new balance value has no effect on a level until it is
    /// added here. The shutter deal is absent because it comes from the stage's shutter balance.
    /// </summary>
    static void SetBalance(LevelValuesVirtual level, BalanceData balance)
    {
        level.StartMoneyAmount = balance.StartMoneyAmount;
        level.FirstDealPrice = balance.FirstDealPrice;
        // The running price starts at the first one, just as CreateSlot starts a slot's current
        // price at its opening price.
        level.CurrentDealPrice = balance.FirstDealPrice;
        level.SlotPriceDiscountLimit = balance.SlotPriceDiscountLimit;
        level.SlotPriceDiscountOffIfHasAmountMoneyToBuy = balance.SlotPriceDiscountOffIfHasAmountMoneyToBuy;
        level.SlotPriceMultiplier = balance.SlotPriceMultiplier;
        level.MergeRewardMoney = balance.MergeRewardMoney;
        level.StartDeleteVudoAfterLevelX = balance.StartDeleteVudoAfterLevelX;
        level.DeleteVudoEveryXLevel = balance.DeleteVudoEveryXLevel;
        level.LastOpenedVudoDealMaxCount = balance.LastOpenedVudoDealMaxCount;
        level.SecondToLastOpenedVudoDealMaxCount = balance.SecondToLastOpenedVudoDealMaxCount;
        level.ThirdOpenedVudoDealMaxCount = balance.ThirdOpenedVudoDealMaxCount;
        level.MultiMergeRewardMultiplier = balance.MultiMergeRewardMultiplier;
        level.NewVudoOpenRewardAmount = balance.NewVudoOpenRewardAmount;
        level.MultiMergeRewardAmount = balance.MultiMergeRewardAmount;
        level.MinHighBoundForDealSystem = balance.MinHighBoundForDealSystem;
        level.MaxHighBoundForDealSystem = balance.MaxHighBoundForDealSystem;
        level.MinLowBoundForDealSystem = balance.MinLowBoundForDealSystem;
        level.MaxLowBoundForDealSystem = balance.MaxLowBoundForDealSystem;
        level.CanDealHiddenVudoAfterSlotX = balance.CanDealHiddenVudoAfterSlotX;
        level.MaxHiddenVudoGroupCountWithDeal = balance.MaxHiddenVudoGroupCountWithDeal;
        level.PercentageOfHiddenVudoDeal = balance.PercentageOfHiddenVudoDeal;
        level.MaxHiddenVudoCountWithDeal = balance.MaxHiddenVudoCountWithDeal;
        // ApplyInGameElementsSetup sets these two to 0 on a saved level while glass blockers are
        // switched off.
        level.SetMaxGlassBlockerCountWithDeal(balance.MaxGlassBlockerCountWithDeal);
        level.SetPercentageOfGlassBlockerDeal(balance.PercentageOfGlassBlockerDeal);
        level.LevelEndMinReward = balance.LevelEndMinReward;
        level.LevelEndTargetReward = balance.LevelEndTargetReward;
    }
}
