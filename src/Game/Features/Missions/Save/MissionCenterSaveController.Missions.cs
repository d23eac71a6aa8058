/*
 * Picks the missions for a joined event and repairs the stored ones later. PrepareMissionCenter
 * takes the setup's rotation, fills it up if it is too short and starts a new record;
 * EnsureMissionConfiguration checks the record of the event already joined. Both rely on
 * GetValidMissionConfigs to drop unusable entries and on CompleteMissionConfigs to find
 * replacements. The joined count ties them together, because it selects the rotation. The record
 * holds the missions as configs and as a list of type names, which have to match.
 */
using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the missions of an event when the player joins it. They stay the same until its end, unless one can't be shown any more.</summary>
partial class MissionCenterSaveController
{
    const int MissionCount = MissionSetDatabase.MissionCount;

    /// <summary>Joins an event with the next rotation of its kind. Returns false if the setup has no usable missions.</summary>
    public bool PrepareMissionCenter(MissionSetDatabase database, DateTime start)
    {
        // The count from before this event selects the rotation: after two joined events it is 2,
        // and 3 is stored below. A negative stored number is treated as 0.
        var joined = Math.Max(0, Preferences.GetInt(JoinedCountKey(database.Variant)));
        var rotation = database.GetRotationIndex(joined);
        var missions = GetSetupMissionConfigs(database, rotation);
        // Completion gives a full list or null, so after this the list is empty or long enough for
        // the GetRange below.
        if (missions.Count < MissionCount)
            missions = CompleteMissionConfigs(missions, database, rotation) ?? [];

        if (missions.Count == 0)
        {
            CustomLogger.Log("Mission event start skipped: setup has no valid missions.", CustomLogger.Color.Yellow);
            return false;
        }

        // Raised after the missions are found, so a failed start doesn't use up a rotation.
        Preferences.SetInt(JoinedCountKey(database.Variant), joined + 1);
        PrepareMissionCenterData(database, start, joined + 1, missions.GetRange(0, MissionCount));
        return true;
    }

    /// <summary>Repairs the joined event's missions if necessary. Returns false if there are no usable ones.</summary>
    /// <param name="completeMissingMissions">Also fills up a list that is too short.</param>
    public bool EnsureMissionConfiguration(MissionSetDatabase database, bool completeMissingMissions)
    {
        var data = SavedData;
        if (database.Variant != data.eventVersion)
            return false;

        // The record's count includes the joined event, so 3 gives 2. A record without a join
        // gives 0 instead of -1.
        var rotation = Math.Max(0, data.joinedMissionCount - 1);
        // When completing, the broken entries are passed on as they are, because
        // CompleteMissionConfigs repairs them in their places. Otherwise, entries with too few
        // targets get new ones here, before the check would drop them.
        var stored = completeMissingMissions ? data.activeMissionConfigs : data.activeMissionConfigs.ConvertAll(mission => WithTargets(mission, database, rotation));
        var missions = GetValidMissionConfigs(stored, database);
        if (completeMissingMissions && missions.Count < MissionCount)
        {
            // Failing here leaves the stored record untouched, so a later call can try again.
            if (CompleteMissionConfigs(stored, database, rotation) is not { } completed)
                return false;

            missions = completed;
        }

        // With no usable entry left, the whole list comes from the setup's rotation.
        if (missions.Count == 0)
            missions = GetSetupMissionConfigs(database, rotation);

        if (missions.Count == 0)
            return false;

        var names = missions.ConvertAll(static mission => mission.missionType!);
        // Compares both lists, so that a record which is already right causes no write.
        if (!missions.SequenceEqual(data.activeMissionConfigs) || !names.SequenceEqual(data.activeMissionTypes))
        {
            (data.activeMissionConfigs, data.activeMissionTypes) = (missions, names);
            SaveData();
        }

        return true;
    }

    /// <summary>
    /// Ignores case. A missing config or a name that can't be parsed gives the enum's default
    /// value.
    /// </summary>
    static MissionType TypeOf(MissionConfig? mission) => Enum.TryParse<MissionType>(mission?.missionType, ignoreCase: true, out var type) ? type : default;

    static List<MissionConfig> GetSetupMissionConfigs(MissionSetDatabase database, int rotation) =>
        GetRotationMissionConfigs(database, database.Rotations, rotation);

    /// <summary>
    /// The index wraps around: rotation 5 of 3 takes the one at index 2. It must not be negative,
    /// because the remainder would be negative too. Without rotations the result is empty.
    /// </summary>
    static List<MissionConfig> GetRotationMissionConfigs(MissionSetDatabase database, List<MissionRotation>? rotations, int rotation) =>
        rotations is { Count: > 0 } ? GetValidMissionConfigs(ResolveRotationMissions(rotations[rotation % rotations.Count]), database) : [];

    /// <summary>The first alternative whose conditions hold today, else the rotation's own missions.</summary>
    static IEnumerable<MissionConfig> ResolveRotationMissions(MissionRotation? rotation)
    {
        // An alternative without missions is passed over before its conditions are evaluated, so
        // it can't empty the rotation.
        var replacement = rotation?.overrides?.Find(static option =>
            option is { overrideMissions.Count: > 0 } && MissionOverrideEvaluator.EvaluateConditions(option.overrideConditions));
        // Null entries are dropped and the targets are copied, so that changing a config doesn't
        // change the setup. Missing targets become an empty list.
        return (replacement?.overrideMissions ?? rotation?.missions ?? []).OfType<RotationMissionEntry>()
            .Select(static mission => new MissionConfig { missionType = mission.missionType, targetPoints = [.. mission.targetPoints ?? []] });
    }

    /// <summary>Those with a known type that isn't there yet, and a target for each stage.</summary>
    static List<MissionConfig> GetValidMissionConfigs(IEnumerable<MissionConfig> missions, MissionSetDatabase database)
    {
        List<MissionConfig> valid = [];
        foreach (var mission in missions)
        {
            // Enum.TryParse also accepts numbers, so a name like "9999" would parse without being
            // a member; IsDefined rejects it. Of two entries with the same type, the first stays.
            if (TypeOf(mission) is var type && type != MissionType.Undefined && Enum.IsDefined(type) && HasTargets(mission, database)
                && !valid.Exists(known => TypeOf(known) == type))
                valid.Add(mission);
            else
                CustomLogger.Log($"Mission configuration skipped invalid mission: {mission?.missionType}", CustomLogger.Color.Yellow);
        }

        return valid;
    }

    /// <summary>
    /// A missing list fails, as a comparison with null is false. More targets than stages are
    /// accepted; PrepareMissionCenterData cuts off the surplus.
    /// </summary>
    static bool HasTargets(MissionConfig mission, MissionSetDatabase database) =>
        mission.targetPoints?.Count >= database.StageCount && mission.targetPoints.TrueForAll(static target => target >= 1);

    /// <summary>A known mission whose stored targets are too few gets those of the setup, or the built-in ones.</summary>
    static MissionConfig WithTargets(MissionConfig mission, MissionSetDatabase database, int rotation) =>
        TypeOf(mission) is not MissionType.Undefined and var type && !(mission.targetPoints?.Count >= database.StageCount)
            ? GetSetupMissionConfigs(database, rotation).Find(other => TypeOf(other) == type)
                ?? new() { missionType = mission.missionType, targetPoints = database.BuiltInSetup.GetDefaultTargetPointsForType(mission.missionType!) ?? [] }
            : mission;

    /// <summary>
    /// Fills a list up to the full number of missions. Usable entries keep their places; the others are replaced by missions that can be
    /// done today. Null if there aren't enough.
    /// </summary>
    static List<MissionConfig>? CompleteMissionConfigs(List<MissionConfig> earlier, MissionSetDatabase database, int rotation)
    {
        var valid = GetValidMissionConfigs(earlier, database);
        var setup = GetSetupMissionConfigs(database, rotation);
        // A full valid list is returned as it is. With nothing stored, a full setup is taken
        // without asking whether its missions are active today.
        if (valid.Count >= MissionCount || (earlier.Count == 0 && setup.Count >= MissionCount))
            return valid.Count >= MissionCount ? valid : setup;

        var builtIn = database.BuiltInSetup;
        var backups = MissionSafetyFilter.BackupMissionTypes
            .Select(name => new MissionConfig { missionType = name, targetPoints = builtIn.GetDefaultTargetPointsForType(name) ?? [] });
        // The order is the priority: the setup, then the built-in rotation, then the backup types.
        // DistinctBy keeps the first of a type, so the setup's targets win over the built-in ones.
        var candidates = setup
            .Concat(GetRotationMissionConfigs(database, builtIn.Rotations, rotation))
            .Concat(GetValidMissionConfigs(backups, database))
            .Where(static mission => MissionOverrideEvaluator.IsMissionTypeActive(TypeOf(mission)))
            .DistinctBy(TypeOf)
            .ToList();

        var used = valid.Select(TypeOf).ToHashSet();
        // Has the same indexes as the earlier list, with null where an entry has to be replaced.
        var slots = earlier.ConvertAll(mission => valid.Contains(mission) ? mission : null);
        for (var i = 0; i < slots.Count && used.Count < MissionCount; i++)
        {
            // An entry with a known type but bad targets gets a candidate of that type, which
            // keeps its place. The type is marked as used last, once a candidate is found; a type
            // already used leaves the place empty for a filler.
            if (slots[i] is null && candidates.Find(candidate => TypeOf(candidate) == TypeOf(earlier[i])) is { } repaired && used.Add(TypeOf(repaired)))
                slots[i] = repaired;
        }

        // The loop above stops at the full number, so the amount to take can't be negative.
        var fillers = new Queue<MissionConfig>(candidates.Where(candidate => !used.Contains(TypeOf(candidate))).Take(MissionCount - used.Count));
        if (used.Count + fillers.Count < MissionCount)
        {
            CustomLogger.Log("Mission configuration recovery deferred: not enough valid unique missions.", CustomLogger.Color.Yellow);
            return null;
        }

        // Suppose A, a broken B and a second A are stored. The first A stays, B is repaired if B
        // is a candidate, and the first filler takes the third place. Places for which no filler
        // is left stay null and are dropped below.
        var filled = slots.ConvertAll(slot => slot ?? (fillers.TryDequeue(out var filler) ? filler : null));
        // The places are filled before this line runs, so the queue now holds just the fillers
        // that go at the end.
        return [.. filled.OfType<MissionConfig>(), .. fillers];
    }

    /// <summary>Starts a fresh record. Only the rewards whose gold was counted survive an event.</summary>
    void PrepareMissionCenterData(MissionSetDatabase database, DateTime start, int joinedCount, List<MissionConfig> missions)
    {
        // Has to come before the record is replaced and the streak deleted, because it saves both
        // for a possible return to the earlier event.
        KeepEvent();
        // Without an active cycle the end is stored as empty text, and Run then works it out from
        // the start and the usual duration.
        var end = LiveOpsCalendarBasicRegistry.TryGetActiveCycleBounds(LiveOpKey.MissionCenter, out _, out var cycleEnd) ? Dates.Write(cycleEnd, TimePattern) : "";
        // The name and config lists are made from the same missions, so they match from the start.
        // Targets are cut to the number of stages: seven targets for five stages keep the first
        // five.
        stored.Value = new MissionStorageData
        {
            eventVersion = database.Variant,
            lifecycleState = MissionEventLifecycleState.Active,
            lastJoinedEventStartTime = Dates.Write(start, TimePattern),
            lastJoinedEventEndTime = end,
            firstUserParticipationDate = Dates.Write(CloudEventClock.Today, DayPattern),
            joinedMissionCount = joinedCount,
            activeMissionTypes = missions.ConvertAll(static mission => mission.missionType!),
            activeMissionConfigs = missions.ConvertAll(mission => new MissionConfig
            {
                missionType = mission.missionType, targetPoints = mission.targetPoints.GetRange(0, database.StageCount),
            }),
            raceGoldEarnDeliveryIds = SavedData.raceGoldEarnDeliveryIds,
            isOptimizedSession = true,
        };
        // Otherwise CountWin would add a streak or combo points from before this event to its
        // missions.
        Preferences.Delete(LevelInARowStreakKey);
        Preferences.Delete(ComboPointsKey);
        SaveData();
        CloudBackupRuntime.RequestLiveOpsBackup();
    }
}
