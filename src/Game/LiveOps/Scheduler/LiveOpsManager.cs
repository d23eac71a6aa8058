/*
 * Keeps a table of live-op states by id, saves it and tells listeners when a state changes.
 * WhenCreated indexes the configs, loads the saved states and runs a first update; EachFrame then
 * updates again. The public methods that change one state share a path: get or create the state,
 * alter it, save, notify, then raise a specific event if there is one. Their times come from
 * CurrentUtc, which follows TimeMode.
 */
using Quenmarsh.Core.Base.Common;
using Quenmarsh.Core.EventBasedSystem;

namespace Quenmarsh.LiveOps;

/// <summary>
/// A stand-alone scheduler that moves live ops through their states and saves them. The game's own features use the calendar
/// instead; a scene that wants this one adds it with its configs.
/// </summary>
public sealed partial class LiveOpsManager : SingletonComponent<LiveOpsManager>
{
    readonly Dictionary<string, LiveOpConfig> configById = [];
    /// <summary>
    /// Keeps insertion order, so the saved list stays stable: loaded states first, then those
    /// created later.
    /// </summary>
    readonly OrderedDictionary<string, LiveOpRuntimeState> stateById = [];
    readonly DeviceTimeProvider deviceTime = new();
    readonly ServerSyncedTimeProvider serverTime = new();
    /// <summary>
    /// 0 means that no first launch has been taken yet.
    /// </summary>
    long firstLaunchTicks;

    public event Action<LiveOpRuntimeState>? OnLiveOpStateChanged;

    public IReadOnlyList<LiveOpConfig> Configs { get; set; } = [];

    /// <summary>Null keeps the states in memory only.</summary>
    public LiveOpsSaveSO? SaveObject { get; set; }

    public LiveOpsTimeMode TimeMode { get; set; }

    public BaseGameEvent<LiveOpRuntimeState> StateChangedEvent { get; init; } = new();

    public BaseGameEvent<string> ActivatedEvent { get; init; } = new();

    public BaseGameEvent<string> FinishedEvent { get; init; } = new();

    public BaseGameEvent<string> RewardClaimedEvent { get; init; } = new();

    /// <summary>Raised by the widgets.</summary>
    public BaseGameEvent<string> ClickedEvent { get; init; } = new();

    public DateTime CurrentUtc => TimeMode == LiveOpsTimeMode.ServerSynced ? serverTime.UtcNow : deviceTime.UtcNow;

    public LiveOpRuntimeState? GetState(string id) => stateById.GetValueOrDefault(id);

    /// <summary>
    /// A state created here enters the table at once but reaches the save only with the next
    /// SaveState. The id needs no config.
    /// </summary>
    public LiveOpRuntimeState GetOrCreateState(string id) => GetState(id) ?? (stateById[id] = new() { id = id });

    /// <summary>Until the end of an active live op or the start of an upcoming one; otherwise 0.</summary>
    public double GetRemainingSeconds(string id) => GetState(id) switch
    {
        { state: LiveOpState.Active } active => (active.EndUtc - CurrentUtc).TotalSeconds,
        { state: LiveOpState.Upcoming } upcoming => (upcoming.StartUtc - CurrentUtc).TotalSeconds,
        _ => 0,
    };

    public void UseDeviceTime() => TimeMode = LiveOpsTimeMode.DeviceTime;

    public void SetServerTime(DateTime serverUtc)
    {
        // The clock is set before the mode switches, so CurrentUtc doesn't read server time that
        // hasn't been set yet.
        serverTime.SetServerTime(serverUtc);
        TimeMode = LiveOpsTimeMode.ServerSynced;
    }

    public void ForceStartNow(string id)
    {
        if (!configById.TryGetValue(id, out var config))
            return;

        var state = GetOrCreateState(id);
        StartNow(state, config);
        SaveAndNotify(state);
        ActivatedEvent.Invoke(id);
    }

    /// <summary>
    /// Needs no config: an unknown id gets a new state that is Finished from the start. The window
    /// is cleared.
    /// </summary>
    public void ForceClose(string id)
    {
        var state = GetOrCreateState(id);
        state.Set(LiveOpState.Finished, default, default);
        SaveAndNotify(state);
        FinishedEvent.Invoke(id);
    }

    public void MarkRewardClaimed(string id)
    {
        var state = GetOrCreateState(id);
        state.rewardClaimed = true;
        SaveAndNotify(state);
        RewardClaimedEvent.Invoke(id);
    }

    public void ApplyRemoteToggle(string id, bool enabled)
    {
        if (!configById.TryGetValue(id, out var config))
            return;

        var state = GetOrCreateState(id);
        // Starts again from Locked with no window and no claimed reward, so nothing of the
        // previous run is left when HandleLocked takes over.
        state.Set(LiveOpState.Locked, default, default);
        state.rewardClaimed = false;
        if (enabled)
            HandleLocked(state, config);
        SaveAndNotify(state);
    }

    public void ApplyRemoteWindowUtc(string id, DateTime startUtc, DateTime endUtc)
    {
        var state = GetOrCreateState(id);
        // The start is inclusive and the end exclusive: with a window from 10:00 to 12:00, 09:59
        // gives Upcoming and 10:00 gives Active.
        state.Set(startUtc <= CurrentUtc && CurrentUtc < endUtc ? LiveOpState.Active : LiveOpState.Upcoming, startUtc, endUtc);
        state.rewardClaimed = false;
        SaveAndNotify(state);
    }

    public void ClearAllStates()
    {
        // Reset has to come first, as LoadState refills the table from whatever the save holds.
        SaveObject?.Reset();
        LoadState();
        SaveState();
    }

    /// <summary>Taken and saved when first asked for.</summary>
    public long GetFirstLaunchTicks()
    {
        if (firstLaunchTicks == 0)
        {
            // Depends on the time mode at the first call; saving at once lets later sessions read
            // the same value.
            firstLaunchTicks = CurrentUtc.Ticks;
            SaveState();
        }

        return firstLaunchTicks;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // A second instance stops here, before it reads the save.
        if (Instance != this)
            return;

        // If two configs share an id, the last one wins.
        foreach (var config in Configs.Where(static config => config.liveOpId != ""))
            configById[config.liveOpId] = config;
        if (SaveObject is null)
            Log.Warning("[LiveOps] No LiveOpsSaveSO assigned. LiveOps state will not persist.");

        // Needs configById to be filled, since it creates a state for each key that the save
        // lacks.
        LoadState();
        UpdateAll(forceNotify: true);
    }

    protected override void EachFrame() => UpdateAll(forceNotify: false);

    void Notify(LiveOpRuntimeState state)
    {
        OnLiveOpStateChanged?.Invoke(state);
        StateChangedEvent.Invoke(state);
    }

    void SaveAndNotify(LiveOpRuntimeState state)
    {
        // Saving comes first, so a listener that throws can't keep the change from being written.
        SaveState();
        Notify(state);
    }

    void LoadState()
    {
        stateById.Clear();
        SaveObject?.Init();
        firstLaunchTicks = SaveObject?.SavedData.firstLaunchTicks ?? 0;
        // Entries that are null or have no id are dropped, and a later duplicate replaces an
        // earlier one. States without a config are kept, so they are written back.
        foreach (var state in SaveObject?.SavedData.states ?? [])
        {
            if (!string.IsNullOrEmpty(state?.id))
                stateById[state.id] = state;
        }

        foreach (var id in configById.Keys)
            GetOrCreateState(id);
    }

    void SaveState()
    {
        if (SaveObject is null)
            return;

        (SaveObject.SavedData.states, SaveObject.SavedData.firstLaunchTicks) = ([.. stateById.Values], firstLaunchTicks);
        // A failed write is only logged: the states stay in memory and the next save writes them
        // all again. Other exceptions reach the caller.
        try
        {
            SaveObject.SaveManual();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[LiveOps] The state could not be written: {error.Message}");
        }
    }
}
