/*
 * Moves one racer's vehicle over a track. Add creates the card and lets the track attach its
 * extras, SetData picks the vehicle's art, and Animate sets or tweens Lane and Progress. The
 * tweens change only those two values; Place turns them into a position through the track each
 * frame, then adds the bobbing and takes the trail along.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>One racer's vehicle. It slides into another lane, moves along it with the racer's progress, and bobs.</summary>
public sealed class RaceCard : Component
{
    const float SwapRowSeconds = 0.42f;
    const float ProgressSeconds = 0.8f;
    const float ShrinkSeconds = 0.42f;
    const float BobbingPixels = 3.5f;
    const float BobbingDegrees = 1.1f;
    const float PositionFrequency = 0.35f;
    const float RotationFrequency = 0.3f;

    /// <summary>Neighbours bob out of step.</summary>
    const float PhasePerRank = 16.18034f;

    /// <summary>
    /// The rank's remainder by 3 gives speeds of 0.93, 1 or 1.07, so neighbouring ranks drift
    /// apart.
    /// </summary>
    const float SpeedPerRank = 0.07f;

    Picture vehicle = null!;
    RaceTrack track = null!;
    Tween? slide;
    Tween? progressMotion;

    public RaceParticipantUIData? Data { get; private set; }

    /// <summary>Behind the vehicle; it moves along.</summary>
    public Picture? Trail { get; private set; }

    /// <summary>The lane, from 0; between two lanes while it changes.</summary>
    public float Lane { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    public static RaceCard Add(RaceTrack track, SceneObject vehicles, Picture? trail)
    {
        var at = vehicles.AddChild("Racer");
        // Anchored to the top left, so a track's downward y is negated in Place.
        at.Transform.SetAnchor(0, 1);
        at.Transform.Size = Vector2.Zero;
        var card = at.Add<RaceCard>(card => (card.track, card.Trail) = (track, trail));
        track.AddMovingParts(card);
        return card;
    }

    public void SetData(RaceParticipantUIData data)
    {
        Data = data;
        var art = track.Race.Vehicle(RacerLook.Of(track.Race, data), (int)data.currentTarget);
        vehicle.Art = art;
        var at = vehicle.Object.Transform;
        at.Size = new Vector2(art.Size.Width, art.Size.Height);
        // Puts the art's origin on the card's position. Art counts y from the top and the pivot
        // from the bottom: an origin at 30 of 100 gives 0.7.
        at.Pivot = new Vector2(art.Origin.X / art.Size.Width, 1 - art.Origin.Y / art.Size.Height);
        at.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Moves to a lane and a place on it, at once or within a second.</summary>
    public void Animate(int lane, float progress, bool animate)
    {
        // Stopped without completing, so that a new move starts from where the vehicle is now.
        slide?.Kill();
        progressMotion?.Kill();
        if (!animate || !Object.IsActive)
        {
            (Lane, Progress) = (lane, progress);
            Place();
            return;
        }

        if (lane != Lane)
            slide = Tweens.Value(this, Lane, lane, SwapRowSeconds, value => Lane = value).With(Ease.OutQuad);

        if (progress != Progress)
        {
            // Getting ahead takes 0.8 seconds, falling back 0.42.
            progressMotion = Tweens.Value(this, Progress, progress, progress > Progress ? ProgressSeconds : ShrinkSeconds, value => Progress = value)
                .With(progress > Progress ? Ease.OutQuart : Ease.OutQuad);
        }
    }

    protected override void BuildLook() =>
        vehicle = Object.AddChild("Vehicle").Add<Picture>(static picture => picture.CatchesTouches = false);

    protected override void WhenInactive()
    {
        // Completed, unlike in Animate, so that a hidden card doesn't stay between two lanes or
        // short of its progress.
        slide?.Kill(complete: true);
        progressMotion?.Kill(complete: true);
    }

    /// <summary>
    /// Needed even when no tween runs, because the bobbing depends on the clock.
    /// </summary>
    protected override void LateInFrame() => Place();

    void Place()
    {
        var (x, y, scale) = track.PlaceOf(Lane, Progress);
        var (sway, roll) = Bobbing();
        var at = Object.Transform;
        at.Scale = new Vector3(scale);
        at.AnchoredPosition = track.BobsAcross ? new Vector2(x + sway, -y) : new Vector2(x, -y + sway);
        at.Angles = new Vector3(0, 0, roll);
        if (Trail is null)
            return;

        // The trail gets the place and scale but neither sway nor roll, and is hidden at the very
        // start, before any progress.
        Trail.Object.SetActive(Progress > 0);
        Trail.Object.Transform.Scale = new Vector3(scale);
        Trail.Object.Transform.AnchoredPosition = new Vector2(x, -y);
    }

    /// <summary>Two waves of different length, so that the motion doesn't look like a clock's.</summary>
    (float Sway, float Roll) Bobbing()
    {
        var rank = Data?.order ?? 0;
        // Without data the rank is 0, which gives speed 0.93 and no phase. Rank 4 runs at speed 1,
        // shifted by about 64.7 seconds.
        var time = (float)Time.Now * (1 + SpeedPerRank * (rank % 3 - 1)) + rank * PhasePerRank;
        var (wave, turn) = (2 * MathF.PI * PositionFrequency * time, 2 * MathF.PI * RotationFrequency * time);
        return track.BobsAcross
            ? (BobbingPixels * (MathF.Sin(wave) + 0.2f * MathF.Cos(1.7f * wave)), -BobbingDegrees * MathF.Sin(turn))
            : (BobbingPixels * (MathF.Sin(wave) + 0.25f * MathF.Sin(1.6f * wave)), BobbingDegrees * MathF.Cos(turn + 0.4f));
    }
}
