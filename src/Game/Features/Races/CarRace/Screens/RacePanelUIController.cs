/*
 * Shows the aim of the car race and a list of its racers, one per line. BuildLook creates the two
 * labels and OnOpened writes their texts, so the labels must exist before the panel opens.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>The standings within a level, behind the track on the board.</summary>
public sealed class RacePanelUIController : QueuedPanel
{
    Label aim = null!;
    Label standings = null!;

    public static RacePanelUIController? Instance => The<RacePanelUIController>();

    protected override void BuildLook()
    {
        var popup = AddPopup(CarRaceScreens.Name, RaceKind.Car.Color);
        aim = Kit.Sentence(popup.Content, size: 42);
        standings = Kit.Sentence(popup.Content, size: 40);
    }

    protected override void OnOpened()
    {
        aim.Text = CarRaceScreens.GetAim(isOffer: false);
        // Lowest order first. The format rounds scores to whole numbers, so 2.6 reads 3.
        standings.Text = string.Join('\n', CarRaceScreens.GetRacers().OrderBy(static racer => racer.order)
            .Select(static racer => $"{racer.order}   {racer.name}   {racer.currentTarget:0}"));
        base.OnOpened();
    }
}
