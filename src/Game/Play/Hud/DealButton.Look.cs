/*
 * Builds the DEAL button in a Group of its own, through which a tutorial can enable it apart from
 * the HUD; a click does nothing while there is no GamePlayUIController.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class DealButton
{
    CandyButton button;
    Group group;

    /// <summary>Size of the coin fan on the DEAL and MERGE buttons.</summary>
    internal const float FanLength = 98;

    protected override void BuildLook()
    {
        group = Object.Add<Group>();
        var fan = new Sign(static (length, _) => new CoinFanArt(4, 2, 3, length));
        button = Kit.Button(Object, fan, Texts.Get("Gameplay_Deal"), Palette.Green, 506, 132, textSize: 80);
        button.SignLength = FanLength;
        button.Clicked += static () => GamePlayUIController.Instance?.OnClickDealButton();
    }
}
