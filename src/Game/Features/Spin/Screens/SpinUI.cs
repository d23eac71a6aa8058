using Quenmarsh.Vellacor.Endless.RVCap;
using SpinEvents = Quenmarsh.Vellacor.Endless.GameEventManagerSpin.EventTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The spin wheel's screen: the wheel, the spins left today, and the buttons to spin or leave.</summary>
public sealed partial class SpinUI : QueuedPanel, IMonetizationUITrackable, IBackPressed
{
    public const string MonetizationLocationValue = "spin";

    /// <summary>The spins claimed in this showing.</summary>
    int spinnedCount;

    public static SpinUI? Instance => The<SpinUI>();

    public override bool IsFullScreen => true;

    public string MonetizationLocation => MonetizationLocationValue;

    static SpinController Controller => SpinController.Instance!;

    public void OnClickFreeSpinButton()
    {
        if (Controller.HasDailyFreeSpin && Controller.Spin(isFree: true))
            HideButtons();
    }

    public void HideButtons()
    {
        freeButton.Object.SetActive(false);
        RewardedButton.Object.SetActive(false);
        noThanksButton.SetActive(false);
        ActivationSpinAvailableImages();
    }

    /// <summary>Shows a drawn prize on the reward panel.</summary>
    public void ClaimReward(SpinItemInject prize, IPlaced from) => RewardPanel.Show(prize, from);

    /// <summary>The claim on the reward panel. A second call finds no prize and does nothing.</summary>
    public void OnClickCloseButtonFromRewardedPanel()
    {
        if (!ClaimPendingPrize())
            return;

        RewardPanel.Object.SetActive(false);
        if (SpinController.HasSpinsLeft)
            ActivationRVButton();
        else
            OnClickCloseButton();
    }

    public bool BackPressed()
    {
        if (noThanksButton.ActiveSelf)
            OnClickCloseButton();

        return true;
    }

    protected override void WhenActive()
    {
        spinnedCount = 0;
        SpinCreatorController.Instance?.Create();
        ActivationRVButton();
        PlayDecorations();
        this.Listen(SpinEvents.SpinContinueButtonClicked, OnClickCloseButton);
        this.Listen(RVCapEventTypes.SPIN_RVCAP_COUNT_CHANGED, ActivationSpinAvailableImages);
        this.Listen(EventTypes.NewDay, ShowNewSpins);
        base.WhenActive();
        SpinController.MarkIntroduced();
        SpinEvents.SpinOpened.Raise();
    }

    /// <summary>A screen that is closed from outside during a spin still pays its prize.</summary>
    protected override void OnClosed()
    {
        RewardPanel.Object.SetActive(false);
        if (GamePauseQuitHandler.IsQuitting || GameEventManager.Instance is null)
            return;

        ClaimPendingPrize();
        base.OnClosed();
    }

    protected override void BeforeNextPanel()
    {
        SpinEvents.SpinClosed.Raise();
        if (spinnedCount == 0)
            SpinEvents.SpinAbandoned.Raise();
    }

    bool ClaimPendingPrize()
    {
        var isClaimed = Controller.GiveRealReward();
        spinnedCount += isClaimed ? 1 : 0;
        return isClaimed;
    }

    /// <summary>While the wheel turns or shows its prize, the buttons wait for the claim.</summary>
    void ShowNewSpins()
    {
        if (noThanksButton.ActiveSelf)
            ActivationRVButton();
    }

    /// <summary>The free spin comes first, then the spins for ads.</summary>
    void ActivationRVButton()
    {
        freeButton.Object.SetActive(SpinController.HasSpinsLeft && Controller.HasDailyFreeSpin);
        RewardedButton.Object.SetActive(SpinController.HasSpinsLeft && !Controller.HasDailyFreeSpin);
        noThanksButton.SetActive(true);
        ActivationSpinAvailableImages();
    }

    void ActivationSpinAvailableImages()
    {
        var (used, max) = (SpinController.Cap?.GetUsedCount() ?? 0, Math.Clamp(SpinController.Cap?.GetMaxCharges() ?? 0, 0, MaxMarkers));
        ShowMarkers([!Controller.HasDailyFreeSpin, .. Enumerable.Range(0, max).Select(index => index < used)]);
    }
}
