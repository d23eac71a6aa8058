/*
 * Describes the counters as a table, so that GameDataValidation can check ranges and
 * CompatibilityProof can compare values in a loop. Each Of reads the player anew, which lets the
 * same entry serve before and after a change.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>One of the six progress counters, with its initial value, which is also its minimum.</summary>
sealed record CheckpointValue(string Name, int Fresh, Func<PlayerData, int> Of)
{
    public static readonly CheckpointValue[] All =
    [
        new(nameof(PlayerData.CheckPointStage), 1, player => player.CheckPointStage),
        new(nameof(PlayerData.CheckPointRealStage), 1, player => player.CheckPointRealStage),
        new(nameof(PlayerData.LastReachedCheckPointRealStageIndex), 0, player => player.LastReachedCheckPointRealStageIndex),
        new(nameof(PlayerData.TableStartCheckPointStage), 1, player => player.TableStartCheckPointStage),
        new(nameof(PlayerData.TableStartRealCheckPointStage), 1, player => player.TableStartRealCheckPointStage),
        new(nameof(PlayerData.TableStartLastReachedCheckPointRealStageIndex), 0, player => player.TableStartLastReachedCheckPointRealStageIndex),
    ];

    /// <summary>
    /// Appears in error messages, for example "GameData.Player.CheckPointStage"; Name alone is what
    /// CompatibilityProof looks up among the previous field names.
    /// </summary>
    public string Path => $"GameData.Player.{Name}";
}
