namespace Quenmarsh.Vellacor.Endless;

/// <summary>The visuals of the slot's elements. Each is created when the slot first gets its element.</summary>
partial class SlotSystem
{
    ShutterSlotArt? shutterArt;
    FrozenSlotVisual? frozenVisual;
    GlassBlockerVisual? glassVisual;
    ColoredSlotVisual? coloredVisual;
    WoodenSlotVisual? woodenVisual;
    RopeSlotVisual? ropeVisual;

    /// <summary>Also true without a shutter.</summary>
    public bool IsShutterFullyOpen => shutterArt is null || shutterArt.Shutter.IsFullyOpen;

    /// <summary>True while the pane shakes before it bursts.</summary>
    public bool IsGlassRemovalCoverVisible => glassVisual is { IsRemovalCoverVisible: true };

    public void PlayColoredSlotWrongMoveFeedback() => coloredVisual?.PlayWrongMoveFeedback();

    /// <summary>Creates a visual if it is needed and missing.</summary>
    T? Ensure<T>(ref T? visual, bool isNeeded) where T : Component, new() =>
        isNeeded ? visual ??= Object.AddChild(typeof(T).Name).Add<T>() : visual;

    void RefreshShutterVisual(bool animate) => Ensure(ref shutterArt, GetHasShutter())?.Shutter.SetState(GetHasShutter(), GetShutterState(), animate);

    void RefreshFrozenSlotVisual(bool animate) =>
        Ensure(ref frozenVisual, GetIsFrozen())?.SetState(GetFrozenSlotInitialMergeCount(), GetFrozenSlotRemainingMergeCount(), animate);

    void RefreshColoredSlotVisual() => Ensure(ref coloredVisual, GetHasColoredSlot())?.SetState(GetColoredSlotCurrentVudoIndex());

    void RefreshWoodenSlotVisual(bool animate) =>
        Ensure(ref woodenVisual, GetHasActiveWoodenSlot())?.SetState(GetWoodenSlotInitialDurability(), GetWoodenSlotRemainingDurability(), animate);

    void RefreshRopeSlotVisual(bool animate) =>
        Ensure(ref ropeVisual, GetHasActiveRopeSlot())?.SetState(GetRopeSlotRemainingCount(), GetRopeSlotRequiredVudoIndex(), animate);

    /// <summary>A pane shows once both of its slots carry it; each draws its own half.</summary>
    void RefreshGlassBlockerVisual(bool playRemoval)
    {
        if (!GlassBlockerDealPlacement.TryGetLinkedSlot(this, Table?.SlotSystems ?? [], out var partner))
        {
            glassVisual?.Hide(playRemoval);
            return;
        }

        Ensure(ref glassVisual, isNeeded: true)!.Show(this, partner);
        partner.Ensure(ref partner.glassVisual, isNeeded: true)!.Show(partner, this);
    }
}
