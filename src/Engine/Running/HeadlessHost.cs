namespace Engine;

/// <summary>A host whose clock and device are controlled by a test.</summary>
public sealed class HeadlessHost : Host
{
    readonly List<Task> jobs = [];
    readonly List<object> services = [];
    readonly string ownFolder = Path.Combine(Path.GetTempPath(), "vellacor-headless", Guid.NewGuid().ToString("N"));
    double seconds;

    public DateTime Utc { get; set; } = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Frames take their time, but the date stays.</summary>
    public bool HasStandingClock { get; init; }

    /// <summary>Holds jobs back until the next frame, so that a kill loses the writes that were under way.</summary>
    public bool DefersJobs { get; init; }

    public bool HasOpenJobs => jobs.Exists(static job => !job.IsCompleted);

    /// <summary>By default it differs from UTC and has summer time, so that whatever confuses the two shows.</summary>
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");

    /// <summary>Defaults to a temporary folder that is deleted with the game.</summary>
    public string Folder { get => field ?? ownFolder; set; }

    /// <summary>What the player picks in the dialog for folders; null cancels it.</summary>
    public string? PickedFolder { get; set; }

    /// <summary>Several devices can share one.</summary>
    public string? CloudFolder { get; set; }

    public int? StartSeed { get; set; } = 1;

    public bool Developer { get; set; }

    public bool Network { get; set; }

    /// <summary>Set a file output to record the sound.</summary>
    public ISoundOutput Sound { get; set; } = new SilentSoundOutput();

    public DeviceFacts Machine { get; set; } = DeviceFacts.OfThisMachine();

    public override DeviceFacts Device => Machine;

    public override DateTime UtcNow => Utc;

    public override TimeZoneInfo TimeZone => Zone;

    public override double SecondsSinceStart => seconds;

    public override string DataFolder => Folder;

    public override string? GivenCloudFolder => CloudFolder;

    public override Task<string?> ChooseFolderAsync(string start) => Task.FromResult(PickedFolder);

    public override int? Seed => StartSeed;

    public override ISoundOutput OpenSound() => Sound;

    public override bool IsDeveloper => Developer;

    public override bool HasNetwork => Network;

    public string? Bus { get; set; }

    public override string? MessageBus => Bus;

    public override T? Service<T>() where T : class => (T?)services.Find(static service => service is T);

    /// <summary>Registers a fake service.</summary>
    public void AddService(object service) => services.Add(service);

    public override Task<T> Work<T>(Func<T> job)
    {
        if (DefersJobs)
        {
            var deferred = Task.Factory.StartNew(job, CancellationToken.None, TaskCreationOptions.HideScheduler, DeferredScheduler.Instance);
            jobs.Add(deferred);
            return deferred;
        }

        // A job only counts as finished once its result is set, so awaiters always continue in the next frame.
        var result = new TaskCompletionSource<T>();
        jobs.Add(Task.Run(() =>
        {
            try
            {
                result.SetResult(job());
            }
            catch (Exception error)
            {
                result.SetException(error);
            }
        }));
        return result.Task;
    }

    /// <summary>Waits for all jobs, so that every run of a test goes the same way.</summary>
    public void FinishJobs()
    {
        // A failed job reports to whoever reads its result.
        for (var i = 0; i < jobs.Count; i++)
            jobs[i].ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();

        jobs.Clear();
    }

    /// <summary>Ends the jobs as a crash does: deferred ones never run. A job on a thread can't be stopped and is waited for.</summary>
    public void AbandonJobs()
    {
        if (DefersJobs)
            jobs.Clear();
        else
            FinishJobs();
    }

    public void DeleteOwnFolder()
    {
        foreach (var folder in (string[])[ownFolder, .. Folder == ownFolder ? [OwnCloudFolder] : Array.Empty<string>()])
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Real time passes, whether or not a frame runs.</summary>
    public void Pass(double passed)
    {
        seconds += passed;
        Utc = HasStandingClock ? Utc : Utc.AddSeconds(passed);
    }
}
