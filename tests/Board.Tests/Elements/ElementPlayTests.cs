/*
 * Plays random actions on a prepared level in four rounds and checks the board after each round. A
 * round deals, calls Act 40 times, puts held coins back, lets the game settle, runs
 * AssertConsistent on the opened slots and compares Describe before and after a restart. One seed
 * feeds both the local Random and the game's own Chance, so a failing run can be repeated.
 * ServeEveryElement goes to PlayedLevel as a callback and sets the balances that make elements
 * frequent.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Elements;

/// <summary>Rapid random play on a level whose deals bring every element.</summary>
public sealed class ElementPlayTests
{
    const int Level = 55;

    static List<SlotSystem> Slots => PlayedLevel.Slots.SlotSystems;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_board_stays_consistent_and_a_restart_of_the_program_restores_it(int seed)
    {
        using var level = new PlayedLevel(new PreparedSave(Level) { InLevel = true }.Serve("DDAVersion", 0), ServeEveryElement);
        var chance = new Random(seed);
        Chance.State = (ulong)seed;
        for (var slot = 5; slot < 14; slot++)
            level.Fill(slot, "");

        var mostGroups = 0;
        for (var round = 0; round < 4; round++)
        {
            level.Tap(GamePlayUIController.Instance!.DealButton);
            for (var action = 0; action < 40; action++)
                Act(level, chance);

            // A coin still held or moving would fail the checks below, so held coins go back and
            // two seconds pass first.
            ControlAndCheckManager.PutBackHeldCoins();
            level.Advance(2);
            Assert.Equal(GameStates.PLAYING, GameStateManager.Instance!.GetCurrentGameState());
            mostGroups = Math.Max(mostGroups, ControlAndCheckManager.Instance!.CountElementGroups());
            Slots.FindAll(static slot => slot.SlotType == SlotType.SlotOpened).ForEach(AssertConsistent);
            var before = Describe();
            level.Restart();
            Assert.Equal(before, Describe());
        }

        // Guards against a run that proves little: some round must have had at least 4 element
        // groups on the board. The upper move bound of 160 equals 4 rounds of 40 actions, with at
        // most one move per action.
        Assert.InRange(mostGroups, 4, 15);
        Assert.InRange(GetSetPlayerDataValues.GetVudoMovedCount(), 40, 160);
    }

    static void ServeEveryElement()
    {
        foreach (var coins in ElementBalances.All.OfType<VudoBalanceController>())
            coins.Apply([new() { Stage = Level, MaxVudoGroupCountByDeal = 1, PercentageOfVudoDeal = 70, MaxVudoCountInOneGroupByDeal = 3, MaxIceCounter = 3 }]);

        IngameElementLimiterController.Instance.Apply([new(Level, 12, null)]);
        GlassBlockerBalanceController.Instance.Apply([new() { Stage = Level, MaxGlassBlockerCountWithDeal = 1, PercentageOfGlassBlockerDeal = 100 }]);
        ShutterBalanceController.Instance.GetBalance(Level).PlaceShutteredSlot = true;
    }

    static void Act(PlayedLevel level, Random chance)
    {
        var open = PlayedLevel.Slots.GetAllOpenedSlots().ConvertAll(static slot => slot.SlotOpened);
        var moves = (from source in open
                     from target in open
                     where source != target && TransferController.Instance!.CheckTransfer(source, target, reportFailure: false)
                     select (source, target)).ToList();
        // Out of 40 values, 0 deletes, 1 shuffles, 2 to 9 merge and 10 to 39 move. A 1 drawn while
        // a slot is held falls through to the merge, and a move is skipped when no transfer is
        // valid.
        var action = chance.Next(40);
        if (action == 0)
            PlayedLevel.Slots.OnDeleteGivenVudoTypeInGivenSlot(open[chance.Next(open.Count)], GameDataContainer.Instance.GetNotClosedOpenedFirstVudo().vudoIndex, null);
        else if (action == 1 && GlobalVariables.HoldedSlotBase is null)
            ShuffleController.Instance!.ShuffleButtonClicked(50, ShuffleLocation.Shuffle, rvAdWatched: false);
        else if (action < 10)
            level.Tap(GamePlayUIController.Instance!.MergeButton);
        else if (moves.Count > 0 && moves[chance.Next(moves.Count)] is var (from, to))
            level.Move(from.SlotIndex, to.SlotIndex);

        // Gives 0 to 18 sixtieths of a second. The product is zero in 40 percent of draws (1/3 +
        // 2/3 * 1/10), so actions often interrupt running animations.
        level.Advance(chance.Next(3) * chance.Next(10) / 60f);
    }

    static void AssertConsistent(SlotSystem slot)
    {
        var holder = slot.SlotOpened;
        var coins = holder.GetAllAttachedCoins();
        // Coins must fill the places from the first one up, without gaps and in the same order.
        Assert.Equal(coins, holder.slots.Take(coins.Count).Select(static place => place.attachedVudo));
        Assert.Equal((true, false), (holder.IsClickable, holder.AreHiddenCoinsConverting));
        Assert.False(GlassBlockerRemoval.HasExposedHiddenCoins(slot));
        Assert.All(coins, static coin => Assert.Equal(default, coin.Object.Transform.LocalPosition));
        // Works in both directions: iced coins need an ice mesh, and other coins must not have
        // kept one.
        Assert.All(coins, static coin => Assert.Equal(coin.vudoUsageType == VudoUsageType.IcedVudo, coin.Attachment is IcedVudoMesh));
        Assert.All(coins, static coin => Assert.Equal(coin.vudoUsageType == VudoUsageType.HiddenVudo, coin.Attachment is QuestionMark));
        // One front coin on either side of a shared pane is enough; with none on both sides the
        // glass should already be gone.
        if (GlassBlockerDealPlacement.TryGetLinkedSlot(slot, Slots, out var partner))
            Assert.NotEqual(0, slot.GetGlassBlockerFrontVudoCount() + partner.GetGlassBlockerFrontVudoCount());
    }

    static string[] Describe() => [.. PlayedLevel.Slots.GetAllOpenedSlots().Select(static slot => Json.Write(slot.CaptureRecord()))];
}
