using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The situation in which a purchase was started. The store keeps it with the order.</summary>
sealed class PurchaseContext
{
    public IAPLocation Location;
    public string Placement = "";
    public int LevelNumber;
    public int CheckPointStage;
    public int CheckPointRealStage;
    public bool GrantsDrillPlayOn;

    /// <summary>A <see cref="DrillOfferPurchaseContext"/> as JSON, for gold-rush products.</summary>
    public string? GoldRush;

    public static PurchaseContext Capture(IAPLocation location, string placement, bool isGoldRush)
    {
        var save = GlobalVariables.GameData;
        var goldRush = isGoldRush ? DrillOfferController.Instance : null;
        return new PurchaseContext
        {
            Location = location,
            Placement = placement,
            LevelNumber = save.LevelNumber,
            CheckPointStage = save.Player.CheckPointStage,
            CheckPointRealStage = save.Player.CheckPointRealStage,
            GrantsDrillPlayOn = goldRush is { IsPendingNmmPurchaseContext: true, ShouldGrantFreePlayOnFromNmmPurchase: true },
            GoldRush = goldRush is null ? null : Json.Write(goldRush.CapturePurchaseContext()),
        };
    }

    /// <summary>An unreadable context doesn't stop the delivery.</summary>
    public static PurchaseContext Of(StoreOrder order)
    {
        try
        {
            return Json.Read<PurchaseContext>(order.Context) ?? new();
        }
        catch (JsonException error)
        {
            Log.Warning($"The context of order {order.TransactionId} is unreadable: {error.Message}");
            return new();
        }
    }

    /// <summary>True if the player is still on the level of the purchase.</summary>
    public static bool IsOnBoardOf(NativePurchaseRecord record) =>
        GlobalVariables.GameData is { Player: { } player } save
        && (save.LevelNumber, player.CheckPointStage, player.CheckPointRealStage)
            == (record.DrillPlayOnLevel, record.PlayOnCheckpointStage, record.PlayOnRealStage);
}
