namespace Quenmarsh.Vellacor.Endless;

/// <summary>The price at which the shop opens its shelf, by what the player has spent so far.</summary>
public sealed class SegmentedShopRemoteData
{
    public bool IsActive;
    public float LowestStartPrice = 0.01f;
    public float LowSpenderStartPrice = 10;
    public float MidSpenderStartPrice = 20;
    public float HighSpenderStartPrice = 40;
    public float HighestSpenderStartPrice = 80;

    public SegmentedShopRemoteData() { }

    public SegmentedShopRemoteData(bool isActive) => IsActive = isActive;
}
