namespace Quenmarsh.AncientAdventure;

/// <summary>The ancient adventure. It is in no scene yet.</summary>
[StandIn("adventure")]
public sealed class AncientAdventureManager : Component
{
    public static AncientAdventureManager? Instance => The<AncientAdventureManager>();

    public bool IsStageRunning() => false;
}
