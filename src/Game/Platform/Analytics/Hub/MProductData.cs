namespace Quenmarsh.Vellacor.Endless;

/// <summary>One economy event: the items that the player received and spent.</summary>
public sealed class MProductData(ProcessType processType, ProcessName processName)
{
    public readonly ProcessType ProcessType = processType;
    public readonly ProcessName ProcessName = processName;
    public readonly List<MProduct> ReceivedList = [];
    public readonly List<MProduct> SpentList = [];
}

/// <param name="LocalizedPrice">0 unless bought with real money; the three texts are then empty too.</param>
public sealed record MProduct(
    ItemType ItemType, ItemName ItemName, int Amount, decimal LocalizedPrice = 0, string IsoCurrencyCode = "", string OrderId = "", string ProductId = "");

public enum ProcessType : byte { Bought, IAPBought, Earned, Spent }

public enum ProcessName : byte { InGame, IAP }
