namespace Quenmarsh.Vellacor.Endless;

/// <summary>The phase of a touch in one frame.</summary>
public enum TouchPhase : byte { Began, Moved, Stationary, Ended, Canceled }
