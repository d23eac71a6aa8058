using Quenmarsh.Vellacor.Endless.Timer;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One gift that comes out of the box.</summary>
public sealed class GiftItem : Component
{
    const float MoveSeconds = 0.5f;
    const float Side = 170;

    public GiftBoxManager.GiftTypes CurrentGiftType { get; private set; }

    /// <summary>Endless hearts show whole hours, or whole minutes below one hour.</summary>
    public static Phrase CountText(GiftBoxManager.GiftTypes type, int count) => type switch
    {
        GiftBoxManager.GiftTypes.gold => Kit.Amount(count),
        GiftBoxManager.GiftTypes.heart_with_second when count >= 3600 => TimeDisplayHelper.Duration(count / 3600, 'H'),
        GiftBoxManager.GiftTypes.heart_with_second => TimeDisplayHelper.Duration(count / 60, 'M'),
        _ => $"x{count}",
    };

    /// <summary>After <paramref name="createTime"/> seconds it grows and moves to its anchored position.</summary>
    public void SetValues(Vector2 targetPos, int count, float createTime, GiftBoxManager.GiftTypes giftType)
    {
        CurrentGiftType = giftType;
        Object.Transform.Size = new Vector2(Side);
        Object.Transform.Scale = Vector3.Zero;
        Kit.Picture(Object, new GiftInfos(giftType, count).ToReward().Icon.At(Side, SKColors.White));
        Kit.Number(Object, CountText(giftType, count), 56, Palette.Ink).At(Side / 2, Side + 10);
        this.ScaleTo(1, MoveSeconds).With(Ease.OutBack, Motions.Overshoot).After(createTime);
        this.SlideTo(targetPos, MoveSeconds).After(createTime);
    }
}
