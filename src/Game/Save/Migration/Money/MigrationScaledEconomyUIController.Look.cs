/*
 * Builds the popup around the comparison. The sentence and the button start without text because
 * ShowDeferred sets both, depending on whether the conversion is postponed.
 */
namespace Quenmarsh.Vellacor.Migration;

partial class MigrationScaledEconomyUIController
{
    MoneyComparison money;
    Label description;
    CandyButton button;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("System_Migration_EconomyTitle"), closes: false);
        description = Kit.Sentence(popup.Content, "");
        money = new MoneyComparison(popup.Content);
        Kit.Space(popup.Content, 0);
        button = Kit.Button(popup.Content, "");
        button.Clicked = OnClickCloseButton;
    }
}
