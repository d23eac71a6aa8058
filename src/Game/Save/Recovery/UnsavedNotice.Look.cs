/*
 * Builds a small mark and a larger explanation, both hidden until other code activates them.
 * Tapping the explanation hides only itself; the mark stays as it is.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class UnsavedNotice
{
    Picture mark;
    Button explanation;
    Label sentence;

    protected override void BuildLook()
    {
        var page = Canvas.Add("Unsaved", CanvasLayers.Notices, Object).Object;
        mark = Kit.Chip(page, Palette.Red, width: 320, height: 36).At(380, 0);
        Kit.Number(mark, Texts.Get("Save_NotSaved"), 26);

        var panel = Kit.Picture(page, new PanelArt(920, 250)).At(80, 250);
        panel.CatchesTouches = true;
        explanation = panel.Object.Add<Button>();
        explanation.Clicked = () => explanation.Object.SetActive(false);
        Kit.Picture(explanation, new IconArt(Icon.Warning, 120)).CentredAt(112, 125);
        // Created without text, so it has to be filled before the explanation is shown.
        sentence = Kit.Sentence(explanation, size: 36).Aligned(TextAlign.Left).At(204, 20, 670, 210);

        mark.Object.SetActive(false);
        explanation.Object.SetActive(false);
    }
}
