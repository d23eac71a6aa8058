namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a finger does in a frame.</summary>
public enum TouchPhase : byte { Began, Moved, Stationary, Ended, Canceled }
