namespace Quenmarsh.Vellacor.Endless;

/// <summary>The free move's unlock popup under the challenge mode's own name. Levels open <see cref="FreeMoveTutorial"/> instead.</summary>
public sealed class FreeMoveTutorialChallenge : BoosterUnlockPopup
{
    public override BoosterTypes BoosterType => BoosterTypes.FREE_MOVE;

    public override bool IsFullScreen => false;

    protected override bool IsChallengeClaim => GameStateManager.IsInChallenge;

    protected override void UnlockInChallengeData(ChallengeGameData challenge) => challenge.FreeMoveUnLocked = true;
}
