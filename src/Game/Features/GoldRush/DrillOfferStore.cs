using System.Runtime.Serialization;
using Newtonsoft.Json;
using Quenmarsh.SaveLoadManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gold rush's own save file. Older versions kept the record in the preferences.</summary>
static class DrillOfferStore
{
    public const string FileName = "DrillOfferData";
    public const string LegacyKey = "DrillOffer_SaveData_V1";

    public static readonly Action<DrillOfferSaveData> Validate = ValidateSaveData;

    public static DataManager? Files => SaveLoadController.Instance?.Facade;

    /// <summary>Reads the record without repairing or changing anything. Null if there is none, or it can't be read.</summary>
    public static DrillOfferSaveData? Peek() =>
        (Preferences.Has(LegacyKey) ? TryRead(ReadLegacy) : null)
        ?? (Files is { } files && files.FileExists(FileName) ? TryRead(() => files.Load(FileName, Validate)) : null);

    /// <summary>Throws if the old record is damaged.</summary>
    public static DrillOfferSaveData ReadLegacy()
    {
        var record = Json.Read<DrillOfferSaveData>(Preferences.GetText(LegacyKey))!;
        ValidateSaveData(record);
        return record;
    }

    public static DrillOfferSaveData Copy(DrillOfferSaveData record) => Json.Read<DrillOfferSaveData>(Json.Write(record))!;

    public static void ValidateSaveData(DrillOfferSaveData? record)
    {
        if (record is null)
            throw new InvalidDataException("Drill Offer save root is null.");

        if (record.PendingMilestoneClaim is { } claim)
            DrillMilestoneClaimPersistence.Validate(claim);
    }

    static DrillOfferSaveData? TryRead(Func<DrillOfferSaveData> read)
    {
        try
        {
            return read();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException or SerializationException or JsonException)
        {
            return null;
        }
    }
}
