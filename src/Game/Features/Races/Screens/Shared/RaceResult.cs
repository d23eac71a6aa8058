using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>What a race's result page shows.</summary>
/// <param name="IsFestive">The player won something or goes on: golden letters and fireworks.</param>
/// <param name="Rewards">Empty for none.</param>
public sealed record RaceResult(
    Phrase Title, Phrase Sentence, Phrase ButtonText, bool IsFestive, IReadOnlyList<RaceParticipantUIData> Racers, IReadOnlyList<ItemReward> Rewards)
{
    /// <summary>The stage that comes next, from 1 on; 0 for none.</summary>
    public int NextStage { get; init; }

    /// <summary>Also shows the racers behind the first three.</summary>
    public bool ListsEverybody { get; init; }
}
