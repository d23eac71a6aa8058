namespace Services;

/// <summary>The social platform's SDK, which is only told that the app was started.</summary>
public interface ISocialPlatform
{
    static ISocialPlatform Current => Service.Of<ISocialPlatform, LocalSocialPlatform>();

    bool IsInitialized { get; }

    /// <param name="completed">Called whether or not the start succeeded.</param>
    void Initialize(Action completed);

    void ActivateApp();
}

/// <summary>Writes the activation to the <see cref="AnalyticsLog"/>.</summary>
sealed class LocalSocialPlatform : ISocialPlatform
{
    public bool IsInitialized { get; private set; }

    public void Initialize(Action completed)
    {
        IsInitialized = true;
        completed();
    }

    public void ActivateApp() => AnalyticsLog.Current.Write("social", "app_activated");
}
