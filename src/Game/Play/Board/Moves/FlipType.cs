namespace Quenmarsh.Vellacor.Endless;

/// <summary>The way a coin turns while it flies.</summary>
public enum FlipType : byte { None, Right, Left }
