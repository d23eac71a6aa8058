/*
 * Handles the taps, the selection, the badge and the tooltip of a footer tab. A tap either shows a
 * tooltip with the reason for a lock, is handled by the tab's own callback, or goes to the footer
 * controller above it. SetSelected is the one place that applies a selection: it updates the look
 * and the badge, then moves the icon and the width in one tween. Selection and tooltip each keep
 * their running tween, so that a new one can stop it.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>One footer tab. Selected, it widens and its icon rises on a blue tile.</summary>
public sealed partial class MainPageFooterItem : Component
{
    const float AnimTime = 0.25f;
    const float SelectedIconScale = 1.15f;
    const float SelectedIconLocalY = 85;
    const float TooltipScaleSeconds = 0.5f;
    const float TooltipHoldSeconds = 1;

    /// <summary>
    /// Set by the layout and multiplied into the base width: 300 at a scale of 0.9 gives 270.
    /// </summary>
    float widthScale = 1;
    Tween? selection;
    Tween? tooltipMotion;

    public MainPageStates State { get; set; }

    public bool IsSelected { get; private set; }

    public bool IsAvailableForFooter => MainPageFeatureGate.IsStateAvailable(State);

    /// <summary>
    /// Null while there is no home page or it has no tab for this state.
    /// </summary>
    HomeTab? Tab => HomePage.Instance?.Tabs.GetValueOrDefault(State);

    /// <summary>Presses the tab, or explains why it can't be opened yet.</summary>
    public void OnClick()
    {
        // The level lock is checked first, so its tooltip wins over the one for a tab that can't
        // open. A tab without an unlock level skips this.
        if (Tab?.UnlockLevel?.Invoke() is { } level && GetSetPlayerDataValues.GetCheckPointRealStage() < level)
            ShowTooltip(level);
        else if (State != MainPageStates.MainMenu && (Tab is null || !MainPageUIController.CanOpen(State)))
            ShowTooltip(Texts.Get("MainMenu_ComingSoon"));
        else if (Tab?.Tapped?.Invoke() != true)
            Object.GetInParents<MainPageFooterUIController>()!.OnFooterItemClicked(this);
    }

    /// <summary>Tabs are narrower when there are four or five of them.</summary>
    public float GetCurrentBaseWidth()
    {
        var (selected, deselected) = MainPageFeatureGate.IsStateAvailable(MainPageStates.Trophies) ? (300, 200) : (400, 300);
        return IsSelected ? selected : deselected;
    }

    public void UpdateLayoutScale(float scale)
    {
        // A negative scale counts as 0, so the width can't become negative.
        widthScale = Math.Max(scale, 0);
        SetSelected(IsSelected, animate: false);
    }

    public void SetSelected(bool isSelected, bool animate)
    {
        // Set first, as the highlight, the badge and the width below read it.
        IsSelected = isSelected;
        ApplyHighlight();
        RefreshNotificationState();
        // Stops the old tween, so that two of them don't pull the icon and the width to different
        // targets.
        selection?.Kill();
        selection = new TweenRow(this)
            .Join(icon.MoveLocalYTo(isSelected ? SelectedIconLocalY : RestingIconLocalY, AnimTime))
            .Join(icon.ScaleTo(isSelected ? SelectedIconScale : 1, AnimTime))
            .Join(this.ResizeTo(new Vector2(GetCurrentBaseWidth() * widthScale, FooterArt.Height), AnimTime));
        // Completing the tween puts the parts at their targets at once.
        if (!animate)
            selection.Kill(complete: true);
    }

    public void RefreshRemoteFeatureState()
    {
        // Can only clear the selection; a tab that becomes available again isn't selected by this.
        IsSelected &= IsAvailableForFooter;
        Object.SetActive(IsAvailableForFooter);
    }

    public void RefreshNotificationState() => Badge.Text = !IsSelected && Tab?.HasBadge?.Invoke() == true ? "!" : "";

    public void ShowTooltip(int level) => ShowTooltip(Texts.Get("MainMenu_UnlockAtLevelFormat", level));

    public void HideTooltip()
    {
        if (!Tooltip.Object.ActiveSelf)
            return;

        // Ends the showing motion, whose own hold and shrinking would otherwise go on beside this
        // one.
        tooltipMotion?.Kill();
        tooltipMotion = Tooltip.ScaleTo(0, TooltipScaleSeconds).OnComplete(Tooltip.Hide);
    }

    public void SetDownMenuItemText(Phrase value) => label.Text = value;

    public void ChangeStateMainIcon(bool value) => icon.Object.SetActive(value);

    void ShowTooltip(Phrase text)
    {
        Object.GetInParents<MainPageFooterUIController>()!.HideTooltips();
        // Also stops a hiding motion of this tab, which would shrink the new text and hide it.
        tooltipMotion?.Kill();
        Tooltip.Text = text;
        Tooltip.StandAt(icon);
        Tooltip.Object.Transform.Scale = Vector3.Zero;
        // Grows for 0.5 seconds, holds for 1 and shrinks for 0.5, so the tooltip is gone after 2
        // seconds.
        tooltipMotion = new TweenRow(Tooltip)
            .Append(Tooltip.ScaleTo(1, TooltipScaleSeconds).With(Ease.OutBack, Motions.Overshoot))
            .Interval(TooltipHoldSeconds)
            .Append(Tooltip.ScaleTo(0, TooltipScaleSeconds))
            .OnComplete(Tooltip.Hide);
    }
}
