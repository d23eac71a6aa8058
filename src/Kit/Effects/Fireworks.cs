namespace UiKit;

/// <summary>Coloured rockets that rise from the bottom of the screen and burst in its upper part.</summary>
public static class Fireworks
{
    /// <summary>Time from launch to burst.</summary>
    public const float RisingSeconds = 1.2f;

    const float Gravity = 700;
    const float Ground = -1000;

    /// <summary>Launch time and burst position, relative to the parent's centre.</summary>
    static readonly (float Start, Vector2 Place)[] rockets =
        [(0, new(-250, 470)), (0.15f, new(280, 620)), (0.42f, new(10, 330)), (0.5f, new(-330, 760)), (0.6f, new(330, 250))];

    /// <summary>Launch times in seconds.</summary>
    public static IEnumerable<float> Starts => rockets.Select(static rocket => rocket.Start);

    /// <summary>Adds all rockets under one parent that plays, stops and clears them together.</summary>
    public static Particles Add(SceneObject parent)
    {
        var all = Particles.Add(parent, new ParticleEffect(), name: "Fireworks");
        foreach (var (index, (start, place)) in rockets.Index())
        {
            var color = ConfettiArt.Colors[index];
            var star = Particles.Add(all, Star(color) with { Delay = start + RisingSeconds }, new Vector3(place, 0));
            var way = new Vector2(0.6f * place.X, place.Y - Ground);
            Particles.Add(star, Rocket(color, way) with { Delay = start }, new Vector3(-way, 0));
        }

        return all;
    }

    static ParticleEffect Star(SKColor color) => new(new GlowArt(26, color.Light(0.2f), 0.45f), new GlowArt(20, color.Light(0.7f), 0.5f), new SparkArt(18))
    {
        Burst = 90,
        Life = (0.9f, 1.7f),
        Speed = (300, 1500),
        Drag = 3.4f,
        Gravity = 420,
        SizeByAge = static age => 1 - 0.6f * age,
    };

    static ParticleEffect Rocket(SKColor color, Vector2 way)
    {
        var speed = way / RisingSeconds + new Vector2(0, Gravity * RisingSeconds / 2);
        return new(new StreakArt(color))
        {
            Burst = 1,
            Life = RisingSeconds,
            Direction = MathF.Atan2(speed.Y, speed.X) * 180 / MathF.PI,
            Angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90,
            Speed = speed.Length(),
            Gravity = Gravity,
            SizeByAge = static age => 1 - 0.5f * age * age,
            AlphaByAge = static age => 1 - age * age * age * age,
        };
    }

    /// <summary>A rocket's bright head with its tail below it.</summary>
    sealed record StreakArt(SKColor Color) : Art
    {
        const float Tail = 260;

        public override SKSize Size => new(64, 2 * Tail);

        public override void Paint(SKCanvas canvas)
        {
            using var head = canvas.Moved(32, Tail);
            using var tail = Contour.Of($"M-11 0 A11 11 0 0 1 11 0 L0 {Tail}Z");
            canvas.Fill(tail, Brush.Down(SKColors.White, Color.Light(0.3f), Color.Fade(0)), blur: 2);
            canvas.DrawCentred(new GlowArt(32, Color.Light(0.7f), 0.3f), 0, 0);
        }
    }
}
