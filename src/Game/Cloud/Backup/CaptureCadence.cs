using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Counts the levels since the last capture, and remembers a wanted one until it has been made, also across a restart. Each account has
/// its own. The fields are written in this order.
/// </summary>
sealed class CaptureCadence
{
    const string KeyPrefix = "CloudSaveCompletedLevels_";

    public int CompletedLevels;

    /// <summary>The id of the wanted capture; null if none is wanted.</summary>
    public string? CaptureId;

    /// <summary>Why it is wanted: "Level", "IAP" or null.</summary>
    public string? Detail;

    /// <summary>Reads what is stored. A damaged record is replaced by one that wants a capture.</summary>
    /// <param name="levels">The levels between two captures.</param>
    public static CaptureCadence Load(string userId, int levels)
    {
        var key = KeyOf(userId);
        CaptureCadence cadence;
        try
        {
            cadence = !Preferences.Has(key) || Preferences.Keys[key] == PreferenceKind.Int
                ? new() { CompletedLevels = Preferences.GetInt(key) }
                : Json.Read<CaptureCadence>(Preferences.GetText(key)) ?? throw new InvalidDataException("Cloud cadence is unavailable.");
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            Log.Warning($"The count of the cloud backups is damaged, so one is made now: {error.Message}");
            cadence = new();
            cadence.Want(detail: null, completedLevels: 0, userId);
        }

        cadence.CompletedLevels = Math.Clamp(cadence.CompletedLevels, 0, levels - 1);
        return cadence;
    }

    public void Want(string? detail, int completedLevels, string userId)
    {
        (CompletedLevels, CaptureId, Detail) = (completedLevels, $"{Guid.NewGuid():N}", CloudBackup.MergeDetail(Detail, detail));
        Store(userId);
    }

    public void CountLevel(string userId)
    {
        CompletedLevels++;
        Store(userId);
    }

    /// <summary>Forgets the wanted capture, unless another one has been wanted since.</summary>
    public void Acknowledge(string? captureId, string userId)
    {
        if (captureId is null || captureId != CaptureId)
            return;

        (CaptureId, Detail) = (null, null);
        Store(userId);
    }

    static string KeyOf(string userId) => KeyPrefix + BackupJournal.Hash(userId);

    void Store(string userId)
    {
        Preferences.SetText(KeyOf(userId), Json.Write(this));
        if (!Preferences.Flush())
            Log.Warning("The count of the cloud backups will be written with the next save");
    }
}
