/*
 * Puts a short-lived object on the page for one claimed reward. It waits for its turn, pops up,
 * then rises while it fades. The tween row owns its end: when the row is killed, the object is
 * destroyed.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>A claimed reward that rises from its card and fades.</summary>
static class RisingReward
{
    const float IconLength = 130;
    const float PopSeconds = 0.2f;
    const float RiseSeconds = 1.2f;
    const float FadeSeconds = 1;
    const float Height = 120;
    const float StaggerSeconds = 0.1f;

    /// <summary>The contents of a chest rise side by side.</summary>
    static readonly float[] places = [0, 130, -130, 260, -260];

    /// <param name="from">On the screen.</param>
    /// <param name="index">Its number among the rewards claimed together.</param>
    public static void Add(SceneObject page, ItemReward reward, Vector2 from, int index)
    {
        var holder = page.AddChild("Claimed reward");
        holder.Transform.Size = new Vector2(IconLength);
        Kit.Picture(holder, reward.Item == ItemName.heart_with_second ? new EndlessHeartArt(IconLength) : reward.Icon.At(IconLength, SKColors.White)).At(0, 0);
        Kit.Number(holder, reward.AmountText, 48, Palette.Ink).At(IconLength / 2, IconLength + 12);
        var group = holder.Add<Group>();
        group.CatchesTouches = false;
        // At scale zero the reward is unseen while it waits for its turn.
        holder.Transform.Scale = Vector3.Zero;
        // The places repeat after five: index 5 starts in the middle again like index 0, but 0.5
        // seconds later.
        holder.Transform.Position = new Vector3(from.X + places[index % places.Length], from.Y, 0);
        // The rise takes its target from the position at this moment, so the position must be set
        // before the row is built. The fade starts with the rise and ends 0.2 seconds before it.
        new TweenRow(holder)
            .Interval(StaggerSeconds * index)
            .Append(holder.ScaleTo(1, PopSeconds).With(Ease.OutBack))
            .Append(holder.SlideYTo(holder.Transform.AnchoredPosition.Y + Height, RiseSeconds).With(Ease.OutQuad))
            .Join(group.FadeTo(0, FadeSeconds).With(Ease.InQuad))
            .Unscaled()
            .OnKill(holder.Destroy);
    }
}
