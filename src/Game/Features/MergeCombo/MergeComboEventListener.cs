namespace Quenmarsh.Vellacor.Endless;

/// <summary>Combo rush's analytics. It adds no parameters, as the event never runs yet.</summary>
[StandIn("combo rush")]
public static class MergeComboEventListener
{
    public static EventData FixedEvents() => [];
}
