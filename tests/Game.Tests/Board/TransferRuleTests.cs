/*
 * Checks which coins may move between two slots and how a refusal is reported. Each test calls
 * CheckAndStartTransfer on slots of a CoinTable; the coins change slots within the call, so no
 * time has to pass before they are read.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class TransferRuleTests
{
    /// <summary>
    /// Nine coins leave a single free place, too few for a pair of bombs or tied coins, which move
    /// together or not at all.
    /// </summary>
    const string Nine2 = "2 2 2 2 2 2 2 2 2";

    /// <summary>Signs as in <see cref="CoinTable"/>. A refused move is always heard; some refusals are also told to the game.</summary>
    [Theory]
    [InlineData("1 0", "3", "1", "3 0", 0)]
    [InlineData("1 3 3", "0", "1", "0 3 3", 0)]
    [InlineData("#2", "2", "2", "2", 0)]
    [InlineData("@2", "2", "2", "2", 0)]
    [InlineData("!2 !2", "2 2", "", "2 2 2 2", 0)]
    [InlineData("!2 !2", Nine2, "2 2", Nine2, 1)]
    [InlineData("!2", "3", "2", "3", 1)]
    [InlineData("~2 ~2", "2", "", "2 2 2", 0)]
    [InlineData("~2 ~2", Nine2, "2 2", Nine2, 1)]
    [InlineData("~2 ~2", "*3", "2 2", "3", 1)]
    [InlineData("%2", "2", "", "2 2", 0)]
    [InlineData("%-2", "2", "2", "2", 1)]
    public void Special_coins_have_rules_of_their_own(string from, string to, string leaves, string arrives, int timesTold)
    {
        using var table = new CoinTable(from, to);
        // Build adds no transfer controller to the table, so the test makes its own.
        var moves = new SceneObject("Moves").Add<TransferController>();
        var refusals = 0;
        AudioEventManager.Instance!.Subscribe(AudioEnum.WrongMove, _ => refusals++);

        var hasMoved = moves.CheckAndStartTransfer(table[0], table[1]);
        Assert.Equal((leaves, arrives), (table.CoinsOf(0), table.CoinsOf(1)));
        Assert.Equal(hasMoved ? 0 : 1, refusals);
        // Locks and keys are refused with the sound alone, which is why their rows expect 0
        // events.
        Assert.Equal(timesTold, table.Heard().OfType<TransferFailedEventParameters>().Count());
    }

    [Fact]
    public void Slots_choose_their_coins()
    {
        using var table = new CoinTable("1 %2", "2", "3", "");
        var moves = new SceneObject("Moves").Add<TransferController>();
        // An open shuttered coin may join a plain 2 in an ordinary slot, so the refusal below
        // comes from the shutter of the slot.
        table.Slots[1].SetShutter(true, ShutterState.Open, false);
        table.Slots[3].SetColoredSlot(true, ColoredSlotColorSource.SpecificVudoGroup, 4, ColoredSlotColorUpdateTrigger.None, 4);
        Assert.False(moves.CheckAndStartTransfer(table[0], table[1]));
        Assert.False(moves.CheckAndStartTransfer(table[2], table[3]));

        // The colour is an index from 0: coin 3 has index 2, so it is refused at 4 and accepted
        // now.
        table.Slots[3].SetColoredSlot(true, ColoredSlotColorSource.SpecificVudoGroup, 2, ColoredSlotColorUpdateTrigger.None, 2);
        Assert.True(moves.CheckAndStartTransfer(table[2], table[3]));
    }
}
