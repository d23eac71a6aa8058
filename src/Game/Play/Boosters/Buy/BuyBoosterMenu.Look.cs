/*
 * Builds the buy menu's popup and fills it for one booster at a time. BuildLook has to run first,
 * since it creates the widgets that SetBooster and ShowBooster write to. The gold button and the
 * ad button both close the menu when they have delivered, and the ad half is switched separately.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class BuyBoosterMenu
{
    const float ButtonWidth = 520;
    const float RoomForMedallion = 120;

    Picture titleImage;
    Label boosterCountText;
    Label descriptionText;
    Label orText;
    CandyButton helpButton;

    public BuyBoosterButton BuyButton { get; private set; }

    public BuyBoosterWithRVButton AdButton { get; private set; }

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Booster_Rent_Name"), Palette.Blue);
        popup.Title.Case = LetterCase.Upper;
        popup.Sheet.Transform.AnchoredPosition = new Vector2(0, -RoomForMedallion);
        Kit.Rays(popup.Prize, Palette.Glow, radius: 420);
        Kit.Glow(popup.Prize, 260);
        // Starts with the art of the field's current booster; ShowBooster replaces it.
        titleImage = BoosterMedallion.Add(popup.Prize, BoosterInfo.Of(boosterType));
        boosterCountText = BoosterMedallion.AddCount(popup.Prize);
        helpButton = Kit.IconButton(popup.Sheet, Glyph.Info, side: 88).CentredAt(30, 24);
        helpButton.Clicked = ShowIllustration;

        descriptionText = Kit.Sentence(popup.Content, size: 44);
        Kit.Space(popup.Content, 0);
        // The price stays blank until BuyBoosterButton.SetBooster writes it.
        BuyButton = Kit.PriceButton(popup.Content, "", width: ButtonWidth, height: 142).Object.Add<BuyBoosterButton>();
        BuyButton.OnPurchaseCompleted = OnClickCloseButton;
        orText = Kit.Caption(popup.Content, Texts.Get("Booster_Or"), size: 34);
        AdButton = Kit.AdButton(popup.Content, Texts.Get("Booster_GetOneFree"), Palette.Blue, ButtonWidth, 124).Object.Add<BuyBoosterWithRVButton>();
        AdButton.OnPlayAction = OnClickCloseButton;
        ToggleRVButtonWithLayout(false);
    }

    void ShowBooster(BoosterInfo booster, int packSize)
    {
        Popup!.Title.Text = Texts.Get(booster.NameKey);
        Popup.Ribbon.RibbonColor = booster.Type == BoosterTypes.RENT ? Palette.Purple : Palette.Blue;
        titleImage.Art = BoosterMedallion.IconOf(booster);
        // Called with false as well, because the same picture serves one booster after another and
        // must not keep the rent look.
        RentRewardVisual.Apply(titleImage, booster.Type == BoosterTypes.RENT);
        boosterCountText.Text = $"x{packSize}";
        descriptionText.Text = Texts.Get(booster.DescriptionKey);
        // Without an illustration ShowIllustration would open nothing, so the button is hidden.
        helpButton.Object.SetActive(BoostersTutorialController.HasIllustration(booster.Type));
    }

    /// <summary>The sheet's height follows its content.</summary>
    void ToggleRVButtonWithLayout(bool isOn)
    {
        // The caption goes with the ad button, so that no "or" is left without a second choice.
        orText.Object.SetActive(isOn);
        AdButton.Object.SetActive(isOn);
    }
}
