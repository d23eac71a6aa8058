using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The strip of one rank on the track. Its racer changes when somebody overtakes.</summary>
/// <param name="rank">Counts from 1.</param>
/// <param name="area">On the page.</param>
public sealed class RaceLane(int rank, SKRect area)
{
    readonly List<(Picture Star, float Progress)> stars = [];
    string? shownRacer;

    public int Rank => rank;

    public SKRect Area => area;

    /// <summary>The lane itself, for a rival or for the player.</summary>
    public required Picture Ground { get; init; }

    public required Func<bool, Art> GroundOf { get; init; }

    /// <summary>The plate with the name.</summary>
    public required Picture Plate { get; init; }

    public required Func<bool, Art> PlateOf { get; init; }

    public required UserIdentifyViewer Name { get; init; }

    /// <summary>The racer's avatar, with the rank at its corner.</summary>
    public required RacerPortrait Portrait { get; init; }

    /// <summary>The racer's vehicle, which may still be on its way here from another lane.</summary>
    public RaceCard? Vehicle { get; set; }

    /// <summary>Adds a star for a level that is still to be won.</summary>
    public void AddStar(Picture star, float progress) => stars.Add((star, progress));

    public void Show(RaceParticipantUIData racer, bool animate)
    {
        (Ground.Art, Plate.Art) = (GroundOf(racer.isPlayer), PlateOf(racer.isPlayer));
        Name.Show(racer.name, racer.Identity, includeHidden: !racer.isPlayer);
        Portrait.Show(racer);
        if (animate && shownRacer != racer.participantId)
        {
            Plate.Beat(1.08f);
            Portrait.Beat(1.08f);
        }

        shownRacer = racer.participantId;
    }

    /// <summary>Hides the stars that the racer has passed.</summary>
    public void ShowStarsAhead(float progress)
    {
        foreach (var (star, place) in stars)
        {
            if (star.Object.ActiveSelf != place > progress + 0.001f)
                star.Object.SetActive(!star.Object.ActiveSelf);
        }
    }
}
