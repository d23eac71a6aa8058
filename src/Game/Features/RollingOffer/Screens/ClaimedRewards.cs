/*
 * Shows rewards as icons around a point, in a layer of its own that is destroyed when the
 * animation ends. The static Play adds the layer to the parent and hands over to the instance,
 * which lays the rewards out in rows and inserts one Fly for each into a shared TweenRow,
 * RewardStagger apart.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;
using static Quenmarsh.RollingOffer.RollingOfferTweenSettings;

namespace Quenmarsh.RollingOffer;

/// <summary>The rewards of a claimed step: they pop up over its card one after another, rise and fade. All are granted before.</summary>
public sealed class ClaimedRewards : Component
{
    const float IconLength = 88;

    /// <param name="middle">In units of the screen, y down.</param>
    public static void Play(SceneObject parent, Vector2 middle, IReadOnlyList<ItemReward> rewards)
    {
        var layer = parent.AddChild("Claimed rewards");
        layer.Transform.Fill();
        layer.Add<ClaimedRewards>().Play(middle, rewards);
    }

    void Play(Vector2 middle, IReadOnlyList<ItemReward> rewards)
    {
        var flights = new TweenRow(this);
        // Rounds up, so that a last row that isn't full still counts when the rows are centred.
        var rows = (rewards.Count + RewardColumns - 1) / RewardColumns;
        foreach (var (index, reward) in rewards.Index())
        {
            var (row, column) = Math.DivRem(index, RewardColumns);
            // A single reward sits right on the middle. Otherwise columns 0 and 1 stand half a
            // width to either side, and two rows half a height above and below.
            var offset = rewards.Count == 1 ? Vector2.Zero : new Vector2((column - 0.5f) * RewardColumnWidth, (row - (rows - 1) / 2f) * RewardRowHeight);
            flights.Insert(RewardStagger * index, Fly(AddReward(middle + offset, reward)));
        }

        flights.Unscaled().OnComplete(Object.Destroy);
    }

    SceneObject AddReward(Vector2 place, ItemReward reward)
    {
        var shown = Object.AddChild("Reward").CentredAt(place.X, place.Y);
        shown.Add<Group>();
        Kit.Picture(shown, reward.Icon.At(IconLength, SKColors.White));
        if (!reward.IsPack)
            Kit.Number(shown, reward.AmountText, 34, Palette.Ink).Object.Transform.AnchoredPosition = new Vector2(0, -46);

        // Keeps the icon unseen until its own turn, when Fly scales it up.
        shown.Transform.Scale = Vector3.Zero;
        return shown;
    }

    /// <summary>
    /// The fade starts RewardRise - RewardFade into the rise, so both end together; RewardFade must
    /// not be longer than RewardRise.
    /// </summary>
    static TweenRow Fly(SceneObject reward) => new TweenRow(reward)
        .Append(reward.ScaleTo(1, RewardPop).With(Ease.OutBack, RewardPopOvershoot).OnStart(static () => AudioEnum.RollingOfferRewardAppear.Raise()))
        .Call(() => Particles.PlayOnce(reward, Effects.Landing))
        .Interval(RewardHold)
        .Append(reward.SlideYTo(reward.Transform.AnchoredPosition.Y + RewardRiseDistance, RewardRise).With(Ease.OutSine))
        .Join(reward.Get<Group>()!.FadeTo(0, RewardFade).With(Ease.InSine).After(RewardRise - RewardFade));
}
