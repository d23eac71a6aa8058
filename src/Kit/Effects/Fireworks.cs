using System.Numerics;

namespace Cabinet;

/// <summary>Stars that burst one after the other over the upper part of a page, each in its colour.</summary>
public static class Fireworks
{
    /// <summary>Where they burst, from the middle of the parent.</summary>
    static readonly Vector2[] Places =
        [new(-250, 420), new(270, 560), new(20, 250), new(-330, 700), new(310, 200), new(-60, 640), new(230, 380), new(-200, 120)];

    /// <summary>All of them as one: whoever plays, stops or clears it means each.</summary>
    public static Particles Add(SceneObject parent)
    {
        var all = Particles.Add(parent, new ParticleEffect(), name: "Fireworks");
        foreach (var (index, place) in Places.Index())
            Particles.Add(all, Star(ConfettiArt.Colors[index]) with { Delay = 0.22f * index }, new Vector3(place, 0));

        return all;
    }

    static ParticleEffect Star(SKColor color) => new(new GlowArt(26, color.Light(0.2f), 0.45f), new GlowArt(20, color.Light(0.7f), 0.5f), new SparkArt(18))
    {
        Burst = 60,
        Life = (0.9f, 1.5f),
        Speed = (450, 1350),
        Drag = 3.4f,
        Gravity = 420,
        SizeByAge = static age => 1 - 0.6f * age,
    };
}
