using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The choice: try the level again, which needs a heart, or go home.</summary>
public partial class RestartFailedSectionUI : PanelSection
{
    public override Phrase Title => Texts.Get("Gameplay_LevelFormat", GetSetPlayerDataValues.GetCheckPointRealStage());

    public override SKColor Color => Palette.Orange;

    /// <summary>Without a heart, the panel moves on to the buy-heart section.</summary>
    public override void Execute()
    {
        if (HeartController.Instance is { HasOwnHeart: true })
            RestartController.Instance?.RestartButtonClicked();
    }

    protected override void WhenActive()
    {
        AudioEnum.StopBackgroundMusic.Raise();
        AudioEnum.Fail.Raise();
        this.Listen(EventTypes.HEART_ENDLESS_END, HandleTexts);
        HandleTexts();
        reward.Amount = $"{MainEconomyController.Instance?.GetLevelUpRewardAmount()}";
    }

    /// <summary>Restarts the music in case the player plays on.</summary>
    protected override void WhenInactive() => AudioController.Instance?.UpdateMusicStatus();

    void HandleTexts() => heartCost.SetActive(HeartController.Instance is not { isEndlessHeartActive: true });

    static void OnClickQuitLevelButton() => RestartController.Instance?.OnClickQuitLevelButton(GlobalVariables.RestartLocation);
}
