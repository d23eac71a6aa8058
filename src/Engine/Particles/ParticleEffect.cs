namespace Engine;

/// <summary>
/// Describes a particle effect. Lengths are screen units, y up; angles are degrees, 0 to the right and 90 upwards.
/// Each particle uses one of the pieces at random.
/// </summary>
public sealed record ParticleEffect(params IReadOnlyList<Art> Pieces)
{
    /// <summary>Seconds before emission starts.</summary>
    public float Delay { get; init; }

    /// <summary>Particles emitted at once.</summary>
    public int Burst { get; init; }

    /// <summary>Particles per second, for the <see cref="Duration"/>.</summary>
    public float Rate { get; init; }

    /// <summary>Seconds of emission; endless by default.</summary>
    public float Duration { get; init; } = float.PositiveInfinity;

    /// <summary>Lifetime in seconds.</summary>
    public FromTo Life { get; init; } = 1;

    /// <summary>The size of the emission box; a point by default.</summary>
    public Vector2 Area { get; init; }

    /// <summary>Start offset along the direction.</summary>
    public FromTo Distance { get; init; }

    /// <summary>A burst is spread evenly over this range.</summary>
    public FromTo Direction { get; init; } = (0, 360);

    public FromTo Speed { get; init; }

    /// <summary>Downward acceleration.</summary>
    public float Gravity { get; init; }

    /// <summary>At 1, about two thirds of the speed is lost per second.</summary>
    public float Drag { get; init; }

    /// <summary>1 is the size of the art.</summary>
    public FromTo Size { get; init; } = 1;

    public FromTo Angle { get; init; }

    /// <summary>Degrees per second.</summary>
    public FromTo Spin { get; init; }

    /// <summary>Flips per second around the long axis, like falling paper.</summary>
    public FromTo Tumble { get; init; }

    /// <summary>Scale by age, from 0 to 1.</summary>
    public Func<float, float> SizeByAge { get; init; } = static _ => 1;

    /// <summary>Alpha by age. By default particles fade in the last third.</summary>
    public Func<float, float> AlphaByAge { get; init; } = static age => Math.Min(1, (1 - age) * 3);

    /// <summary>Particles don't follow the object, which makes a trail.</summary>
    public bool StaysBehind { get; init; }

    /// <summary>Ignores the time scale.</summary>
    public bool IsUnscaled { get; init; }
}
