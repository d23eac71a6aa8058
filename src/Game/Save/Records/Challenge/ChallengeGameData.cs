/*
 * Bundles the challenge level records with the counters and unlock flags that are saved beside
 * them.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The save of the challenge levels, a file of its own.</summary>
public sealed class ChallengeGameData : BaseData
{
    public ChallengeLevelData ChallangeLevelData = new();
    public int ChallengeLevelCompleteCount;
    public int ChallengeLevelGiftCount;
    public bool FreeMoveUnLocked;
    public bool ReverseUnLocked;
    public int FailCountAfterCBundleOffer;
    public int CBundleOfferCount;

    public int GetFailCountAfterCBundleOffer() => FailCountAfterCBundleOffer;

    public void IncreaseFailCountAfterCBundleOffer() => FailCountAfterCBundleOffer++;

    /// <summary>
    /// Clears the failure count alone; CBundleOfferCount keeps its value.
    /// </summary>
    public void ResetFailCountAfterCBundleOffer() => FailCountAfterCBundleOffer = 0;
}
