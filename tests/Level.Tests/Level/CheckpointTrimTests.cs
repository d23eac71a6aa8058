/*
 * Checks that changes made to the board while a level is ending stay invisible until play resumes.
 * The presentation is prepared and held first; coins are then removed and spawned, which changes
 * the slots' contents at once but not the picture.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class CheckpointTrimTests
{
    [Fact]
    public void Coins_taken_at_the_end_of_a_level_leave_when_the_player_sees_the_board_again()
    {
        using var level = new PlayedLevel("1 1 2", "2 1");
        var manager = GamePlayManager.Instance!;
        GameStateManager.Instance!.ChangeState(GameStates.LEVEL_COMPLETE);
        manager.PrepareCheckpointTrimPresentation();
        manager.HoldCheckpointTrimPresentation(PlayedLevel.Slots);
        var (below, front) = (level[0].GetAllAttachedCoins()[0], level[0].GetAllAttachedCoins()[2]);
        var place = front.Object.Transform.Position;

        // Index 0 is coin 1 and index 4 is coin 5. The slots therefore read "2 | 2 5", while the
        // removed coin is still active, the front coin hasn't moved and the new one isn't drawn.
        PlayedLevel.Slots.OnDeleteAllGivenVudoType(0);
        SpawnManager.Instance!.SpawnVudo(VudoUsageType.InGameVudo, 4, SpawnManager.NoGroup, level[1].GetAvailableSlotPlacePoint(false)!, ShutterState.Open);
        level.Advance(1);
        Assert.Equal("2 | 2 5", level.Coins);
        Assert.True(below.Object.IsActive);
        Assert.Equal(place, front.Object.Transform.Position);
        Assert.False(Drawn(level[1].GetAllAttachedCoins()[1]));

        GameStateManager.Instance.ChangeState(GameStates.PLAYING);
        level.Frame();
        Assert.False(below.Object.IsActive);
        // With the coins below it gone, the front coin drops to the first place of its slot.
        Assert.Equal(level[0].slots[0].Object.Transform.Position, front.Object.Transform.Position);
        Assert.True(Drawn(level[1].GetAllAttachedCoins()[1]));

        static bool Drawn(VudoBase coin) => coin.Object.Get<VudoVisual>()!.Enabled;
    }
}
