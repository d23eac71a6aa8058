/*
 * Holds, for each archetype, the numbers by which a bot's streak breaks: how likely, how often,
 * when, from what height and how far it climbs afterwards. GetProfile looks them up and does no
 * drawing of chances itself.
 */
using System.Collections.Frozen;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>How a bot loses its streak. Moments are shares of the stage's time, heights shares of the streak that the bot aims at.</summary>
/// <param name="MaxFails">0 to 2.</param>
/// <param name="DwellSeconds">How long the bot stays at 0 after each failure.</param>
/// <param name="PostFailRatio">The height reached after the last failure.</param>
public readonly record struct BotStreakProfile(
    float FailChance, int MaxFails, float FailWindowMin, float FailWindowMax, float PreFailPeakMinRatio, float PreFailPeakMaxRatio,
    float DwellSeconds, float PostFailRatio, float Fail2WindowMin = 0, float Fail2WindowMax = 0);

public static class SpaceRaceStreakProfiles
{
    static readonly BotStreakProfile fallback = new(0.5f, 1, 0.3f, 0.5f, 0.35f, 0.5f, 15, 1);

    /// <summary>
    /// Values follow the order of the record's parameters. In a stage of 600 seconds, WeakRival
    /// first fails between 120 and 210 seconds and again between 330 and 420, then climbs to half
    /// its goal. A second window is given just where MaxFails is 2, and it starts after the first
    /// one ends. StrongThreat has a chance of 0 and keeps its streak.
    /// </summary>
    static readonly FrozenDictionary<BotArchetype, BotStreakProfile> profiles = new Dictionary<BotArchetype, BotStreakProfile>
    {
        [BotArchetype.SteadyRival] = new(0.5f, 1, 0.3f, 0.48f, 0.35f, 0.5f, 15, 1),
        [BotArchetype.LeaderThreat] = new(0.8f, 1, 0.35f, 0.52f, 0.4f, 0.6f, 20, 1),
        [BotArchetype.StrongThreat] = new(0, 0, 0, 0, 0, 0, 0, 1),
        [BotArchetype.SlowStarter] = new(1, 1, 0.2f, 0.35f, 0.2f, 0.3f, 20, 1),
        [BotArchetype.EarlySprinter] = new(1, 1, 0.65f, 0.78f, 0.75f, 0.9f, 20, 0.35f),
        [BotArchetype.WeakRival] = new(1, 2, 0.2f, 0.35f, 0.25f, 0.4f, 20, 0.5f, 0.55f, 0.7f),
        [BotArchetype.ComebackRival] = new(1, 1, 0.15f, 0.28f, 0.2f, 0.35f, 25, 1),
        [BotArchetype.ChaoticRival] = new(1, 1, 0.25f, 0.65f, 0.3f, 0.7f, 15, 0.85f),
        [BotArchetype.StalkerRival] = new(0.6f, 1, 0.3f, 0.5f, 0.35f, 0.5f, 15, 0.85f),
        [BotArchetype.SprintingStaller] = new(1, 1, 0.35f, 0.5f, 0.4f, 0.55f, 30, 0.7f),
        [BotArchetype.RubberbandRacer] = new(0.75f, 1, 0.35f, 0.55f, 0.4f, 0.6f, 15, 0.9f),
        [BotArchetype.BurstRacer] = new(0.7f, 1, 0.4f, 0.6f, 0.45f, 0.65f, 15, 0.9f),
        [BotArchetype.PanicRival] = new(0.85f, 1, 0.45f, 0.65f, 0.5f, 0.7f, 20, 0.8f),
        [BotArchetype.EarlyBurnout] = new(1, 1, 0.2f, 0.35f, 0.3f, 0.45f, 40, 0.25f),
        [BotArchetype.StuntedStart] = new(1, 1, 0.25f, 0.4f, 0.2f, 0.35f, 25, 0.45f),
        [BotArchetype.SluggishFalter] = new(1, 2, 0.25f, 0.4f, 0.25f, 0.4f, 25, 0.4f, 0.6f, 0.75f),
    }.ToFrozenDictionary();

    /// <summary>
    /// Without the fallback, an archetype missing from the table would get a profile of zeros,
    /// whose PostFailRatio of 0 means no height at all.
    /// </summary>
    public static BotStreakProfile GetProfile(BotArchetype archetype) => profiles.GetValueOrDefault(archetype, fallback);
}
