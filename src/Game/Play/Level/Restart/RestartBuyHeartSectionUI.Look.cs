/*
 * Lays out the page for buying hearts; HandleButtons, run on activation and on heart changes, sets
 * the sentence and the button's label and colour.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RestartBuyHeartSectionUI
{
    Label needsHeart;
    CandyButton nextSectionButton;

    protected override void BuildLook()
    {
        Object.AddChild("Hearts").Add<HeartRow>();
        needsHeart = Kit.Sentence(Object, Texts.Get("Restart_NeedsHeart"), 40);
        Object.AddChild("Offers").Add<HeartOffers>();
        // The label stays empty until HandleButtons sets it. Under either label, a click calls
        // GoOn, which runs Execute before it looks for the next section.
        nextSectionButton = Kit.Button(Object, "");
        nextSectionButton.Clicked = () => Panel.GoOn();
    }

    /// <summary>Without a heart for another try the player can still go back, and home.</summary>
    void HandleButtons(object? parameter)
    {
        if (HeartController.Instance is not { } hearts)
            return;

        needsHeart.Object.SetActive(!hearts.HasOwnHeart);
        nextSectionButton.Text = Texts.Get(hearts.HasOwnHeart ? "System_Continue" : "Restart_Back");
        nextSectionButton.Color = hearts.HasOwnHeart ? Palette.Green : Palette.Blue;
    }
}
