/*
 * Builds the heart tile and price button, and fills in the amount, price and colour whenever
 * ShowOffer runs.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class BuyHeartWithMoney
{
    CandyButton button;
    RewardTile hearts;

    protected override void BuildLook()
    {
        Kit.Stack(Object, 28);
        hearts = Kit.RewardTile(Object, Icon.Heart, "", TileArt.Rose, 240);
        button = Kit.PriceButton(Object, "", width: 440, height: 142);
        button.Clicked = OnRewardedClicked;
    }

    /// <summary>Grey while the player can't pay it.</summary>
    void ShowOffer(object? parameter)
    {
        hearts.Amount = $"+{GiveableHeartCount}";
        button.Text = $"{CalculatedPrice}";
        // Without a ControlAndCheckManager the comparison is null == false, which is not true, so
        // the button stays green. OnRewardedClicked checks the balance itself.
        button.Color = ControlAndCheckManager.Instance?.HasAmountMoney(CalculatedPrice) == false ? Palette.Disabled : Palette.Green;
    }
}
