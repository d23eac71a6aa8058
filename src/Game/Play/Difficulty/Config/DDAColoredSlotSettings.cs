namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for coloured slots.</summary>
public sealed class DDAColoredSlotSettings
{
    public bool IsActive;
    public int SlotCount;
    public DDAColoredSlotColorMode ColorMode;
    public int LevelsBelowHighestActiveVudo;

    /// <summary>A copy with its values brought into range.</summary>
    public DDAColoredSlotSettings Copy() => new()
    {
        IsActive = IsActive,
        SlotCount = Math.Max(0, SlotCount),
        ColorMode = Enum.IsDefined(ColorMode) ? ColorMode : default,
        LevelsBelowHighestActiveVudo = Math.Max(0, LevelsBelowHighestActiveVudo),
    };
}

public enum DDAColoredSlotColorMode { HighestActiveVudoOffset, Random }
