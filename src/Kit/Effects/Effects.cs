namespace UiKit;

/// <summary>Shared particle effects. Use <c>with</c> to make a variant.</summary>
public static class Effects
{
    static readonly Art[] stars = [new SparkArt(36)];

    static readonly Art[] scraps =
        [.. ConfettiArt.Colors.SelectMany(color => (Art[])[new ConfettiArt(color, false), new ConfettiArt(color, true)])];

    /// <summary>Twelve sparkles flying outwards, for something newly created.</summary>
    public static readonly ParticleEffect Sparkles = new(stars)
    {
        Burst = 12,
        Life = (0.45f, 0.8f),
        Distance = 60,
        Speed = (320, 700),
        Drag = 4,
        Size = (0.45f, 1.1f),
        Spin = (-90, 90),
        SizeByAge = SwellAndShrink,
    };

    /// <summary>The ring of light that goes with the sparkles.</summary>
    public static readonly ParticleEffect LightRing = new(new LightRingArt(150))
    {
        Burst = 1,
        Life = 0.45f,
        SizeByAge = static age => Easing.At(Ease.OutCubic, 0.35f + 0.65f * age),
        AlphaByAge = static age => 1 - age * age,
    };

    /// <summary>For a landing coin.</summary>
    public static readonly ParticleEffect Landing = Sparkles with
    {
        Burst = 4,
        Direction = (20, 160),
        Speed = (150, 380),
        Size = (0.3f, 0.7f),
        Life = (0.3f, 0.5f),
    };

    /// <summary>Looping sparkles across an area.</summary>
    public static readonly ParticleEffect Twinkling = new(stars)
    {
        Rate = 4.5f,
        Life = (0.7f, 1.2f),
        Area = new Vector2(SlotPlan.Width, SlotPlan.Height),
        Size = (0.4f, 1.1f),
        Spin = (-20, 20),
        SizeByAge = SwellAndShrink,
    };

    /// <summary>Larger, slower looping sparkles around a prize.</summary>
    public static readonly ParticleEffect PrizeSparkles = Twinkling with
    {
        Rate = 3,
        Life = (1.2f, 2),
        Area = default,
        Distance = (215, 330),
        Size = (0.5f, 1.3f),
    };

    /// <summary>The short trail of a flying reward.</summary>
    public static readonly ParticleEffect Trail = Twinkling with
    {
        Rate = 70,
        Life = (0.3f, 0.7f),
        Area = new Vector2(40, 40),
        Size = (0.2f, 0.6f),
        StaysBehind = true,
    };

    /// <summary>Confetti falling from the top of the screen until stopped.</summary>
    public static readonly ParticleEffect ConfettiRain = new(scraps)
    {
        Rate = 45,
        Life = (3.5f, 5),
        Area = new Vector2(1200, 60),
        Direction = (250, 290),
        Speed = (150, 420),
        Gravity = 320,
        Drag = 0.9f,
        Size = (0.9f, 1.5f),
        Angle = (0, 360),
        Spin = (-200, 200),
        Tumble = (-1.4f, 1.4f),
    };

    /// <summary>Confetti shot upwards.</summary>
    public static readonly ParticleEffect ConfettiShot = ConfettiRain with
    {
        Rate = 0,
        Burst = 60,
        Life = (2.2f, 3.4f),
        Area = default,
        Direction = (50, 130),
        Speed = (900, 3200),
        Gravity = 900,
        Drag = 2.2f,
    };

    /// <summary>A puff of dust.</summary>
    public static readonly ParticleEffect Dust = new(new GlowArt(40, Palette.LightCream.Fade(0.75f), 0.2f))
    {
        Burst = 14,
        Life = (0.4f, 0.8f),
        Distance = (55, 85),
        Speed = (80, 280),
        Drag = 3,
        Gravity = -60,
        Size = (0.5f, 1.1f),
        SizeByAge = static age => 0.5f + 0.7f * age,
        AlphaByAge = static age => 1 - age,
    };

    /// <summary>Fragments of broken ice, wood or glass.</summary>
    public static ParticleEffect Shards(SKColor color) => new(ShardArt.All(color))
    {
        Burst = 16,
        Life = (0.6f, 1),
        Distance = (10, 70),
        Speed = (180, 620),
        Gravity = 1500,
        Size = (0.4f, 1),
        Angle = (0, 360),
        Spin = (-400, 400),
    };

    static float SwellAndShrink(float age) => MathF.Sin(MathF.PI * MathF.Sqrt(age));
}
