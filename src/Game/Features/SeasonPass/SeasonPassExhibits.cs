/*
 * Lists the screens of the season pass for the gallery, each with a prepared player, an action
 * that shows the screen and one that first brings the season into the state it needs. The states
 * come from SeasonPassDebug, so the screens read a real season record and not a mock. End and
 * ShowStuck hold the longer preparations.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The season pass in the gallery.</summary>
public sealed class SeasonPassExhibits : IExhibits
{
    /// <summary>
    /// Shared by the exhibits; those that need another time or a level take a changed copy through
    /// a with expression, which leaves this one as it is.
    /// </summary>
    static readonly PreparedSave player = new(45, "2027-05-19T21:00");

    /// <summary>
    /// The name becomes the end of the exhibit's name, as in season-pass-winter, and the day
    /// replaces the player's time.
    /// </summary>
    static readonly (string Name, string Day)[] seasons =
    [
        ("winter", "2026-12-19T21:00"), ("spring", "2027-04-18T21:00"), ("summer", "2027-07-19T21:00"), ("autumn", "2026-10-19T21:00"),
        ("stars", "2027-08-19T21:00"), ("royal", "2027-02-16T21:00"),
    ];

    /// <summary>
    /// Builds a new list at each read; the lambdas in it run only when an exhibit is used.
    /// </summary>
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("season-pass", player, static () => SeasonPassUiController.Instance!.ShowMain(), static () => SeasonPassDebug.Start(step: 29, keys: 22)),
        Exhibit.InGame("season-pass-start", player, static () => SeasonPassUiController.Instance!.ShowMain(), SeasonPassDebug.Start),
        Exhibit.InGame("season-pass-golden", player, static () => SeasonPassUiController.Instance!.ShowMain(), static () =>
        {
            SeasonPassDebug.Start(step: 31, keys: 3, bank: 1200);
            // Must follow Start, because the golden pass is applied to the season that is running
            // at that moment.
            SeasonPassController.Instance!.ActivateGoldenPass();
        }),
        Exhibit.InGame("season-pass-tutorial", player, static () => SeasonPassUiController.Instance!.ShowMain(animateIntro: true), static () =>
        {
            SeasonPassDebug.Start();
            // Undoes what Start has just set, so it has to come after it. The change stays in
            // memory, as nothing saves it here.
            SeasonPassSaveManager.Instance!.Data.ClaimTutorialEverShown = false;
        }),
        Exhibit.InGame("season-pass-offer", player, static () => SeasonPassUiController.ShowNow(SeasonPassOfferCanvas.Instance!), static () => SeasonPassOfferController.TryStartNewCycle()),
        Exhibit.InGame("season-pass-rules", player, static () => SeasonPassRules.Show()),
        Exhibit.InGame("season-pass-buy", player, static () => SeasonPassUiController.Instance!.ShowBuy("Introduction"), SeasonPassDebug.Start),
        Exhibit.InGame("season-pass-over", player, static () => SeasonPassUiController.ShowNow(SeasonPassCompleteCanvas.Instance!), static () => End(0)),
        Exhibit.InGame("season-pass-over-claimed", player, static () => SeasonPassUiController.ShowNow(SeasonPassCompleteCanvas.Instance!), static () =>
        {
            // AllDue visits the steps below StepIndex, so with 0 it finds nothing to claim, unlike
            // End, which leaves 31 steps reached.
            SeasonPassDebug.Start(step: 0);
            SeasonPassDebug.UpdateState(SeasonPassState.RewardClaimRemaining);
        }),
        Exhibit.InGame("season-pass-end", player, static () => SeasonPassUiController.ShowNow(SeasonPassBonusBankRewardCanvas.Instance!), static () => End(1200)),
        .. seasons.Select(static season => Exhibit.InGame($"season-pass-{season.Name}", player with { Time = season.Day },
            static () => SeasonPassUiController.Instance!.ShowMain(), static () => SeasonPassDebug.Start(step: 29, keys: 22))),
        Exhibit.InGame("season-pass-button", player.Serve("SessionStartOfferPool", """{ "enabled": false }"""), prepare: static () => SeasonPassDebug.Start(step: 3, keys: 3)),
        Exhibit.InGame("season-pass-hearts", player, static () => SeasonPassUiController.ShowNow(NotEnoughHeartUIController.Instance!), static () =>
        {
            SeasonPassDebug.Start(step: 29, keys: 22);
            // The method takes a difference, so the negated current amount asks for zero: with 5
            // hearts the change is -5.
            HeartController.Instance!.ChangeCurrentHeartAmount(-HeartController.Instance.currentHeartAmount);
        }),
        Exhibit.InGame("season-pass-stuck", player with { InLevel = true }, static () => ShowStuck(), static () => SeasonPassDebug.Start(step: 29, keys: 22)),
        Exhibit.InGame("season-pass-shop", player, static () => MainPageFooterUIController.Instance!.OnClickShopButton(), static () => SeasonPassDebug.Start(step: 29, keys: 22)),
        Exhibit.InGame("season-pass-warning", player with { InLevel = true }, static () => RestartUIController.Instance!.Ask(RestartLocation.MainScreen),
            static () => SeasonPassDebug.Start(step: 29, keys: 34)),
    ];

    static void ShowStuck()
    {
        UIShowController.Instance!.AddOffer(NoMoreMovesPanel.Instance!, 0, showNow: true);
        NoMoreMovesPanel.Instance!.ActivationDrillOffer_HomePage(false);
        The<NoMoreMovesSpecialOfferCarousel>()!.ShowNextPage();
    }

    /// <summary>
    /// Leaves a season that is over but still has rewards to claim. The golden pass matters for the
    /// bank: AllDueAtEnd adds the bank only for a season with IsVip and more than 0 gold, so
    /// End(1200) has a bank to pay and End(0) has none.
    /// </summary>
    static void End(int bank)
    {
        SeasonPassDebug.Start(step: 31, bank: bank);
        SeasonPassController.Instance!.ActivateGoldenPass();
        // The state is forced last, since Start has to accept a running season first.
        SeasonPassDebug.UpdateState(SeasonPassState.RewardClaimRemaining);
    }
}
