/*
 * Plays a hammer blow that makes the coins of the middle slot swell and vanish. BuildBoard
 * collects those coins in struck, Script strings together the swing from Pose and the burst from
 * Smash, and ResetPose also restores the hammer's scale and angle.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The hammer, in place of the hand, smashes a jumbled slot.</summary>
public sealed class HammerDemo : BoosterDemo
{
    const float HitSeconds = 0.15f;
    const float PopSeconds = 0.1f;
    const float VanishSeconds = 0.2f;

    readonly List<SceneObject> struck = [];

    /// <summary>The hammer vanishes after the hit and reappears at rest, instead of flying back in sight.</summary>
    public bool Vanishes { get; set; } = true;

    protected override Art HandArt => new IconArt(Icon.Hammer, 190);

    protected override void BuildBoard()
    {
        AddCoins(value: 3, count: 6, slot: 0, place: 0);
        AddCoins(value: 2, count: 4, slot: 2, place: 0);
        // Pairs at places 0, 2, 4 and 6 fill the slot with eight coins.
        foreach (var (index, value) in new[] { 1, 5, 4, 2 }.Index())
            struck.Add(AddCoins(value, count: 2, slot: 1, place: 2 * index));
    }

    protected override TweenRow Script(TweenRow row)
    {
        var raised = PlaceOf(1, 2) + new Vector2(130, 10);
        // Smash is joined to the second pose, so the coins burst while the hammer swings back up.
        row.Append(Hand.SlideTo(raised, TravelSeconds))
            .Append(Pose(raised + new Vector2(-50, -30), scale: 0.85f, degrees: 60))
            .Append(Pose(raised, scale: 1, degrees: 0))
            .Join(Smash());
        // At scale 0 the way back to rest is unseen, and the last ScaleTo lets the hammer grow
        // again there.
        if (Vanishes)
            row.Append(Hand.ScaleTo(1.3f, VanishSeconds)).Append(Hand.ScaleTo(0, VanishSeconds));

        return row.Append(HandToRest()).Append(Hand.ScaleTo(1, VanishSeconds));
    }

    protected override void ResetPose()
    {
        base.ResetPose();
        (Hand.Transform.Scale, Hand.Transform.Angles) = (Vector3.One, Vector3.Zero);
    }

    TweenRow Pose(Vector2 place, float scale, float degrees) => new TweenRow(this)
        .Join(Hand.SlideTo(place, HitSeconds))
        .Join(Hand.ScaleTo(scale, PopSeconds))
        .Join(Hand.TurnTo(new Vector3(0, 0, degrees), HitSeconds));

    TweenRow Smash()
    {
        var row = new TweenRow(this);
        // Fixed insert times make all groups swell together and then shrink together; appending
        // would burst them one by one.
        foreach (var group in struck)
            row.Insert(0, group.ScaleTo(1.15f, PopSeconds)).Insert(PopSeconds, group.ScaleTo(0, PopSeconds));

        return row;
    }
}
