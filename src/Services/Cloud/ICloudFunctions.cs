namespace Services;

/// <summary>
/// What the cloud does itself because no single user may. A call has the form of a web request, but it is answered inside this program.
/// </summary>
public interface ICloudFunctions
{
    /// <summary>Deletes accounts, and tells which are deleted.</summary>
    const string AccountDeletion = "/accountDeletion";

    static ICloudFunctions Current => Service.Of<ICloudFunctions, LocalCloudFunctions>();

    /// <param name="body">A JSON object.</param>
    /// <param name="idToken">Proves who asks; null for nobody.</param>
    /// <exception cref="CloudDatabaseException">There was no answer.</exception>
    Task<CloudReply> PostAsync(string function, byte[] body, string? idToken);
}

/// <param name="Status">As in HTTP: 200 is a success.</param>
public sealed record CloudReply(int Status, byte[] Body);
