/*
 * Plays a short animated summary of a race beside its home button. Show clears the icons of the
 * last run, lines up new ones at the start of the track and runs one timed row: slide in, move the
 * icons, wait, slide out, report completion. CalculateTargetXByPlayerId turns progress and rank
 * into positions, and both Show and Refresh reach it through MovePlayers. The icons are kept by
 * player id, so Refresh can redirect them while the bar is open.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The small track that slides out of a race's home button after a level, and shows how far everybody is.</summary>
public sealed class RaceMiniBar : Component
{
    /// <summary>
    /// Progress maps linearly onto this span of 260: 0 gives 10, 0.5 gives 140 and 1 gives 270.
    /// PlayerX then adds the inset within the bar.
    /// </summary>
    public const float PlayerMinOffset = 10;
    public const float PlayerMaxOffset = 270;

    const float OpenSeconds = 0.2f;
    const float MoveStartDelaySeconds = 0.2f;
    const float MoveDelaySeconds = 0.2f;
    const float MoveSeconds = 0.42f;
    const float CloseDelaySeconds = 0.1f;
    const float CloseSeconds = 0.2f;
    const float ShortestMoveSeconds = 0.05f;

    /// <summary>Icons keep this distance, in the order of their ranks.</summary>
    const float MinGap = 4;

    const float Width = RaceMiniBarArt.Width;

    readonly Dictionary<int, SceneObject> players = [];
    SceneObject window = null!;
    SceneObject bar = null!;
    /// <summary>
    /// Where the bar rests when open, read once in BuildLook. Both slides are measured from it, so
    /// repeated runs don't drift.
    /// </summary>
    Vector2 openPlace;
    Picture ground = null!;
    Tween? motion;

    public bool IsOpen { get; private set; }

    /// <summary>The x of each racer's icon, by player id: the leader is on the right.</summary>
    public static Dictionary<int, float> CalculateTargetXByPlayerId(IEnumerable<RaceParticipantUIData> racers)
    {
        // On equal ranks the higher id comes first, so the lower id ends up further right.
        var fromLast = racers.OrderByDescending(static racer => racer.order).ThenByDescending(static racer => racer.playerId).ToList();
        const float length = PlayerMaxOffset - PlayerMinOffset;
        // Fewer than two racers need no gap, and would divide by zero. A large field shrinks the
        // gap so that it still fits the track.
        var gap = fromLast.Count < 2 ? 0 : Math.Min(MinGap, length / (fromLast.Count - 1));
        var targets = new Dictionary<int, float>();
        var previous = PlayerMinOffset - gap;
        foreach (var (i, racer) in fromLast.Index())
        {
            // The lower bound keeps the racer right of the one before, the upper bound leaves room
            // for those still to come. With three racers at progress 0, 0 and 1 the places are 10,
            // 14 and 270; with all three at 1 they are 262, 266 and 270.
            var x = PlayerMinOffset + length * Math.Clamp(racer.visualSliderValue, 0, 1);
            var (lowest, highest) = (Math.Max(PlayerMinOffset + gap * i, previous + gap), PlayerMaxOffset - gap * (fromLast.Count - 1 - i));
            targets[racer.playerId] = previous = x < lowest ? lowest : Math.Min(x, highest);
        }

        return targets;
    }

    /// <summary>Slides out, moves everybody from the start to their place, and slides back.</summary>
    /// <param name="button">The race's home button.</param>
    /// <param name="racers">Asked when the icons move.</param>
    public void Show(RaceKind race, SceneObject button, Func<IReadOnlyList<RaceParticipantUIData>> racers, Action completed)
    {
        // Must precede the set-up below: the kill callback of an earlier run hides the window and
        // clears IsOpen.
        motion?.Kill();
        ground.Art = new RaceMiniBarArt(race.Color);
        PlaceAt(button);
        ResetPlayers(race, racers());
        window.SetActive(true);
        IsOpen = true;
        bar.Transform.AnchoredPosition = openPlace - new Vector2(Width, 0);
        // The icons start 0.6 s in. The next interval includes MoveSeconds because Call only
        // starts their slides and doesn't wait for them. The racers are asked again at that
        // moment, so the icons go to the latest standings.
        motion = new TweenRow(this)
            .Append(bar.SlideXTo(openPlace.X, OpenSeconds))
            .Interval(MoveStartDelaySeconds + MoveDelaySeconds)
            .Call(() => MovePlayers(racers(), MoveSeconds))
            .Interval(MoveSeconds + MoveDelaySeconds + CloseDelaySeconds)
            .Append(bar.SlideXTo(openPlace.X - Width, CloseSeconds))
            .UntilHidden()
            .OnKill(() =>
            {
                window.SetActive(false);
                IsOpen = false;
                completed();
            });
    }

    /// <summary>Follows a change while the bar is out.</summary>
    public void Refresh(IReadOnlyList<RaceParticipantUIData> racers)
    {
        if (IsOpen)
            MovePlayers(racers, Math.Max(ShortestMoveSeconds, CloseSeconds));
    }

    protected override void BuildLook()
    {
        window = Object.AddChild("Window");
        window.Transform.Size = new Vector2(Width + 20, 130);
        // Clips the bar while it stands to the left of the window, which makes it seem to come out
        // of the button.
        window.Add<Mask>();
        bar = window.AddChild("Bar").At(0, 0, Width, 130);
        openPlace = bar.Transform.AnchoredPosition;
        ground = Kit.Picture(bar, new RaceMiniBarArt(SKColors.Gray)).At(0, 17);
        window.SetActive(false);
    }

    /// <summary>Beside the button, wherever it stands in its column.</summary>
    void PlaceAt(SceneObject button)
    {
        var area = button.ScreenArea();
        var at = window.Transform;
        at.Pivot = new Vector2(0, 0.5f);
        at.Position = new Vector3(area.Right - 3, (area.Top + area.Bottom) / 2, 0);
    }

    void ResetPlayers(RaceKind race, IReadOnlyList<RaceParticipantUIData> racers)
    {
        foreach (var old in players.Values)
            old.Destroy();

        players.Clear();
        // False sorts before true, so the player's icon is added last and lies over the rivals.
        foreach (var racer in racers.OrderBy(static racer => racer.isPlayer))
        {
            var icon = Kit.Picture(bar, new MiniRacerArt(RacerLook.Of(race, racer).Animal, racer.isPlayer)).CentredAt(PlayerX(PlayerMinOffset), 61);
            players[racer.playerId] = icon;
        }
    }

    void MovePlayers(IReadOnlyList<RaceParticipantUIData> racers, float seconds)
    {
        // Racers without an icon are left out before the spacing is worked out; looking them up
        // below would throw.
        foreach (var (id, x) in CalculateTargetXByPlayerId(racers.Where(racer => players.ContainsKey(racer.playerId))))
        {
            // Ends a slide still under way, so that two don't pull the icon to different places.
            Tweens.KillOf(players[id]);
            players[id].SlideXTo(PlayerX(x), seconds).With(Ease.OutQuad);
        }
    }

    static float PlayerX(float offset) => 32 + offset;
}
