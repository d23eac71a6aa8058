namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesPlayOnButton
{
    const float Width = 488;
    const float Height = 142;
    const float TextSize = 58;

    CandyButton button;
    Picture vudoImage;
    Label playOnPriceText;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        button = Kit.Button(Object, Texts.Get("Restart_PlayOn"), width: Width, height: Height, textSize: TextSize);
        button.Clicked = OnClickPlayOnButton;
        vudoImage = Kit.Picture(button.Face, new IconArt(Icon.Coin, 70));
        playOnPriceText = Label.Add(button.Face, "", ButtonArt.Text(TextSize, Palette.Green));
    }

    /// <summary>Grey while the player can't pay it.</summary>
    void ShowPrice(object? parameter)
    {
        button.Color = ControlAndCheckManager.Instance?.HasAmountMoney(Price) == false ? Palette.Disabled : Palette.Green;
        vudoImage.Object.SetActive(Price > 0);
        playOnPriceText.Text = Price > 0 ? $"{Price}" : Texts.Get("Slot_Free");

        var style = ButtonArt.Text(TextSize, button.Color);
        playOnPriceText.Style = Price > 0 ? style : style with { Color = Palette.Glow };
    }
}
