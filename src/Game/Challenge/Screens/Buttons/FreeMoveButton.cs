/*
 * Connects the free move's controller and unlock flag to ChallengeBoosterButton, which decides
 * whether a tap uses stock, opens the buy menu or shows an ad.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The free move's tile in a challenge level.</summary>
public sealed class FreeMoveButton : ChallengeBoosterButton
{
    public override BoosterTypes BoosterType => BoosterTypes.FREE_MOVE;

    protected override AdsRewardType RequestRewardType => AdsRewardType.CHALLENGEFREEMOVE;

    protected override BoosterController Booster => FreeMoveControllerChallenge.Instance!;

    /// <summary>
    /// Also false while no challenge save is loaded, and a locked tile ignores taps.
    /// </summary>
    protected override bool IsUnlocked => GlobalVariables.ChallengeGameData is { FreeMoveUnLocked: true };

    protected override void HandleRewardClickWithFree() => FreeMoveControllerChallenge.Instance?.StartFreeMove();
}
