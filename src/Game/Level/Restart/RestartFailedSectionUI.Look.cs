/*
 * Lays out the choice between going home and trying again, under the waiting reward and its price
 * of a heart. BuildLook leaves the reward's text empty and keeps the tile and the heart row in
 * fields.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RestartFailedSectionUI
{
    RewardTile reward;
    SceneObject heartCost;

    protected override void BuildLook()
    {
        Kit.Sentence(Object, Texts.Get("Restart_RewardWaits"), 40);
        reward = Kit.RewardTile(Object, Icon.Coin, "", width: 300);
        heartCost = Kit.Row(Object, 12);
        Kit.Picture(heartCost, new IconArt(Icon.BrokenHeart, 64));
        Kit.Caption(heartCost, Texts.Get("Restart_CostsHeart"), 34).Wraps = false;
        var choice = Kit.Row(Object);
        Kit.Button(choice, Icon.House, "", Palette.Blue, 180, 142).Clicked = OnClickQuitLevelButton;
        Kit.Button(choice, Texts.Get("Restart_TryAgain"), width: 520, height: 142, textSize: 68).Clicked = () => Panel.GoOn();
    }
}
