namespace Quenmarsh.Vellacor.Endless;

/// <summary>The badge of a hidden group. It hides while the slot is frozen or its shutter isn't fully open.</summary>
public sealed class QuestionMark : CoinAttachment
{
    static readonly CounterArt art = new("?", CoinLook.Of(0, CoinKind.Hidden).Color, BadgeRadius);

    SlotSystem? slot;

    protected override void Refresh()
    {
        ShowBadge(art);
        slot = Slot?.GetAttachedSlotSystem();
    }

    protected override void LateInFrame() => Badge.Enabled = slot is null || !slot.GetIsFrozen() && slot.IsShutterFullyOpen;
}
