namespace Quenmarsh.Vellacor.Endless;

/// <summary>The level is lost.</summary>
public sealed class FailedSubSectionUIController : RestartFailedSectionUI
{
    public override Phrase Title => Texts.Get("NoMoreMoves_LevelFailedFormat", GetSetPlayerDataValues.GetCheckPointRealStage());

    protected override void WhenActive()
    {
        base.WhenActive();
        EventTypes.LEVEL_FAIL_HARD.Raise(LevelFailEParams.Now);
    }
}
