using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Integration;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>
/// The track on the board's lower edge, with a marker for each racer. It only shows while the boosters of the level are switched off. A tap
/// opens the standings.
/// </summary>
public sealed class RaceTable : Component
{
    const float RefreshSeconds = 1;
    const float MoveSeconds = 1;
    const float Top = 1492;
    const float Left = 40;
    const float Width = 1000;
    const float MarkerScale = 0.66f;

    /// <summary>Where a racer at the start and one at the goal stand.</summary>
    const float StartX = 50;

    const float GoalX = 890;

    /// <summary>The position on the track for one in the standings: fast at first, slow before the goal.</summary>
    static readonly (float From, float To)[] curve = [(0.2f, 0.2f), (0.4f, 0.5f), (0.6f, 0.75f), (0.8f, 0.9f), (1, 1)];

    readonly Dictionary<int, SceneObject> markers = [];
    SceneObject track = null!;

    static bool IsShown => RaceManager.Instance is { RaceActive: true } && RaceManager.Config is { RaceActive: true, InGameBoostersActive: false };

    /// <param name="position">See <see cref="RaceCurrentData.SliderValue"/>.</param>
    public static float GetModifiedSliderValue(float position)
    {
        if (RaceManager.Config.RaceType != 1)
            return position;

        var next = Array.FindIndex(curve, 1, point => position <= point.From);
        var (from, to) = next < 0 ? (curve[^2], curve[^1]) : (curve[next - 1], curve[next]);
        return from.To + (position - from.From) * (to.To - from.To) / (to.From - from.From);
    }

    protected override void BuildLook()
    {
        track = Object.AddChild("Track").At(Left, Top, Width, CarStripArt.Height);
        Kit.Picture(track, new CarStripArt(Width)).At(0, 0);
        track.Add<TouchArea>();
        track.Add<Button>().Clicked = static () => LegacyRaceGameplay.OpenRacePanel();
        track.SetActive(false);
    }

    protected override void WhenActive() => Tweens.Every(this, RefreshSeconds, Refresh).UntilHidden();

    void Refresh()
    {
        if (track.ActiveSelf != IsShown)
            track.SetActive(IsShown);
        if (!IsShown)
            return;

        foreach (var racer in RaceManager.Instance!.GetPlayersData().OrderByDescending(static racer => racer.Order).ThenBy(static racer => racer.IsPlayer))
            Move(racer);
    }

    void Move(RaceCurrentData racer)
    {
        var x = Math.Min(GoalX, float.Lerp(StartX, GoalX, (GetModifiedSliderValue(racer.SliderValue) - 0.2f) / 0.8f));
        if (!markers.TryGetValue(racer.PlayerId, out var marker))
        {
            var look = CarRaceScreens.GetRacers().Find(shown => shown.participantId == $"racer{racer.PlayerId}")!;
            markers[racer.PlayerId] = marker = Kit.Picture(track, new MiniRacerArt(RacerLook.Of(RaceKind.Car, look).Animal, racer.IsPlayer)).CentredAt(x, CarStripArt.Height / 2);
            marker.Transform.Scale = new Vector3(MarkerScale);
            Kit.Number(marker, size: 42).At(74, 56, 60);
        }

        marker.SetAsLastSibling();
        marker.GetInChildren<Label>()!.Text = $"{racer.Order}";
        if (!Tweens.AnyOn(marker))
            marker.SlideXTo(x, MoveSeconds);
    }
}
