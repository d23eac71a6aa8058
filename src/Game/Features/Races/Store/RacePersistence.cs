using System.Text;
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>
/// The stored run of each race. A damaged one is repaired, or set aside and replaced by an idle run, so that the engine always starts
/// from a consistent state.
/// </summary>
public static class RacePersistence
{
    const string KeyPrefix = "RaceEngine_";
    const byte ScrambleByte = 0x5A;

    public static string KeyOf(string raceId) => KeyPrefix + raceId;

    public static void Save(RaceSaveData? save)
    {
        if (save is null)
            return;

        Write(save);
        Preferences.Flush();
    }

    /// <summary>For a run that was only loaded: what is lost if the program is killed right now, the next start finds out again.</summary>
    public static void SaveSoon(RaceSaveData save)
    {
        Write(save);
        Preferences.FlushSoon();
    }

    /// <summary>Returns false only if nothing is stored.</summary>
    /// <param name="config">What a run without a copy of its own is checked against.</param>
    public static bool TryLoadValidated(string raceId, RaceConfiguration config, [NotNullWhen(true)] out RaceSaveData? save)
    {
        save = null;
        if (string.IsNullOrEmpty(raceId) || !Preferences.Has(KeyOf(raceId)))
            return false;

        var text = Preferences.GetText(KeyOf(raceId));
        var fault = TryRead(text, out save) ?? RaceSaveRepair.FindFault(save!, raceId, config);
        if (fault is null && save is not null)
        {
            CustomLogger.Log(
                $"[RaceEngine][SAVE] Loaded race '{raceId}' (Schema: v{save.schemaVersion}) | State: {save.state}"
                + $" | Stage: {save.currentStageIndex}",
                Color.Cyan);
            return true;
        }

        Preferences.SetText($"{KeyOf(raceId)}_Damaged", text);
        CustomLogger.Log($"[RacePersistence] Save fallback for '{raceId}'. Reason: {fault}", Color.Yellow);
        save = CreateSafeDefaultSave(raceId);
        return true;
    }

    /// <summary>A new idle run.</summary>
    public static RaceSaveData CreateSafeDefaultSave(string raceId) =>
        new() { raceID = raceId, runId = RaceSaveData.CreateRunId(), lastSessionTimeUtcTicks = Time.UtcNow.Ticks };

    public static void Delete(string raceId)
    {
        if (!Preferences.Has(KeyOf(raceId)))
            return;

        Preferences.Delete(KeyOf(raceId));
        Preferences.Flush();
        CustomLogger.Log($"[RaceEngine][SAVE] Deleted save for '{raceId}'", Color.Cyan);
    }

    /// <summary>Its own inverse.</summary>
    public static byte[] Scramble(byte[] bytes) => Array.ConvertAll(bytes, static value => (byte)(value ^ ScrambleByte));

    static void Write(RaceSaveData save)
    {
        save.schemaVersion = RaceSaveData.CurrentSchemaVersion;
        Preferences.SetText(KeyOf(save.raceID!), Convert.ToBase64String(Scramble(Encoding.UTF8.GetBytes(Json.Write(save)))));
        CustomLogger.Log(
            $"[RaceEngine][SAVE] Saved race '{save.raceID}' (Obfuscated) | State: {save.state} | Stage: {save.currentStageIndex}"
            + $" | v{save.schemaVersion}",
            Color.Cyan);
    }

    /// <summary>Also reads plain JSON.</summary>
    /// <returns>The fault, or null.</returns>
    static string? TryRead(string text, out RaceSaveData? save)
    {
        save = null;
        if (text == "")
            return "EMPTY_SAVE_RECORD";

        try
        {
            var json = text.StartsWith('{') ? text : Encoding.UTF8.GetString(Scramble(Convert.FromBase64String(text)));
            save = Json.Read<RaceSaveData>(json);
            return save is null ? "CORRUPT_NULL_DESERIALIZATION" : null;
        }
        catch (FormatException error)
        {
            CustomLogger.Log($"[RacePersistence] Deobfuscation failed: {error.Message}", Color.Red);
            return "DEOBFUSCATION_FAILED";
        }
        catch (JsonException error)
        {
            return $"JSON_DESERIALIZE_EXCEPTION: {error.Message}";
        }
    }
}
