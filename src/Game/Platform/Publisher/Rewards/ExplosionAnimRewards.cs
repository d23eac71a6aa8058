/*
 * Credits each reward and then animates it, so the balance doesn't wait for the flight.
 * GrantRewards passes a reward that has a source picture to SpawnResource, which makes up to ten
 * copies of the icon and hands each to Fly. Fly scatters the copy, moves it to the corner and
 * destroys it.
 */
using SkiaSharp;

namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>Scatters copies of a reward's icon and flies them to the top left corner.</summary>
public sealed class ExplosionAnimRewards : VrelRewardsSystem
{
    const float TIME_EXPLOSION = 0.5f;
    const float TIME_FLY_TO_TARGET = 0.65f;
    const float DELAY_BETWEENS_FLIES = 0.07f;
    const int MaxSpawns = 10;
    const float SpawnArea = 200;
    const float ScaleAtTarget = 0.6f;

    /// <param name="onComplete">Called when the last copy has scattered; never for an amount below 1.</param>
    public static void SpawnResource(Picture source, int amount, string resourceId, Action? onComplete, Sign? customIcon = null)
    {
        Kit.SoundPlayer(source.Object, ResourceExplosionSound);
        if (source.Object.GetInParents<Canvas>() is not { } canvas)
        {
            VrelLog.LogError("Couldn't find target. Cancelling animation.");
            return;
        }

        var size = source.Object.Transform.Size;
        // A custom icon comes first, then the one registered for the id, and the source's own art
        // if there is neither.
        var icon = (customIcon ?? RewardIconsManager.GetRewardIcon(resourceId))?.At(size.X, SKColors.White) ?? source.Art;
        var count = Math.Min(amount, MaxSpawns);
        for (var i = 0; i < count; i++)
        {
            var copy = source.Object.AddChild("Reward");
            copy.Transform.Size = size;
            copy.Add<Picture>().Art = icon;
            copy.SetParent(canvas.Object);
            // An amount of 25 gives 10 copies with pauses from 0 to 0.63 seconds, and only the
            // tenth carries onComplete.
            Fly(copy, i * DELAY_BETWEENS_FLIES, i == count - 1 ? onComplete : null);
        }
    }

    /// <param name="onClose">Called once per reward.</param>
    public override void GrantRewards(IReadOnlyList<RewardData> rewards, Action? onClose)
    {
        foreach (var (reward, source) in rewards)
        {
            VrelEconomy.Earn(reward.id, reward.amount);
            // Nothing flies without a picture, so the callback is due at once.
            if (source is null)
                onClose?.Invoke();
            else
                SpawnResource(source, reward.amount, reward.id, onClose);
        }
    }

    /// <summary>
    /// With a pause of 0.63, a copy scatters until 0.5 seconds, rests until 1.13, then flies and
    /// shrinks together until 1.78. The callback comes at 0.5, before the flight.
    /// </summary>
    static void Fly(SceneObject copy, float pause, Action? scattered)
    {
        var scatter = copy.Transform.Position + new Vector3(RandomOffset(), RandomOffset(), 0);
        new TweenRow(copy)
            .Append(copy.MoveTo(scatter, TIME_EXPLOSION).With(Ease.OutQuint).OnComplete(() => scattered?.Invoke()))
            .Insert(TIME_EXPLOSION + pause, copy.MoveTo(new Vector3(0, Screen.Height, 0), TIME_FLY_TO_TARGET).With(Ease.InCubic))
            .Insert(TIME_EXPLOSION + pause, copy.ScaleTo(ScaleAtTarget, TIME_FLY_TO_TARGET).With(Ease.Linear))
            .OnComplete(() =>
            {
                Kit.SoundPlayer(copy, ResourceLandedSound);
                copy.Destroy();
            });
    }

    /// <summary>
    /// The distance is 100 to 200 in either direction, which keeps the copies away from the middle.
    /// </summary>
    static float RandomOffset() => Chance.Range(SpawnArea / 2, SpawnArea) * (Chance.Range(0f, 1f) < 0.5f ? -1 : 1);
}
