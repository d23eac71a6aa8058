/*
 * Operates the rolling offer's panel by taps and compares the visible cards, the claim index and
 * the home button with what is expected. Open prepares a game with a given layout and step, Show
 * brings up the panel from the home button, and Claim takes the current card and waits for the
 * cards to move on. Queue condenses the cards into one line of text. The static properties read
 * the running game's instances, so they can be used only while a PlayedLevel exists.
 */
using LiveOpCalendar;
using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless;
using static Engine.Instances;
using static Quenmarsh.Vellacor.Endless.IAPProductType;

namespace Game.Tests.Features;

public sealed class RollingOfferPanelTests
{
    /// <summary>
    /// Monday 02:05 is about an hour after the weekly period begins at 01:00, so skipping 7 * 24
    /// hours lands at the same point of the next period.
    /// </summary>
    static readonly PreparedSave player = new(45, "Monday 02:05", Gold: 100);

    static RollingOfferManager Offer => RollingOfferManager.Instance!;

    static RollingOfferPanel Panel => RollingOfferPanel.Instance!;

    static PlayerData Player => GlobalVariables.GameData.Player;

    static bool IsOpen => HomeTurn.IsOpen<RollingOfferPanel>();

    /// <summary>
    /// Hidden cards are left out, so Queue describes the part of the chain on screen: six cards in
    /// layout 0, three in layout 1.
    /// </summary>
    static List<RollingOfferStepController> Cards => Panel.Object.AllInChildren<RollingOfferStepController>(hidden: false);

    /// <summary>One letter per card: Taken, Current or Locked.</summary>
    static string Queue => string.Join(' ', Cards.OrderBy(static card => card.StepIndex).Select(static card => $"{card.StepIndex + 1}{$"{card.State}"[0]}"));

    /// <summary>
    /// Three free claims slide the row until the paid card 4, index 3, stands first. In layout 0
    /// the final 3200 gold is the 100 at the start, 100 from the free steps and 3000 from the
    /// purchase.
    /// </summary>
    [Theory]
    [InlineData(0, "4C 5L 6L 7L 8L 9L", "5C 6L 7L 8L 9L 10L", rolling_offer_gold_treasure_1, 3200)]
    [InlineData(1, "4C 5L 6L", "5C 6L 7L", rolling_offer_hidden_treasure_1, 3150)]
    public void The_first_gate_is_reached_bought_and_passed(int layout, string atGate, string behindIt, IAPProductType product, int gold)
    {
        using var level = Open(layout);
        for (var step = 0; step < 3; step++)
            Claim(level);

        Assert.Equal((atGate, 3), (Queue, Offer.CurrentClaimIndex));
        level.TapPrice(product);
        level.Pay();
        level.Advance(0.5f);
        // Back closes the purchase result first and leaves the panel open. A second press, further
        // down, closes the panel.
        level.PressBack();
        level.Advance(4);
        Assert.Equal((behindIt, gold), (Queue, GetSetPlayerDataValues.GetMoney()));

        level.PressBack();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
    }

    [Fact]
    public void The_last_cards_stay_in_place_and_the_offer_leaves_the_home_page()
    {
        // Step 24 counts from zero, so card 25 is current and the last three of 27 are on screen.
        using var level = Open(layout: 1, step: 24);
        Assert.Equal("25C 26L 27L", Queue);
        level.Buy(rolling_offer_hidden_treasure_8);
        level.Tap("CONTINUE");
        level.Advance(4);
        // No card is left to move in, so the row stays and the taken card remains visible instead
        // of sliding away.
        Assert.Equal("25T 26C 27L", Queue);

        Claim(level);
        Claim(level);
        Assert.Equal("25T 26T 27T", Queue);
        Panel.OnClickCloseButton();
        level.Advance(1.5f);
        Assert.Equal((true, HomeFace.Hidden), (level.IsHomeFree, The<RollingOfferButton>()!.Face));
    }

    [Fact]
    public void Only_the_current_card_can_be_claimed_and_closing_waits_for_its_animation()
    {
        using var level = Open(layout: 0);
        // A locked card ignores the tap, so the index stays at 0.
        level.Tap(ButtonOf(Cards[2]));
        Assert.Equal(0, Offer.CurrentClaimIndex);

        level.Tap(ButtonOf(Cards[0]));
        // This tap comes while the first card is still moving and has no effect, which is why the
        // index below is 1 and not 2.
        level.Tap(ButtonOf(Cards[1]));
        // The close request is held back rather than lost: the panel is still open right after it,
        // and gone three seconds later without another click.
        Panel.OnClickCloseButton();
        Assert.Equal((1, true), (Offer.CurrentClaimIndex, IsOpen));

        level.Advance(3);
        Assert.False(IsOpen);
    }

    [Fact]
    public void A_new_week_replaces_the_cards_of_an_open_panel()
    {
        using var level = new PlayedLevel(player);
        Show(level);
        Claim(level);
        Assert.Equal("2C 3L 4L 5L 6L 7L", Queue);

        level.SkipHours(7 * 24);
        // Index 1 belongs to the old chain, whereas the new one stands at 0, so the claim is
        // refused.
        Assert.False(Offer.ClaimCurrentStep(1));
        level.Advance(1.5f);
        Assert.Equal("1C 2L 3L", Queue);
    }

    [Fact]
    public void A_claim_with_which_a_new_week_begins_leaves_the_panel_usable()
    {
        using var level = new PlayedLevel(player);
        Show(level);
        level.SkipHours(7 * 24);
        // The panel gets no time to refresh after the skip, so the tap hits a card of the old
        // week. It has to count as the first step of the new chain.
        level.Tap(ButtonOf(Cards[0]));
        level.Advance(4);
        Assert.Equal((1, "2C 3L 4L"), (Offer.CurrentClaimIndex, Queue));

        Panel.OnClickCloseButton();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
    }

    [Fact]
    public void Packs_open_over_the_panel_and_waiting_ones_never_keep_it_open()
    {
        using var level = Open(layout: 0, step: 14);
        CardPacks.EnterSeason();
        // The panel is closed and opened again so that it starts with the season already running.
        Panel.OnClickCloseButton();
        level.Advance(1);
        Show(level);
        Claim(level);
        Assert.Equal((1, true), (level.OpenPacks(), IsOpen));

        // Puts a waiting pack straight into the player data. The panel must still close at once,
        // and the pack then opens at home.
        Player.RollingOfferPendingPacks!.Add(new() { DeliveryId = "rolling:waits", ItemName = ItemName.pack_blue });
        Panel.OnClickCloseButton();
        Assert.False(IsOpen);
        Assert.Equal(1, level.OpenPacks(waitSeconds: 7));
    }

    [Fact]
    public void The_pack_of_a_step_that_was_delivered_after_a_restart_opens_at_home()
    {
        using var level = Open(layout: 1, step: 6);
        CardPacks.EnterSeason();
        // Saves the step and the season while the disk still works, since both have to survive the
        // kill.
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        // With a full disk the paid step cannot be recorded in this run, so the next start
        // delivers it and moves the index from 6 to 7.
        SaveLoadController.Instance.Facade = new(files: new TestDisk { IsFull = true });
        IAPManager.Instance!.Buy(rolling_offer_hidden_treasure_2, IAPLocation.Unknown);
        Purchases.Sheet.Choose(Services.StoreResult.Paid);
        level.Advance(1);
        level.Kill();
        level.IgnoreErrors();
        Assert.Equal((1, 7), (level.OpenPacks(waitSeconds: 7), Offer.CurrentClaimIndex));
    }

    [Fact]
    public void A_developer_can_let_it_open_once_in_every_week()
    {
        // In both tests where the panel opens by itself, the player carries this key in
        // OfferedEvents. The plain player does not.
        using var level = new PlayedLevel(player with { OfferedEvents = [LiveOpKey.RollingOffer] });
        Offer.AutoOpensInMainMenu = true;
        for (var week = 0; week < 2; week++)
        {
            level.WaitFor<RollingOfferPanel>();
            Panel.OnClickCloseButton();

            // The four visits after one with a page bring none.
            for (var visit = 0; visit < 5; visit++)
            {
                // Waits before looking, so that a panel that opens late would be noticed too.
                level.Advance(3);
                Assert.False(IsOpen);
                VisitHome();
            }

            level.SkipHours(7 * 24);
            VisitHome();
        }

        // Changing the state to a level and back counts as a visit to the home page without
        // playing one.
        static void VisitHome()
        {
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        }
    }

    [Fact]
    public void The_offer_shows_itself_once_when_its_level_is_reached()
    {
        var newcomer = player with { Level = 38, OfferedEvents = [LiveOpKey.RollingOffer] };
        // One level below the limit neither panel nor button appears. The block ends this game
        // before the next one starts, because both would use the same static instances.
        using (var early = new PlayedLevel(newcomer with { Level = 37 }))
        {
            early.Advance(5);
            Assert.Equal((false, HomeFace.Hidden), (IsOpen, The<RollingOfferButton>()!.Face));
        }

        using var level = new PlayedLevel(newcomer);
        level.WaitFor<RollingOfferPanel>();
        Panel.OnClickCloseButton();
        level.Advance(5);
        Assert.True(level.IsHomeFree);
    }

    /// <summary>On a busy day the panel waits for a later visit, and the other features may all be known by then.</summary>
    [Fact]
    public void The_button_stays_on_the_home_page_while_the_panel_waits()
    {
        using var level = new PlayedLevel((player with { Level = 38 }).Serve("LiveOpsStagedUnlockSetup", """{ "enabled": true }"""));
        level.Advance(1);
        Assert.Equal(HomeFace.Running, The<RollingOfferButton>()!.Face);

        // Raises the stage in the player data and restarts, so the start has to decide again
        // whether the button is shown.
        Player.CheckPointRealStage = 60;
        level.Restart();
        Assert.Equal(HomeFace.Running, The<RollingOfferButton>()!.Face);
    }

    [Fact]
    public void Other_offers_and_developers_can_open_it_and_a_finished_chain_stays_closed()
    {
        using var level = new PlayedLevel(player);
        Assert.True(Offer.TryOpenForNewbieRotation());
        Panel.OnClickCloseButton();
        level.Advance(1);

        // The segment is forced before the step count is read, so the count belongs to the chain
        // now in use. An index equal to the count is one past the last step and means that the
        // chain is complete.
        Offer.ForceSegmentForTesting(RollingOfferSegmentType.High);
        Player.RollingOfferCurrentStep = Offer.Config.Steps.Count;
        Assert.False(Offer.TryOpenForNewbieRotation());
        Offer.ForceOfferRollingOfferFromDevelopmentSettings();
        Assert.Equal(("Rolling Offer force offer skipped. Rolling Offer chain is already complete.", false), (DeveloperLog.LastLine, IsOpen));

        // Resetting clears the progress but keeps the forced segment, which is why the panel opens
        // with High.
        Offer.ResetOfferProgressForTesting();
        Offer.ForceOfferRollingOfferFromDevelopmentSettings();
        Assert.Equal((true, RollingOfferSegmentType.High), (IsOpen, Offer.Config.ActiveSegmentType));
    }

    /// <summary>
    /// A sequence with a single entry pins the layout, and the step is set before the panel is
    /// shown so that its cards are built from there. The caller disposes the returned level.
    /// </summary>
    static PlayedLevel Open(int layout, int step = 0)
    {
        var level = new PlayedLevel(player.Serve("RollingOfferSetup", $$"""{ "layout_sequence": [{{layout}}] }"""));
        level.Host.Network = true;
        Player.RollingOfferCurrentStep = step;
        Show(level);
        return level;
    }

    static void Show(PlayedLevel level)
    {
        level.Tap(The<RollingOfferButton>()!);
        level.WaitFor<RollingOfferPanel>();
        level.Advance(0.5f);
    }

    /// <summary>
    /// Needs an open panel with a current card; without one there is no button to tap. The wait
    /// outlasts the animation, during which a further tap would be ignored.
    /// </summary>
    static void Claim(PlayedLevel level)
    {
        level.Tap(ButtonOf(Cards.Find(static card => card.State == StepCardState.Current)!));
        level.Advance(4.5f);
    }

    static CandyButton ButtonOf(RollingOfferStepController card) => card.Object.GetInChildren<CandyButton>()!;
}
