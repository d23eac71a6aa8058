using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>How a racer looks: the animal of the avatar, in a vehicle of its own colour.</summary>
/// <param name="Animal">An icon file.</param>
public readonly record struct RacerLook(string Animal, SKColor Color)
{
    public static RacerLook Mine(RaceKind race) => new(ProfileUserDataVariableService.Animal, race.PlayerColor);

    public static RacerLook Of(RaceKind race, RaceParticipantUIData racer) =>
        new(UserProfileAssetHolder.Current.GetAnimal(racer.avatarId, !racer.isPlayer), racer.isPlayer ? race.PlayerColor : RaceKind.RivalColor(racer.playerId - 1));
}
