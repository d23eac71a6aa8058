namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Lets the player prove an identity. Every request gets exactly one answer, also after it was cancelled.</summary>
public interface ISignInSheet
{
    /// <summary>
    /// The sheet for the accounts of the cloud folder (<see cref="CloudProviders.Google"/>); null until the scene that holds it has set it.
    /// </summary>
    static ISignInSheet? Current
    {
        get => Runtime.Current.Part<Registry>().Sheet;
        set => Runtime.Current.Part<Registry>().Sheet = value;
    }

    /// <param name="completed">To be called on the main thread.</param>
    void Begin(string requestId, Action<SignInReply> completed);

    /// <summary>Closes the sheet of that request.</summary>
    void Cancel(string requestId);

    private sealed class Registry
    {
        public ISignInSheet? Sheet { get; set; }
    }
}

/// <summary>What the player has proven.</summary>
/// <param name="IdToken">The token that the account service accepts; only after a success.</param>
public sealed record SignInReply(string RequestId, SignInStatus Status, string? IdToken = null)
{
    /// <summary>Apple only: the request that the token was made for.</summary>
    public string? State { get; init; }

    public string? AppleUserId { get; init; }

    /// <summary>Apple only: allows the revocation of the token, once.</summary>
    public string? AuthorizationCode { get; init; }
}

/// <summary>The names appear in logs and reports.</summary>
public enum SignInStatus
{
    Success,
    Cancelled,

    /// <summary>Another sign-in is open.</summary>
    Busy,

    /// <summary>The account that asked isn't in use any more.</summary>
    SessionChanged,

    ConfigurationError,
    NoCredential,
    Unavailable,
    Error,
}
