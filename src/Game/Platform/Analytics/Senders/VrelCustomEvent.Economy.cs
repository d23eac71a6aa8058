/*
 * Translates the game's items into the names and types given to the publisher SDK, and uses them
 * for both transactions and balances. SendEconomyEvent turns the received and the spent items into
 * one product each through CreateProduct, refreshes the balances and then sends a single
 * transaction. The refresh methods can also be called alone, and each does nothing while the data
 * it checks for isn't there.
 */
using PublisherProduct = VrelStudios.Product;
using PublisherReward = VrelStudios.Reward;
using Quenmarsh.Collection;
using VrelStudios;
using static Quenmarsh.Vellacor.Endless.EventManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The publisher's names for the game's items, its economy events and the balances that it keeps.</summary>
partial class VrelCustomEvent
{
    const string SoftCurrency = "soft";

    /// <summary>
    /// Money goes out as "vudo". The item that is itself called vudo is logged as undefined, though
    /// its own name is still returned; a value without an enum member is logged too and comes back
    /// as its number.
    /// </summary>
    public static string GetEconomyObjectName(ItemName itemName) => itemName switch
    {
        ItemName.money => "vudo",
        _ when itemName == ItemName.vudo || !Enum.IsDefined(itemName) => UndefinedItem(itemName),
        _ => itemName.ToString(),
    };

    /// <summary>
    /// The order of the arms matters: a booster listed in BoosterInfo.All is a "power_up" even if a
    /// later arm names it. An item that no arm covers is logged and gets its own name as its type.
    /// </summary>
    public static string GetEconomyObjectItemType(ItemName itemName) => itemName switch
    {
        ItemName.none => "None",
        ItemName.play_on or ItemName.revive or ItemName.time_revive or ItemName.move_revive or ItemName.time_freeze => "power_up",
        _ when Array.Exists(BoosterInfo.All, booster => booster.Item == itemName) => "power_up",
        ItemName.money or ItemName.star => SoftCurrency,
        ItemName.skipit => "skip_it",
        ItemName.heart or ItemName.heart_with_second => "live",
        ItemName.move or ItemName.time or ItemName.play_calendar => "calendar",
        ItemName.real_money => "",
        ItemName.noads or ItemName.break_piggy_bank or ItemName.all_challenges or ItemName.noads_with_time => "iap",
        ItemName.energy => "energy",
        ItemName.race_start => "race",
        ItemName.retry => "restart",
        ItemName.vudo_offer or ItemName.spin or ItemName.double_money or ItemName.daily_bonus => "rv",
        ItemName.no_more_moves => "nmm",
        ItemName.free_spin => "reward",
        ItemName.pack_brown or ItemName.pack_green or ItemName.pack_blue or ItemName.pack_purple or ItemName.pack_legend
            or ItemName.pack_welcome => "collection_pack",
        _ => UndefinedItem(itemName),
    };

    /// <summary>The reward of a rewarded ad, made of the record's received items.</summary>
    public static PublisherReward CreateRewardAnalyticsData(MProductData? record, string placement) =>
        new(CreateProduct(record?.ReceivedList ?? [], isSpend: false)) { rewardName = placement };

    public void SendEconomyEvent(string purchaseName, MProductData record, EventData parameters)
    {
        // An empty list still gives an empty product, so the transaction has both sides; only the
        // debug echo depends on there being items.
        var received = CreateProduct(record.ReceivedList, isSpend: false);
        if (record.ReceivedList.Count > 0)
            Echo(DebugLogTypes.EconomyVrelOnly, "VREL=Economy_ES_Received", purchaseName, parameters);

        var spent = CreateProduct(record.SpentList, isSpend: true);
        if (record.SpentList.Count > 0)
            Echo(DebugLogTypes.EconomyVrelOnly, "VREL=Economy_ES_Spent", purchaseName, parameters);

        // The balances are set before the transaction goes out, so the SDK has been given the
        // current amounts by then.
        RefreshVudoBalance();
        RefreshBoosterBalances();
        RefreshHeartBalance();
        RefreshCollectionStarBalance();
        VrelAnalytics.Economy(new VrelStudios.Transaction(purchaseName, spent, received, productID: purchaseName), "General", parameters);
    }

    /// <summary>
    /// Money is the one balance set as a currency; boosters, hearts and stars go through
    /// SetItemBalance.
    /// </summary>
    public void RefreshVudoBalance()
    {
        if (GlobalVariables.CurrentLevelData is not null)
            VrelAnalytics.SetCurrencyBalance(SoftCurrency, GetEconomyObjectName(ItemName.money), GetSetPlayerDataValues.GetMoney());
    }

    public void RefreshBoosterBalances()
    {
        if (GlobalVariables.GameData?.Player is null)
            return;

        foreach (var booster in BoosterInfo.All)
            SetBoosterBalance(booster.Item, booster.GetStock());
    }

    /// <summary>
    /// The pattern also fails on a missing controller, so a heart count that hasn't loaded is never
    /// reported as a real balance.
    /// </summary>
    public void RefreshHeartBalance()
    {
        if (HeartController.Instance is { HasLoadedHeartBalance: true } hearts)
            SetItemBalance(ItemName.heart, hearts.currentHeartAmount);
    }

    public void RefreshCollectionStarBalance()
    {
        if (CollectionSaveManager.TryGetLoadedStarBalance(out var stars))
            SetItemBalance(ItemName.star, stars);
    }

    /// <summary>
    /// Sets one booster from the given amount, without the player data check that
    /// RefreshBoosterBalances makes.
    /// </summary>
    public void SetBoosterBalance(ItemName itemName, int amount) => SetItemBalance(itemName, amount);

    /// <summary>
    /// Balances and transactions must name an item alike, so both use the same two lookups: a heart
    /// is type "live", name "heart", and a star is type "soft", name "star".
    /// </summary>
    static void SetItemBalance(ItemName itemName, int amount) =>
        VrelAnalytics.SetItemBalance(GetEconomyObjectItemType(itemName), GetEconomyObjectName(itemName), amount);

    static string UndefinedItem(ItemName itemName)
    {
        CustomLogger.Log("Undefined ItemName", CustomLogger.Color.Red);
        return itemName.ToString();
    }

    static PublisherProduct CreateProduct(List<MProduct> items, bool isSpend)
    {
        var product = new PublisherProduct();
        foreach (var item in items)
        {
            // Real money is tested first, so its ItemName isn't validated. It becomes the
            // product's single real currency, and a later real-money item replaces an earlier one.
            // On the received side such an item is treated like the others.
            if (isSpend && item is { ItemType: ItemType.real_money })
                product.realCurrency = new RealCurrency(item.IsoCurrencyCode, (float)item.LocalizedPrice);
            else if (!IsValidEconomyProduct(item))
                CustomLogger.Log($"Skipped invalid analytics product: {item?.ItemName.ToString() ?? "null"}", CustomLogger.Color.Red);
            else if (item.ItemType == ItemType.currency)
                product.AddVirtualCurrency(new VirtualCurrency(GetEconomyObjectName(item.ItemName), SoftCurrency, item.Amount));
            else
                product.AddItem(GetEconomyObjectName(item.ItemName), GetEconomyObjectItemType(item.ItemName), item.Amount);
        }

        return product;
    }

    /// <summary>
    /// Rejects null, none and numbers without an enum member; CreateProduct logs and skips these,
    /// and the remaining items still go out.
    /// </summary>
    static bool IsValidEconomyProduct([NotNullWhen(true)] MProduct? item) => item is { ItemName: not ItemName.none } && Enum.IsDefined(item.ItemName);
}
