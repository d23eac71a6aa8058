using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>A coin as the player sees it.</summary>
/// <param name="Group">Tells special groups of one value apart; 0 for ordinary coins.</param>
/// <param name="IsFixed">Under glass, behind a closed shutter, or of unknown value: it can't be moved or built on.</param>
/// <param name="StaysTogether">Its group only moves as a whole.</param>
readonly record struct SeenCoin(int Value, int Group, bool IsFixed, bool StaysTogether)
{
    const int Rainbow = -1;
    const int Unknown = -2;

    public static SeenCoin Of(VudoBase coin)
    {
        var kind = coin.vudoUsageType;
        return new SeenCoin(
            kind switch { VudoUsageType.Rainbow => Rainbow, VudoUsageType.HiddenVudo => Unknown, _ => coin.vudoIndex },
            kind == VudoUsageType.InGameVudo ? 0 : HashCode.Combine(kind, coin.guiid),
            kind is VudoUsageType.HiddenVudo or VudoUsageType.LockedVudo or VudoUsageType.KeyVudo
                || !InGameElementBehaviorLookup.IsVudoInteractionAllowed(coin),
            kind is VudoUsageType.IcedVudo or VudoUsageType.StickedVudo or VudoUsageType.BombedVudo);
    }

    public bool Matches(SeenCoin other) => Value == other.Value || Value == Rainbow || other.Value == Rainbow;

    /// <param name="color">The value that a coloured slot asks for; null for other slots.</param>
    public bool MayEnter(int? color) => color is null || Value == color || Value == Rainbow;
}
