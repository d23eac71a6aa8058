namespace UiKit;

/// <summary>A toggle with a sliding knob.</summary>
public sealed partial class CandyToggle : Toggle;
