namespace Quenmarsh.Vellacor.Endless;

/// <summary>The reward panel's progress bar towards the next element.</summary>
public sealed partial class InGameBar
{
    public enum IngameElementsEnum { None, Hidden, Rainbow, Iced, Sticked, ShutteredVudo, ShutteredSlot, FrozenSlot, GlassBlocker, ColoredSlot }
}
