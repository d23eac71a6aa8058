namespace Quenmarsh.Vellacor.Endless;

/// <summary>Draw orders on the board, lowest first. Coins use 0 and are sorted by depth.</summary>
public static class BoardOrder
{
    public const int Table = -30;
    public const int Light = -20;
    public const int Slots = -10;
    public const int CoinBadges = 2;
    public const int SlotCovers = 4;
    public const int SlotCounters = 6;

    /// <summary>A flying bundle keeps its order: the front coin takes the highest number from here on.</summary>
    public const int FlyingCoins = 20;

    public const int OverCoins = 40;
    public const int BehindNewCoin = 50;

    /// <summary>The first coin of a new value while it is shown in the screen centre.</summary>
    public const int NewCoin = 51;
}
