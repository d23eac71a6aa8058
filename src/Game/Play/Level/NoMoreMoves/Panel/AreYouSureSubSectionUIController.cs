namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows what giving up costs and offers to play on.</summary>
public sealed class AreYouSureSubSectionUIController : RestartAreYouSureSectionUI, INmmUISection
{
    public NMMSections Section => NMMSections.AreYouSure;

    public string MonetizationLocation => "nmm_are_you_sure";

    /// <summary>The borrowed heart counts here, as it is lost too.</summary>
    public override bool CanShow => HeartController.Instance is { currentHeartAmount: > 0 } hearts && !(Panel.HasShownLiveOpsPanel && hearts.isEndlessHeartActive);

    protected override void AddChoice() => Object.AddChild("Choice").Add<NoMoreMovesChoice>();
}
