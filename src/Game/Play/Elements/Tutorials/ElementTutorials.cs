using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Finds the tutorial panel of an element.</summary>
public static class ElementTutorials
{
    public const int QueuePriority = 3;

    /// <summary>For an unlock bar outside a level: shows the element's tutorial at once, in any game state.</summary>
    public static void OnFillBarFilled(Element element)
    {
        Log.Info(element.ToString());
        if (GetPanel(element) is { } panel)
            UIShowController.Instance?.AddOffer(panel, QueuePriority, showNow: true);
    }

    /// <summary>Queues the tutorial of a coin for the next moment of play.</summary>
    public static void QueueCoin(Element element)
    {
        if (GetPanel(element) is { } panel)
            UIShowController.Instance?.AddOffer(panel, QueuePriority, showNow: false, GameStates.PLAYING);
    }

    public static InGameElementsTutorialBase? GetPanel(Element element) => element switch
    {
        Element.None => null,
        Element.Hidden => The<HiddenVudo_Tutorial>(),
        Element.Rainbow => The<RainbowVudo_Tutorial>(),
        Element.Iced => The<IcedVudo_Tutorial>(),
        Element.Sticked => The<StickedVudo_Tutorial>(),
        Element.ShutteredVudo => The<ShutteredVudo_Tutorial>(),
        Element.ShutteredSlot => The<ShutteredSlot_Tutorial>(),
        Element.FrozenSlot => The<FrozenSlot_Tutorial>(),
        Element.GlassBlocker => The<GlassBlocker_Tutorial>(),
        Element.ColoredSlot => The<ColoredSlot_Tutorial>(),
        _ => throw new ArgumentOutOfRangeException(nameof(element), "Unknown ingame element tutorial."),
    };
}
