namespace Quenmarsh.Vellacor.Endless;

/// <summary>The home page: the castle, the player's coins and hearts, and the way into the next level.</summary>
public sealed partial class MainPageUIController : Component
{
    public static MainPageUIController? Instance => The<MainPageUIController>();

    protected override void WhenCreated()
    {
        ResourcePanelUI.Instance?.ShowMoneyOn(coins);
        ResourcePanelUI.Instance?.ShowHeartsOn(hearts);
    }

    protected override void WhenActive()
    {
        var stage = Math.Max(1, GetSetPlayerDataValues.GetCheckPointRealStage());
        level.Text = Texts.Get("MainMenu_LevelFormat", stage);
        castle.Goal = GlobalVariables.CurrentLevelData.TargetList[^1].targetNumberValue;
        PlayButton.Breathe();
    }

    static void OnClickPlayButton() => MainPageEventTypes.PlayButtonClicked.Raise();

    static void OnClickSettingsButton() => UIManager.Instance?.SettingsButtonClicked();
}
