namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the offers for returning players remember.</summary>
public sealed class RetentionOffersSaveData;
