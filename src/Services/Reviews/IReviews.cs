namespace Services;

/// <summary>The store's in-app review prompt.</summary>
public interface IReviews
{
    static IReviews Current => Service.Of<IReviews, NoReviews>();

    /// <returns>False if the prompt couldn't be requested. The store doesn't reveal whether the player saw it.</returns>
    Task<bool> Ask();
}

/// <summary>The desktop default, which has no store.</summary>
sealed class NoReviews : IReviews
{
    public Task<bool> Ask() => Task.FromResult(false);
}
