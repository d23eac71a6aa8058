/*
 * Builds the refill offer, a heart tile beside a price button, and leaves both texts empty until
 * ShowOffer fills them from the current count and price.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class BuyHeartWithMoney
{
    CandyButton button;
    RewardTile hearts;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(620, 160);
        hearts = Kit.RewardTile(Object, Icon.Heart, "", TileArt.Rose, 150).At(0, 0);
        button = Kit.PriceButton(Object, "", width: 440, height: 142).CentredAt(400, 80);
        button.Clicked = OnRewardedClicked;
    }

    void ShowOffer() => (hearts.Amount, button.Text) = ($"+{GiveableHeartCount}", $"{CalculatedPrice}");
}
