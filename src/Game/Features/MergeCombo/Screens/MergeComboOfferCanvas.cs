namespace Quenmarsh.Vellacor.Endless;

/// <summary>The offer of a new combo rush. The first time, the rules follow. Whatever closes it starts the event.</summary>
public sealed partial class MergeComboOfferCanvas : QueuedPanel, IBackPressed
{
    const string IntroKey = "MergeComboIntroShowed";

    public static MergeComboOfferCanvas? Instance => The<MergeComboOfferCanvas>();

    /// <summary>The player has read the rules to their end.</summary>
    public static bool AreRulesKnown => Preferences.GetInt(IntroKey) == 1;

    public override bool IsFullScreen => true;

    /// <summary>The rules of the variant that runs. It starts nothing.</summary>
    public static void ShowRules(Action? onClosed = null)
    {
        var hasRace = MergeComboController.Instance!.MergeComboRaceActive;
        InfoPopup.Instance!.Show(Texts.Get("LiveOps_HowItWorks"), ComboColors.Amber,
        [
            new(new ComboWindowArt(ComboRule.Merge), Texts.Get("ComboRush_RuleMerge")),
            new(new ComboWindowArt(ComboRule.Multiplier), Texts.Get("ComboRush_RuleMultiplierFormat", MergeComboPointsController.MultiplierAt(MergeComboPointsController.LastStep))),
            new(new ComboWindowArt(ComboRule.Bar), Texts.Get(hasRace ? "ComboRush_RuleBar" : "ComboRush_RuleReward")),
            hasRace
                ? new(new ComboWindowArt(ComboRule.Race), Texts.Get("ComboRush_RuleRaceFormat", MergeComboRaceController.RivalCount))
                : new(new ComboWindowArt(ComboRule.Reward), Texts.Get("ComboRush_RuleLastReward")),
        ], () =>
        {
            Preferences.SetInt(IntroKey, 1);
            onClosed?.Invoke();
        }, StormArt.ForRules);
    }

    public void ContinueClicked()
    {
        if (AreRulesKnown)
            OnClickCloseButton();
        else
            ShowRules(OnClickCloseButton);
    }

    public bool BackPressed()
    {
        ContinueClicked();
        return true;
    }

    public override void ShowOffer()
    {
        base.ShowOffer();
        MergeComboOfferController.Instance!.BeginCycle();
    }

    protected override void OnOpened()
    {
        Screen.ShowWhenPainted(Object, static () => UIManager.Instance?.HideUiForLiveOps());
        base.OnOpened();
        StartSequence(StrikeCups());
    }

    protected override void OnClosed()
    {
        UIManager.Instance?.ShowUiAfterLiveOps();
        MergeComboOfferController.Instance?.AnnounceStart();
        base.OnClosed();
    }
}
