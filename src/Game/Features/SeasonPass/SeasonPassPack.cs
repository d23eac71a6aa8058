using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass's card in the shop. It has no content yet, and never shows.</summary>
[StandIn("season pass")]
public sealed class SeasonPassPack : ShopEntry
{
    public override bool CanShow => false;
}
