/*
 * Models what an exchange or a reward consists of: products made of items, virtual currencies and
 * real money. The objects are attached to events as parameter values, and real money is converted
 * to whole minor units on construction.
 */
namespace VrelStudios;

/// <summary>What the player spent and received in one exchange.</summary>
public sealed class Transaction(string? name, Product? spent, Product? received, string? productID = null, string? transactionID = null)
{
    public string? name = name;
    public Product? productReceived = received;
    public Product? productSpent = spent;
    public string? transactionID = transactionID;
    public string? productID = productID;
}

public sealed class Product
{
    public List<Item> items = [];
    public RealCurrency? realCurrency;
    public List<VirtualCurrency>? virtualCurrencies = [];

    public void AddItem(string itemName, string itemType, double amount) => items.Add(new Item(itemName, itemType, amount));

    /// <summary>
    /// The list may have been set to null, so it is created again when needed.
    /// </summary>
    public void AddVirtualCurrency(VirtualCurrency currency) => (virtualCurrencies ??= []).Add(currency);
}

public sealed class Item(string? name, string? type, double amount)
{
    public double itemAmount = amount;
    public string? itemName = name;
    public string? itemType = type;
}

public sealed class VirtualCurrency(string? name, string? type, double amount)
{
    public double virtualCurrencyAmount = amount;
    public string? virtualCurrencyName = name;
    public string? virtualCurrencyType = type;
}

/// <summary>
/// Takes the amount in major units, such as 4.35 for four dollars and 35 cents.
/// </summary>
public sealed class RealCurrency(string? code, double amount)
{
    /// <summary>In minor units, such as cents.</summary>
    public int realCurrencyAmount = (int)Math.Round(amount * MinorUnitsOf(code));

    public string? realCurrencyType = code;

    /// <summary>
    /// Gives the factor from major to minor units: 500 JPY stays 500, 1.234 KWD becomes 1234 and
    /// 4.35 USD becomes 435. The rounding matters, since 4.35 * 100 is slightly below 435 as a
    /// double and a bare cast would give 434. Codes are matched in upper case only; null and
    /// unlisted codes get 100.
    /// </summary>
    static int MinorUnitsOf(string? code) => code switch
    {
        "CLP" or "ISK" or "JPY" or "KRW" or "PYG" or "UGX" or "VND" or "XAF" or "XOF" => 1,
        "BHD" or "IQD" or "JOD" or "KWD" or "LYD" or "OMR" or "TND" => 1000,
        _ => 100,
    };
}

public sealed class Reward(Product? product)
{
    public string rewardName = "";
    public Product? rewardProducts = product;
}
