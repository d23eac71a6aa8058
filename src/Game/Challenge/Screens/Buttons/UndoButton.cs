/*
 * Connects the undo to ChallengeBoosterButton, and answers a tap that undoes nothing with the
 * tile's refusal.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The undo's tile in a challenge level. It is never locked.</summary>
public sealed class UndoButton : ChallengeBoosterButton
{
    public override BoosterTypes BoosterType => BoosterTypes.UNDO;

    protected override AdsRewardType RequestRewardType => AdsRewardType.CHALLENGEUNDO;

    protected override BoosterController Booster => UndoControllerChallenge.Instance!;

    /// <summary>
    /// Without a step to undo, the tile isn't ready even with stock, and no ad is offered to tap.
    /// </summary>
    protected override bool HasUse => UndoControllerChallenge.Instance is { HasStepToUndo: true };

    protected override void HandleRewardClickWithFree()
    {
        // A missing controller gives null, which counts as a refusal just like false.
        if (UndoControllerChallenge.Instance?.OnClickUndo() != true)
            Object.Get<TileButton>()!.Refuse();
    }
}
