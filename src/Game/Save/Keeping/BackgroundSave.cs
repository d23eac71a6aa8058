using Quenmarsh.SaveLoadManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One background write of the save, with a snapshot of the preferences.</summary>
sealed class BackgroundSave(string fileName, long revision, long started)
{
    Task<SaveFileReport?>? work;

    public string FileName { get; } = fileName;

    public long Revision { get; } = revision;

    public long Started { get; } = started;

    /// <summary>The cloud backup should upload this save soon.</summary>
    public bool HasPriority { get; set; }

    /// <summary>Written by the worker; read it only after the worker is done.</summary>
    public long HighestRevisionSeen { get; set; }

    public bool IsDone => work!.IsCompleted;

    /// <summary>False if the save file was written but the preferences were not. Valid once the worker is done.</summary>
    public bool PreferencesWritten { get; private set; }

    public Task Begin(Func<SaveFileReport?> write)
    {
        var flushPreferences = Preferences.PrepareFlush();
        return work = Runtime.Current.Host.Work(() =>
        {
            var report = write();
            PreferencesWritten = flushPreferences();
            return report;
        });
    }

    /// <summary>Waits for the worker and rethrows its exception.</summary>
    public SaveFileReport? Result() => work!.GetAwaiter().GetResult();
}
