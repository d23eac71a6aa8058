namespace Engine;

/// <summary>A range for random values, written as one number or as a pair.</summary>
public readonly record struct FromTo(float From, float To)
{
    public static implicit operator FromTo(float both) => new(both, both);

    public static implicit operator FromTo((float From, float To) bounds) => new(bounds.From, bounds.To);

    /// <param name="share">From 0 to 1.</param>
    public float At(float share) => From + (To - From) * share;
}
