/*
 * Shows the bonus bank's board with one of two panels in the same place: the exchange of keys for
 * gold while steps remain, or the savings bar once all are completed. BuildLook creates both
 * panels once through AddExchange and AddSavings. Refresh then reads the season and the reward
 * set, picks the panel and the sentence, and lets ShowSavings draw the bar. A tap is answered by
 * OnTapped, which only reacts while the player lacks the golden pass.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The last row of the track: what extra keys turn into. Once all steps are passed, it shows how full the bank is.</summary>
public sealed class SeasonPassStepBonusBank : Component
{
    const float BarWidth = 520;
    const float BarHeight = 84;
    const float CountSeconds = 0.5f;

    Label sentence = null!;
    SceneObject exchange = null!;
    Label keys = null!;
    Label deposit = null!;
    SceneObject bar = null!;
    Picture fill = null!;
    Label savings = null!;
    Picture padlock = null!;
    int shownMoney;

    static SeasonPassSaveData Season => SeasonPassController.Season;

    static SeasonPassRewardSet? Rewards => SeasonPassController.Instance?.RewardSet;

    public void Refresh()
    {
        // Without a reward set the board keeps what it showed before.
        if (Rewards is not { } rewards)
            return;

        // The save manager has to exist by now, since it alone tells whether all steps are
        // completed.
        var (season, isOpen) = (Season, SeasonPassSaveManager.Instance!.IsAllStepsCompleted());
        padlock.Object.SetActive(!season.IsVip);
        exchange.SetActive(!isOpen);
        bar.SetActive(isOpen);
        keys.Text = $"×{rewards.BonusBankKeyCount}";
        deposit.Text = Kit.Amount(rewards.BonusBankMoney);
        // The order of the cases matters. A missing golden pass comes first, whatever the
        // progress; then steps that are still open; and only then is the amount compared with the
        // limit. A player with the pass, all steps done and 1000 of 1000 saved reads that the bank
        // is full; with 990 the sentence about saving stays.
        sentence.Text = !season.IsVip ? Texts.Get("SeasonPass_BonusBank_ActivateFormat", SeasonPassManager.ThemeName)
            : !isOpen ? Texts.Get("SeasonPass_BonusBank_LockedFormat", rewards.BonusBankKeyCount, Kit.Amount(rewards.BonusBankMoney))
            : season.BonusBankMoney >= rewards.BonusBankLimit ? Texts.Get("SeasonPass_BonusBank_Full")
            : Texts.Get("SeasonPass_BonusBank_SavingFormat", rewards.BonusBankKeyCount, Kit.Amount(rewards.BonusBankMoney));
        ShowSavings(shownMoney = season.BonusBankMoney);
    }

    /// <summary>Counts from the gold shown before up to what the last keys have added.</summary>
    public void CountUp() => Tweens.Value(this, shownMoney, Season.BonusBankMoney, CountSeconds, value => ShowSavings((int)value)).UntilHidden();

    protected override void BuildLook()
    {
        var board = Kit.Picture(Object, new BonusBankBoardArt()).At(0, 0);
        Object.Transform.Size = new Vector2(BonusBankBoardArt.Width, BonusBankBoardArt.Height);
        board.CatchesTouches = true;
        Object.Add<Button>(button => button.Clicked = OnTapped);
        Kit.Picture(Object, new VaultArt(275)).CentredAt(844, 118);
        padlock = Kit.Picture(Object, new SeasonPadlockArt(TreasuryColors.Violet)).CentredAt(954, 236);
        var title = Kit.Number(Object, Texts.Get("SeasonPass_BonusBank"), 64).Aligned(TextAlign.Left).At(52, 66, 580);
        (title.Case, title.Style) = (LetterCase.Upper, TreasuryColors.Golden(64, TreasuryColors.Night));
        sentence = Kit.Sentence(Object, size: 37, color: SKColors.White).Aligned(TextAlign.Left).At(52, 128, 646);
        sentence.Wraps = false;
        AddExchange();
        AddSavings();
    }

    /// <summary>
    /// Lies almost exactly where the savings bar lies, so the two must not be active together;
    /// Refresh switches them as opposites.
    /// </summary>
    void AddExchange()
    {
        exchange = Kit.Picture(Object, new ChipArt(92, TreasuryColors.Night)).At(52, 168, BarWidth, 92);
        SeasonPassVisualBinder.Add(exchange, static theme => new SeasonKeyArt(118, theme)).CentredAt(54, 48).Object.Transform.Angles = new Vector3(0, 0, -24);
        keys = Kit.Number(exchange, size: 52, on: TreasuryColors.Night).Aligned(TextAlign.Left).At(96, 47, 110);
        Kit.Picture(exchange, new GlyphArt(Glyph.Next, 46, Palette.Gold, 20)).CentredAt(230, 46);
        Kit.Picture(exchange, new IconArt(Icon.Coin, 88)).CentredAt(320, 46);
        deposit = Kit.Number(exchange, size: 52, on: TreasuryColors.Night).Aligned(TextAlign.Left).At(372, 47, 130);
    }

    /// <summary>
    /// The fill gets only its position here. Its length depends on the amount and is set by
    /// ShowSavings.
    /// </summary>
    void AddSavings()
    {
        bar = Kit.Picture(Object, new ChipArt(BarHeight, TreasuryColors.Night)).At(52, 172, BarWidth, BarHeight);
        fill = Kit.Picture(bar, new FillArt(BarHeight, Palette.Gold)).At(FillArt.Inset, FillArt.Inset);
        savings = Kit.Number(bar, size: 50, on: TreasuryColors.Night).At(BarWidth / 2, BarHeight / 2, BarWidth - 60);
    }

    void ShowSavings(int money)
    {
        // A missing reward set counts as a limit of 0.
        var limit = Rewards?.BonusBankLimit ?? 0;
        // A limit below 1 gives a full bar and avoids dividing by zero. Otherwise 250 of 1000
        // gives 0.25, and 1200 of 1000 is held at 1, while the text still names the whole amount.
        // The cast to float keeps the division from dropping the fraction.
        var (art, share) = ((FillArt)fill.Art!, limit < 1 ? 1 : Math.Clamp((float)money / limit, 0, 1));
        fill.At(FillArt.Inset, FillArt.Inset, art.Length(BarWidth, share), art.Size.Height);
        // At share 0 the fill is switched off, so an empty bank shows only the bar behind it.
        fill.Object.SetActive(share > 0);
        savings.Text = Texts.Get("SeasonPass_SavingsFormat", Kit.Amount(money), Kit.Amount(limit));
    }

    /// <summary>Without the golden pass the padlock rattles; once the bank fills, the pass is offered.</summary>
    void OnTapped()
    {
        if (Season.IsVip)
            return;

        AudioEnum.SeasonPassLockOfferClick.Raise();
        padlock.PunchAngles(new Vector3(0, 0, 30), 0.45f);
        // Before the last step is completed, a tap gives only the sound and the rattle.
        if (SeasonPassSaveManager.Instance!.IsAllStepsCompleted())
            SeasonPassUiController.Instance!.ShowBuy(SeasonPassAnalytics.IntroductionLocation);
    }
}
