/*
 * Sells the golden pass in a pop-up that doesn't fill the screen. BuildLook lays out the ticket
 * and the benefits with some labels still empty, and OnOpened fills those from the current reward
 * set each time. Prepare sets the play-on note and the purchase location, which stay until it is
 * called again. While active, the page listens to season events and closes itself once the pass
 * can't be sold any more.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass for sale: a ticket that shows what the whole season brings, and the pass's benefits.</summary>
public sealed class SeasonPassBuyCanvas : SeasonPassPage, IMonetizationUITrackable, IBackPressed
{
    /// <summary>
    /// Only words the comparison with GoldenPassCap in ShowContents; it sets no limit itself.
    /// </summary>
    const int NormalHearts = 5;

    /// <summary>
    /// In the order of the gifts in AddTicket: coins, packs, boosters, hearts. ShowContents writes
    /// to them by index, so both must change together.
    /// </summary>
    readonly List<Label> amounts = [];
    Picture look = null!;
    Label hearts = null!;
    Label bank = null!;
    IAPUIItem buyButton = null!;
    SceneObject playOnNotification = null!;

    public static SeasonPassBuyCanvas? Instance => The<SeasonPassBuyCanvas>();

    public string MonetizationLocation => "season_pass_buy";

    public override bool IsFullScreen => false;

    /// <param name="showsPlayOn">The purchase also plays a stuck level on.</param>
    public void Prepare(bool showsPlayOn, IAPLocation? location = null)
    {
        playOnNotification.SetActive(showsPlayOn);
        // The button keeps an override between showings, so a call without a location has to clear
        // the one from an earlier call.
        if (location is { } place)
            buyButton.SetPurchaseLocationOverride(place);
        else
            buyButton.ClearPurchaseLocationOverride();
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, TreasuryColors.Violet.Dark(0.4f));
        SeasonPassVisualBinder.Add(Object, static theme => new GoldenPassArt(theme)).At(0, 0).CatchesTouches = true;
        AddDragon(Object, Middle, 452, 1.25f, DragonPose.Peeks);
        AddSparks((96, 330, 30), (196, 452, 18), (900, 300, 22), (978, 430, 32), (780, 240, 15), (60, 1060, 20), (1020, 1050, 24));
        AddLettering(static () => SeasonPassManager.ThemeName);
        Countdown.On(Kit.TimeChip(Object, color: TreasuryColors.Night, height: 54).CentredAt(132, 58), SeasonPassTimeController.GetRemainingTime);
        AddTicket();
        AddBenefits(Kit.Picture(Object, new GoldFrameArt(1008, 500, TreasuryColors.Enamel, TreasuryColors.DeepEnamel) { Radius = 56 }).At(36, 1082));
        buyButton = IAPUIItem.Add(Object, IAPProductType.season_pass, 600, 164).At(240, 1660);
        buyButton.Button.TextSize = 92;
        playOnNotification = PlayOnIncluded.Add(Object, 430, 1610, textWidth: 220);
        Kit.CloseButton(Object).At(968, 36).Clicked = OnClickCloseButton;
    }

    protected override void WhenActive()
    {
        // RewardClaimed doesn't always mean a purchase, so both events lead to a check of the
        // season's state.
        this.Listen([SeasonPassEventTypes.RewardClaimed, SeasonPassEventTypes.StateChanged], CloseIfNotOnSale);
        base.WhenActive();
    }

    protected override void OnOpened()
    {
        // The player's animal may have changed since BuildLook, so the picture is made anew at
        // each opening.
        look.Art = new GoldenLookArt(ProfileUserDataVariableService.Animal);
        // Without a reward set the labels keep the texts they had.
        if (SeasonPassController.Instance!.RewardSet is { } rewards)
            ShowContents(rewards);

        base.OnOpened();
        MonetizationUITracking.RaiseIapImpression(MonetizationLocation, buyButton);
    }

    /// <summary>It was bought, or its season has ended. The store would still take it then, for an order that was paid before.</summary>
    void CloseIfNotOnSale()
    {
        // Either pattern is enough to close. A started season without the golden pass matches
        // neither, so the page stays open after a claim on the free track.
        if (SeasonPassController.Season is { IsVip: true } or { CurrentState: not SeasonPassState.Started })
            OnClickCloseButton();
    }

    void AddTicket()
    {
        var ticket = Kit.Picture(Object, new TicketArt(960, 470, Palette.Gold) { RaysAt = 180 }).At(60, 560);
        foreach (var x in (int[])[310, 650])
            Kit.Picture(ticket, new DragonPawArt()).CentredAt(x, 8);

        Kit.Sentence(ticket, Texts.Get("SeasonPass_Offer"), 44, TreasuryColors.Bronze).At(480, 96, 860).Wraps = false;
        // The order decides which sum each tile gets, since the labels are added to amounts in the
        // same loop.
        ReadOnlySpan<Art> gifts = [new CoinPileArt(158, 3), new CardPackArt(150, TreasuryColors.Violet), new IconArt(Icon.Hammer, 150), new EndlessHeartArt(156)];
        for (var i = 0; i < gifts.Length; i++)
        {
            // Four tiles of 202 start 214 apart, from 58 to 700. The last ends at 902, which
            // leaves the same margin of 58 on the ticket's right side.
            var tile = Kit.Picture(ticket, new TileArt(202, 264, TileArt.Gold)).At(58 + 214 * i, 146);
            Kit.Picture(tile, gifts[i]).CentredAt(101, 102);
            amounts.Add(Kit.Number(tile, size: 52, on: TreasuryColors.Bronze).At(101, 218, 186));
        }
    }

    void AddBenefits(SceneObject board)
    {
        // Runs for 1 and 2 only: two lines, at 335 and 669, part the board into three columns.
        // Their contents are centred 334 apart, at 170, 504 and 838.
        for (var i = 1; i < 3; i++)
            Kit.Picture(board, new ChipArt(4, SKColors.White.Fade(0.2f))).At(334 * i + 1, 60, 4, 380);

        Kit.Picture(board, new IconArt(Icon.Heart, 256)).CentredAt(170, 186);
        Kit.Number(board, $"{HeartController.GoldenPassCap}", 136, Palette.Red.Dark(0.6f)).At(170, 176);
        look = Kit.Picture(board, new GoldenLookArt(ProfileUserDataVariableService.Animal)).CentredAt(504, 186);
        var name = Kit.Number(board, Texts.Get("SeasonPass_You"), 46).At(504, 287, 170);
        name.Style = TreasuryColors.Golden(46, SKColor.Parse("#7A2E1C"));
        Kit.Picture(board, new VaultArt(242)).CentredAt(838, 184);
        var more = AddBenefit(board, 170, "SeasonPass_MoreHearts");
        // Kept in a field, as is the bank's detail, because ShowContents writes the text at each
        // opening. The detail of the golden look is fixed and set here.
        hearts = AddDetail(board, 170);
        var newLook = AddBenefit(board, 504, "SeasonPass_GoldenLook");
        AddDetail(board, 504).Text = Texts.Get("SeasonPass_FrameAndName");
        var vault = AddBenefit(board, 838, "SeasonPass_BonusBank");
        bank = AddDetail(board, 838);
        new LabelGroup().Add(more, newLook, vault);
    }

    /// <summary>
    /// Returns the label so that AddBenefits can put the three names into one LabelGroup.
    /// </summary>
    static Label AddBenefit(SceneObject board, float x, string key)
    {
        var name = Kit.Number(board, Texts.Get(key), 46).At(x, 376, 280);
        (name.Case, name.Style) = (LetterCase.Upper, TreasuryColors.Golden(46, TreasuryColors.Night));
        return name;
    }

    /// <summary>
    /// Makes the line under a benefit's name without text; the caller or ShowContents supplies it.
    /// </summary>
    static Label AddDetail(SceneObject board, float x)
    {
        var detail = Kit.Sentence(board, size: 36, color: SKColors.White).At(x, 432, 300);
        detail.Wraps = false;
        return detail;
    }

    /// <summary>Sums up the golden track.</summary>
    void ShowContents(SeasonPassRewardSet rewards)
    {
        // Takes the golden track of all steps, whether claimed or not. OfType leaves out entries
        // that hold no ItemReward. The result is a list because Sum goes through it once for each
        // of the four amounts.
        var all = rewards.Steps.SelectMany(static step => step.VipRewards).Select(static reward => reward.Item).OfType<ItemReward>().ToList();
        amounts[0].Text = Kit.Amount(Sum(static reward => reward.Item == ItemName.money));
        amounts[1].Text = $"×{Sum(static reward => reward.IsPack)}";
        amounts[2].Text = $"×{Sum(static reward => reward.Booster is not null)}";
        // The summed hearts are wrapped in a reward of their own, so that AmountText words them as
        // it does for a single one.
        amounts[3].Text = new ItemReward(ItemName.heart_with_second, (int)Sum(static reward => reward.IsHeart)).AmountText;
        hearts.Text = Texts.Get("SeasonPass_LivesInsteadOfFormat", HeartController.GoldenPassCap, NormalHearts);
        bank.Text = Texts.Get("SeasonPass_BankUpToFormat", Kit.Amount(rewards.BonusBankLimit));

        // Adds up in long, so that many int amounts can't overflow the sum. Rewards of 500 and
        // 1500 coins give 2000, and a kind that doesn't occur gives 0.
        long Sum(Predicate<ItemReward> isCounted) => all.FindAll(isCounted).Sum(static reward => (long)reward.Amount);
    }
}
