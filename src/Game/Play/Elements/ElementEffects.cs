using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Particles and small animations that the elements share.</summary>
public static class ElementEffects
{
    const float ThrowHeight = 6;
    const float PulseSeconds = 0.3f;
    const float ShakeSeconds = 0.24f;

    static readonly Vector2 slotArea = new(SlotPlan.Width * 0.7f, SlotPlan.Height * 0.7f);

    public static readonly ParticleEffect IceShards = Effects.Shards(SKColor.Parse("#BFE9FA")) with { Burst = 22 };
    public static readonly ParticleEffect IceChips = IceShards with { Burst = 7, Size = (0.25f, 0.6f) };
    public static readonly ParticleEffect GlassShards = Effects.Shards(SKColor.Parse("#DDF6FF")) with { Burst = 26 };
    public static readonly ParticleEffect Splinters = Effects.Shards(SKColor.Parse("#B06C38"));
    public static readonly ParticleEffect RopeFibres = Effects.Shards(SKColor.Parse("#E3B36A")) with { Size = (0.25f, 0.6f) };
    public static readonly ParticleEffect Blast = Effects.Shards(Palette.Orange) with { Burst = 28, Speed = (400, 1000) };
    public static readonly ParticleEffect RainbowBurst = Effects.ConfettiShot with
    {
        Burst = 22, Life = (0.5f, 0.9f), Direction = (0, 360), Speed = (300, 900), Size = (0.6f, 1),
    };

    /// <summary>Drifts up over a frozen slot for as long as it is frozen.</summary>
    public static readonly ParticleEffect ColdSmoke = new(new GlowArt(64, SKColor.Parse("#F2FBFF").Fade(0.8f)))
    {
        Rate = 2.8f,
        Life = (1.8f, 2.8f),
        Area = new Vector2(SlotPlan.Width * 0.6f, SlotPlan.Height * 0.5f),
        Direction = (70, 110),
        Speed = (24, 52),
        Size = (0.8f, 1.4f),
        SizeByAge = static age => 0.6f + 0.6f * age,
        AlphaByAge = static age => 0.9f * MathF.Sin(MathF.PI * age),
    };

    /// <summary>Plays an effect over the whole area of the slot whose middle the component sits at.</summary>
    public static void PlayOverSlot(this Component component, ParticleEffect effect) =>
        Particles.PlayOnce(component.Object, effect with { Area = slotArea }).Order = BoardOrder.OverCoins;

    /// <summary>Draws the eye to a counter that has changed.</summary>
    public static void Pulse(this Component counter)
    {
        Tweens.KillOf(counter);
        counter.Object.Transform.Scale = Vector3.One;
        counter.Punch(0.25f, PulseSeconds);
    }

    /// <summary>Shakes a component around its parent's origin.</summary>
    /// <param name="distance">In units of the screen.</param>
    public static Tween ShakeSideways(this Component component, float distance) => Tweens.Value(component, 0, 1, ShakeSeconds, progress =>
    {
        var at = component.Object.Transform;
        at.LocalPosition = at.LocalPosition with { X = distance / Camera.UnitAcross * (1 - progress) * MathF.Sin(3 * MathF.Tau * progress) };
    }).With(Ease.Linear);

    /// <summary>Throws a spinning picture in an arc. It is destroyed when it arrives.</summary>
    public static Tween Throw(Component owner, Art art, Component from, Component to, float seconds)
    {
        var (start, end) = (from.Object.Transform.Position, to.Object.Transform.Position);
        var picture = WorldPicture.Add(owner.Object, art);
        picture.Object.Add<ThrownElement>();
        picture.Order = BoardOrder.OverCoins;
        picture.Object.Transform.Position = start;
        picture.TurnBy(new Vector3(0, 0, -360), seconds).With(Ease.Linear);
        return Tweens.Value(picture, 0, 1, seconds, progress =>
                picture.Object.Transform.Position = Vector3.Lerp(start, end, progress) + Vector3.UnitY * (4 * ThrowHeight * progress * (1 - progress)))
            .With(Ease.InSine).OnKill(picture.Object.Destroy);
    }
}
