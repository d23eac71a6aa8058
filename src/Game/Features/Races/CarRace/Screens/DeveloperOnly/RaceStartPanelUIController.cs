/*
 * Offers a car race with its predicted target level. The button starts the race and hides the
 * panel directly, while the close button reports a refusal to RaceManager first, so starting never
 * counts as refusing.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>The older offer of a car race. Only the developer panel opens it.</summary>
public sealed class RaceStartPanelUIController : QueuedPanel
{
    Label aim = null!;

    public static RaceStartPanelUIController? Instance => The<RaceStartPanelUIController>();

    public override void OnClickCloseButton()
    {
        RaceManager.Instance!.CloseOffer(isRefused: true);
        base.OnClickCloseButton();
    }

    protected override void BuildLook()
    {
        var popup = AddPopup(CarRaceScreens.Name, RaceKind.Car.Color);
        Kit.Picture(popup.Content, new RaceOfferArt(RaceKind.Car));
        aim = Kit.Sentence(popup.Content, size: 42);
        Kit.Button(popup.Content, Texts.Get("Race_Start")).Clicked = () =>
        {
            RaceManager.Instance!.StartRace();
            ChangeActivation(false);
        };
    }

    protected override void OnOpened()
    {
        // Written at each opening, because the predicted target may have changed since the last
        // one.
        aim.Text = CarRaceScreens.GetAim(isOffer: true);
        base.OnOpened();
    }
}
