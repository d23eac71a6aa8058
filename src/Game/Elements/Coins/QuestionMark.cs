namespace Quenmarsh.Vellacor.Endless;

/// <summary>The badge of a hidden group. It hides while the slot is frozen or its shutter isn't fully open.</summary>
public sealed class QuestionMark : CoinAttachment
{
    const float PopSeconds = 0.25f;

    static readonly CounterArt art = new("?", CoinLook.Of(0, CoinKind.Hidden).Color, BadgeRadius);

    protected override void WhenStarted()
    {
        Badge.Object.Transform.Scale = new Vector3(0.5f);
        new TweenRow(this).Append(Badge.ScaleTo(1.25f, PopSeconds)).Append(Badge.ScaleTo(0.75f, PopSeconds)).Append(Badge.ScaleTo(1, PopSeconds));
    }

    protected override void Refresh() => ShowBadge(art);

    protected override void LateInFrame() =>
        Badge.Enabled = Slot?.GetAttachedSlotSystem() is not { } slot || !slot.GetIsFrozen() && slot.IsShutterFullyOpen;
}
