using Races.RaceEngineModule.Scripts.Core;

namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>One racer of the current stage.</summary>
public sealed class ParticipantData(string id, bool isPlayer)
{
    public const string PlayerId = "player";
    public const string BotPrefix = "bot_";

    /// <summary><see cref="PlayerId"/>, or <see cref="BotPrefix"/> and a number.</summary>
    public string id = id;

    public float score;
    public bool isPlayer = isPlayer;

    /// <summary>Counts from 1; 0 before the first ranking.</summary>
    public int rank;

    /// <summary>The racer's <see cref="RacerProfile"/>.</summary>
    public string? customProfileDataJson;

    public BotOfflineRecoveryState? botOfflineRecovery;

    public ParticipantData() : this("", false) { }

    /// <summary>Not saved.</summary>
    public RacerProfile? Profile { get; set; }

    public string DisplayName => Profile?.displayName ?? id;

    public static string BotId(int number) => $"{BotPrefix}{number}";
}

public sealed class RacerProfile
{
    public string? displayName;
}
