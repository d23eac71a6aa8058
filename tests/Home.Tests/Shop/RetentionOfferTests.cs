/*
 * Checks the retention offers: which page opens, when it closes, what its packs pay and what is
 * reported to telemetry. Press opens a page through its row in the developer panel, the level then
 * taps a price and pays or cancels, and OpenPage tells whether the page is still there. Reported
 * condenses the offer events into one line of text, so that their number and order are compared
 * along with their content.
 */
using Quenmarsh.Vellacor.Endless;
using Services;
using static Quenmarsh.Vellacor.Endless.IAPProductType;

namespace Game.Tests.Shop;

public sealed class RetentionOfferTests
{
    const int StartGold = 500;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    /// <summary>
    /// Null also when the page exists but is hidden.
    /// </summary>
    static RetentionOfferPopup? OpenPage => Scenes.Find<RetentionOfferPopup>(hidden: false);

    /// <summary>The upsell pages are bought from both sides.</summary>
    [Fact]
    public void Each_page_opens_from_the_developer_panel_and_closes_once_a_pack_is_bought()
    {
        using var level = Start();
        var bought = new List<IAPProductType>();
        foreach (var (name, offer) in RetentionOfferPages.All)
        {
            Press(name);
            // One pack is added to the list per page, so its count is the page's index. Upsell
            // pages start at index 6: 6 % 2 picks the first pack there, 7 % 2 the second on the
            // next page, and so on. A page with a single pack gets 0.
            var pack = offer.Packs[bought.Count % offer.Packs.Length].Product;
            var before = Gold;
            level.TapPrice(pack);
            level.Pay();
            // The name is on both sides so that a failure tells which page it was.
            Assert.Equal((name, before + IAPManager.Instance!.GetRewardDisplayData(pack).First(static row => row.RewardType == IAPRewardType.Coins).Amount), (name, Gold));

            level.Tap("CONTINUE");
            level.Tap("COLLECT");
            level.Advance(2);
            Assert.Null(OpenPage);
            bought.Add(pack);
        }

        Assert.Equal(
            [
                retention_offer_welcome, retention_offer_minnows, retention_offer_salmons, retention_offer_dolphins, retention_offer_whales, retention_offer_krakens,
                retention_offer_upsell_minnows1, retention_offer_upsell_salmons2, retention_offer_upsell_dolphins1, retention_offer_upsell_whales2,
                retention_offer_upsell_krakens1, retention_offer_return,
            ],
            bought);
    }

    [Fact]
    public void A_cancelled_or_failed_purchase_and_one_of_another_pack_leave_the_page_open()
    {
        using var level = Start();
        Press("Upsell, Minnows");
        level.TapPrice(retention_offer_upsell_minnows1);
        level.PressBack();
        level.TapPrice(retention_offer_upsell_minnows2);
        level.Tap(Purchases.Sheet.FailButton);
        level.Tap("OK");
        // This pack isn't on the page, so its purchase pays 300 gold but must not close it.
        level.Buy(coinpack1);
        Assert.Equal((StartGold + 300, true), (Gold, OpenPage is not null));
    }

    [Fact]
    public void A_pack_that_was_paid_before_a_kill_arrives_once_at_the_next_start_and_is_reported()
    {
        using var level = Start();
        Press("Retention, Salmons");
        // A full disk keeps the paid pack from being granted, so it is still owed when the game is
        // killed.
        SaveLoadController.Instance!.Facade = new(files: new TestDisk { IsFull = true });
        level.TapPrice(retention_offer_salmons);
        level.Pay();
        Assert.Equal((StartGold, true), (Gold, OpenPage is not null));

        level.Kill();
        // The delivery and its report belong to the game's start, which has already run here, so
        // the events are read from the start on.
        var sent = new SentEvents(level.Game, fromStart: true);
        Assert.Equal((StartGold + 5000, 120), (Gold, (int)Math.Round(HeartController.Instance!.EndlessRemaining.TotalMinutes)));
        Assert.Null(OpenPage);
        Assert.Equal("RetentionSalmons Retention", Reported(sent, "Bought"));

        // The collected events still hold the first report, so a second delivery would add another
        // to the text.
        level.Kill();
        Assert.Equal((StartGold + 5000, "RetentionSalmons Retention"), (Gold, Reported(sent, "Bought")));
    }

    [Fact]
    public void The_welcome_pack_is_sold_once_and_nothing_is_offered_during_a_tutorial()
    {
        using var level = Start();
        // While the home page shows a tutorial, a press on the row must open nothing; passing null
        // below ends the tutorial.
        TutorialController.Instance!.UpdateHomePageTutorial(new("Tap here"));
        Press("Return");
        Assert.Null(OpenPage);

        TutorialController.Instance.UpdateHomePageTutorial(null);
        level.Buy(retention_offer_welcome);
        level.Tap("CONTINUE");
        level.Tap("COLLECT");
        level.Advance(2);
        Press("Welcome");
        Assert.Null(OpenPage);
        // A different offer still opens, so the welcome page stayed shut because its pack was
        // bought.
        Press("Return");
        Assert.NotNull(OpenPage);
    }

    [Fact]
    public void Reports_name_the_offers_window_and_wait_in_the_save_until_telemetry_takes_them()
    {
        using var level = Start();
        var sent = new SentEvents(level.Game);
        Press("Upsell, Whales");
        level.TapPrice(retention_offer_upsell_whales2);
        level.PressBack();
        Assert.Equal("UpsellWhales1 Upsell | UpsellWhales2 Upsell", Reported(sent, "Shown"));
        // Both packs on the page count as seen when it opens, but only the one whose price was
        // tapped counts as clicked, although that purchase was cancelled.
        Assert.Equal(
            "impression retention_offer_upsell_whales1 Upsell | impression retention_offer_upsell_whales2 Upsell | click retention_offer_upsell_whales2 Upsell",
            sent.Values("ui_interaction", "uiAction", "uiName", "additionalData.OfferWindow"));

        level.PressBack();
        sent.Clear();
        EventQueue.Instance!.AddCohortEvent(static () => { }, EventQueue.EventToolTypes.insight);
        // Telemetry now counts as not ready, so the report of the next page has to wait.
        EventQueue.Instance.InsightInitialized = false;
        Press("Return");
        level.Advance(2);
        // The kill loses what is only in memory, so the waiting report has to be in the save by
        // then. The next start sends it and empties the list.
        SaveLoadController.Instance!.SaveGameData();
        level.Kill();
        Assert.Equal("Return Return", Reported(sent, "Shown"));
        Assert.Empty(GlobalVariables.GameData.RetentionOffers!.PendingReports!);
    }

    static PlayedLevel Start() => new(new PreparedSave(12, Gold: StartGold));

    /// <summary>
    /// Runs the row's action directly, without opening the panel. A name that isn't listed throws.
    /// </summary>
    static void Press(string name) =>
        SettingsPanelController.Sections.First(static section => section.Title == "Retention offers").Rows.First(row => row.Text() == name).Action!();

    /// <summary>
    /// Gives "content window" for each event, joined by " | ", or an empty text when there was
    /// none.
    /// </summary>
    static string Reported(SentEvents sent, string type) =>
        string.Join(" | ", sent.Named("RetentionOffer_ES", type).Select(static report => $"{report["Content"]} {report["OfferWindow"]}"));
}
