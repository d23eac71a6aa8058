/*
 * Builds the piggy bank popup and drives its three looks: saving, full and breaking. BuildLook
 * creates the parts once, ShowSavings sets them from the amount at each opening, and PlayBreak
 * animates them after the purchase. ShowSavings also undoes what a break leaves behind, so the
 * same panel can be shown again.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class PiggyBankPanelUIController
{
    const float HeroWidth = 812;
    const float HeroHeight = 470;

    Picture pig;
    Picture[] piles;
    ProgressBar bar;
    Label help;
    CandyButton keepSavingButton;

    /// <summary>
    /// Shares its name with its type, so IAPUIItem.Add in BuildLook is the type's static method,
    /// while the lines after it use this property.
    /// </summary>
    public IAPUIItem IAPUIItem { get; private set; }

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Shop_PiggyBankTitle"), Palette.Pink);
        var hero = Kit.Picture(popup.Content, new SunburstArt(HeroWidth, HeroHeight, Palette.Teal));
        piles =
        [
            Kit.Picture(hero, new CoinPileArt(210, 2)).CentredAt(130, 350),
            Kit.Picture(hero, new CoinPileArt(230, 3)).CentredAt(690, 335),
        ];
        pig = Kit.Picture(hero, new PiggyBankArt(440)).CentredAt(HeroWidth / 2, 240);
        Particles.Add(hero, Effects.Twinkling).PlaysWhenShown = true;

        bar = Kit.Bar(popup.Content, 720, Palette.Gold, 68);
        Kit.Picture(bar, new IconArt(Icon.Coin, 100)).CentredAt(10, 34);
        help = Kit.Sentence(popup.Content, size: 40);

        IAPUIItem = IAPUIItem.Add(popup.Content, IAPProductType.break_piggy_bank, 520, 142);
        IAPUIItem.Button.Sign = Icon.Hammer;
        IAPUIItem.SpawnTransform = pig;
        keepSavingButton = Kit.Button(popup.Content, Texts.Get("Shop_PiggyBankKeepSaving"), width: 520, height: 142);
        keepSavingButton.Clicked = OnClickCloseButton;
    }

    /// <summary>
    /// An amount at or over the limit counts as full and sets the share to 1, which caps the bar
    /// and avoids dividing by a limit of zero. Below that, the cast keeps the fraction: 450 of 1000
    /// gives 0.45, which shows the first pile but not the second.
    /// </summary>
    void ShowSavings(int amount, int limit)
    {
        var isFull = amount >= limit;
        bar.Share = isFull ? 1 : (float)amount / limit;
        bar.Text = $"{Kit.Amount(amount)} / {Kit.Amount(limit)}";
        piles[0].Object.SetActive(bar.Share >= 0.4f);
        piles[1].Object.SetActive(bar.Share >= 0.7f);
        help.Text = isFull
            ? Texts.Get("Shop_PiggyBankFullHelpFormat", Kit.Amount(amount))
            : Texts.Get("Shop_PiggyBankHelpFormat", IAPManager.Instance?.GetProductFromIAPProductType(IAPUIItem.ProductType)?.PriceText);

        // Full savings show the buy button, and unfinished ones the button to keep saving. The buy
        // button is enabled again here because a break disables it.
        IAPUIItem.Activation(isFull);
        IAPUIItem.Button.Interactable = true;
        keepSavingButton.Object.SetActive(!isFull);
        // A break shrinks the pig to nothing and ends its breathing, so both are restored.
        pig.Object.Transform.Scale = Vector3.One;
        pig.Breathe();
    }

    void PlayBreak()
    {
        AudioEnum.RewardClaim.Raise();
        // The shards play on the pig's parent, as the pig itself is about to shrink to nothing.
        Particles.PlayOnce(pig.Object.Parent!, Effects.Shards(Palette.Pink));
        // Ends the breathing first, as it would fight the shrinking over the scale. After ScaleTo,
        // this call would stop the shrinking too.
        Tweens.KillOf(pig);
        pig.ScaleTo(0, 0.3f).With(Ease.InBack).UntilHidden();
        bar.Text = "";
        bar.FillTo(0, PurchaseFlights.Seconds);
    }
}
