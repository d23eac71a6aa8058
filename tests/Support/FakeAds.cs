using Services;

namespace Game.Tests;

/// <summary>Has a film whenever one is asked for. It runs until it is ended.</summary>
public sealed class FakeAds : IAds
{
    Action? end;

    public bool IsWatched { get; init; }

    public bool IsAvailable => true;

    public bool IsRewardedReady => true;

    public void ShowRewarded(string placement, Action rewarded, Action closed) => end = IsWatched ? rewarded + closed : closed;

    public void End() => end?.Invoke();
}
