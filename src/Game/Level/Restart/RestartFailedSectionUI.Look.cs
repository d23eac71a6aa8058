namespace Quenmarsh.Vellacor.Endless;

partial class RestartFailedSectionUI
{
    RewardTile reward;

    protected override void BuildLook()
    {
        Kit.Sentence(Object, Texts.Get("Restart_RewardWaits"), 40);
        reward = Kit.RewardTile(Object, Icon.Coin, "", width: 300);
        Kit.Space(Object, 0);
        var choice = Kit.Row(Object);
        Kit.Button(choice, Icon.House, "", Palette.Blue, 180, 142).Clicked = OnClickQuitLevelButton;
        Kit.Button(choice, Texts.Get("Restart_TryAgain"), width: 520, height: 142, textSize: 68).Clicked = () => Panel.GoOn();
    }
}
