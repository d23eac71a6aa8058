namespace Engine;

/// <summary>What covers what in the world: by order, then by nearness, then as they were made.</summary>
readonly struct Rank(int order, float nearness, int number) : IComparable<Rank>
{
    /// <summary>Things at equal places may differ by a rounding error; they must not change places for it.</summary>
    const float Same = 1 / 2048f;

    readonly int order = order;
    readonly int nearness = (int)MathF.Round(nearness / Same);
    readonly int number = number;

    public int CompareTo(Rank other)
    {
        if (order != other.order)
            return order.CompareTo(other.order);

        return nearness == other.nearness ? number.CompareTo(other.number) : nearness.CompareTo(other.nearness);
    }
}
