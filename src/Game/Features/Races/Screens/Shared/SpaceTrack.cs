/*
 * Lays out a race whose rockets climb straight up, and moves the racers' portraits. The inherited
 * Show builds the lanes through LaneArea and BuildLane and places the rockets through
 * VehiclePlace, so these share one set of page coordinates, in which y grows downward. ScaleOf
 * shrinks what must fit a narrow lane. The static profile switch serves all tracks: an active
 * track listens to its event and, while the switch is on, also moves the portraits late in each
 * frame.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Rockets climb from their launch pads on the moon.</summary>
public sealed class SpaceTrack : RaceTrack
{
    const float Top = 724;
    const float LaneHeight = 1000;
    const float PadTop = 1572;
    const float Finish = 846;
    /// <summary>
    /// At this step ScaleOf gives 1. Five lanes have just this step (1000 / 5), so shrinking starts
    /// with the sixth.
    /// </summary>
    const float UsualStep = 200;
    const float WidestStep = 230;
    const float RocketScale = 1.05f;
    const float RocketFoot = 126;
    const float PortraitLength = 100;
    const float PortraitY = 788;

    /// <summary>From a rocket's middle to that of the portrait above it.</summary>
    const float PortraitRise = 190;

    /// <summary>Whether the portraits fly above their rockets. Otherwise they stay on top of the lanes. The developer panel switches it.</summary>
    public static bool GlobalProfileFollowsRocket
    {
        get;
        set
        {
            if (field == value)
                return;

            // Stored before the event is raised, so a handler that reads the property sees the new
            // value.
            field = value;
            OnProfileFollowChanged?.Invoke(value);
        }
    }

    public static event Action<bool>? OnProfileFollowChanged;

    public override RaceKind Race => RaceKind.Space;

    public override bool BobsAcross => true;

    /// <summary>
    /// 1572 - 126 - 846 = 600, the climb of a full-size rocket. The base divides it by the goal and
    /// wants at least 30 per star: a goal of 20 still has stars, one of 21 has none.
    /// </summary>
    protected override float StarRoom => PadTop - RocketFoot - Finish;

    protected override SKRect LaneArea(float lane, int lanes)
    {
        // Five lanes get a step of 200 and a width of 176; four would get 250 but are held to 230.
        var step = Math.Min(WidestStep, 1000f / lanes);
        var width = 0.88f * step;
        return SKRect.Create(Screen.Width / 2 + step * (lane - (lanes - 1) / 2f) - width / 2, Top, width, LaneHeight);
    }

    protected override (float X, float Y, float Scale) VehiclePlace(SKRect area, float progress)
    {
        var scale = ScaleOf(area);
        // Scaling the foot keeps a smaller rocket on its pad: the climb starts at 1446 in full
        // size and at 1509 in half size, and ends at 846 in both.
        return (area.MidX, float.Lerp(PadTop - RocketFoot * scale, Finish, progress), RocketScale * scale);
    }

    /// <summary>
    /// The limit of 0.9 * room keeps the stars of neighbouring levels apart: a goal of 10 leaves 60
    /// for each, so the length is 54, not 62.
    /// </summary>
    protected override (float X, float Y, float Length)? StarPlace(SKRect area, float progress, float room) =>
        (area.MidX, VehiclePlace(area, progress).Y - 40, Math.Min(62 * ScaleOf(area), 0.9f * room));

    protected override RaceLane BuildLane(SceneObject ground, SceneObject signs, int rank, SKRect area)
    {
        var scale = ScaleOf(area);
        var beam = Kit.Picture(ground, new SpaceLaneArt(area.Width, area.Height, IsPlayer: false)).At(area.Left, area.Top);

        // In front of the stars, which it may fly past, but behind the chest.
        var portrait = RacerPortrait.Add(signs, new(rank, PortraitLength * scale, Race.RankDisc)).CentredAt(area.MidX, PortraitY);
        // Rank 1 has no chest here, as the popup's banner shows the winner's prize. With a flag
        // height of 0, a rank without rewards gets nothing.
        if (rank > 1)
            AddPrize(signs, rank, area.MidX, 738, 92 * scale, flagHeight: 0);

        var pad = Kit.Picture(signs, new SpacePadArt(82 * scale, IsPlayer: false)).At(area.MidX - 82 * scale, 1632 - 0.76f * 82 * scale);
        var plate = Kit.Picture(signs, new BadgeArt(52, Race.RankDisc));
        plate.Object.Transform.Size = new Vector2(184 * scale, 52);
        plate.CentredAt(area.MidX, 1666);
        return new RaceLane(rank, area)
        {
            Ground = beam,
            GroundOf = isPlayer =>
            {
                // The pad has no delegate of its own, so it is repainted together with the ground.
                pad.Art = new SpacePadArt(82 * scale, isPlayer);
                return new SpaceLaneArt(area.Width, area.Height, isPlayer);
            },
            Plate = plate,
            PlateOf = isPlayer => new BadgeArt(52, isPlayer ? Palette.Orange : Race.RankDisc),
            Name = AddName(plate, 6 * scale, 26, NameWidth * scale, 35, TextAlign.Centre, SKColors.White),
            Portrait = portrait,
        };
    }

    protected override Picture BuildTrail(SceneObject layer, int number)
    {
        var smoke = Kit.Picture(layer, new SmokeArt(number));
        // A pivot above 1 lies over the top edge, here by 150, so the smoke begins that far below
        // the rocket's origin.
        smoke.Object.Transform.Pivot = new Vector2(0.5f, 1 + 150 / smoke.Object.Transform.Height);
        return smoke;
    }

    internal override void AddMovingParts(RaceCard card)
    {
        var flame = Kit.Picture(card, new RocketFlameArt());
        // With the pivot at its top, the flame stretches downward and stays attached to the
        // rocket.
        flame.Object.Transform.Pivot = new Vector2(0.5f, 1);
        flame.Object.Transform.AnchoredPosition = new Vector2(0, -96);
        flame.Object.SetAsFirstSibling();
        flame.ScaleTo(new Vector3(0.92f, 1.12f, 1), 0.16f).With(Ease.InOutSine).Forever(toAndFro: true);
        card.Object.Add<FlameSwitch>(part => (part.Card, part.Flame) = (card, flame.Object));
    }

    protected override void WhenActive()
    {
        // The event is static and would keep a closed track alive and moving, so WhenInactive must
        // unsubscribe. The call below catches up with a switch made while the track was inactive.
        OnProfileFollowChanged += PlacePortraits;
        PlacePortraits(GlobalProfileFollowsRocket);
    }

    protected override void WhenInactive() => OnProfileFollowChanged -= PlacePortraits;

    protected override void LateInFrame()
    {
        if (GlobalProfileFollowsRocket)
            PlacePortraits(followRockets: true);
    }

    void PlacePortraits(bool followRockets)
    {
        foreach (var lane in AllLanes)
        {
            var (x, y) = (lane.Area.MidX, PortraitY);
            if (followRockets && lane.Vehicle is { } rocket)
            {
                (x, var middle, _) = PlaceOf(rocket.Lane, rocket.Progress);
                // The larger y is the lower place, so the portrait stops at 788 instead of leaving
                // the top: a full-size rocket at 1446 has it at 1256, one at 846 has it at 788,
                // not 656.
                y = Math.Max(PortraitY, middle - PortraitRise * ScaleOf(lane.Area));
            }

            lane.Portrait.Object.Transform.AnchoredPosition = new Vector2(x, -y);
        }
    }

    static float ScaleOf(SKRect area) => Math.Min(1, area.Width / (0.88f * UsualStep));

    /// <summary>A rocket on its pad has no flame.</summary>
    sealed class FlameSwitch : Component
    {
        public RaceCard Card { get; set; } = null!;

        public SceneObject Flame { get; set; } = null!;

        protected override void EachFrame()
        {
            // The comparison with 0 binds first, so this reads as "active differs from moving",
            // and SetActive is called only on a change.
            if (Flame.ActiveSelf != Card.Progress > 0)
                Flame.SetActive(!Flame.ActiveSelf);
        }
    }
}
