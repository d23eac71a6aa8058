/*
 * Joins device data with that of a reduced snapshot where neither side alone is enough: the card
 * album, the cosmetics and the heart timers. PreparePreferences calls the three merge methods with
 * stored JSON, which is null if the device has no such preference, and puts their results into the
 * projection. Nothing is stored here. Input that can't be merged without loss stops the restore by
 * an exception.
 */
using Newtonsoft.Json;
using Quenmarsh.Collection;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Merges records of which the snapshot has only a part.</summary>
public static partial class CloudScopeRestore
{
    const string SeasonOwner = "season-pass";

    /// <summary>The device's album, joined with that of the snapshot. The one of a later season replaces the other.</summary>
    public static string? MergeCollection(string? localJson, string? selectedJson)
    {
        if (localJson is null)
            return selectedJson;

        var local = CollectionSnapshotJson.Read<CollectionSaveData>(localJson);
        if (selectedJson is not null)
        {
            var selected = CollectionSnapshotJson.Read<CollectionSaveData>(selectedJson);
            // After the swap, local is the album of the later season, whichever side it came from,
            // and Join runs on that one. If neither is later, the device's album stays the base.
            if (selected.IsLaterThan(local))
                (local, selected) = (selected, local);

            local.Join(selected);
        }

        return CollectionSnapshotJson.Serialize(local);
    }

    /// <summary>The device's cosmetics, with those of a golden pass that the snapshot has.</summary>
    public static UserProfileUnlockSaveData MergeProfile(string? localJson, UserProfileUnlockSaveData selected)
    {
        if (localJson is null)
            return selected;

        var local = ReadProfile(localJson);
        var hasLists = local.unlockedIds.Count > 0 || local.unhiddenIds.Count > 0;
        // A profile holds its cosmetics either as id lists or as asset states. With both filled,
        // the loop below would update the lists only and leave the states contradicting them.
        Require(!hasLists || local.assetStates.Count == 0, "Local profile mixes incompatible save formats.");
        foreach (var asset in selected.assetStates.Where(static asset => !asset.isLocked && CloudSnapshotScope.GoldenPassAssets.Contains(asset.id)))
        {
            // Neither form takes anything away. An asset hidden in the snapshot but visible here
            // stays visible, and one hidden here becomes visible if the snapshot shows it. An
            // empty profile gets asset states.
            if (hasLists)
            {
                AddOnce(local.unlockedIds, asset.id);
                if (!asset.isHidden)
                    AddOnce(local.unhiddenIds, asset.id);
            }
            else if (local.assetStates.Find(state => state.id == asset.id) is { } state)
            {
                (state.isLocked, state.isHidden) = (false, state.isHidden && asset.isHidden);
            }
            else
            {
                local.assetStates.Add(new() { id = asset.id, isLocked = false, isHidden = asset.isHidden });
            }
        }

        return local;

        static void AddOnce(List<string> ids, string id)
        {
            if (!ids.Contains(id))
                ids.Add(id);
        }
    }

    /// <summary>The timers of the season pass come from the snapshot, all others from the device.</summary>
    public static string MergeHeartTimers(GameData root, string selectedJson, string? localJson, DateTimeOffset clock)
    {
        var state = HeartUtcState.Read(selectedJson);
        var local = localJson is null ? null : HeartUtcState.Read(localJson);
        state.FrozenTimers.RemoveAll(static timer => timer.OwnerId != SeasonOwner);
        foreach (var timer in HeartUtcState.RootTimers(root).Where(static timer => timer.OwnerId != SeasonOwner))
        {
            // A known UTC end is reused only if owner, delivery and local end all match. Otherwise
            // the end is worked out from the local ticks and the clock.
            timer.UtcEndTicks = local is not null && local.TryGetEnd(timer.OwnerId, timer.DeliveryId, timer.LocalEndTicks, out var end)
                ? end
                : HeartUtcState.Freeze(timer.LocalEndTicks, clock);
            state.FrozenTimers.Add(timer);
        }

        // Checked only now, as the list has to hold both the season's timers and the others.
        state.RequireRoot(root);
        return state.Serialize();
    }

    static UserProfileUnlockSaveData ReadProfile(string json)
    {
        const string Error = "Local profile cannot be preserved safely.";

        try
        {
            var local = Json.Read<UserProfileUnlockSaveData>(json);
            // The merge reads all three lists and the id of each state, so a null among them is
            // refused here.
            Require(local is { assetStates: not null, unlockedIds: not null, unhiddenIds: not null } && local.assetStates.TrueForAll(static state => state is not null), Error);
            return local;
        }
        catch (JsonException error)
        {
            throw new InvalidDataException(Error, error);
        }
    }
}
