/*
 * Plays a space race through its stages with directly added wins, and follows offer, claim,
 * cooldown and league in Status.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Game.Tests.RacePlay;

namespace Game.Tests;

/// <summary>Whole races on the settable clock.</summary>
public sealed class RaceWeekTests
{
    [Fact]
    public void Three_won_stages_end_the_run_pay_once_and_move_the_player_up()
    {
        using var level = new PlayedLevel(Friday);
        level.Advance(1);
        Assert.Equal("InOffer 1 L0", Space.Status);

        foreach (var expected in (string[])["InOffer 2 L0", "InOffer 3 L0", "Cooldown 1 L1"])
        {
            Space.WinStage();
            Assert.Equal(RaceEngineState.PendingClaim, Space.Run.state);
            Assert.True(Space.Claim(level));
            Assert.Equal(expected, Space.Status);
        }

        // The three stages pay 100, 250 and 500 on top of the 1000 in the save, so a prize paid
        // twice would show.
        Assert.Equal(1000 + 100 + 250 + 500, GetSetPlayerDataValues.GetMoney());
    }
}
