using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Opens the season pass's screens. It is in no scene yet.</summary>
[StandIn("season pass")]
public sealed class SeasonPassUiController : Component
{
    public static SeasonPassUiController? Instance => The<SeasonPassUiController>();

    public static Func<bool>[] Followers => [];

    public IUIShowItem? OfferCanvas => null;

    public SeasonPassHomepageButton? HomepageButton => null;

    public static void TryEnqueueCompleteCanvasIfRewardClaimPending() { }

    public void RequestTrack() { }

    public void ShowMain() { }

    public void RefreshHomepageButton() { }

    public bool CanQueueGoldenPassBuyForSessionStart() => false;

    public bool TryQueueGoldenPassBuyForSessionStart(string offerLocation) => false;

    public void ShowBuy(string offerLocation) { }

    public bool TryShowGoldenPassBuyForNewbieRotation(string offerLocation) => false;
}
