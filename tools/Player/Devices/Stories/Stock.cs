/*
 * Holds eight amounts at fixed positions, so that what the game has and what rewards bring can be
 * added and subtracted item by item. Names, items, Empty and the arguments in Current share one
 * order, and the constants point into it; a new item needs the same place in all of them. The
 * operators return a new object, and a difference may hold negative amounts.
 */
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Gold, the six boosters and the seconds of endless hearts, or a change of them.</summary>
sealed class Stock(params int[] amounts)
{
    public const int Gold = 0;
    public const int Hammers = 6;
    public const int Hearts = 7;

    /// <summary>The boosters have the names of the save.</summary>
    public static readonly string[] Names = ["Gold", "UndoCount", "FreeMoveCount", "ReverseCount", "RentCount", "ShuffleCountBooster", "HammerCount", "Hearts"];

    public static readonly Stock Empty = new(0, 0, 0, 0, 0, 0, 0, 0);

    static readonly ItemName[] items =
    [
        ItemName.money, ItemName.undo, ItemName.free_move, ItemName.reverse, ItemName.rent, ItemName.shuffle, ItemName.hammer, ItemName.heart_with_second,
    ];

    /// <summary>What the running game has.</summary>
    public static Stock Current
    {
        get
        {
            // Endless hearts are cut to whole seconds, and time that has run out counts as 0.
            var player = GlobalVariables.GameData.Player;
            return new(
                PlayedGame.Money, player.UndoCount, player.FreeMoveCount, player.ReverseCount, player.RentCount, player.ShuffleCountBooster, player.HammerCount,
                (int)Math.Max(0, HeartController.Instance!.EndlessRemaining.TotalSeconds));
        }
    }

    /// <summary>
    /// Adds up rewards of the same item and drops items that are not listed: 50 money, one hammer
    /// and 20 money give 70 gold and one hammer.
    /// </summary>
    public static Stock Of(IEnumerable<ItemReward> rewards) => new([.. items.Select(item => rewards.Where(reward => reward.Item == item).Sum(static reward => reward.Amount))]);

    public int this[int item] => amounts[item];

    /// <summary>The change without what it has cost.</summary>
    public Stock Gains => new([.. amounts.Select(static amount => Math.Max(0, amount))]);

    public static Stock operator +(Stock left, Stock right) => new([.. Names.Select((_, item) => left[item] + right[item])]);

    public static Stock operator -(Stock left, Stock right) => new([.. Names.Select((_, item) => left[item] - right[item])]);

    public static Stock Sum(IEnumerable<Stock> stocks) => stocks.Aggregate(Empty, static (sum, stock) => sum + stock);

    public override string ToString() => string.Join(' ', Names.Index().Where(item => amounts[item.Index] != 0).Select(item => $"{item.Item}:{amounts[item.Index]}"));
}
