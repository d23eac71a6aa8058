namespace Services;

/// <summary>Short films that a player may watch for a reward.</summary>
public interface IAds
{
    static IAds Current => Service.Of<IAds, NoAds>();

    /// <summary>False where there are none at all: then nothing in the game offers one.</summary>
    bool IsAvailable { get; }

    /// <summary>One is loaded and can begin at once.</summary>
    bool IsRewardedReady { get; }

    /// <param name="placement">Where in the game it was asked for.</param>
    /// <param name="rewarded">It was watched long enough.</param>
    /// <param name="closed">It is over, with or without a reward, or never began.</param>
    void ShowRewarded(string placement, Action rewarded, Action closed);
}

/// <summary>A desktop game without advertising.</summary>
sealed class NoAds : IAds
{
    public bool IsAvailable => false;

    public bool IsRewardedReady => false;

    public void ShowRewarded(string placement, Action rewarded, Action closed) => closed();
}
