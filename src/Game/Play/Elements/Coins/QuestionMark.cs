namespace Quenmarsh.Vellacor.Endless;

/// <summary>The badge of a hidden group. It hides while the slot is frozen or its shutter isn't fully open.</summary>
public sealed class QuestionMark : CoinAttachment
{
    static readonly CounterArt art = new("?", CoinLook.Of(0, CoinKind.Hidden).Color, BadgeRadius);

    protected override void Refresh() => ShowBadge(art);

    protected override void WhenStarted() => Badge.Pulse();

    /// <summary>The slot is looked up each frame, as a free move can take the group to another one.</summary>
    protected override void LateInFrame() =>
        Badge.Enabled = Object.GetInParents<SlotSystem>() is not { } slot || !slot.GetIsFrozen() && slot.IsShutterFullyOpen;
}
