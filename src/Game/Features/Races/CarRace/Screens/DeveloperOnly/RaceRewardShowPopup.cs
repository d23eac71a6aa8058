/*
 * Shows one rank's rewards in a popup that lives for a single showing. Show creates the object and
 * hands the rewards to ShowPopup, while WhenActive starts the timed part: 0.3 seconds to grow, 1.5
 * to stay and 0.3 to shrink, after which the object is destroyed. These steps share popupTween.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>Shows what a rank of the car race wins, and closes by itself. It pays nothing. Only the developer panel opens it.</summary>
public sealed class RaceRewardShowPopup : Component
{
    const float Width = 780;
    const float Height = 420;
    const float ScaleSeconds = 0.3f;
    const float ShownSeconds = 1.5f;

    /// <summary>
    /// The step now running, be it growing, waiting or shrinking, so that one Kill is enough to
    /// stop it.
    /// </summary>
    Tween? popupTween;
    Label place = null!;
    RewardRow row = null!;

    /// <param name="order">The rank, from 1.</param>
    public static void Show(RaceManager race, int order) =>
        race.Object.Scene.Popups.AddChild("Race rewards").Add<RaceRewardShowPopup>().ShowPopup(race.GetDisplayedRewards(order), order);

    /// <summary>
    /// Needs the label and row that BuildLook makes.
    /// </summary>
    public void ShowPopup(IEnumerable<ItemReward> rewards, int order)
    {
        place.Text = Texts.Get("Race_PlaceFormat", order.ToLocalizedOrdinal());
        row.Show(rewards);
    }

    public void HideAndDestroy()
    {
        // Stops the step in progress, so that an early call doesn't leave the growing or the timer
        // running against the shrinking.
        popupTween?.Kill();
        popupTween = this.ScaleTo(0, ScaleSeconds).OnComplete(Object.Destroy);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        Kit.Picture(Object, new SheetArt(Width, Height));
        Kit.Ribbon(Object, CarRaceScreens.Name, RaceKind.Car.Color, width: 600).CentredAt(Width / 2, 0).Title.Case = LetterCase.Upper;
        place = Kit.Sentence(Object, size: 46).At(Width / 2, 112, Width - 120);
        row = RewardRow.Add(Object).CentredAt(Width / 2, 264);
    }

    protected override void WhenActive()
    {
        Object.Transform.Scale = Vector3.Zero;
        popupTween = this.ScaleTo(1, ScaleSeconds).OnComplete(() => popupTween = Tweens.Later(this, ShownSeconds, HideAndDestroy));
    }

    /// <summary>It never shows a second time.</summary>
    protected override void WhenInactive()
    {
        popupTween?.Kill();
        Object.Destroy();
    }
}
