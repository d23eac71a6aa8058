/*
 * Binds each popup class to one booster through BoosterType and leaves the rest to
 * BoosterUnlockPopup or BoosterTutorialBase. The unlock popups of free move and reverse also name
 * the flag to set in the challenge data and the condition for a challenge claim.
 */
namespace Quenmarsh.Vellacor.Endless;

// The popups differ only in their booster: first the unlock popups, then the illustrations that the buy menu opens.

public sealed class FreeMoveTutorial : BoosterUnlockPopup
{
    public override BoosterTypes BoosterType => BoosterTypes.FREE_MOVE;

    protected override bool IsChallengeClaim => GameStateManager.IsInChallenge;

    /// <summary>
    /// The same flag that BoosterActivationController sets when free move unlocks in the main game.
    /// </summary>
    protected override void UnlockInChallengeData(ChallengeGameData challenge) => challenge.FreeMoveUnLocked = true;
}

public sealed class ReverseTutorial : BoosterUnlockPopup
{
    public override BoosterTypes BoosterType => BoosterTypes.REVERSE;

    /// <summary>
    /// CheckAndActivateUndoAndReverse has already raised BOOSTER_UNLOCKED at the unlock, so the
    /// popup must not announce it again.
    /// </summary>
    protected override bool RaisesUnlocked => false;

    /// <summary>
    /// Wider than for free move: a current challenge level is enough, even while the game state is
    /// not a challenge.
    /// </summary>
    protected override bool IsChallengeClaim => GameStateManager.IsInChallenge || ChallengeBoosters.HasCurrentLevel;

    protected override void UnlockInChallengeData(ChallengeGameData challenge) => challenge.ReverseUnLocked = true;
}

public sealed class UndoTutorial : BoosterUnlockPopup
{
    public override BoosterTypes BoosterType => BoosterTypes.UNDO;

    /// <summary>
    /// Off for the same reason as for reverse: the unlock check raises the event itself.
    /// </summary>
    protected override bool RaisesUnlocked => false;
}

public sealed class HammerTutorial : BoosterUnlockPopup
{
    public override BoosterTypes BoosterType => BoosterTypes.HAMMER;
}

public sealed class ShuffleTutorial : BoosterUnlockPopup
{
    public override BoosterTypes BoosterType => BoosterTypes.SHUFFLE;
}

public sealed class FreeMovePopupTutorial : BoosterTutorialBase
{
    public override BoosterTypes BoosterType => BoosterTypes.FREE_MOVE;
}

public sealed class HammerPopupTutorial : BoosterTutorialBase
{
    public override BoosterTypes BoosterType => BoosterTypes.HAMMER;
}

public sealed class ReversePopupTutorial : BoosterTutorialBase
{
    public override BoosterTypes BoosterType => BoosterTypes.REVERSE;
}

public sealed class ShuffleAnimation : BoosterTutorialBase
{
    public override BoosterTypes BoosterType => BoosterTypes.SHUFFLE;
}
