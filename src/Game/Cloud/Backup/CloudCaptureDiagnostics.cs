namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Follows one capture, so that a failure can name the step. The line in the log lacks the reason yet.</summary>
[StandIn("cloud")]
public sealed class CloudCaptureDiagnostics
{
    public CloudCaptureStage Stage { get; set; }

    public CloudEventOwner EventOwner { get; private set; }

    public CloudEventCaptureStep EventStep { get; private set; }

    /// <summary>Runs a step of the capture.</summary>
    public T Read<T>(CloudCaptureStage stage, Func<T> operation)
    {
        Stage = stage;
        return operation();
    }

    /// <summary>Notes which event's section is being captured.</summary>
    /// <param name="ownerId">One of <see cref="PortableSaveOwners"/>.</param>
    public void MarkEvent(string ownerId, CloudEventCaptureStep step)
    {
        Stage = CloudCaptureStage.Events;
        EventOwner = Enum.TryParse<CloudEventOwner>(ownerId.Replace("-", "", StringComparison.Ordinal), ignoreCase: true, out var owner) ? owner : default;
        EventStep = step;
    }

    /// <summary>Never throws.</summary>
    public void Report(Exception? error) => Log.Warning($"Cloud backup deferred: stage={Stage} error={error?.GetType().Name}");
}

public enum CloudEventOwner
{
    Unknown,
    DailyRewards,
    Calendar,
    Missions,
    Races,
    WinStreak,
    HatRush,
    MergeCombo,
    LavaQuest,
    AncientAdventure,
    RewardPopup,
    Offers,
    UsageLimits,
    Leaderboard,
}

public enum CloudEventCaptureStep { Unknown, Preflight, OwnerSource, Copy, Canonicalize, RootDates, Validate, Serialize }
