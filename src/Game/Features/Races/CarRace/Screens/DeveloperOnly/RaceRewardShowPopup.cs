using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>Shows what a rank of the car race wins, and closes by itself. It pays nothing. Only the developer panel opens it.</summary>
public sealed class RaceRewardShowPopup : Component
{
    const float Width = 780;
    const float Height = 372;
    const float ScaleSeconds = 0.3f;
    const float ShownSeconds = 1.5f;

    Tween? popupTween;
    RewardRow row = null!;

    public static void Show(SceneObject popups, IReadOnlyList<ItemReward> rewards)
    {
        if (rewards.Count > 0)
            popups.AddChild("Race rewards").Add<RaceRewardShowPopup>().ShowPopup(rewards);
        else
            DeveloperLog.Skipped("This rank wins nothing.");
    }

    public void ShowPopup(IEnumerable<ItemReward> rewards) => row.Show(rewards);

    public void HideAndDestroy()
    {
        popupTween?.Kill();
        popupTween = this.ScaleTo(0, ScaleSeconds).OnComplete(Object.Destroy);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        Kit.Picture(Object, new SheetArt(Width, Height));
        Kit.Ribbon(Object, CarRaceScreens.Name, RaceKind.Car.Color, width: 600).CentredAt(Width / 2, 0).Title.Case = LetterCase.Upper;
        row = RewardRow.Add(Object).CentredAt(Width / 2, Height / 2 + 28);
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
