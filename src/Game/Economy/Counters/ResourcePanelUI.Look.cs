/*
 * Builds the bar's own gold counter, hidden at first, and lists it with the pages' counters so
 * that SetMoneyText updates it too.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class ResourcePanelUI
{
    Canvas subCanvas;
    ResourcePill moneyUI;

    protected override void BuildLook()
    {
        subCanvas = Object.Get<Canvas>() ?? Object.Add<Canvas>();
        subCanvas.Order = CanvasLayers.ResourceBar;
        moneyUI = Kit.Resource(Object, Icon.Coin).At(758, 29);
        moneyUI.Object.SetActive(false);
        moneyPills.Add(moneyUI);
    }
}
