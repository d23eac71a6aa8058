namespace Quenmarsh.Vellacor.Endless;

/// <summary>A popup for the starter bundle. It is in no scene: the bundle is sold on the shop page only.</summary>
public sealed class StarterBundleUIController : QueuedPanel, IBlocksInterstitials
{
    public static StarterBundleUIController? Instance => The<StarterBundleUIController>();
}
