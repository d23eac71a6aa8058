namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lava quest's analytics. It adds no parameters, as the quest never runs yet.</summary>
[StandIn("lava quest")]
public static class LavaQuestEventListener
{
    public static EventData FixedEvents() => [];
}
