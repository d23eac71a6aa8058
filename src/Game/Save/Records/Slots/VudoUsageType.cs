namespace Quenmarsh.Vellacor.Endless;

/// <summary>The kind of a coin on the board.</summary>
public enum VudoUsageType : byte
{
    InGameVudo,
    TransparentForAdsVudo,
    HiddenVudo,
    None,
    Rainbow,
    BombedVudo,
    LockedVudo,
    KeyVudo,
    IcedVudo,
    StickedVudo,
    ShutteredVudo,
}
