using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class InfoPopup
{
    InfoPage? page;

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.InfoPopup));
        popUpCanvasGroup = Kit.Fade(this);
        InfoPage.AddDimming(Object, OnClickCloseButton);
    }

    /// <returns>The pieces in the order in which they appear.</returns>
    List<SceneObject> BuildSteps(Phrase title, SKColor color, IReadOnlyList<InfoStep> steps)
    {
        page?.Object.Destroy();
        page = InfoPage.Add(Object, title, color, steps);
        return [page.Title, .. page.Steps, page.Prompt];
    }
}
