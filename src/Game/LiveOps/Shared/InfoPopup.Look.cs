/*
 * Sets up the popup's canvas and rebuilds its page for each Show, which then scales the returned
 * pieces in one by one.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class InfoPopup
{
    SceneObject? holder;

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.InfoPopup));
        popUpCanvasGroup = Kit.Fade(this);
    }

    /// <returns>The pieces in the order in which they appear.</returns>
    List<SceneObject> BuildSteps(Phrase title, SKColor color, IReadOnlyList<InfoStep> steps, Art backdrop)
    {
        // A repeated Show would otherwise stack its page on the last one.
        holder?.Destroy();
        holder = Object.AddChild("Page");
        holder.Transform.Fill();
        // The page's buttons finish a running intro and close in one press, while Back needs two.
        var page = InfoPage.Add(holder, backdrop, title, color, steps, CloseAtOnce);
        return [page.Title, .. page.Steps, page.ContinueButton.Object];
    }
}
