using Game.Tests.Board;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

/// <summary>Whatever a player has earned reaches his purse once, whenever and however the program ends.</summary>
public sealed class RewardTests
{
    const string Full3 = "3 3 3 3 3 3 3 3 3 3";
    const int Reward = 30;

    /// <summary>From the merge that ends the level to the next one, in the order in which they are reached.</summary>
    static readonly (string Name, Action<PlayedLevel> Reach)[] Moments =
    [
        ("the level is complete", static level =>
        {
            level.Tap(GamePlayUIController.Instance!.MergeButton);
            Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.LEVEL_COMPLETE)));
        }),
        ("the board is kept", static level => level.Advance(0.5f)),
        ("fireworks", static level => Assert.True(level.AdvanceUntil(static () => CheckpointPrePanel.Instance!.Object.IsActive))),
        ("the reward is shown", static level => Assert.True(level.AdvanceUntil(static () => CheckPointPanel.Instance!.Object.IsActive))),
        ("claimed", static level => level.Tap("CLAIM")),
        ("coins are flying", static level => level.Advance(0.4f)),
        ("played on", static level => level.Advance(3)),
    ];

    public static TheoryData<int> EachMoment => [.. Enumerable.Range(0, Moments.Length)];

    [Theory]
    [MemberData(nameof(EachMoment))]
    public void A_reward_is_paid_once_wherever_the_program_ends(int moment)
    {
        Assert.Equal((2, Reward), After(static level => level.Restart()));

        // A crash can cost the last moments, but then the level isn't reached either.
        Assert.Contains(After(static level => level.Kill()), new[] { (1, 0), (2, Reward) });

        (int Level, int Earned) After(Action<PlayedLevel> end)
        {
            using var level = new PlayedLevel(Full3);
            var money = GetSetPlayerDataValues.GetMoney();
            foreach (var (_, reach) in Moments[..(moment + 1)])
                reach(level);

            end(level);
            return (GetSetPlayerDataValues.GetCheckPointRealStage(), GetSetPlayerDataValues.GetMoney() - money);
        }
    }
}
