namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush's point counter in a level. It is in no scene yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboLightningsCanvas : Component
{
    public void SetIndicatorSide(bool useLeft) { }
}
