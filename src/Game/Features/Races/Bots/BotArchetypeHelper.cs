/*
 * Maps a bot's archetype to the curve of its progress over a stage. GetCurve prefers the curve
 * from the settings, then the built-in one, and falls back to a straight line, so an archetype
 * without an entry is no error. EvaluateProgress passes no settings and thus reads built-in
 * curves.
 */
using System.Collections.Frozen;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>The progress curve of each archetype. Most run evenly.</summary>
public static class BotArchetypeHelper
{
    /// <summary>
    /// Keys of two numbers have slope 0, so the bot eases in and out of them: SlowStarter is at
    /// 0.075 at time 0.25, halfway to its 0.15 at 0.5.
    /// </summary>
    static readonly FrozenDictionary<BotArchetype, RaceCurve> curves = new Dictionary<BotArchetype, RaceCurve>
    {
        [BotArchetype.LeaderThreat] = new((0, 0, 0, 0.3f), (0.7f, 0.4f), (1, 1)),
        [BotArchetype.StrongThreat] = new((0, 0, 0, 1.2f), (1, 1)),
        [BotArchetype.SlowStarter] = new((0, 0), (0.5f, 0.15f), (1, 1)),
        [BotArchetype.EarlySprinter] = new((0, 0), (0.3f, 0.7f), (1, 1)),
        [BotArchetype.ComebackRival] = new((0, 0, 0, 0.5f), (0.5f, 0.25f, 0.5f, 0.9f), (1, 0.7f, 0.9f, 0)),
        [BotArchetype.ChaoticRival] = new((0, 0), (0.2f, 0.3f), (0.5f, 0.3f), (0.6f, 0.7f), (0.8f, 0.7f), (1, 1)),
        [BotArchetype.SprintingStaller] = new((0, 0, 0, 2), (0.2f, 0.4f), (0.7f, 0.4f, 0, 2), (1, 1, 2, 0)),
        [BotArchetype.EarlyBurnout] = new((0, 0, 0, 2.3f), (0.15f, 0.35f), (1, 0.35f)),
        [BotArchetype.StuntedStart] = new((0, 0), (0.3f, 0, 0, 1.5f), (0.7f, 0.45f), (1, 0.45f)),
    }.ToFrozenDictionary();

    /// <param name="settings">Its curve replaces the built-in one.</param>
    public static RaceCurve GetCurve(BotArchetype archetype, RaceBotSimulationSettingsAsset? settings = null) =>
        settings?.GetSettings(archetype)?.Curve ?? curves.GetValueOrDefault(archetype, RaceCurve.Line);

    /// <param name="time">From 0 to 1.</param>
    public static float EvaluateProgress(BotArchetype archetype, float time) => GetCurve(archetype).At(time);
}
