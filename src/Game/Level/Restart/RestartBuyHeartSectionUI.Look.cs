/*
 * Lets the player buy a heart before moving on. BuildLook creates the parts once; HandleButtons
 * then shows, hides and relabels them from the HeartController, and changes nothing if there is
 * none.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RestartBuyHeartSectionUI
{
    Label needsHeart;
    SceneObject buyButton;
    CandyButton nextSectionButton;

    protected override void BuildLook()
    {
        Object.AddChild("Hearts").Add<HeartRow>();
        needsHeart = Kit.Sentence(Object, Texts.Get("Restart_NeedsHeart"), 40);
        buyButton = Object.AddChild("Buy");
        buyButton.Add<BuyHeartWithMoney>();
        nextSectionButton = Kit.Button(Object, "");
        nextSectionButton.Clicked = () => Panel.GoOn();
    }

    /// <summary>Only the one at stake is no help, but it can still be taken home.</summary>
    void HandleButtons(object? parameter)
    {
        if (HeartController.Instance is not { } hearts)
            return;

        needsHeart.Object.SetActive(!hearts.HasOwnHeart);
        buyButton.SetActive(!hearts.IsHeartFull);
        // A count above zero shows the button even when HasOwnHeart is false; it then reads as the
        // blue way back, yet its click still calls Panel.GoOn.
        nextSectionButton.Object.SetActive(hearts.currentHeartAmount > 0);
        nextSectionButton.Text = Texts.Get(hearts.HasOwnHeart ? "System_Continue" : "Restart_Back");
        nextSectionButton.Color = hearts.HasOwnHeart ? Palette.Green : Palette.Blue;
    }
}
