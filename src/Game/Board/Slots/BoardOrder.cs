namespace Quenmarsh.Vellacor.Endless;

/// <summary>What covers what on the board, from the bottom up. Coins, at 0, cover each other by their nearness.</summary>
public static class BoardOrder
{
    public const int Table = -30;
    public const int Light = -20;
    public const int Slots = -10;
    public const int OverCoins = 10;
}
