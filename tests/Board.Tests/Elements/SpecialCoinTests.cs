/*
 * Checks coins with special behaviour: hidden, rainbow, tied, iced, locked, bombed and shuttered
 * ones. Tables are written as strings of signed values, and CoinsWithSigns gives the state back in
 * the same notation, so a whole result is compared as one text. Many tests end with a restart or a
 * kill to see what was saved, some of them while coins are still in flight. The later ones cover
 * trimming, shuffling and which special groups a deal may bring.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Elements;

/// <summary>Coin signs as in <see cref="PlayedLevel"/>.</summary>
public sealed class SpecialCoinTests
{
    const string Ten1 = "1 1 1 1 1 1 1 1 1 1";

    [Theory]
    [InlineData("?2 ?2 1", "1", "2 2 | 1 1")]
    [InlineData("?2 1 1", "2 2 2 2 2 2 2 2 1", "?2 1 | 2 2 2 2 2 2 2 2 1 1")]
    [InlineData("0 0", "2", " | 2 2 2")]
    [InlineData("0 0", "~2 ~2", " | ~2 ~2 2 2")]
    [InlineData("0", "*2", " | *2 0")]
    [InlineData("0", "", " | 0")]
    [InlineData("0 0 0", "1 1 1 1 1 1 1 1 2", "0 0 | 1 1 1 1 1 1 1 1 2 2")]
    [InlineData("1", "0 2 0 0", " | 0 2 1 1 1")]
    [InlineData("-1 +2", "2", "+1 | 2 -2")]
    [InlineData("@1 2", "#1 #1 2", " | 1 1 2 2")]
    public void A_move_reveals_converts_and_toggles_coins(string from, string to, string after)
    {
        // Room matters in two of the rows: nine coins take one more, so "?2 1 1" keeps "?2 1" with
        // the 2 still covered, and of three rainbows one converts and two stay. On ice or in an
        // empty slot a rainbow keeps its 0. A 1 landing on "0 2 0 0" converts the two rainbows on
        // top but not the one below the 2. Uncovering the lock removes it and turns its keys into
        // ordinary 1s.
        using var level = new PlayedLevel(from, to, "", "", "");
        level.Move(0, 1);
        level.Advance(2);
        Assert.Equal(after + " |  |  | ", level.CoinsWithSigns);

        // The same text after a restart shows that the save holds the finished result.
        level.Restart();
        Assert.Equal(after + " |  |  | ", level.CoinsWithSigns);
    }

    [Fact]
    public void A_lock_survives_a_restart_with_its_key_and_opens_if_the_key_was_in_flight()
    {
        using var level = new PlayedLevel("@1 2", "#1 #1", "2");
        level.Restart();
        Assert.Equal("@1 2 | #1 #1 | 2", level.CoinsWithSigns);

        level.Move(0, 2);
        // Stops at the moment the key is in the air. The save made then must already count the
        // lock as opened, because the flight is lost with the kill.
        Assert.True(level.AdvanceUntil(static () => Scenes.All<ThrownElement>(hidden: false).Count > 0));
        SaveLoadController.Instance!.SaveGameData();
        level.Kill();
        Assert.Equal(" | 1 1 | 2 2", level.CoinsWithSigns);
    }

    [Fact]
    public void Rainbow_coins_convert_when_their_flight_is_ended_early()
    {
        using var level = new PlayedLevel("0 0", "2", "");
        level.Move(0, 1);
        // No time passes between the two moves, so the second one has to finish the first flight
        // and its conversion; otherwise the rainbows would not travel along as 2s.
        level.Move(1, 2);
        level.Advance(1);
        Assert.Equal(" |  | 2 2 2", level.CoinsWithSigns);
    }

    [Fact]
    public void Rainbow_coins_in_flight_at_quit_are_saved_converted()
    {
        using var level = new PlayedLevel("0 0", "2");
        level.Move(0, 1);
        // Makes sure the restart really interrupts a flight; had the coins landed, nothing about
        // saving in flight would be tested.
        Assert.True(TransferController.Instance!.IsTransferring);

        level.Restart();
        Assert.Equal(" | 2 2 2", level.CoinsWithSigns);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_save_that_cannot_wait_lands_the_flight_first(bool isForReward)
    {
        using var level = new PlayedLevel("0 0", "2");
        level.Move(0, 1);
        if (isForReward)
            SaveLoadController.Instance!.SaveRewardData("Test");
        else
            SaveLoadController.Instance!.SaveGameData();

        level.Kill();
        Assert.Equal(" | 2 2 2", level.CoinsWithSigns);
    }

    [Fact]
    public void A_save_waits_for_a_flight_and_ends_one_that_does_not_land()
    {
        using var level = new PlayedLevel("0 0", "2");
        level.Move(0, 1);
        // With time stopped the coins cannot land by themselves. The requested save is still
        // waiting after 2 seconds, and by 6 seconds it must have ended the flight and been
        // written, so its limit cannot depend on scaled time.
        Time.Scale = 0;
        SaveLoadController.Instance!.RequestGameDataSave();
        level.Advance(2);
        Assert.True(SaveLoadController.Instance.HasScheduledSave);

        level.Advance(4);
        level.Kill();
        Assert.Equal(" | 2 2 2", level.CoinsWithSigns);
    }

    [Fact]
    public void Ice_keeps_its_counter_through_a_restart_and_thaws_with_the_last_merge()
    {
        using var level = new PlayedLevel(Ten1, "*2 *2 1");
        Merge(level);
        level.Restart();
        var ice = Assert.Single(level[1].GetIcedVudoMeshList());
        // The first merge took the counter from 2 to 1, and the initial value is kept beside it
        // through the restart.
        Assert.Equal((1, 2), (ice.MergeCounter, ice.InitialMergeCounter));

        var conversions = 0;
        GameEventManagerInGameElements.Instance!.Subscribe(GameEventManagerInGameElements.EventTypes.IcedCoinsConverted, _ => conversions++);
        level.Fill(0, Ten1);
        Merge(level);
        // The event comes once per coin, so one block of ice over two coins counts 2.
        Assert.Equal(("2 2 | 2 2 1", 2), (level.CoinsWithSigns, conversions));
        Assert.Empty(GlobalVariables.CurrentLevelData.Slots[1].IcedVudoMoveCounts);
    }

    [Fact]
    public void Iced_coins_saved_without_a_counter_become_ordinary()
    {
        using var level = new PlayedLevel("*2 *2");
        // Removing the mesh but not the coins' type, then saving the slot, produces a record with
        // iced coins and no counter.
        level[0].GetIcedVudoMeshList()[0].Destroy();
        level[0].OnSlotSave();
        level.Restart();
        Assert.Equal("2 2", level.CoinsWithSigns);
    }

    [Fact]
    public void A_bomb_moves_with_its_coins_and_destroys_the_most_valuable_bundle()
    {
        using var level = new PlayedLevel("!1 !1", "", "2", "?1 2 2 2", "1");
        level.Move(0, 1);
        level.Advance(1);
        Assert.Equal([1], GlobalVariables.CurrentLevelData.Slots[1].BombVudoMoveCounts);

        // The second move brings the bomb from 1 to its end. It takes the three 2s in slot 3, not
        // the single 2 in slot 2, and the hidden 1 beneath them is revealed.
        level.Move(4, 0);
        level.Advance(2);
        Assert.Equal("1 | 1 1 | 2 | 1 | ", level.CoinsWithSigns);
        Assert.Single(level.TakeEvents(EventTypes.BOMB_EXPLODED));
    }

    /// <summary>On a rainbow coin there is room for one of three.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bomb_whose_coins_were_split_goes_off_once_and_on_time(bool isRestarted)
    {
        using var level = new PlayedLevel("!1 !1 !1", "2 2 2 2 2 2 2 2 0", "3 3", "1", "");
        // Slot 1 has nine coins, so one bombed coin fits and turns the rainbow into a 1. The other
        // two stay behind, and both parts still carry the bomb.
        level.Move(0, 1);
        level.Advance(1);
        if (isRestarted)
            level.Restart();

        Assert.Equal("!1 !1 | 2 2 2 2 2 2 2 2 1 !1 | 3 3 | 1 | ", level.CoinsWithSigns);
        level.Move(3, 4);
        level.Advance(2);
        // One explosion takes "3 3". A second one from the other part would also have cost the
        // eight 2s, the next bundle on the table.
        const string After = "1 1 | 2 2 2 2 2 2 2 2 1 1 |  |  | 1";
        Assert.Equal(After, level.CoinsWithSigns);
        level.Restart();
        Assert.Equal(After, level.CoinsWithSigns);
    }

    [Fact]
    public void Tied_and_bombed_coins_merge()
    {
        using var level = new PlayedLevel("1 1 1 1 1 ~1 ~1 1 !1 !1");
        var snaps = 0;
        GameEventManagerInGameElements.Instance!.Subscribe(GameEventManagerInGameElements.EventTypes.StickedCoinsConverted, _ => snaps++);
        Merge(level);
        // Ten coins of value 1 merge despite their signs. The two tied coins give one event
        // together, unlike ice, which reports per coin.
        Assert.Equal(("2 2", 1), (level.CoinsWithSigns, snaps));
    }

    [Theory]
    [InlineData("?5 ?5 3 3", false, "5 5")]
    [InlineData("?5 ?5 3 3", true, "?5 ?5")]
    [InlineData("2 @4 3", false, "2")]
    [InlineData("*3 *3 *2", false, "*2")]
    public void Deleting_a_value_cleans_up_what_it_uncovers(string coins, bool isFiveTrimmed, string after)
    {
        using var level = new PlayedLevel(coins);
        // The arguments are one below the written value: 2 removes the 3s, and 4 in the list
        // stands for the 5s. When the 5s are listed too, they stay hidden although nothing covers
        // them any more.
        PlayedLevel.Slots.DeleteVudoTypeForDDATrim(2, isFiveTrimmed ? [2, 4] : [2]);
        level.Advance(1);
        Assert.Equal(after, level.CoinsWithSigns);
        Assert.Equal(after.Count(static sign => sign == '*'), GlobalVariables.CurrentLevelData.Slots[0].IcedVudoMoveCounts.Count);
    }

    [Fact]
    public void A_shuffle_keeps_the_ice_counter_and_covers_hidden_coins()
    {
        using var level = new PlayedLevel(Ten1, "*2 *2 1", "?2 ?2 1", "~1 ~1", "");
        Merge(level);
        Assert.True(ShuffleController.Instance!.ShuffleButtonClicked(50, ShuffleLocation.Shuffle, rvAdWatched: false));
        // Restarts while the shuffle is barely under way, so its result must have been saved at
        // the start and not when the coins arrive.
        level.Advance(0.05f);
        level.Restart();

        var slots = PlayedLevel.Slots.GetAllOpenedSlots().ConvertAll(static slot => slot.SlotOpened);
        // The shuffle may put the ice in any slot, so it is searched for across the table.
        var ice = Assert.Single(slots.SelectMany(static slot => slot.GetIcedVudoMeshList()));
        Assert.Equal((1, 2), (ice.MergeCounter, ice.AttachedCoins.Count));
        Assert.Contains("?2 ?2 ", level.CoinsWithSigns);
        Assert.Contains("~1 ~1", level.CoinsWithSigns);
    }

    [Theory]
    [InlineData(10, null)]
    [InlineData(11, VudoUsageType.HiddenVudo)]
    [InlineData(14, VudoUsageType.Rainbow)]
    [InlineData(19, VudoUsageType.IcedVudo)]
    [InlineData(30, VudoUsageType.StickedVudo)]
    [InlineData(51, VudoUsageType.ShutteredVudo)]
    public void A_debut_level_soon_deals_one_group_of_its_coin(int stage, VudoUsageType? type)
    {
        using var level = new PlayedLevel(new PreparedSave(stage), "", "", "", "", "");
        List<PlacedCoinsOnSlot> Groups() => [.. PlayedLevel.Slots.GetVudoBundleValuesOnAllSlots().SelectMany(static bundles => bundles)
            .Where(static bundle => bundle.vudoUsageType is not VudoUsageType.InGameVudo)];
        // For level 10 the expected type is null, which no group equals, so the condition cannot
        // end the dealing early and the checks below expect no special group.
        level.DealAnewUntil("", () => Groups().Exists(group => group.vudoUsageType == type));

        var groups = Groups();
        // SingleOrDefault throws on a second group, so this also limits the deals to one.
        Assert.Equal(type, groups.SingleOrDefault()?.vudoUsageType);
        Assert.Equal(groups.Count, GlobalVariables.SpawnedIngameElementCount);
        Assert.Equal(type == VudoUsageType.IcedVudo, GlobalVariables.CurrentLevelData.Slots.Any(static slot => slot.IcedVudoMoveCounts is [> 0]));
    }

    [Fact]
    public void A_deal_brings_no_group_once_the_table_holds_the_limit()
    {
        using var level = new PlayedLevel(new PreparedSave(11), "?9 8", "?9 8", "", "", "");
        // Two hidden groups are already on the table; the count must still be 2 after the deal.
        level.Tap(GamePlayUIController.Instance!.DealButton);
        level.Advance(2);
        Assert.Equal(2, ControlAndCheckManager.Instance!.CountElementGroups());
    }

    static void Merge(PlayedLevel level)
    {
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(1.5f);
    }
}
