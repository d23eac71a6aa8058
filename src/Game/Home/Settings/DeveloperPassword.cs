namespace Quenmarsh.Vellacor.Endless;

/// <summary>Checks the developer password against the digest in a file of the data folder. Without that file no password fits.</summary>
public static class DeveloperPassword
{
    /// <summary>Holds the result of <see cref="Cyrptography.GenerateMd5"/> for the password.</summary>
    public const string FileName = "developer-password.txt";

    public static bool Matches(string typed)
    {
        try
        {
            return File.ReadAllText(Path.Combine(Runtime.Current.Host.DataFolder, FileName)).Trim() == Cyrptography.GenerateMd5(typed);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
