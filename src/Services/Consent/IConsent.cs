namespace Services;

/// <summary>The ad service's consent dialog.</summary>
public interface IConsent
{
    static IConsent Current => Service.Of<IConsent, NoConsentDialog>();

    /// <param name="finished">Gets the error, or null if the dialog was shown.</param>
    void ShowForExistingUser(Action<string?> finished);
}

/// <summary>The local services share no data, so there is nothing to consent to.</summary>
sealed class NoConsentDialog : IConsent
{
    public void ShowForExistingUser(Action<string?> finished) => finished("The local ad service has no consent dialog");
}
