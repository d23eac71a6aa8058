/*
 * Shows the place, scene and rewards of the latest car race result. BuildLook makes the parts, and
 * OnOpened fills them from RaceManager, which must exist by then. The button pays through
 * CarRaceScreens.Claim, while closing only hides the panel and claims nothing.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;
using Scripts.Utility;

namespace Races.LegacyRace.Runtime;

/// <summary>Another result of a car race, with a title that types itself. Only the developer panel opens it.</summary>
public sealed class NewRaceEndPopup : QueuedPanel
{
    const float TitleDelaySeconds = 0.42f;
    const float CloseDelaySeconds = 0.75f;

    Label title = null!;
    CurvedTypewriterText typewriter = null!;
    Picture scene = null!;
    RewardRow rewards = null!;

    public static NewRaceEndPopup? Instance => The<NewRaceEndPopup>();

    public override void OnClickCloseButton() => Tweens.Later(this, CloseDelaySeconds, () => ChangeActivation(false));

    protected override void BuildLook()
    {
        var popup = AddPopup(CarRaceScreens.Name, RaceKind.Car.Color);
        // First place is only the art to begin with; OnOpened replaces it with that of the real
        // rank.
        scene = Kit.Picture(popup.Content, SceneOf(1));
        title = Kit.Title(popup.Content, size: 90, on: RaceKind.Car.Color);
        typewriter = title.Object.Add<CurvedTypewriterText>();
        rewards = RewardRow.Add(popup.Content);
        Kit.Button(popup.Content, Texts.Get("Race_Claim")).Clicked = () =>
        {
            // The panel stays open when Claim returns false, so the player can press again.
            if (CarRaceScreens.Claim())
                ChangeActivation(false);
        };
    }

    protected override void OnOpened()
    {
        // A LastOrder of 0 is shown as first place, since the texts and art count ranks from 1.
        var rank = Math.Max(1, RaceManager.Instance!.LastOrder);
        title.Text = Texts.Get("Race_PlaceFormat", rank.ToLocalizedOrdinal());
        typewriter.SetDelay(TitleDelaySeconds).Animate();
        scene.Art = SceneOf(rank);
        var won = RaceManager.Instance.GetDisplayedRewards(rank);
        rewards.Show(won);
        rewards.Object.SetActive(won.Count > 0);
        base.OnOpened();
        AudioEnum.EarnReward.Raise();
    }

    static RaceResultWindowArt SceneOf(int rank) => new(RaceKind.Car, RacerLook.Mine(RaceKind.Car), rank);
}
