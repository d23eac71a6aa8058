namespace Quenmarsh.SeasonPass;

/// <summary>Opens the season pass's screens. It is in no scene yet.</summary>
[StandIn("season pass")]
public sealed class SeasonPassUiController : Component
{
    public static SeasonPassUiController? Instance => The<SeasonPassUiController>();

    public void ShowBuy(string offerLocation) { }

    public bool TryShowGoldenPassBuyForNewbieRotation(string offerLocation) => false;
}
