/*
 * Gathers the balance controllers behind one interface, so that remote defaults, buckets and
 * served values can be handled alike for each.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The balances of all elements. They last as long as the program.</summary>
public static class ElementBalances
{
    /// <summary>
    /// Builds a new list and looks up the instances on each access.
    /// </summary>
    public static IReadOnlyList<IElementBalance> All =>
    [
        HiddenVudoBalanceController.Instance, IcedVudoBalanceController.Instance, ShutterBalanceController.Instance,
        FrozenSlotBalanceController.Instance, GlassBlockerBalanceController.Instance, ColoredSlotBalanceController.Instance,
        WoodenSlotBalanceController.Instance, RopeSlotBalanceController.Instance, RainbowVudoBalanceController.Instance,
        StickedVudoBalanceController.Instance, IngameElementLimiterController.Instance,
    ];
}
