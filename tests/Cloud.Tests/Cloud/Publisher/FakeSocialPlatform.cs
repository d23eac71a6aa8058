/*
 * Acts as a social platform in memory: login succeeds at once for the player given to the
 * constructor, whose name is also the access token, so UserOf returns the token unchanged.
 */
using Services;

namespace Game.Tests.Cloud.Publisher;

/// <summary>Lets one player log in.</summary>
sealed class FakeSocialPlatform(string player) : ISocialPlatform
{
    public bool IsInitialized => true;

    public bool IsLoggedIn { get; private set; }

    public string? AccessToken => IsLoggedIn ? player : null;

    public void Initialize(Action completed) => completed();

    public void ActivateApp()
    {
    }

    public void LogIn(IReadOnlyList<string> permissions, Action completed)
    {
        IsLoggedIn = true;
        completed();
    }

    public void LogOut() => IsLoggedIn = false;

    public string? UserOf(string accessToken) => accessToken;
}
