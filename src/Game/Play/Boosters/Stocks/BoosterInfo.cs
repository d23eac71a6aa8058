/*
 * Describes each booster with a stock as one entry of a fixed table, so that shared code can work
 * on any kind without a switch over types. Callers get an entry through Find or Of and then call
 * its delegates, which read the live save, configuration or scene at that moment. The entries hold
 * no stock themselves: GetStock and SetStock pass the current player to ReadStock and WriteStock.
 * BoosterController changes stocks through SetStock, and BoosterActivationController uses the
 * unlock members. The getters and setters for the unlock flags and checkpoint counts come from the
 * static import.
 */
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Everything that differs between the six boosters: saved fields, price, unlock level, texts, icon and ad placement.</summary>
/// <param name="Name">As it appears in text keys and ad placements.</param>
public sealed record BoosterInfo(BoosterTypes Type, string Name, ItemName Item, Sign Icon, AdsRewardType AdRewardType)
{
    /// <summary>In the order in which reports list the balances.</summary>
    public static readonly BoosterInfo[] All =
    [
        new(BoosterTypes.UNDO, "Undo", ItemName.undo, Glyph.Undo, AdsRewardType.UNDO_INGAME)
        {
            // The table is built once, while controllers and ad caps exist only with a level
            // scene. The lambda therefore looks the instance up at each call; storing the instance
            // here would keep a null or one from an earlier scene. The same holds for the other
            // entries.
            Controller = static () => UndoBoosterController.Instance,
            AdCap = static () => RVCapControllerForUndo.Instance,
            ReadStock = static player => player.UndoCount,
            WriteStock = static (player, count) => player.UndoCount = count,
            IsUnlocked = GetUndoUnLocked,
            SetUnlocked = SetUndoUnlocked,
            UnlockStage = static () => Config.InGameUndoActivationStage,
            Price = static economy => economy.GetUndoPrice(),
        },
        new(BoosterTypes.FREE_MOVE, "FreeMove", ItemName.free_move, UiKit.Icon.Wand, AdsRewardType.FREEMOVE_INGAME)
        {
            Controller = static () => FreeMoveBoosterController.Instance,
            AdCap = static () => RVCapControllerForFreeMove.Instance,
            ReadStock = static player => player.FreeMoveCount,
            WriteStock = static (player, count) => player.FreeMoveCount = count,
            IsUnlocked = GetFreeMoveUnLocked,
            SetUnlocked = SetFreeMoveUnLocked,
            UnlockStage = static () => Config.InGameFreeMoveActivationStage,
            Price = static economy => economy.GetFreeMovePrice(),
            CountUsesInCheckpoint = static uses => SetFreeMoveUsedCountInCheckpoint(GetFreeMoveUsedCountInCheckpoint() + uses),
        },
        new(BoosterTypes.REVERSE, "Reverse", ItemName.reverse, Glyph.Reverse, AdsRewardType.REVERSE_INGAME)
        {
            Controller = static () => ReverseBoosterController.Instance,
            AdCap = static () => RVCapControllerForReverse.Instance,
            ReadStock = static player => player.ReverseCount,
            WriteStock = static (player, count) => player.ReverseCount = count,
            IsUnlocked = GetReverseUnLocked,
            SetUnlocked = SetReverseUnLocked,
            UnlockStage = static () => Config.InGameReverseActivationStage,
            Price = static economy => economy.GetReversePrice(),
        },
        new(BoosterTypes.RENT, "Rent", ItemName.rent, UiKit.Icon.Hourglass, AdsRewardType.RENT_INGAME)
        {
            Controller = static () => RentBoosterController.Instance,
            AdCap = static () => RVCapControllerForRent.Instance,
            ReadStock = static player => player.RentCount,
            WriteStock = static (player, count) => player.RentCount = count,
            IsUnlocked = GetRentUnLocked,
            SetUnlocked = SetRentUnlocked,
            UnlockStage = static () => 0,
            Price = static economy => economy.GetRentPrice(),
            PackSize = static () => Config.BuyRentCount,
            CountUsesInCheckpoint = static uses => SetRentUsedCountInCheckpoint(GetRentUsedCountInCheckpoint() + uses),
        },
        new(BoosterTypes.SHUFFLE, "Shuffle", ItemName.shuffle, Glyph.Shuffle, AdsRewardType.SHUFFLE_INGAME)
        {
            Controller = static () => ShuffleBoosterController.Instance,
            AdCap = static () => RVCapControllerForShuffle.Instance,
            ReadStock = static player => player.ShuffleCountBooster,
            WriteStock = static (player, count) => player.ShuffleCountBooster = count,
            IsUnlocked = GetShuffleUnLocked,
            SetUnlocked = SetShuffleUnLocked,
            UnlockStage = static () => Config.InGameShuffleActivationStage,
            Price = static economy => economy.GetShufflePrice(),
            PackSize = static () => Config.BuyShuffleCount,
            CountUsesInCheckpoint = static uses => SetShuffleUsedCountInCheckpoint(GetShuffleUsedCountInCheckpoint() + uses),
        },
        new(BoosterTypes.HAMMER, "Hammer", ItemName.hammer, UiKit.Icon.Hammer, AdsRewardType.HAMMER_INGAME)
        {
            Controller = static () => HammerBoosterController.Instance,
            AdCap = static () => RVCapControllerForHammer.Instance,
            ReadStock = static player => player.HammerCount,
            WriteStock = static (player, count) => player.HammerCount = count,
            IsUnlocked = GetHammerUnLocked,
            SetUnlocked = SetHammerUnLocked,
            UnlockStage = static () => Config.InGameHammerActivationStage,
            Price = static economy => economy.GetHammerPrice(),
            CountUsesInCheckpoint = static uses => SetHammerUsedCountInCheckpoint(GetHammerUsedCountInCheckpoint() + uses),
        },
    ];

    /// <summary>Null while no level scene is loaded; so is <see cref="AdCap"/>.</summary>
    public required Func<BoosterController?> Controller { get; init; }

    /// <summary>The daily limit of the ads that pay it.</summary>
    public required Func<RVCapControllerBase?> AdCap { get; init; }

    /// <summary>The stock in any save, such as one that a sign-in joins with another.</summary>
    public required Func<PlayerData, int> ReadStock { get; init; }

    /// <inheritdoc cref="ReadStock"/>
    public required Action<PlayerData, int> WriteStock { get; init; }

    /// <summary>
    /// Reads the saved flag and not the stage, so a booster stays unlocked whatever UnlockStage
    /// returns later. TryUnlock tests it first and leaves unlocked kinds alone.
    /// </summary>
    public required Func<bool> IsUnlocked { get; init; }

    /// <summary>
    /// Changes the flag only. The starting stock and the popup come from TryUnlock, so calling this
    /// directly with true makes TryUnlock skip both from then on.
    /// </summary>
    public required Action<bool> SetUnlocked { get; init; }

    /// <summary>
    /// The first checkpoint stage at which TryUnlock accepts the booster, the stage itself
    /// included. It is read from the remote configuration at each call, except for rent, which
    /// returns a fixed 0 and is not among the kinds that BoosterActivationController checks.
    /// </summary>
    public required Func<int> UnlockStage { get; init; }

    /// <summary>Gold for one booster.</summary>
    public required Func<MainEconomyController, int> Price { get; init; }

    /// <summary>How many the buy menu sells at once.</summary>
    public Func<int> PackSize { get; init; } = static () => Config.BuyBoosterCount;

    /// <summary>
    /// Built from Name, so free move gives Booster_FreeMove_Name. A changed Name also changes
    /// DescriptionKey and AdPlacement, so the texts and the ad placements have to change with it.
    /// </summary>
    public string NameKey => $"Booster_{Name}_Name";

    public string DescriptionKey => $"Booster_{Name}_BuyDescription";

    /// <summary>
    /// For free move this is InGameFreeMoveBooster.
    /// </summary>
    public string AdPlacement => $"InGame{Name}Booster";

    /// <summary>Null for undo and reverse, which keep no such count.</summary>
    internal Action<int>? CountUsesInCheckpoint { get; private init; }

    /// <summary>
    /// A property and not a stored field, so prices, pack sizes and stages follow the record that
    /// is current when a delegate runs, even though the table was built earlier.
    /// </summary>
    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    /// <summary>
    /// Needs a loaded save, as neither GameData nor Player is checked for null here. Use ReadStock
    /// for a save other than the current one.
    /// </summary>
    public int GetStock() => ReadStock(GlobalVariables.GameData.Player);

    /// <summary>
    /// Takes the new total and not a difference: with 3 in stock, ChangeAmount(-1) calls this with
    /// 2. The value is stored as given, without clamping or a request to save. Call ChangeAmount
    /// instead where uses must be counted or the buttons refreshed, since neither happens here.
    /// </summary>
    internal void SetStock(int value)
    {
        // WriteStock alone would leave the reported balance at the old value, so the event
        // manager, if there is one, gets the same total right after the write.
        WriteStock(GlobalVariables.GameData.Player, value);
        EventManager.Instance?.SetBoosterBalanceForVrelIfReady(Item, value);
    }

    /// <summary>Null for <c>TIME_FREEZE</c> and <c>SLOT_BUY</c>, which have no stock.</summary>
    public static BoosterInfo? Find(BoosterTypes type) => Array.Find(All, info => info.Type == type);

    /// <exception cref="ArgumentOutOfRangeException">For a kind without a stock.</exception>
    public static BoosterInfo Of(BoosterTypes type) => Find(type) ?? throw new ArgumentOutOfRangeException(
        nameof(type), type == BoosterTypes.TIME_FREEZE ? "TimeFreeze booster doesnt't exists!" : "Default value is not using!");
}
