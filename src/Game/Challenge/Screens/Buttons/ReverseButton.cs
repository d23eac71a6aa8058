/*
 * Connects the reverse's controller, unlock flag and unlock stage to ChallengeBoosterButton, which
 * calls StartReverse only when unlocked, in stock and on a ready board.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reverse's tile in a challenge level.</summary>
public sealed class ReverseButton : ChallengeBoosterButton
{
    public override BoosterTypes BoosterType => BoosterTypes.REVERSE;

    protected override AdsRewardType RequestRewardType => AdsRewardType.CHALLENGEREVERSE;

    protected override BoosterController Booster => ReverseControllerChallenge.Instance!;

    protected override bool IsUnlocked => GlobalVariables.ChallengeGameData is { ReverseUnLocked: true };

    /// <summary>
    /// Replaces the stage from the booster's info, so the lock text names the tutorial's stage.
    /// </summary>
    protected override int UnlockStage => TutorialControllerChallengeBoosters.ReverseUnlockStage;

    protected override void HandleRewardClickWithFree() => ReverseControllerChallenge.Instance?.StartReverse();
}
