namespace Quenmarsh.Vellacor.Endless;

/// <summary>The names from which a release builds the list of what its events store.</summary>
public sealed class EventCatalogKeys
{
    public string[]? CalendarSlots;
    public string[]? MissionVersions;
    public string[]? TimerIds;
    public string[]? DailyUsageIds;
    public string[]? HotDealPhases;
    public int[]? WinGiftLevels;
    public int[]? HatGiftLevels;
    public string? WinOfferKey;
    public string? ContentHash;
    public int AncientStageCount;
    public string[]? AncientTutorialIds;
}
