namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for coloured slots.</summary>
public sealed partial class DDAColoredSlotSettings
{
    public bool IsActive;
    public int SlotCount;
    public DDAColoredSlotColorMode ColorMode;
    public int LevelsBelowHighestActiveVudo;
}

public enum DDAColoredSlotColorMode { HighestActiveVudoOffset, Random }
