namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts the moves of a challenge level down while its object is active, and fails the level when none is left.</summary>
public sealed class ChallengeModeMoveController : Component
{
    /// <summary>Bombs and the target coin react a frame after a move or a merge, so the board must stay still for longer.</summary>
    const int SettledFramesBeforeFail = 3;

    int settledFrames;

    public static ChallengeModeMoveController? Instance => The<ChallengeModeMoveController>();

    public int MoveLeft { get; private set; }

    /// <summary>True if the moves still in the air use up the budget.</summary>
    public bool IsBudgetSpent => Object.IsActive && MoveLeft <= (TransferController.Instance?.RunningMoveCount ?? 0);

    public void SetMoveLeft(int count)
    {
        MoveLeft = count;
        ChallengeModeUI.Shown?.ChallengeLevelInfoArea.SetMoveTextValue(count);
    }

    public void AddMove(int count) => SetMoveLeft(MoveLeft + count);

    public void DecreaseMoveCounter() => SetMoveLeft(Math.Max(0, MoveLeft - 1));

    protected override void WhenActive() => this.Listen(EventTypes.TRANSFER_COMPLETE, DecreaseMoveCounter);

    /// <summary>Counts the moves that are still in the air, for a level that they have won.</summary>
    public void CountRunningMoves() => SetMoveLeft(Math.Max(0, MoveLeft - (TransferController.Instance?.RunningMoveCount ?? 0)));

    /// <summary>The last move may still win the level, so it is judged only after everything that it set off, and after the merges that it made possible.</summary>
    protected override void EachFrame()
    {
        var flow = ChallengeModeGamePlayManager.Instance;
        settledFrames = MoveLeft == 0 && flow is { IsRunning: true, IsBoardSettled: true, CanMerge: false } ? settledFrames + 1 : 0;
        if (settledFrames >= SettledFramesBeforeFail)
            flow!.FailLevel(ChallengeLevelFailReason.MoveConsumed);
    }
}
