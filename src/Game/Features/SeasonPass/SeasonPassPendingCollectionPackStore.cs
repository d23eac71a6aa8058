using Newtonsoft.Json;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.SeasonPass;

/// <summary>Card packs that an older version owed the player. Nothing adds to them any more; they are kept for a later reconciliation.</summary>
public static class SeasonPassPendingCollectionPackStore
{
    public const string Key = "SeasonPass_PendingCollectionPacks";

    /// <summary>A damaged text stays as it is, and reads as no packs.</summary>
    public static List<ItemName> Load()
    {
        if (Preferences.GetText(Key) is not { Length: > 0 } text)
            return [];

        try
        {
            return Json.Read<SeasonLegacyPacks>(text)?.Packs?.FindAll(CollectionPackRewardHelper.IsPack) ?? [];
        }
        catch (JsonException error)
        {
            CustomLogger.Log($"Season Pass pending collection packs could not be loaded: {error.Message}", CustomLogger.Color.Red);
            return [];
        }
    }

    /// <summary>Returns false if the disk refuses; the packs then go out with the next flush.</summary>
    public static bool Save(List<ItemName> packs)
    {
        if (packs.Count == 0)
            Preferences.Delete(Key);
        else
            Preferences.SetText(Key, Json.Write(new SeasonLegacyPacks { Packs = packs }));

        return Preferences.Flush();
    }
}
