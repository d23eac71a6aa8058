/*
 * Decides when the tutorial of a newer element is due, queues its panel and keeps one bit per
 * element in the save. QueueEncounteredTutorials scans the opened slots and passes what it finds
 * to TryQueue, which accepts an element that is enabled and not yet shown. When the panel opens,
 * it calls RecordShown, and from then on the element is no longer due.
 */
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Queues the tutorials of the five newer elements, and records in the save which of them have been shown.</summary>
public static class NewInGameElementTutorialProgress
{
    /// <summary>
    /// Relies on the five newer elements standing together in the enum, from ShutteredVudo to
    /// ColoredSlot.
    /// </summary>
    public static bool IsNewElement(Element element) => element is >= Element.ShutteredVudo and <= Element.ColoredSlot;

    public static bool HasBeenShown(Element element) =>
        IsNewElement(element) && GlobalVariables.GameData is { } save && (save.NewInGameElementTutorialsShown & BitOf(element)) != 0;

    /// <summary>The element's bit in the saved record.</summary>
    public static int BitOf(Element element) => 1 << (int)element;

    public static void RecordShown(Element element)
    {
        if (!IsNewElement(element) || HasBeenShown(element) || GlobalVariables.GameData is not { } save)
            return;

        // The bit follows the enum's value: ShutteredVudo is 5 and sets 32, ColoredSlot is 9 and
        // sets 512. Reordering the enum would change the meaning of existing saves.
        save.NewInGameElementTutorialsShown |= BitOf(element);
        // Without a player and level data, only the record in memory changes here.
        if (save.Player is not null && GlobalVariables.CurrentLevelData is not null)
            SaveLoadController.Instance?.SaveGameData();
    }

    public static bool IsEnabled(Element element) => element switch
    {
        Element.ShutteredVudo => InGameElementsActivation.IsShutterVudoGroupActive,
        Element.ShutteredSlot => InGameElementsActivation.IsShutterSlotActive,
        Element.FrozenSlot => InGameElementsActivation.IsFrozenSlotActive,
        Element.GlassBlocker => InGameElementsActivation.IsGlassBlockerActive,
        Element.ColoredSlot => InGameElementsActivation.IsColoredSlotActive,
        _ => false,
    };

    /// <summary>False if the tutorial isn't due or is queued already.</summary>
    public static bool TryQueue(Element element)
    {
        if (GlobalVariables.GameData is null || !IsDue() || UIShowController.Instance is not { } queue
            || ElementTutorials.GetPanel(element) is not { } panel || queue.IsInQueue(panel))
        {
            return false;
        }

        // Opening the panel records it as shown, which makes IsDue false; the check for the
        // current panel keeps the offer valid while it is on screen.
        queue.AddOfferWithValidation(
            panel, ElementTutorials.QueuePriority, () => queue.GetCurrentShowingUI() == panel || IsDue(), null, showNow: false, GameStates.PLAYING);
        return queue.IsInQueue(panel);

        bool IsDue() => IsEnabled(element) && !HasBeenShown(element);
    }

    /// <summary>Queues the tutorials of the newer elements that are on the table.</summary>
    public static void QueueEncounteredTutorials()
    {
        if (!InGameElementsActivation.AreNewInGameElementsActive || GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) != true
            || TableManager.CurrentSlots is not { } table)
        {
            return;
        }

        // An element found on several slots is tried once, and the order is that of the enum, not
        // of the slots.
        foreach (var element in table.GetAllOpenedSlots().SelectMany(ElementsOn).Distinct().Order())
            TryQueue(element);
    }

    static IEnumerable<Element> ElementsOn(SlotSystem slot)
    {
        if (slot.GetHasShutter())
            yield return Element.ShutteredSlot;
        if (slot.GetIsFrozen())
            yield return Element.FrozenSlot;
        if (slot.GetHasGlassBlocker())
            yield return Element.GlassBlocker;
        if (slot.GetHasColoredSlot())
            yield return Element.ColoredSlot;
        if (slot.SlotOpened.GetAllSpesificCoins(VudoUsageType.ShutteredVudo).Count > 0)
            yield return Element.ShutteredVudo;
    }
}
