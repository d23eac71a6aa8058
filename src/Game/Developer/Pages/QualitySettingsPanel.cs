/*
 * Sliders start at the saved quality values and report each change: the frame rate to
 * QualityController, anti-aliasing to the save, the render scale to both. Reset sends the values
 * of a new QualityData through the same callbacks.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sliders for the saved graphics quality.</summary>
public sealed class QualitySettingsPanel : Component
{
    /// <summary>
    /// Looked up at each access, so a callback writes to the GameData that is current then.
    /// </summary>
    static QualityData Saved => GlobalVariables.GameData.QualityData;

    protected override void WhenCreated()
    {
        var frameRate = SliderBinder.Add(Object, "Frame rate", Saved.FPS, new(10, 60), static value => QualityController.Instance?.ChangeFPS((int)value), true);
        var antiAliasing = SliderBinder.Add(Object, "Anti-aliasing", Saved.AntiAlising, new(1, 4), static value => Saved.AntiAlising = (int)value, true);
        var renderScale = SliderBinder.Add(Object, "Render scale", Saved.RenderScale, new(0.25f, 1), static value =>
        {
            // Stored first, so the choice is kept even if no controller is there to apply it.
            Saved.RenderScale = value;
            QualityController.Instance?.ChangeRenderScale(value);
        });
        DeveloperKit.Paragraph(Object, "Anti-aliasing is only saved: the renderer always smooths edges.");
        DeveloperKit.Button(Object, "Reset", () =>
        {
            var defaults = new QualityData();
            antiAliasing.UpdateGivenValue(defaults.AntiAlising);
            renderScale.UpdateGivenValue(defaults.RenderScale);
            frameRate.UpdateGivenValue(defaults.FPS);
        });
    }
}
