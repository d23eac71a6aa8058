/*
 * Carries out the campaign tab's actions on the player data, the preferences and the live ad
 * settings. Most of them write an input and then call Reevaluate, which hands the stored segment
 * to the observer and logs whether a set was applied. Direct application instead applies a chosen
 * set itself and locks it in the observer until ResumeCampaignRules clears the lock. Where data is
 * missing, an action changes nothing, and most log the cause through Skip.
 */
using Quenmarsh.Vellacor.Endless.RVCap;
using Quenmarsh.Vellacor.Endless.Segmentation;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The actions of the ads panel's campaign tab. Most change an input and let the observer decide again.</summary>
public sealed class CampaignDebugControls
{
    public const int LevelStep = 9;

    const string Tag = "[AdsRVCapDetailsPanel]";
    const string CheckPanel = "sonraki_adim=paneli_kontrol_et";
    /// <summary>
    /// The modulus in CycleIAPState, which keeps the state within 0 to 2.
    /// </summary>
    const int IapStateCount = 3;

    /// <summary>
    /// Counts only while the profile still lists this key; otherwise SelectedSetKey falls back.
    /// </summary>
    string chosenSetKey = "";

    /// <summary>The set chosen for direct application, else the applied one, else the first; empty without a profile.</summary>
    public string SelectedSetKey =>
        SetKeys.Find(key => key == chosenSetKey) ?? SetKeys.Find(key => key == Config?.RuntimeAppliedAdSetKey) ?? SetKeys.FirstOrDefault("");

    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    static PlayerData? Player => GlobalVariables.GameData?.Player;

    static CampaignAdSetRuntimeObserver? Observer => CampaignAdSetRuntimeObserver.Instance;

    /// <summary>
    /// Built anew on each read, so it follows a changed profile. Blank keys are dropped, and the
    /// profile's order is the order of cycling.
    /// </summary>
    static List<string> SetKeys =>
        [.. (Config?.RuntimeAdSettingsProfile?.AdSetConfigs ?? []).Select(static set => set.SetKey).Where(static key => !string.IsNullOrWhiteSpace(key))];

    /// <summary>
    /// The segment must be stored first, because Reevaluate reads CampaignInputs.StoredSegment and
    /// is not given the status.
    /// </summary>
    public void OverrideSegment(CampaignStatus status)
    {
        Preferences.SetText(CampaignInputs.SegmentKey, status.ToString());
        Preferences.Flush();
        Reevaluate("Campaign override uygulandi");
    }

    /// <summary>
    /// Changes no input; it only runs the decision again with the segment already stored.
    /// </summary>
    public void ApplyCachedCampaignOverride() => Reevaluate("Cached campaign override uygulandi");

    public void CycleIAPState(int direction)
    {
        if (Player is not { } player)
            return;

        // Adding the count keeps the sum from going negative: from 0, a step of -1 gives (0 - 1 +
        // 3) % 3 = 2, and from 2, a step of 1 gives 0.
        var state = (CampaignIAPState)((CampaignInputs.CurrentIapState + direction + IapStateCount) % IapStateCount);
        player.HasIapOriginState = state != CampaignIAPState.NoIap;
        // Replaces the player's real purchase count, so a count of 5 becomes 1, or 0 for NoIap.
        player.IAP_Count = player.HasIapOriginState ? 1 : 0;
        player.IapOriginIsRv = state == CampaignIAPState.IapFromRv;
        Reevaluate("Debug IAPState degisti", $"direction={(direction > 0 ? "increase" : "decrease")} | IAPState={(int)state}"
            + $" | iapCount={player.IAP_Count} | hasOrigin={player.HasIapOriginState} | originIsRv={player.IapOriginIsRv} | ");
    }

    /// <summary>
    /// The playtime changes while the details text is being built, which happens before Reevaluate
    /// runs.
    /// </summary>
    public void AdjustPlayMinutes(int delta) =>
        Reevaluate("Debug playtime degisti", $"deltaMinutes={delta} | updatedPlayMinutesA={CampaignPlaytimeResolver.AdjustPlayMinutesForDebug(delta)} | ");

    /// <summary>Going up raises a level-up for each level, so that every feature counts them.</summary>
    public void AdjustLevel(int delta)
    {
        if (Player is not { } player)
        {
            Skip("Debug level degisimi", "player_data_null", "save_yuklenmesini_bekle");
            return;
        }

        // Handles only the way down and stops at level 1: from real level 5, a delta of -9 is cut
        // to -4. A positive delta is cut to 0 here, which merely lifts values below their minimum
        // before the loop climbs. The inner Min keeps the lower bound from exceeding 0 when the
        // stored level is 0.
        MoveLevel(player, Math.Clamp(delta, Math.Min(0, 1 - player.CheckPointRealStage), 0));
        for (var i = 0; i < delta; i++)
        {
            // Moves first, so that both events carry the level just reached. A delta of 9 raises
            // nine pairs of events, a negative one none.
            MoveLevel(player, 1);
            var levelUp = new LevelUpEParams(player.CheckPointStage, player.CheckPointRealStage, true, 1, isNormalCheckpointCompletion: true);
            EventTypes.LEVEL_UP.Raise(levelUp);
            EventTypes.LEVEL_UP_PROCESSED.Raise(levelUp);
        }

        // The table start values follow the new level, so they agree with it when the game is
        // saved.
        player.TableStartCheckPointStage = player.ActiveInGameElementStage = player.CheckPointStage;
        player.TableStartRealCheckPointStage = player.CheckPointRealStage;
        player.TableStartLastReachedCheckPointRealStageIndex = player.LastReachedCheckPointRealStageIndex;
        SaveLoadController.Instance?.SaveGameData();
        Reevaluate("Debug level degisti",
            $"deltaLevels={delta} | updatedLevelB={player.CheckPointRealStage} | updatedCheckPointStage={player.CheckPointStage} | ");
    }

    public void CycleDirectApplySet(int direction)
    {
        // The selected key comes from the same list, so IndexOf finds it. With three keys, a step
        // of -1 from the first gives (0 - 1 + 3) % 3 = 2, the last. The count check avoids a
        // division by zero.
        if (SetKeys is { Count: > 0 } keys)
            chosenSetKey = keys[(keys.IndexOf(SelectedSetKey) + direction + keys.Count) % keys.Count];
    }

    /// <summary>Applies the selected set and locks it against the rules.</summary>
    public void ApplySelectedDirectSet()
    {
        const string What = "Direct set apply";
        // The order matters: each check relies on those before it, and TryApply needs the config,
        // the profile and a key.
        if (Config is null)
            Skip(What, "remote_config_null", "remote_yuklenmesini_bekle");
        else if (Config.RuntimeAdSettingsProfile is null)
            Skip(What, "runtime_profile_null", "runtime_profile_yuklenmesini_bekle");
        else if (SelectedSetKey == "")
            Skip(What, "set_key_bos", "gecerli_set_sec");
        else if (RemoteAdSettingsSetApplier.TryApply(Config, Config.RuntimeAdSettingsProfile, SelectedSetKey, out var result))
            Lock(result.SetKey);
        else
            AdsLog.Outcome(false, $"{Tag} {What} basarisiz",
                $"setKey={SelectedSetKey} | errorCode={result.ErrorCode} | hata={result.ErrorMessage} | {CheckPanel}");
    }

    public void ResumeCampaignRules()
    {
        if (Config is null)
        {
            Skip("Campaign rules resume", "remote_config_null", "remote_yuklenmesini_bekle");
            return;
        }

        // The lock goes first, so that the evaluation below runs without it.
        Observer?.ClearDebugLockedAdSet();
        Reevaluate("Campaign rules resume denendi");
    }

    /// <summary>Holds until the next evaluation replaces the live setup.</summary>
    public void ToggleIntersInLevel()
    {
        if (AdsSetupRemote.Live is not { } setup)
        {
            Skip("IntersInLevel toggle", "ads_setup_remote_null", "remote_config_yuklenmesini_bekle");
            return;
        }

        // Edits the live setup in place and does not call Reevaluate, since an evaluation that
        // replaces the setup would undo the change.
        setup.IntersInLevel = !setup.IntersInLevel;
        AdsLog.Outcome(true, $"{Tag} IntersInLevel toggle uygulandi", $"intersInLevel={setup.IntersInLevel} | {CheckPanel}");
    }

    /// <summary>
    /// Runs only after a successful application and takes the key from its result, so the selection
    /// and the lock name the set that was applied.
    /// </summary>
    void Lock(string setKey)
    {
        chosenSetKey = setKey;
        Observer?.SetDebugLockedAdSet(setKey);
        RVCapAdaptiveController.Instance?.CheckCanAdaptiveRVCaps();
        AdsLog.Outcome(true, $"{Tag} Direct set apply uygulandi", $"setKey={setKey} | source=debug_panel | debugLock=aktif | {CheckPanel}");
    }

    /// <summary>
    /// Lifts each value to its minimum before moving it. The real stage is not limited afterwards,
    /// so the caller must keep delta from taking it below 1, as AdjustLevel does.
    /// </summary>
    static void MoveLevel(PlayerData player, int delta)
    {
        player.CheckPointStage = Math.Max(1, Math.Max(1, player.CheckPointStage) + delta);
        player.CheckPointRealStage = Math.Max(1, player.CheckPointRealStage) + delta;
        player.LastReachedCheckPointRealStageIndex = Math.Max(0, Math.Max(0, player.LastReachedCheckPointRealStageIndex) + delta);
    }

    static void Reevaluate(string what, string details = "")
    {
        // This reason survives only if there is no observer, because the call is then skipped and
        // its out value is never written.
        var (segment, reason) = (CampaignInputs.StoredSegment, "runtime_observer_not_found");
        var isApplied = Observer?.TryReevaluateFromDebug(segment, out reason) == true;
        AdsLog.Outcome(isApplied, $"{Tag} {what}", $"{details}segment={segment} | applied={isApplied} | reason={reason} | {CheckPanel}");
    }

    static void Skip(string what, string cause, string nextStep) =>
        AdsLog.Outcome(false, $"{Tag} {what} atlandi", $"neden={cause} | sonraki_adim={nextStep}");
}
