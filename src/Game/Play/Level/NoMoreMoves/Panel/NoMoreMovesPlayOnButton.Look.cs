/*
 * Builds the play-on button with its title and price, and colours it by whether the player can
 * pay. BuildLook must run before ShowPrice, which uses both fields.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesPlayOnButton
{
    public const float Width = 394;
    public const float Height = 136;

    CandyButton button;
    NoMoreMovesMiniButtonLayout words;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        button = Kit.Button(Object, "", width: Width, height: Height);
        button.Clicked = OnClickPlayOnButton;
        words = button.Face.AddChild("Words").Add<NoMoreMovesMiniButtonLayout>();
    }

    /// <summary>Green only while the player can pay; otherwise the rewarded ad is the main choice.</summary>
    void ShowPrice(object? parameter)
    {
        // Without a manager the result is null, not false, so the button is green.
        button.Color = ControlAndCheckManager.Instance?.HasAmountMoney(Price) == false ? Palette.Blue : Palette.Green;
        words.Show(Price, button.Color);
    }
}
