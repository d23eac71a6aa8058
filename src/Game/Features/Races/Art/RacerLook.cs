using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>How a racer looks: the animal of the avatar, in a vehicle of its own colour.</summary>
/// <param name="Animal">An icon file.</param>
public readonly record struct RacerLook(string Animal, SKColor Color)
{
    const string UsualAnimal = "fox";

    /// <summary>The player, who is a fox until another avatar is chosen.</summary>
    public static RacerLook Mine(RaceKind race) =>
        new(AnimalOf(ProfileUserDataVariableService.Identity.avatarIndex, includeHidden: false), race.PlayerColor);

    public static RacerLook Of(RaceKind race, RaceParticipantUIData racer) =>
        new(AnimalOf(racer.avatarId, includeHidden: !racer.isPlayer), racer.isPlayer ? race.PlayerColor : RaceKind.RivalColor(racer.playerId - 1));

    static string AnimalOf(int avatar, bool includeHidden) =>
        (avatar >= 0 ? UserProfileAssetHolder.Current.avatarAssets.GetSpriteByIndex(avatar, includeHidden)?.avatar : null) ?? UsualAnimal;
}
