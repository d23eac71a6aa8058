namespace VrelStudios;

/// <summary>The player's items and currencies, attached to every event.</summary>
public sealed class Balances
{
    public List<Balance> items = [];
    public List<Balance> currencies = [];
}

public sealed class Balance
{
    public string? type;
    public string? name;
    public double amount;
}
