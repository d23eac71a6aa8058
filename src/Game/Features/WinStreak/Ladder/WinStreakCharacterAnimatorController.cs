/*
 * Draws the climbing flame, whose picture pulses in size forever, over a trail of sparks. The two
 * public methods change only the trail's rate, between 40 and 100, and leave the pulse alone.
 * BuildLook has to run before them, since it creates the trail.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The flame on the ladder and its trail of sparks, which thickens while it climbs.</summary>
public sealed class WinStreakCharacterAnimatorController : Component
{
    const float MovingEmissionRate = 100;
    const float IdleEmissionRate = 40;

    Particles trail = null!;

    public void ActivateAnimators() => SetEmissionRate(MovingEmissionRate);

    public void DeactivateAnimators() => SetEmissionRate(IdleEmissionRate);

    protected override void BuildLook()
    {
        Object.Transform.Size = Vector2.Zero;
        // Sparks shrink with age: SizeByAge gives 1 at age 0 and 0.6 at age 0.5.
        var sparks = new ParticleEffect(new GlowArt(13, StreakColors.Flame, 0.85f), new GlowArt(12, Palette.Gold, 0.85f), new SparkArt(13))
        {
            Rate = IdleEmissionRate,
            Life = (0.6f, 1.2f),
            Area = new Vector2(90, 20),
            Direction = (245, 275),
            Speed = (120, 260),
            Size = (0.5f, 1.1f),
            SizeByAge = static age => 1 - 0.8f * age,
        };
        trail = Particles.Add(Object, sparks, new Vector3(-20, -110, 0));
        trail.PlaysWhenShown = true;
        Kit.Picture(Object, new FlameClimberArt(340)).CentredAt(0, -36).ScaleTo(1.04f, 0.7f).With(Ease.InOutSine).Forever(toAndFro: true);
    }

    /// <summary>
    /// Swaps in a copy of the effect with another rate, so the sparks' look stays as built.
    /// </summary>
    void SetEmissionRate(float rate) => trail.Effect = trail.Effect with { Rate = rate };
}
