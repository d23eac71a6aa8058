namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rent offer on the rentable slot's lid. The slot passes its taps on to it.</summary>
public sealed partial class RentBoosterButton : BoosterButtonBase, ILanguageChanged
{
    public override BoosterTypes BoosterType => BoosterTypes.RENT;

    public override void OnClick()
    {
        if (TutorialController.Instance is { IsOpenSlot6ForcedActive: true })
            return;

        CancelIndicateTween();
        base.OnClick();
    }

    /// <summary>Tutorial variant 2 points with its hand instead.</summary>
    public override void IndicateBooster(int repeat)
    {
        if (!SlotRentable.IsTutorial2Active)
            base.IndicateBooster(repeat);
    }

    public void LanguageChanged() => UpdateButtonUI();

    protected override void Execute()
    {
        if (RentBoosterController.Instance?.Execute() == true)
            AudioEnum.RentPurchased.Raise();
    }
}
