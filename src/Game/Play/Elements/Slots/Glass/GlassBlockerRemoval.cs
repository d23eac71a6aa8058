namespace Quenmarsh.Vellacor.Endless;

/// <summary>Breaks a pane once both of its slots have no coin in front of it, and reveals the hidden coins that it uncovers.</summary>
public static class GlassBlockerRemoval
{
    /// <param name="exposedSlots">Receives both slots of a removed pane.</param>
    public static bool TryRemoveClearedPair(SlotSystem slot, IReadOnlyList<SlotSystem> slots, ICollection<SlotSystem> exposedSlots)
    {
        if (!GlassBlockerDealPlacement.TryGetLinkedSlot(slot, slots, out var partner)
            || slot.GetGlassBlockerFrontVudoCount() > 0 || partner.GetGlassBlockerFrontVudoCount() > 0)
        {
            return false;
        }

        foreach (var exposed in (ReadOnlySpan<SlotSystem>)[slot, partner])
        {
            exposed.ClearGlassBlocker(playRemoval: true);
            exposed.CopyElementsToLevelRecord();
            exposedSlots.Add(exposed);
        }

        return true;
    }

    public static bool HasExposedHiddenCoins(SlotSystem slot) =>
        !slot.GetHasGlassBlocker() && slot.SlotOpened.GetLastFullSlotPlacePoint()?.attachedVudo is { vudoUsageType: VudoUsageType.HiddenVudo };

    /// <summary>Waits for the break, then turns the hidden coins on top. The slots take no taps or coins meanwhile.</summary>
    public static IEnumerator<Wait> RevealHiddenCoins(List<SlotSystem> exposedSlots)
    {
        try
        {
            exposedSlots.ForEach(static slot => slot.SlotOpened.AreHiddenCoinsConverting = true);
            yield return Wait.Until(() => !exposedSlots.Exists(static slot => slot.IsGlassRemovalCoverVisible));

            foreach (var slot in exposedSlots)
            {
                slot.SlotOpened.CheckHiddenCoins();
                slot.SlotOpened.IsMergeableSlot();
                slot.SlotOpened.OnSlotSave();
            }
        }
        finally
        {
            exposedSlots.ForEach(static slot => slot.SlotOpened.AreHiddenCoinsConverting = false);
        }
    }
}
