using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>The gift box of one milestone of the challenge calendar.</summary>
public sealed class CalendarClaim : IClaim
{
    public string CycleId = "";
    public int Milestone;
    public bool FinalMilestone;
    public List<GiftData> Rewards = [];

    /// <summary>One entry for each card pack to open.</summary>
    public List<ItemName> Packs = [];

    /// <summary>The mission week the player was in; none outside of one.</summary>
    public string? MissionEventId;

    public List<int> GoldTargets = [];
    public bool Applied;

    /// <summary>The player has seen the box and opened every pack in it.</summary>
    public bool PresentationCompleted;

    public string DeliveryId => string.Create(CultureInfo.InvariantCulture, $"calendar:{CycleId}:{Milestone}");

    bool IClaim.Applied { get => Applied; set => Applied = value; }

    bool IClaim.IsFinished => PresentationCompleted;

    IEnumerable<string> IClaim.PackIds => Packs.Select((_, pack) => PackDeliveryId(pack));

    public string PackDeliveryId(int pack) => ClaimRules.PackDeliveryId(DeliveryId, pack);
}
