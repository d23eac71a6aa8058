using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>The optional table of progress curves that replace the built-in ones.</summary>
public sealed class RaceBotSimulationSettingsAsset
{
    public List<RaceBotArchetypeSettingsSO> botArchetypes = [];

    /// <summary>Null if there is no such table, or a broken one.</summary>
    public static RaceBotSimulationSettingsAsset? Read(DataFolder data) =>
        data.ReadOptional<RaceBotSimulationSettingsAsset>("races/rival-curves", static table => table.FindErrors());

    public RaceBotArchetypeSettingsSO? GetSettings(BotArchetype archetype) => botArchetypes.Find(settings => settings.archetype == archetype);

    IEnumerable<string> FindErrors() => botArchetypes.Index()
        .Where(static entry => !entry.Item.IsValid())
        .Select(static entry => $"botArchetypes[{entry.Index}].progressionCurve needs rows of [time, value] or [time, value, slope before, slope after], with rising times from 0 to 1");
}

/// <summary>The curve of one archetype.</summary>
public sealed class RaceBotArchetypeSettingsSO
{
    public BotArchetype archetype;

    /// <summary>The keys: time and value, and the slopes before and after it, which are 0 if left out.</summary>
    public List<float[]> progressionCurve = [[0, 0, 1, 1], [1, 1, 1, 1]];

    public RaceCurve Curve => field ??=
        new([.. progressionCurve.Select(static key => key.Length == 2 ? new CurveKey(key[0], key[1]) : new CurveKey(key[0], key[1], key[2], key[3]))]);

    public bool IsValid() =>
        Enum.IsDefined(archetype) && progressionCurve.Count > 0
        && progressionCurve.TrueForAll(static key => key is { Length: 2 or 4 } && key[0] is >= 0 and <= 1 && Array.TrueForAll(key, float.IsFinite))
        && progressionCurve.Zip(progressionCurve.Skip(1)).All(static pair => pair.First[0] < pair.Second[0]);
}
