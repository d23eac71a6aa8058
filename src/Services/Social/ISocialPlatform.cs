namespace Services;

/// <summary>The social platform's SDK. It is told that the app was started, and can tell who the player is.</summary>
public interface ISocialPlatform
{
    static ISocialPlatform Current => Service.Of<ISocialPlatform, LocalSocialPlatform>();

    bool IsInitialized { get; }

    bool IsLoggedIn { get; }

    /// <summary>Null while nobody is logged in.</summary>
    string? AccessToken { get; }

    /// <param name="completed">Called whether or not the start succeeded.</param>
    void Initialize(Action completed);

    void ActivateApp();

    /// <param name="completed">Also called if the player has cancelled.</param>
    void LogIn(IReadOnlyList<string> permissions, Action completed);

    void LogOut();

    /// <summary>What the platform answers the cloud service about a token: its user's id, or null for an invalid one.</summary>
    string? UserOf(string accessToken);
}

/// <summary>
/// Writes the activation to the <see cref="AnalyticsLog"/>. The desktop has no social login: each one counts as cancelled.
/// </summary>
sealed class LocalSocialPlatform : ISocialPlatform
{
    public bool IsInitialized { get; private set; }

    public bool IsLoggedIn => false;

    public string? AccessToken => null;

    public void Initialize(Action completed)
    {
        IsInitialized = true;
        completed();
    }

    public void ActivateApp() => AnalyticsLog.Current.Write("social", "app_activated");

    public void LogIn(IReadOnlyList<string> permissions, Action completed) => completed();

    public void LogOut()
    {
    }

    public string? UserOf(string accessToken) => null;
}
