/*
 * Holds the module's key-value data and the figures that rank two copies, and stores both as one
 * JSON text under a single preferences key. Saving and clearing change the entry first and flush
 * afterwards; a failed flush is only logged, so the caller isn't told.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>All data of the module, as the preferences hold it.</summary>
public sealed class SaveDataContainer
{
    public const string LOCAL_STORAGE_KEY = "DEZ_LocalSaveData";

    public MergeConflictData mergeConflictData = new();
    public Dictionary<string, JToken?> userData = [];

    public static bool HasLocalData => Preferences.Has(LOCAL_STORAGE_KEY);

    /// <summary>Null if nothing is stored, or if it can't be read.</summary>
    public static SaveDataContainer? LoadFromPreferences()
    {
        try
        {
            if (Json.Read<SaveDataContainer>(Preferences.GetText(LOCAL_STORAGE_KEY)) is not { } stored)
                return null;

            // The text may say null.
            stored.mergeConflictData ??= new();
            // A stored null overwrites the field's initial value, and the next access to a key
            // would throw.
            stored.userData ??= [];
            return stored;
        }
        catch (JsonException error)
        {
            StorageLog.Warn($"Corrupt local data discarded, starting fresh: {error.Message}");
            // On null, LocalStorage.Load also forgets the merged user, so the cloud copy wins the
            // next merge.
            return null;
        }
    }

    public static void ClearPreferences()
    {
        Preferences.Delete(LOCAL_STORAGE_KEY);
        Flush();
    }

    public void SaveToPreferences()
    {
        Preferences.SetText(LOCAL_STORAGE_KEY, Json.Write(this));
        Flush();
    }

    static void Flush()
    {
        if (!Preferences.Flush())
            StorageLog.Fail("The preferences could not be written; the next save tries again.");
    }
}
