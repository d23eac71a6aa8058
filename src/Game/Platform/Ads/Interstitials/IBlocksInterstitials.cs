namespace Quenmarsh.Vellacor.Endless;

/// <summary>A screen that no timed interstitial interrupts while it is open.</summary>
public interface IBlocksInterstitials;
