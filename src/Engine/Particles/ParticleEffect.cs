namespace Engine;

/// <summary>
/// How a cloud of small pictures looks and moves. Lengths are units of the screen, y up; angles are degrees,
/// 0 to the right and 90 upwards. Each particle takes one of the pieces.
/// </summary>
public sealed record ParticleEffect(params IReadOnlyList<Art> Pieces)
{
    /// <summary>Nothing happens for so many seconds after the start.</summary>
    public float Delay { get; init; }

    /// <summary>So many are thrown at once.</summary>
    public int Burst { get; init; }

    /// <summary>So many are thrown each second, for the <see cref="Duration"/>.</summary>
    public float Rate { get; init; }

    /// <summary>Without it, a rate goes on until it is stopped.</summary>
    public float Duration { get; init; } = float.PositiveInfinity;

    /// <summary>Seconds for which each one is seen.</summary>
    public FromTo Life { get; init; } = 1;

    /// <summary>They begin anywhere in a box of this size; without it, in one point.</summary>
    public Vector2 Area { get; init; }

    /// <summary>They begin so far from there, on their way.</summary>
    public FromTo Distance { get; init; }

    /// <summary>The ways they take; those of a burst are spread evenly.</summary>
    public FromTo Direction { get; init; } = (0, 360);

    public FromTo Speed { get; init; }

    /// <summary>What their speed gains downwards each second.</summary>
    public float Gravity { get; init; }

    /// <summary>How much the air holds them back: at 1, about two thirds of the speed are gone after a second.</summary>
    public float Drag { get; init; }

    /// <summary>1 = as the piece was drawn.</summary>
    public FromTo Size { get; init; } = 1;

    public FromTo Angle { get; init; }

    /// <summary>Degrees they turn each second.</summary>
    public FromTo Spin { get; init; }

    /// <summary>Turns each second about their own long side, as paper falls.</summary>
    public FromTo Tumble { get; init; }

    /// <summary>Their size by their age, which goes from 0 to 1.</summary>
    public Func<float, float> SizeByAge { get; init; } = static _ => 1;

    /// <summary>How visible they are by their age. They fade in the last third.</summary>
    public Func<float, float> AlphaByAge { get; init; } = static age => Math.Min(1, (1 - age) * 3);

    /// <summary>They stay where they were thrown when the object moves on, as a trail.</summary>
    public bool StaysBehind { get; init; }

    /// <summary>Runs by the clock that the time scale doesn't touch.</summary>
    public bool IsUnscaled { get; init; }
}
