/*
 * Flies copies of a token picture into a home button. The overload of Play that takes a key looks
 * up the icon and passes it to the overload that takes an Art, which raises the audio events and
 * places one flight per copy in a shared row. AddCopy must run before Fly, because it sets the
 * transparent, squashed, offset state that Fly reads and animates away from. When the row
 * completes, the button sparkles and bounces and the caller's callback runs. The callback also
 * runs when nothing can be shown, so a caller may wait for it.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Pops copies of an event's token in beside a home button and hops them into it.</summary>
public static class LiveOpsPopInAnimation
{
    /// <summary>
    /// The peak of the arc above the straight path, reached halfway: 4 * 50 * 0.5 * 0.5 = 50.
    /// </summary>
    const float JumpHeight = 50;
    const int TestCopies = 3;
    const float TestScale = 0.4f;

    /// <summary>The direction in which the copies fly.</summary>
    public enum FlyPositions { TO_RIGHT, TO_LEFT }

    static LiveOpsPopInAnimation_SO Settings => Assets.Load<LiveOpsPopInAnimation_SO>("home/LiveOpsPop");

    /// <param name="key">The name of a token in the settings table.</param>
    public static void Play(
        string key, FlyPositions flyPosition, int count, IPlaced targetButtonCenter, IPlaced targetButton, float localScale, Action? onComplete)
    {
        // GetSprite gives null for an unknown key and also for an entry whose Sprite name is
        // empty; both end in the error below.
        if (Settings.GetSprite(key) is { } sprite)
        {
            Play(sprite, flyPosition, count, targetButtonCenter, targetButton, localScale, onComplete);
            return;
        }

        Log.Error($"Sprite not found for key: {key}");
        onComplete?.Invoke();
    }

    /// <param name="targetButtonCenter">The parent of the copies and the point they fly to.</param>
    /// <param name="targetButton">Bounces when the last copy lands.</param>
    /// <param name="localScale">The copies' size, as a factor of the sprite's own.</param>
    public static void Play(
        Art? sprite, FlyPositions flyPosition, int count, IPlaced targetButtonCenter, IPlaced targetButton, float localScale, Action? onComplete)
    {
        if (sprite is null)
            Log.Error("Sprite is null");

        // A count of zero or less completes at once, without an error, a sound or a bounce.
        if (sprite is null || count < 1)
        {
            onComplete?.Invoke();
            return;
        }

        var settings = Settings;
        // The time from a copy's start to its landing, 1 second with the default settings.
        // PopInDuration isn't added because that wobble is joined to the fade.
        var flightSeconds = settings.FadeDuration + settings.DelayBeforeJump + settings.PopOutDuration + settings.JumpDuration;
        AudioEnum.LiveOpsPopInCreated.Raise(new LiveOpsPopInAudioEventData(count, settings.DelayBetweenItems, 0));
        AudioEnum.LiveOpsPopInAdded.Raise(new LiveOpsPopInAudioEventData(count, settings.DelayBetweenItems, flightSeconds));

        var flights = new TweenRow(targetButtonCenter);
        // Each flight is inserted at its own start time, so flights overlap. With three copies and
        // the defaults they start at 0, 0.25 and 0.5 s, and the last lands at about 1.5 s.
        for (var i = 0; i < count; i++)
            flights.Insert(i * settings.DelayBetweenItems, Fly(AddCopy(sprite, flyPosition, targetButtonCenter, localScale), localScale));

        flights.OnComplete(() =>
        {
            Particles.PlayOnce(targetButtonCenter.Object, Effects.Sparkles);
            Bounce(targetButton);
            onComplete?.Invoke();
        });
    }

    /// <summary>Developer aid: plays the tokens of the settings table in turn on these targets.</summary>
    public static void PlayTests(IEnumerable<IPlaced> targets)
    {
        var tokens = Settings.Sprites;
        foreach (var (index, target) in targets.Index())
        {
            // A button in the left half of the screen gets copies that start on its right, so they
            // come from the middle of the screen and not from beyond its edge.
            var direction = target.OnScreen().X < Screen.Width / 2 ? FlyPositions.TO_LEFT : FlyPositions.TO_RIGHT;
            Play(tokens[index % tokens.Count].Key, direction, TestCopies, target, target, TestScale, null);
        }
    }

    static Picture AddCopy(Art sprite, FlyPositions flyPosition, IPlaced center, float scale)
    {
        var settings = Settings;
        var copy = Kit.Picture(center.Object, sprite);
        // The start lies opposite to the flight: copies that fly left begin at +150 by default,
        // the others at -150. The spread then puts a left-flying copy between 125 and 175.
        var offset = flyPosition == FlyPositions.TO_LEFT ? settings.HorizontalStartOffset : -settings.HorizontalStartOffset;
        copy.Object.Name = "LiveOpsPop";
        copy.Color = SKColors.White.WithAlpha(0);
        copy.Object.Transform.Scale = Squashed(scale);
        copy.Object.Transform.AnchoredPosition = new Vector2(
            offset + Chance.Range(-settings.SpawnSpreadX, settings.SpawnSpreadX), Chance.Range(-settings.SpawnSpreadY, settings.SpawnSpreadY));
        return copy;
    }

    static Tween Fly(Picture copy, float scale)
    {
        var settings = Settings;
        var transform = copy.Object.Transform;
        var start = transform.AnchoredPosition;
        // The copy is a child of its target, so shrinking its start position to zero brings it to
        // the target. The added parabola is zero at both ends: from (150, 0), half the progress
        // gives (75, 50).
        var jump = Tweens.Value(copy, 0, 1, settings.JumpDuration, progress =>
            transform.AnchoredPosition = start * (1 - progress) + new Vector2(0, 4 * JumpHeight * progress * (1 - progress)));
        return new TweenRow(copy)
            .Append(copy.FadeTo(1, settings.FadeDuration))
            .Join(Wobble(copy, new Vector3(0.9f * scale, 1.1f * scale, 1), scale, settings.PopInDuration))
            .Interval(settings.DelayBeforeJump)
            .Append(Wobble(copy, Squashed(scale), scale, settings.PopOutDuration))
            .Append(jump.With(Ease.Linear))
            .OnComplete(copy.Object.Destroy);
    }

    static Vector3 Squashed(float scale) => new(1.1f * scale, 0.9f * scale, 1);

    /// <summary>
    /// Spends 60% of the time on the distortion and 40% on the way back to the plain scale: 0.15 s
    /// and 0.1 s of a 0.25 s wobble.
    /// </summary>
    static TweenRow Wobble(Picture copy, Vector3 distorted, float scale, float seconds) =>
        new TweenRow(copy).Append(copy.ScaleTo(distorted, 0.6f * seconds)).Append(copy.ScaleTo(scale, 0.4f * seconds));

    static void Bounce(IPlaced button)
    {
        // A flight can land while an earlier bounce still runs. Ending that one and resetting the
        // scale keeps two rows from pulling at the same button.
        Tweens.KillOf(button);
        button.Object.Transform.Scale = Vector3.One;
        new TweenRow(button).Append(button.ScaleTo(1.1f, 0.05f)).Append(button.ScaleTo(0.9f, 0.15f)).Append(button.ScaleTo(1, 0.15f));
    }
}
