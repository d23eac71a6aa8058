/*
 * Keeps the lock and hidden flags on the shared catalogue rows in step with the stored ones.
 * Changes by id all end in Change, which sets the flags, writes the full state, has the selection
 * guard replace choices that are no longer allowed, and raises OnUnlockStateChanged last. Lookups
 * go through Find, which initialises first, so callers need no set order of calls.
 * ApplyCurrentState works the other way, from the stored flags to the rows.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Locks, unlocks, hides and reveals cosmetics by id, and stores every change. It initialises on first use.</summary>
public sealed class UserProfileUnlockRuntimeController : Component
{
    const string Name = nameof(UserProfileUnlockRuntimeController);

    readonly UserProfileUnlockPersistenceService persistence = new();
    bool isInitialized;

    public event Action? OnUnlockStateChanged;

    public static UserProfileUnlockRuntimeController? Instance => The<UserProfileUnlockRuntimeController>();

    /// <summary>False if the last change is only in memory because the disk refused it.</summary>
    public bool IsPersisted { get; private set; } = true;

    static UserProfileAssetHolder Holder => UserProfileAssetHolder.Load();

    public void Initialize()
    {
        if (isInitialized)
            return;

        // Must come before ApplyCurrentState, which reads the states that this step fills in.
        persistence.NormalizeAfterLoad(Holder.DefaultStates);
        // Set before the next call, because ApplyCurrentState calls Initialize itself and would
        // otherwise recurse without end.
        isInitialized = true;
        ApplyCurrentState();
    }

    /// <summary>
    /// With autoInitialize false it only reports whether initialisation has happened.
    /// </summary>
    public bool EnsureInitialized(bool autoInitialize = true)
    {
        if (autoInitialize)
            Initialize();

        return isInitialized;
    }

    /// <summary>Applies the defaults and the saved flags, then fills the identity variables from the save.</summary>
    public void ApplyCurrentState()
    {
        Initialize();
        var holder = Holder;
        // Saved states come after the defaults, so they win: a row locked by default and saved as
        // unlocked ends up unlocked. Saved ids that the catalogue no longer has are skipped.
        foreach (var state in holder.DefaultStates.Concat(persistence.States))
        {
            if (holder.Find(state.id) is { } row)
                (row.isLocked, row.isHidden) = (state.isLocked, state.isHidden);
        }

        // The guard judges by the row flags, so it has to follow the loop.
        UserProfileUnlockSelectionGuard.ApplyValidatedSelections(holder);
        if (GlobalVariables.GameData is { } save)
            ProfileUserDataVariableService.UserName.Value = save.GetUsername();

        OnUnlockStateChanged?.Invoke();
    }

    /// <summary>False if the catalogue has no such id.</summary>
    public bool UnlockById(string? id) => ChangeOne(id, isLocked: false);

    public bool LockById(string? id) => ChangeOne(id, isLocked: true);
    public bool UnhideById(string? id) => SetHiddenStateById(id, false);
    public bool HideById(string? id) => SetHiddenStateById(id, true);
    public bool SetHiddenStateById(string? id, bool isHidden) => ChangeOne(id, isHidden: isHidden);
    /// <summary>
    /// The arguments are the opposites of the stored flags: unlocked true becomes isLocked false.
    /// </summary>
    public bool ApplyProfileAssetState(string? id, bool unlocked, bool visible) => ChangeOne(id, !unlocked, !visible);

    /// <summary>Returns how many of the ids were found.</summary>
    public int UnlockMany(IEnumerable<string?>? ids) => Change(ids, isLocked: false);

    public int LockMany(IEnumerable<string?>? ids) => Change(ids, isLocked: true);
    public int UnhideMany(IEnumerable<string?>? ids) => Change(ids, isHidden: false);
    public int HideMany(IEnumerable<string?>? ids) => Change(ids, isHidden: true);

    /// <summary>An unknown id counts as locked.</summary>
    public bool IsLocked(string? id) => FindOrWarn(id, "get lock state")?.isLocked ?? true;

    /// <summary>An unknown id counts as hidden.</summary>
    public bool IsHidden(string? id) => FindOrWarn(id, "get hide state")?.isHidden ?? true;

    /// <summary>
    /// An unknown id gives false for both flags, unlike IsLocked and IsHidden, and logs no warning,
    /// so check the return value before using them.
    /// </summary>
    public bool TryGetStatesById(string? id, out bool isLocked, out bool isHidden)
    {
        var row = Find(id);
        (isLocked, isHidden) = (row?.isLocked ?? false, row?.isHidden ?? false);
        return row is not null;
    }

    /// <summary>
    /// Once the saved states are gone, the defaults that ApplyCurrentState applies first are what
    /// remains on the rows.
    /// </summary>
    public void ResetUnlockSave()
    {
        Initialize();
        persistence.DeleteSave();
        ApplyCurrentState();
    }

    public void PersistFullRuntimeState()
    {
        Initialize();
        // Captures the whole catalogue, not just the changed rows, so a later success also stores
        // a change that failed before.
        IsPersisted = persistence.TrySave(Holder.CaptureStates());
    }

    public void DebugUnlockById(string? id) => RunDebugChange(id, "unlock", UnlockById);
    public void DebugLockById(string? id) => RunDebugChange(id, "lock", LockById);
    public void DebugUnhideById(string? id) => RunDebugChange(id, "unhide", UnhideById);
    public void DebugHideById(string? id) => RunDebugChange(id, "hide", HideById);
    public void DebugResetUnlockSave() => ResetUnlockSave();

    static void RunDebugChange(string? id, string verb, Func<string?, bool> change)
    {
        if (string.IsNullOrWhiteSpace(id))
            Log.Warning($"{Name} debug {verb} id is empty.");
        else if (!change(id))
            Log.Warning($"{Name} failed to {verb} id: {id}");
    }

    /// <summary>
    /// A blank id fails silently and an unknown one with a warning. Change skips both without a
    /// word, so the check is made here.
    /// </summary>
    bool ChangeOne(string? id, bool? isLocked = null, bool? isHidden = null) =>
        !string.IsNullOrWhiteSpace(id) && FindOrWarn(id, "asset id") is not null && Change([id], isLocked, isHidden) > 0;

    /// <summary>A flag given as null keeps its value.</summary>
    int Change(IEnumerable<string?>? ids, bool? isLocked = null, bool? isHidden = null)
    {
        // Unknown ids drop out, but a repeated id counts each time: the same known id twice
        // returns 2.
        var rows = (ids ?? []).Select(Find).OfType<ProfileAsset>().ToList();
        if (rows.Count == 0)
            return 0;

        foreach (var row in rows)
            (row.isLocked, row.isHidden) = (isLocked ?? row.isLocked, isHidden ?? row.isHidden);

        PersistFullRuntimeState();
        // Unlocking alone can't make a current choice invalid, so the guard is skipped for it.
        if (isLocked == true || isHidden is not null)
            UserProfileUnlockSelectionGuard.ApplyValidatedSelections(Holder);

        // Raised even if the rows already had these flags.
        OnUnlockStateChanged?.Invoke();
        return rows.Count;
    }

    ProfileAsset? Find(string? id)
    {
        Initialize();
        return Holder.Find(id);
    }

    ProfileAsset? FindOrWarn(string? id, string aspect)
    {
        var row = Find(id);
        if (row is null)
            Log.Warning($"{Name} could not resolve {aspect}: {id}");

        return row;
    }
}
