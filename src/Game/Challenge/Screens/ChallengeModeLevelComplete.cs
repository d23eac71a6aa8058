namespace Quenmarsh.Vellacor.Endless;

/// <summary>The panel after a completed challenge level. It is in no scene yet.</summary>
[StandIn("challenge levels")]
public sealed class ChallengeModeLevelComplete : QueuedPanel;
