/*
 * Gathers the canvas sorting orders as constants, where a higher number is drawn over a lower one.
 * Only the order matters, so a new layer can take any free number between its neighbours.
 */
namespace Composition;

/// <summary>Sorting orders of the game's canvases, from back to front.</summary>
public static class CanvasLayers
{
    public const int Backdrop = -100;
    public const int BehindCoins = -1;
    public const int Pages = 0;
    public const int ShopTab = 1;
    public const int HomeFooter = 2;
    public const int ResourceBar = 3;
    public const int Tutorial = 4;
    public const int Popups = 5;
    /// <summary>
    /// The bar's usual order of 3 lies under Popups at 5; this one lifts it above them.
    /// </summary>
    public const int ResourceBarOverPopups = 8;
    public const int CountersOverPopups = 9;
    public const int InfoPopup = 10;
    public const int RewardPopup = 11;
    public const int BoardBonuses = 50;
    public const int ShopOverLevel = 60;
    public const int PurchaseResult = 70;
    public const int Tooltips = 1000;
    /// <summary>
    /// Flying rewards pass over pages, popups and tooltips, but stay under notices.
    /// </summary>
    public const int Flights = 20000;
    public const int AccountDeletion = 20001;
    public const int DeveloperOverlay = 25000;
    public const int DeveloperPanel = 25001;
    public const int DifficultyPanel = 25002;
    public const int Notices = 30000;

    /// <summary>Covers everything, flying rewards included, and blocks all input.</summary>
    public const int Blocking = 32767;
}
