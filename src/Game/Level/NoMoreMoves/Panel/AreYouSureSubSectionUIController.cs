namespace Quenmarsh.Vellacor.Endless;

/// <summary>What giving up costs. He can still play on.</summary>
public sealed class AreYouSureSubSectionUIController : RestartAreYouSureSectionUI, INmmUISection
{
    public NMMSections Section => NMMSections.AreYouSure;

    public string MonetizationLocation => "nmm_are_you_sure";

    /// <summary>The heart at stake is lost as well.</summary>
    public override bool CanShow => HeartController.Instance is { currentHeartAmount: > 0 } hearts && !(Panel.HasShownLiveOpsPanel && hearts.isEndlessHeartActive);

    protected override void AddChoice() => Object.AddChild("Choice").Add<NoMoreMovesChoice>();
}
