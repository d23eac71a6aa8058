/*
 * Tests which moves are allowed by calling TransferController.CheckAndStartTransfer directly,
 * without taps. Coins change slots within that call, so the results are read without advancing
 * time.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class TransferRuleTests
{
    /// <summary>
    /// Nine coins leave room for one more, as a slot holds ten. A pair marked ! or ~ would make
    /// eleven and must then stay behind whole, where plain coins would be split.
    /// </summary>
    const string Nine2 = "2 2 2 2 2 2 2 2 2";

    /// <summary>Prefixes as in <see cref="PlayedLevel"/>. Every refusal plays the sound; only some raise TRANSFER_FAIL.</summary>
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
    [InlineData("+2", "2", "", "2 2", 0)]
    [InlineData("-2", "2", "2", "2", 1)]
    public void Special_coins_have_rules_of_their_own(string from, string to, string leaves, string arrives, int failEvents)
    {
        using var level = new PlayedLevel(from, to);
        var refusals = 0;
        // Counted apart from the events, because a refusal may play the sound and raise no
        // TRANSFER_FAIL, as with "#2".
        AudioEventManager.Instance!.Subscribe(AudioEnum.WrongMove, _ => refusals++);

        var hasMoved = TransferController.Instance!.CheckAndStartTransfer(level[0], level[1]);
        Assert.Equal($"{leaves} | {arrives}", level.Coins);
        Assert.Equal(hasMoved ? 0 : 1, refusals);
        Assert.Equal(failEvents, level.PayloadsOf<TransferFailedEventParameters>().Length);
    }

    [Fact]
    public void Shuttered_and_coloured_slots_refuse_moves()
    {
        using var level = new PlayedLevel("1 +2", "2", "3", "");
        var moves = TransferController.Instance!;
        // The values match and the shutter is set to Open, yet the move must be refused.
        PlayedLevel.Slots.SlotSystems[1].SetShutter(true, ShutterState.Open, false);
        // Colours count from zero like vudoIndex: 4 asks for coins written "5", so the "3" is
        // refused by an otherwise empty slot. With 2, set below, the same coin fits.
        PlayedLevel.Slots.SlotSystems[3].SetColoredSlot(true, ColoredSlotColorSource.SpecificVudoGroup, 4, ColoredSlotColorUpdateTrigger.None, 4);
        Assert.False(moves.CheckAndStartTransfer(level[0], level[1]));
        Assert.False(moves.CheckAndStartTransfer(level[2], level[3]));

        PlayedLevel.Slots.SlotSystems[3].SetColoredSlot(true, ColoredSlotColorSource.SpecificVudoGroup, 2, ColoredSlotColorUpdateTrigger.None, 2);
        Assert.True(moves.CheckAndStartTransfer(level[2], level[3]));
    }
}
