namespace Quenmarsh.Vellacor.Endless;

/// <summary>What it wants of the deals. As long as it wants nothing, they go by the level's own numbers.</summary>
partial class DDAFinalConfig
{
    /// <summary>How many slots a deal leaves out.</summary>
    public IReadOnlyList<DealSlotCount>? DealSlotCounts { get; set; }

    /// <summary>How many slots get a second batch.</summary>
    public IReadOnlyList<ExtraDealToSlotCount>? ExtraDealToSlotCounts { get; set; }

    /// <summary>How many of a hundred slots get coins of the value that lies on top of them.</summary>
    public int CorrectVudoPlacementPossibility { get; set; }

    /// <summary>How many of a hundred slots get coins of another value on purpose.</summary>
    public int WrongVudoPlacementPossibility { get; set; }

    /// <summary>Most coins of the second newest value in a deal; null = the level decides.</summary>
    public int? DealMaxSecondLastVudoLimit { get; set; }

    /// <summary>The same for the third newest.</summary>
    public int? DealMaxThirdLastVudoLimit { get; set; }

    /// <summary>So many of the lowest values in play are no longer dealt.</summary>
    public int LowestDealVudoTypeTrimCount { get; set; }
}

/// <summary>One of several possible answers: the first one whose percentage lies above a draw from 0 to 99.</summary>
public sealed record DealSlotCount(int DealSlotCountNegative, int Percentage);

/// <inheritdoc cref="DealSlotCount"/>
public sealed record ExtraDealToSlotCount(int VudoGroupCount, int Percentage);
