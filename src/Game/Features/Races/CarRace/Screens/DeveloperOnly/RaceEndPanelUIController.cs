using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>The older result of a car race. Only the developer panel opens it; it pays through the same claim as the usual result.</summary>
public sealed class RaceEndPanelUIController : QueuedPanel
{
    RewardRow rewards = null!;

    public static RaceEndPanelUIController? Instance => The<RaceEndPanelUIController>();

    protected override void BuildLook()
    {
        var popup = AddPopup(CarRaceScreens.Name, RaceKind.Car.Color);
        rewards = RewardRow.Add(popup.Content);
        Kit.Button(popup.Content, Texts.Get("Race_Claim")).Clicked = OnClickClaimButton;
    }

    protected override void OnOpened()
    {
        rewards.Show(RaceManager.Instance!.GetDisplayedRewards(RaceManager.Instance.LastOrder));
        base.OnOpened();
    }

    void OnClickClaimButton()
    {
        CarRaceScreens.Claim();
        ChangeActivation(false);
    }
}
