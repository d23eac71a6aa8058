using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>What the player owns, by item. New cards count as <see cref="Cards"/>, and endless hearts in seconds.</summary>
static class Holdings
{
    public const ItemName Cards = ItemName.pack_brown;

    /// <summary>Stands for any pack on a reward screen. It isn't held, but opened later.</summary>
    public const ItemName Packs = ItemName.pack_welcome;

    public static readonly ItemName[] Items =
        [ItemName.money, ItemName.heart, ItemName.heart_with_second, Cards, ItemName.star, .. BoosterInfo.All.Select(static booster => booster.Item)];

    static CollectionSaveData Album => CollectionSaveManager.Instance!.CurrentData;

    /// <summary>Changes when the album starts again, which takes its cards and stars away.</summary>
    public static (int, long, int) Season => (Album.activeSeasonID, Album.activeCycleStartUnix, Album.currentLoopIndex);

    /// <summary>Duplicates included.</summary>
    public static int DrawnCards => Album.ownedCardIDs.Count + Album.totalDuplicateCardsInCurrentCycle;

    public static string NameOf(ItemName item) => item == Cards ? "cards" : item == Packs ? "packs" : item == ItemName.money ? "gold" : item.ToString();

    public static int[] Read() => Array.ConvertAll(Items, AmountOf);

    /// <summary>Endless hearts run down while they are read, so their change is rounded to minutes.</summary>
    public static int Change(ItemName item, int before, int after) =>
        item == ItemName.heart_with_second ? 60 * (int)Math.Round((after - before) / 60.0) : after - before;

    static int AmountOf(ItemName item) => item switch
    {
        ItemName.money => GetSetPlayerDataValues.GetMoney(),
        ItemName.heart => HeartController.Instance!.currentHeartAmount,
        ItemName.heart_with_second => (int)Math.Max(0, HeartController.Instance!.EndlessRemaining.TotalSeconds),
        Cards => Album.ownedCardIDs.Count,
        ItemName.star => Album.starBalance,
        _ => Array.Find(BoosterInfo.All, booster => booster.Item == item)!.GetStock(),
    };
}
