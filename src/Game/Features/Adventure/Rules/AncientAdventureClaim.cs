using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The gold of one stage of the ancient adventure.</summary>
public sealed class AncientAdventureClaim : IClaim
{
    public string Id = "";
    public string EventDay = "";

    /// <summary>The mission week the player was in; none outside of one.</summary>
    public string? MissionEventId;

    public int MissionId;
    public int StageIndex;
    public int StageCount;
    public int Amount;
    public AncientAdventureTileTypes TileType;
    public List<int> GoldTargets = [];
    public bool Applied;

    /// <summary>Won, but the player hasn't taken it yet.</summary>
    public bool PreparedOnly;

    bool IClaim.Applied
    {
        get => Applied;
        set => Applied = value;
    }

    bool IClaim.IsPending => !Applied && !PreparedOnly;
}

public enum AncientAdventureTileTypes { Vudo, Bag, Crown }
