/*
 * Builds the panel's three steps, notice, conversion and bonus, as columns in one popup. Their
 * buttons lead from one to the next through Show, and the last one calls Collect.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Migration;

partial class MigrationBetweenControlsUIController
{
    SceneObject updateNotice;
    SceneObject currencyConversion;
    SceneObject bonusReward;
    MoneyComparison money;
    RewardTile bonus;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("System_Migration_ControlTitle"), Palette.Blue, closes: false);

        updateNotice = AddStep(popup, "System_Migration_ControlNotice");
        Kit.Picture(updateNotice, new IconSceneArt(812, 380, Palette.Blue, "party-popper"));
        // The lambda reads the field only when clicked, so currencyConversion may be assigned
        // further down.
        Kit.Button(updateNotice, Texts.Get("System_Next")).Clicked = () => Show(currencyConversion);

        currencyConversion = AddStep(popup, "System_Migration_ControlConversion");
        money = new MoneyComparison(currencyConversion);
        Kit.Button(currencyConversion, Texts.Get("System_Next")).Clicked = () => Show(bonusReward);

        bonusReward = AddStep(popup, "System_Migration_ControlBonus");
        bonus = Kit.RewardTile(bonusReward, Icon.Coin, $"{ControlMigrationData.Bonus}", width: 270);
        Kit.Button(bonusReward, Texts.Get("System_Collect")).Clicked = Collect;
    }

    static SceneObject AddStep(PopupSheet popup, string text)
    {
        var step = Kit.Column(popup.Content, 36);
        Kit.Sentence(step, Texts.Get(text));
        // Show hides only the step that it showed before, so a step left active here would stay
        // visible beside the others.
        step.SetActive(false);
        return step;
    }
}
