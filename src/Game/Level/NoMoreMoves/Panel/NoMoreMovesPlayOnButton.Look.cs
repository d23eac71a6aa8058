/*
 * Builds a button with a title above a price row, and repaints both in ShowPrice. The button gets
 * no text of its own, because the labels lie on its face and are styled separately. ShowPrice
 * derives everything from the current price and whether the player can pay it, so it has to run
 * again when either changes.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesPlayOnButton
{
    public const float Width = 394;
    public const float Height = 136;

    const float TitleSize = 50;
    const float SmallestTitleSize = 32;
    const float TitleMargin = 24;
    const float TitleHeight = 58;
    const float PriceSize = 42;

    CandyButton button;
    Label title;
    Picture vudoImage;
    Label playOnPriceText;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        button = Kit.Button(Object, "", width: Width, height: Height);
        button.Clicked = OnClickPlayOnButton;
        var words = Kit.Column(button.Face, -6);
        var titleArea = words.AddChild("Title");
        // The fixed area leaves 394 - 2 * 24 = 346 for the title.
        titleArea.Transform.Size = new Vector2(Width - 2 * TitleMargin, TitleHeight);
        title = Kit.Title(titleArea, Texts.Get("Restart_PlayOn"), TitleSize, Palette.Green);
        // A long translation may shrink from 50 down to 32.
        title.SmallestSize = SmallestTitleSize;
        var price = Kit.Row(words, 6);
        vudoImage = Kit.Picture(price, new IconArt(Icon.Coin, 50));
        playOnPriceText = Label.Add(price, "", ButtonArt.Text(PriceSize, Palette.Green));
    }

    /// <summary>Green only while the player can pay; otherwise the rewarded ad is the main choice.</summary>
    void ShowPrice(object? parameter)
    {
        // Only a definite no turns it blue; without a manager the comparison with null is false
        // and it stays green.
        button.Color = ControlAndCheckManager.Instance?.HasAmountMoney(Price) == false ? Palette.Blue : Palette.Green;
        title.Style = ButtonArt.Text(TitleSize, button.Color);
        vudoImage.Object.SetActive(Price > 0);
        playOnPriceText.Text = Price > 0 ? $"{Price}" : Texts.Get("Slot_Free");

        var style = ButtonArt.Text(PriceSize, button.Color);
        // A free use has its own text colour, whatever the button's colour is.
        playOnPriceText.Style = Price > 0 ? style : style with { Color = Palette.Glow };
    }
}
