using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The libraries of a Linux system that the game can't bring along. Without OpenSSL the runtime ends the program without a word, and
/// without those of X11 no screen is found.
/// </summary>
static class SystemLibraries
{
    static readonly Library openSsl = new("OpenSSL 3 or 1.1", "libssl3", "openssl-libs", ["libssl.so.3", "libssl.so.1.1"]);

    static readonly Library[] ofX11 =
    [
        new("libX11", "libx11-6", "libX11", ["libX11.so.6"]),
        new("libXext", "libxext6", "libXext", ["libXext.so.6"]),
    ];

    /// <summary>Throws if the game can't run here at all.</summary>
    public static void RequireOpenSsl()
    {
        if (TellMissing([openSsl]) is { } lack)
            throw new NoWindowException(lack);
    }

    /// <summary>What keeps an X11 desktop from being found; null if nothing is missing.</summary>
    public static string? TellMissingOfX11() => TellMissing(ofX11);

    static string? TellMissing(Library[] libraries)
    {
        var missing = OperatingSystem.IsLinux() ? Array.FindAll(libraries, static library => !library.IsInstalled) : [];
        return missing.Length == 0 ? null
            : $"{string.Join(" and ", missing.Select(static library => library.Name))} can't be found on this computer. "
                + $"Install {string.Join(" and ", missing.Select(static library => library.DebianPackage))} (Debian, Ubuntu) "
                + $"or {string.Join(" and ", missing.Select(static library => library.FedoraPackage))} (Fedora).";
    }

    sealed record Library(string Name, string DebianPackage, string FedoraPackage, string[] Files)
    {
        public bool IsInstalled => Files.Any(static file => NativeLibrary.TryLoad(file, out _));
    }
}
