using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>How the standings of one race look.</summary>
/// <param name="Token">What the racers collect, for the given length.</param>
/// <param name="RewardsOf">What a rank wins; empty if nothing.</param>
/// <param name="Medals">The tints of the first three rows.</param>
public sealed record StandingsStyle(Func<float, Art> Token, Func<int, List<ItemReward>> RewardsOf, IReadOnlyList<SKColor> Medals)
{
    /// <summary>Stars and no prizes.</summary>
    public static StandingsStyle Plain => new(static length => new IconArt(Icon.Star, length), static _ => [], MetalMedals);

    /// <summary>Lilac, rose and sky blue.</summary>
    public static IReadOnlyList<SKColor> ColorfulMedals => [TileArt.Lilac, TileArt.Rose, TileArt.Sky];

    /// <summary>Gold, silver and copper.</summary>
    public static IReadOnlyList<SKColor> MetalMedals => [SKColor.Parse("#FFE7A8"), SKColor.Parse("#DCE6F4"), SKColor.Parse("#FFD9C0")];

    /// <summary>Puts the token on a white disc.</summary>
    public bool HasTokenDisc { get; init; } = true;

    public float TokenLength { get; init; } = 76;
}

/// <summary>One racer of the standings.</summary>
public sealed record Standing(int Rank, string Name, ProfileIdentitySelection Identity, long Score, bool IsPlayer);
