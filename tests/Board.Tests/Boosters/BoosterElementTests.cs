/*
 * Plays boosters and merges against frost, locks, bombs, glass and other elements, and then undoes
 * them. The usual path is: With builds the level, AddElement puts the element on, Snapshot records
 * the board, a booster is used through taps, and after UNDO a second Snapshot must equal the
 * first. Snapshot covers the saved records and the markers on the coins, while AssertBoardIsSaved
 * compares the slots with the level's own record. Other tests let an undo fall into a key's
 * flight, a quick second move or a running transfer.
 */
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Boosters.BoosterLevel;
using static Quenmarsh.Vellacor.Endless.BoosterTypes;

namespace Game.Tests.Boosters;

/// <summary>Each booster against each element. Whatever a booster did, undo restores every saved field and every marker.</summary>
public sealed class BoosterElementTests
{
    /// <summary>
    /// As the expected result, null means that the booster does nothing, costs nothing and leaves
    /// the snapshot as it was.
    /// </summary>
    const string? Refused = null;
    /// <summary>
    /// Given as both the current and the initial count of iced coins, so the ice starts unworn.
    /// </summary>
    const int IceMerges = 2;
    const int BombMoves = 7;

    static SlotSystem First => PlayedLevel.Slots.SlotSystems[0];

    [Fact]
    public void Undo_waits_for_a_key_in_flight_and_then_brings_back_key_and_lock()
    {
        using var level = With("#2 #2", "@2 3", "3");
        var before = Snapshot();
        // Moving the 3 away uncovers the key coin, which sets the key off.
        level.Move(1, 2);
        // Goes on frame by frame, for at most 120 frames or two seconds, so that the undo below
        // falls just after the key has started.
        for (var frame = 0; frame < 120 && !level.TakeEvents(EventTypes.KEY_MOVE_TO_TARGET).Any(); frame++)
            level.Advance(1 / 60f);

        // A refusal must keep the recorded step, since the same call has to succeed once the key
        // has arrived.
        Assert.False(UndoBoosterController.Instance!.Undo());
        level.Advance(1);
        // The key's own coin goes as well: slot 1 is empty afterwards and the signs on slot 0 are
        // gone.
        Assert.Equal("2 2 |  | 3 3", level.CoinsWithSigns);
        Assert.True(UndoBoosterController.Instance.Undo());
        level.Advance(1);
        Assert.Equal(before, Snapshot());
    }

    /// <summary>The first move uncovers an element of the first two slots, and the second is made before that has had its effect.</summary>
    [Theory]
    [InlineData(0, "", "4 4 |  | 2 2 | 3 | 3", "#4 #4", "@4 2")]
    [InlineData(0.5f, "", "#4 #4 | @4 2 | 2 | 3 | 3", "#4 #4", "@4 2")]
    [InlineData(0, "glass", "4 4 | 4 4 | 2 2 | 3 | 3", "4 4", "?4 ?4 2")]
    [InlineData(0.5f, "glass", "4 4 | 4 4 | 2 2 | 3 | 3", "4 4", "?4 ?4 2")]
    public void Undo_of_a_quick_second_move_leaves_nothing_locked(float pause, string element, string expected, string first, string second)
    {
        using var level = With(first, second, "2", "3", "3");
        if (element == "glass")
        {
            // Both slots get glass under the same name. The first move takes a coin from slot 1
            // and none from slot 0, yet the glass on slot 0 has to be gone at the end.
            First.SetGlassBlocker("pane", 1, 2, 2, playRemoval: false);
            PlayedLevel.Slots.SlotSystems[1].SetGlassBlocker("pane", 0, 2, 2, playRemoval: false);
        }

        level.Move(1, 2);
        // The pause decides how far the effect of the first move has come when the second one
        // starts.
        level.Advance(pause);
        level.Move(3, 4);
        level.Advance(3);
        level.Use(UNDO);
        level.Advance(2);
        Assert.Equal((expected, false), (level.CoinsWithSigns, First.GetHasGlassBlocker()));
        AssertBoardIsSaved();
    }

    [Fact]
    public void Undo_of_a_deal_removes_the_glass_that_it_brought()
    {
        using var level = new PlayedLevel(new PreparedSave(53).Serve("DDAVersion", 0), "", "", "", "", "");
        PlayedLevel.UnlockBoosters();
        // This level starts from a prepared save and not through With, so the boosters are
        // unlocked and stocked by hand.
        BoosterController.Of(UNDO)!.ChangeAmount(StartStock, additive: false);
        GlobalVariables.CurrentLevelData.SetGlassBlockerCoveredVudoPercentage(10);
        level.DealAnewUntil("29 29", HasGlass);
        // Makes sure that the deal did bring glass; otherwise its absence after the undo would
        // prove nothing.
        Assert.True(HasGlass());
        level.Use(UNDO);
        level.Advance(2);
        Assert.Equal((1, "29 29 | 29 29 | 29 29 | 29 29 | 29 29", false), (Spent(UNDO), level.CoinsWithSigns, HasGlass()));

        static bool HasGlass() => PlayedLevel.Slots.SlotSystems.Exists(static slot => slot.GetHasGlassBlocker());
    }

    [Fact]
    public void A_move_undone_in_flight_sets_off_no_bomb()
    {
        using var level = With("!1 !1", "3 3", "2", "");
        // With one move left, the move below would set the bomb off if it were counted.
        level[0].GetBombList()[0].SetRemainingMoveCount(1);
        level[0].OnSlotSave();
        var before = Snapshot();
        level.Move(2, 3);
        // No time has passed since the move, so its coins are still flying. The two seconds
        // afterwards give a late countdown the chance to show.
        level.Use(UNDO);
        level.Advance(2);
        Assert.Equal((1, "!1 !1 | 3 3 | 2 | "), (Spent(UNDO), level.CoinsWithSigns));
        Assert.Equal(before, Snapshot());
    }

    /// <summary>The booster is used on the first slot. Free move taps its third coin and drops it on the second slot, "6".</summary>
    [Theory]
    [InlineData(HAMMER, "", "?1 *2 *2 ~3 ~3 0", " | 6")]
    [InlineData(HAMMER, "", "!2 !2 -3 +4", " | 6")]
    [InlineData(HAMMER, "frost", "1 2 3", Refused)]
    [InlineData(HAMMER, "wood", "1 2 3", Refused)]
    [InlineData(HAMMER, "ropes", "1 2 3", Refused)]
    [InlineData(HAMMER, "closed shutter", "1 2 3", Refused)]
    [InlineData(HAMMER, "colour", "3 3 3", " | 6")]
    [InlineData(HAMMER, "glass", "?1 *2 *2 3", "?1 *2 | 6")]
    [InlineData(HAMMER, "glass", "1 ?2 3", "1 2 | 6")]
    [InlineData(HAMMER, "glass", "1 2", Refused)]
    [InlineData(HAMMER, "planks", "1 2 3", " | 6")]
    [InlineData(FREE_MOVE, "", "?1 ?1 3", "1 1 | 6 3")]
    [InlineData(FREE_MOVE, "", "1 *2 *2 3", "1 3 | 6 *2 *2")]
    [InlineData(FREE_MOVE, "", "1 ~2 ~2 3", "1 3 | 6 ~2 ~2")]
    [InlineData(FREE_MOVE, "", "1 !2 !2 3", "1 3 | 6 !2 !2")]
    [InlineData(FREE_MOVE, "", "1 1 0 3", "1 1 3 | 6 6")]
    [InlineData(FREE_MOVE, "", "1 #2 #2 3", Refused)]
    [InlineData(FREE_MOVE, "", "1 -2 -2 3", Refused)]
    [InlineData(FREE_MOVE, "crowded target", "1 ~2 ~2 3", Refused)]
    [InlineData(FREE_MOVE, "coloured target", "1 2 2 4", Refused)]
    [InlineData(FREE_MOVE, "frost", "1 2 2 3", Refused)]
    [InlineData(FREE_MOVE, "wood", "1 2 2 3", Refused)]
    [InlineData(FREE_MOVE, "ropes", "1 2 2 3", Refused)]
    [InlineData(FREE_MOVE, "closed shutter", "1 2 2 3", Refused)]
    [InlineData(FREE_MOVE, "glass", "1 2 2 3", "1 2 3 | 6 2")]
    [InlineData(REVERSE, "", "1 *2 *2 3 4", "1 *2 *2 4 3 | 6")]
    [InlineData(REVERSE, "", "!1 !1 3 4", "4 3 !1 !1 | 6")]
    [InlineData(REVERSE, "", "?1 ?1 3", Refused)]
    [InlineData(REVERSE, "frost", "1 2 3", Refused)]
    [InlineData(REVERSE, "wood", "1 2 3", Refused)]
    [InlineData(REVERSE, "ropes", "1 2 3", Refused)]
    [InlineData(REVERSE, "closed shutter", "1 2 3", Refused)]
    [InlineData(REVERSE, "glass", "1 2 3 4", "1 2 4 3 | 6")]
    public void A_booster_obeys_the_element_and_undo_restores_both(BoosterTypes booster, string element, string coins, string? expected)
    {
        using var level = With(coins, "6", "5");
        AddElement(level, element);
        var before = Snapshot();
        level.Use(booster);
        // Two spaces or more mean at least three coins, and then the third is tapped. "1 2" has
        // just one space, so its rear coin is tapped instead.
        level.TapCoin(0, place: coins.Count(static letter => letter == ' ') >= 2 ? 2 : 0);
        // Something is held only when free move has taken a run, which then needs a target. Hammer
        // and reverse do their work with the first tap.
        if (GlobalVariables.HoldedSlotBase is not null)
            level.Tap(1);

        level.Advance(3);
        Assert.Equal(expected is null ? 0 : 1, Spent(booster));
        if (expected is not null)
        {
            // Describe reads the markers from the coin objects. In the row "1 1 0 3" free move
            // drops the 0 on the 6, where it takes that value, which gives "6 6".
            Assert.Equal(expected, $"{Describe(level[0])} | {Describe(level[1])}");
            AssertBoardIsSaved();
            level.Use(UNDO);
            level.Advance(1);
        }

        // Holds for both outcomes: a refused booster has changed nothing, and a used one has been
        // undone.
        Assert.Equal(before, Snapshot());
        AssertBoardIsSaved();
    }

    /// <summary>A merge next to the first slot wears its element down.</summary>
    [Theory]
    [InlineData("", "1 *2 *2")]
    [InlineData("frost", "1 2")]
    [InlineData("wood", "1 2")]
    [InlineData("ropes", "1 2")]
    [InlineData("planks", "1 2")]
    public void Undo_restores_what_a_merge_wore_down(string element, string coins)
    {
        using var level = With(coins, "1 1 1 1 1 1 1 1 1 1");
        AddElement(level, element);
        var before = Snapshot();
        level.Tap(GamePlayUIController.Instance!.MergeButton);
        level.Advance(3);
        // The first slot must have been worn down by the merge of the ten 1s beside it. Without
        // this check, an undo that does nothing could pass.
        Assert.NotEqual(before[0], Snapshot()[0]);

        level.Use(UNDO);
        level.Advance(1);
        Assert.Equal(before, Snapshot());
        AssertBoardIsSaved();
    }

    [Theory]
    [InlineData(6, 0.5f, false)]
    [InlineData(8, 1, true)]
    public void The_reward_panel_shows_the_way_to_the_next_element(int stage, float share, bool queuesTutorial)
    {
        using var level = new PlayedLevel();
        GlobalVariables.RemoteConfigRecord.NewInGameElementsActive = false;
        // The bar runs from the last activation stage to the next, here from 4 to 8: stage 6 gives
        // (6 - 4) / (8 - 4) = 0.5 and stage 8 gives 1.
        GlobalVariables.GameData.Player.CheckPointRealStage = stage;
        HiddenVudoActivationController.Instance!.SetActivationStage(4);
        RainbowVudoActivationController.Instance!.SetActivationStage(8);
        // Iced shares stage 8 with Rainbow, but the bar must name Rainbow and queue the tutorial
        // of that one alone.
        IcedVudoActivationController.Instance!.SetActivationStage(8);
        var bar = GamePlayUIController.Instance!.Object.AddChild("Bar").Add<InGameBar>();
        level.Frame();
        // The bar is hidden after one frame, and the share and the queued tutorial must come out
        // right all the same.
        bar.Object.SetActive(false);
        level.Advance(1.5f);

        Assert.Equal((InGameBar.IngameElementsEnum.Rainbow, share), (bar.NextIngameElement, bar.Share));
        Assert.Equal((queuesTutorial, false), (IsQueued(InGameBar.IngameElementsEnum.Rainbow), IsQueued(InGameBar.IngameElementsEnum.Iced)));

        static bool IsQueued(InGameBar.IngameElementsEnum element) => UIShowController.Instance!.IsInQueue(ElementTutorials.GetPanel(element)!);
    }

    /// <summary>
    /// Puts the named element on slot 0, or on slot 1 for the two targets. A name that isn't
    /// listed, such as "", adds no element, but the counts for iced and bomb coins are set in any
    /// case.
    /// </summary>
    static void AddElement(PlayedLevel level, string element)
    {
        var second = PlayedLevel.Slots.SlotSystems[1];
        Action? add = element switch
        {
            "frost" => () => First.SetFrozenSlot(true, 2, 2),
            "wood" => () => First.SetWoodenSlot(true, 1, 1),
            "ropes" => () => First.SetRopeSlot(true, RopeSlotColorSource.None, 0, -1, 2, 2),
            "closed shutter" => () => First.SetShutter(true, ShutterState.Closed, animate: false),
            "colour" => () => First.SetColoredSlot(true, default, 2, default, 2),
            "coloured target" => () => second.SetColoredSlot(true, default, 5, default, 5),
            "crowded target" => () => level.Fill(1, "6 6 6 6 6 6 6 6 6"),
            "glass" => AddGlass,
            "planks" => AddPlanks,
            _ => null,
        };
        add?.Invoke();
        // Comes after the element, because adding planks or a crowded target refills a slot and
        // the counts must go to the coins that finally lie there.
        level[0].AddAttachments(new SlotVirtual { IcedVudoMoveCounts = [IceMerges], IcedVudoInitialMoveCounts = [IceMerges], BombVudoMoveCounts = [BombMoves] });
        PlayedLevel.Slots.FetchSaveableSlotsList();
        // Lets the element settle before the caller takes its snapshot.
        level.Advance(0.4f);

        void AddGlass()
        {
            level.Fill(2, "");
            level.Fill(5, "");
            level.Fill(3, "5 5");
            level.Fill(4, "");
            // The glass shields the two rear coins of slot 0. Reverse therefore turns "1 2 3 4"
            // into "1 2 4 3", the hammer leaves "1 2", and free move splits the run in "1 2 2 3"
            // and takes just the front 2.
            First.SetGlassBlocker("pane", 3, 2, 2, playRemoval: false);
            PlayedLevel.Slots.SlotSystems[3].SetGlassBlocker("pane", 0, 2, 2, playRemoval: false);
        }

        void AddPlanks()
        {
            // The slot is emptied while the planks are put on and then filled again. CoinsOf
            // writes bare values, so signs would get lost here; the rows with planks have none.
            var coins = CoinsOf(level[0]);
            level.Fill(0, "");
            level[0].Planks.UpdateWoodList([new SlotWoodData { WoodPlacesCount = 2, DamageCount = 1 }]);
            level.Fill(0, coins);
        }
    }

    /// <summary>Per slot: its saved record and the marker on each coin.</summary>
    static List<string> Snapshot() => PlayedLevel.Slots.SlotSystems.ConvertAll(static slot =>
        Json.Write(slot.CaptureRecord()) + string.Join(',', slot.SlotOpened.GetAllAttachedCoins().Select(static coin => coin.Attachment?.GetType().Name)));

    /// <summary>
    /// Writes a slot as its signs and values, with "?" for an attachment that has no case of its
    /// own. The brackets around the sum matter: index 1 under ice gives "*2", while without them
    /// the text would be "*11".
    /// </summary>
    static string Describe(VudoSlot slot) => string.Join(' ', slot.GetAllAttachedCoins().Select(static coin => coin.Attachment switch
    {
        IcedVudoMesh => "*",
        StickRopeController => "~",
        BombController => "!",
        null => "",
        _ => "?",
    } + (coin.vudoIndex + 1)));
}
