namespace Engine;

/// <summary>The draw order in the world: by order, then depth, then creation.</summary>
readonly struct Rank(int order, float nearness, int number) : IComparable<Rank>
{
    /// <summary>Rounding errors must not reorder objects at the same depth.</summary>
    const float DepthTolerance = 1 / 2048f;

    readonly int order = order;
    readonly int nearness = (int)MathF.Round(nearness / DepthTolerance);
    readonly int number = number;

    public int CompareTo(Rank other)
    {
        if (order != other.order)
            return order.CompareTo(other.order);

        return nearness == other.nearness ? number.CompareTo(other.number) : nearness.CompareTo(other.nearness);
    }
}
