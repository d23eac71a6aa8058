/*
 * Turns the race's racers into rows for the shared standings list. All numbers them from 1 in the
 * order they come, and WithCups works on copies of those rows: it raises the player's score alone,
 * sorts again and renumbers, so the race itself doesn't change. Equal scores go by name, in
 * descending ordinal order.
 */
using Quenmarsh.MergeCombo;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The standings of the race, for the shared list.</summary>
static class ComboStandings
{
    const float CupLength = 92;

    public static StandingsStyle Style => new(static length => new ComboCupArt(length), MergeComboSettingsProvider.RewardsOf, StandingsStyle.MetalMedals)
    {
        HasTokenDisc = false, TokenLength = CupLength,
    };

    /// <summary>
    /// The rank is only the position in Racers, as nothing is sorted here.
    /// </summary>
    public static List<Standing> All => [.. MergeComboRaceController.Instance!.Racers.Select(static (racer, index) => Create(racer, index + 1))];

    /// <summary>As if the player had already won the cups that the points of this level fill.</summary>
    public static List<Standing> WithCups(int cups) =>
    [
        .. All.Select(racer => racer.IsPlayer ? racer with { Score = racer.Score + cups } : racer)
            .OrderByDescending(static racer => racer.Score).ThenByDescending(static racer => racer.Name, StringComparer.Ordinal)
            .Select(static (racer, index) => racer with { Rank = index + 1 }),
    ];

    static Standing Create(MergeComboRacerData racer, int place) => racer.IsPlayer
        ? new(place, GlobalVariables.GameData.GetUsername(), ProfileUserDataVariableService.Identity, racer.RacerPoint, IsPlayer: true)
        : new(place, racer.RacerName, new(racer.avatarID, racer.frameID, racer.badgeID, racer.nameStyleID), racer.RacerPoint, IsPlayer: false);
}
