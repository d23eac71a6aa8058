namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the player got and gave in one go, for the reports about the game's economy.</summary>
public sealed class MProductData(ProcessType processType, ProcessName processName)
{
    public readonly ProcessType ProcessType = processType;
    public readonly ProcessName ProcessName = processName;
    public readonly List<MProduct> ReceivedList = [];
    public readonly List<MProduct> SpentList = [];
}

/// <param name="LocalizedPrice">0 for what isn't bought with real money; then the texts are empty, too.</param>
public sealed record MProduct(
    ItemType ItemType, ItemName ItemName, int Amount, decimal LocalizedPrice = 0, string IsoCurrencyCode = "", string OrderId = "", string ProductId = "");

public enum ProcessType : byte { Bought, IAPBought, Earned, Spent }

public enum ProcessName : byte { InGame, IAP }
