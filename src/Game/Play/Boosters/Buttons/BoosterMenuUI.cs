namespace Quenmarsh.Vellacor.Endless;

/// <summary>The booster bar below DEAL and MERGE. It takes taps only while none of its three locks is set.</summary>
public sealed partial class BoosterMenuUI : Component, IMonetizationUITrackable
{
    const string MonetizationLocationValue = "level_booster_bar";

    bool isClickableRequested = true;
    bool isLevelInitializationLocked;
    bool isDealLocked;

    public static BoosterMenuUI? Instance => The<BoosterMenuUI>();

    public string MonetizationLocation => MonetizationLocationValue;

    public bool IsClickable => isClickableRequested && !isLevelInitializationLocked && !isDealLocked;

    public BoosterBarButton? ButtonOf(BoosterTypes type) => buttons.Find(button => button.BoosterType == type);

    public void Activation(bool value) => Object.SetActive(value);

    public void ChangeClickable(bool value) => SetFlag(out isClickableRequested, value);

    public void SetLevelInitializationLocked(bool value) => SetFlag(out isLevelInitializationLocked, value);

    public void SetDealLocked(bool value) => SetFlag(out isDealLocked, value);

    public void OnBoosterClicked() => buttons.ForEach(static button => button.CancelIndicateTween());

    /// <summary>The hidden buttons missed the events that would have released the bar.</summary>
    protected override void WhenActive()
    {
        Hint.Hide();
        ChangeClickable(ShuffleController.Instance is not { IsShuffling: true } && HammerController.Instance is not { IsSwinging: true });
    }

    void SetFlag(out bool flag, bool value)
    {
        flag = value;
        RefreshClickableState();
    }
}
