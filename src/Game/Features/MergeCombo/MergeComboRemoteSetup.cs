namespace Quenmarsh.MergeCombo;

/// <summary>When the combo rush opens, how long it lasts and which of its parts are on.</summary>
public sealed class MergeComboRemoteSetup;
