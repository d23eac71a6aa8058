namespace Services;

/// <summary>The shop's own question: "how do you like the game?"</summary>
public interface IReviews
{
    static IReviews Current => Service.Of<IReviews, NoReviews>();

    /// <returns>False when the question couldn't be put. Whether the player saw it is the shop's secret.</returns>
    Task<bool> Ask();
}

/// <summary>No shop stands behind a desktop game.</summary>
sealed class NoReviews : IReviews
{
    public Task<bool> Ask() => Task.FromResult(false);
}
