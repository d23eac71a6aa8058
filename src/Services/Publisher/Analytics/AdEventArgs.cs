/*
 * Carries the details of an ad event; SendAd replaces a null network or placement with the
 * constants here and sends the enum values by name.
 */
namespace VrelStudios;

/// <summary>Identifies an ad in an event.</summary>
public class AdEventArgs
{
    public const string UnknownNetwork = "unknown";
    public const string NoPlacement = "no_placement";

    public string? Network = UnknownNetwork;
    public int? Level;
    public string? Placement = NoPlacement;
}

public sealed class AdFailEventArgs : AdEventArgs
{
    public AdErrorType Reason;
}

public enum AdType { RV = 2, Interstitial = 4, Banner = 6 }

public enum AdErrorType { Undefined, Unknown, Offline, NoFill, InternalError, InvalidRequest, UnableToPrecache }
