/*
 * Gives the configuration tests a real parser whose service holds only the values a test passes
 * in. The constructor registers the parser's own defaults with the service, and each Parse call
 * then swaps the served values, fetches and parses. Parser and service stay the same between
 * calls.
 */
using Quenmarsh.Vellacor.Endless;
using Services;
using ForcedVersion = Quenmarsh.Vellacor.Endless.CloudRemoteController.ForcedVersion;

namespace Game.Tests.RemoteConfig;

/// <summary>A parser over a service that serves only the given values.</summary>
sealed class ServedConfig : IDisposable
{
    readonly HeadlessGame game = Stage.Play();
    readonly string emptyFolder = Directory.CreateTempSubdirectory().FullName;

    public ServedConfig(ForcedVersion? variant = null)
    {
        Service = new() { Folder = emptyFolder, RemembersFetch = false };
        Parser = new(Service, variant);
        _ = Service.SetDefaultsAsync(Parser.CreateDefaults());
    }

    public LocalRemoteConfigService Service { get; }

    public RemoteConfigParser Parser { get; }

    public LoggedErrors Errors { get; } = new();

    public RemoteConfigData Parse(params IEnumerable<(string Key, string Text)> values)
    {
        // Errors are cleared first, so afterwards they belong to this parse alone.
        Errors.Clear();
        // ToDictionary throws on a repeated key, so a test can serve each key only once per call.
        Service.Overrides = values.ToDictionary();
        Service.FetchNow();
        return Parser.SetRemoteConfigData(isLocalValuesUsed: false);
    }

    public void Dispose()
    {
        Errors.Dispose();
        game.Dispose();
        // This delete is not recursive and throws if anything was written to the folder.
        Directory.Delete(emptyFolder);
    }
}
