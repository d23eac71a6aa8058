namespace Quenmarsh.Vellacor.Endless;

/// <summary>The kinds of the checkpoint bar. Only the newest is in use.</summary>
public enum BarType : byte { Classical, New, Newest }
