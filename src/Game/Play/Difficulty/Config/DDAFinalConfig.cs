using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the difficulty engine wants of the level in play.</summary>
public sealed partial class DDAFinalConfig
{
    /// <summary>The numbers of elements.</summary>
    public DDAIGEParams? IGE { get; set; }

    /// <summary>What depends on how often the player has tried the level.</summary>
    public DDAMicroParams? Micro { get; set; }

    public bool IsFreePassTypeEnabled(DDA_FreePassType type) =>
        Micro is { } micro
        && micro.ActiveRules.HasFlag(DDA_MicroRules.FreePass)
        && (int)micro.FreePassType <= byte.MaxValue
        && micro.FreePassType.HasFlag(type);

    public bool TryGetHiddenVudoFreePass([NotNullWhen(true)] out DDA_VudoFreePassEntry? entry) =>
        TryGetFreePass(DDA_FreePassType.HiddenVudo, Micro?.HiddenVudoFreePassEntries, out entry);

    public bool TryGetRainbowVudoFreePass([NotNullWhen(true)] out DDA_VudoFreePassEntry? entry) =>
        TryGetFreePass(DDA_FreePassType.RainbowVudo, Micro?.RainbowVudoFreePassEntries, out entry);

    public bool TryGetStickyVudoFreePass([NotNullWhen(true)] out DDA_VudoFreePassEntry? entry) =>
        TryGetFreePass(DDA_FreePassType.StickyVudo, Micro?.StickyVudoFreePassEntries, out entry);

    public bool TryGetIcedVudoFreePass([NotNullWhen(true)] out DDA_IcedVudoFreePassEntry? entry) =>
        TryGetFreePass(DDA_FreePassType.IcedVudo, Micro?.IcedVudoFreePassEntries, out entry);

    /// <summary>False without a pass for the coin; otherwise <paramref name="isEnabled"/> says whether the pass can deal it.</summary>
    public bool TryGetFreePassVudoDealActivation(DDA_FreePassType type, out bool isEnabled)
    {
        var pass = type switch
        {
            DDA_FreePassType.HiddenVudo when TryGetHiddenVudoFreePass(out var entry) => entry,
            DDA_FreePassType.RainbowVudo when TryGetRainbowVudoFreePass(out var entry) => entry,
            DDA_FreePassType.StickyVudo when TryGetStickyVudoFreePass(out var entry) => entry,
            DDA_FreePassType.IcedVudo when TryGetIcedVudoFreePass(out var entry) => entry,
            _ => null,
        };
        var minGroupSize = type is DDA_FreePassType.IcedVudo or DDA_FreePassType.StickyVudo ? 2 : 1;
        isEnabled = pass is { MaxVudoGroupCountByDeal: > 0, PercentageOfVudoDeal: > 0 } && pass.MaxVudoCountInOneGroupByDeal >= minGroupSize;
        return pass is not null;
    }

    public bool TryGetFreePassInGameElementGroupLimit(out int limit)
    {
        var isGranted = TryGetFreePass(
            DDA_FreePassType.InGameElementGroupLimit, Micro?.InGameElementGroupLimitFreePassEntries, out var entry);
        limit = entry?.MaxElementGroupCountByDeal ?? 0;
        return isGranted;
    }

    /// <summary>The first pass of a kind whose attempts include the current one.</summary>
    bool TryGetFreePass<TEntry>(DDA_FreePassType type, List<TEntry>? entries, [NotNullWhen(true)] out TEntry? entry)
        where TEntry : DDA_FreePassEntry
    {
        entry = null;
        if (entries is null || !IsFreePassTypeEnabled(type))
            return false;

        // A loop, because every deal asks many times and a predicate would allocate.
        var attempt = DDAState.Attempt;
        for (var i = 0; i < entries.Count && entry is null; i++)
            entry = entries[i]?.Covers(attempt) == true ? entries[i] : null;

        return entry is not null;
    }
}
