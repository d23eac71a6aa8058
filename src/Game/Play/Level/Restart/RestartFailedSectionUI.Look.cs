/*
 * Builds the page for another try: the waiting reward, the heart it costs and two buttons.
 * BuildLook keeps the reward tile and the heart row in fields because WhenActive fills in the
 * amount and hides the row while endless hearts run, so the look must be built before the section
 * is activated.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RestartFailedSectionUI
{
    const float SceneTop = 92;
    const float SceneHeight = 384;

    RewardTile reward;
    SceneObject heartCost;

    /// <summary>The picture of the reward.</summary>
    protected Picture RewardScene { get; private set; }

    protected override void BuildLook()
    {
        var area = WarningContent.AddArea(Object, "Reward");
        Kit.Sentence(area, Texts.Get("Restart_RewardWaits"), 40).At(0, 0, WarningContent.Width, SceneTop - 12);
        RewardScene = Kit.Picture(area, new IconSceneArt(WarningContent.Width, SceneHeight, Palette.Teal, IconName: null)).At(0, SceneTop);
        reward = Kit.RewardTile(RewardScene, new Sign(static (length, _) => new CoinPileArt(length, 3)), "", width: 256);
        heartCost = Kit.Row(area, 12).CentredAt(WarningContent.Width / 2, WarningContent.Height - 32);
        Kit.Picture(heartCost, new IconArt(Icon.BrokenHeart, 64));
        Kit.Sentence(heartCost, Texts.Get("Restart_CostsHeart"), 36).Wraps = false;
        var choice = Kit.Row(Object);
        Kit.Button(choice, Icon.House, "", Palette.Blue, 200, 142).Clicked = OnClickQuitLevelButton;
        // Only moves the panel on; the check for an own heart is left to Execute.
        Kit.Button(choice, Texts.Get("Restart_TryAgain"), width: 540, height: 142, textSize: 68).Clicked = () => Panel.GoOn();
    }
}
