namespace Quenmarsh.Vellacor.Endless;

/// <summary>Confirms a purchase.</summary>
public sealed partial class IAPSuccessUI : CanvasPanelBase, IBackPressed
{
    public static IAPSuccessUI? Instance => The<IAPSuccessUI>();

    /// <summary>Runs once after the popup closes. A feature may replace it while the popup is shown.</summary>
    public Action? OnContinueClicked { get; set; }

    public void Prepare(Phrase productTitle) => title.Text = productTitle;

    public override void OnClickCloseButton()
    {
        var continued = OnContinueClicked;
        OnContinueClicked = null;
        base.OnClickCloseButton();
        continued?.Invoke();
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void WhenActive() => Kit.SoundPlayer(this, "purchase");
}
