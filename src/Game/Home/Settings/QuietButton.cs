using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A cream button with dark letters, and perhaps an enamel sign, for what isn't a screen's main action.</summary>
static class QuietButton
{
    public static CandyButton Add(SceneObject parent, Art? sign, Phrase text, float width, float height, float textSize = 50, SKColor? ink = null)
    {
        var button = Kit.Button(parent, "", SKColor.Parse("#FFF3DC"), width, height);
        button.BodyArt = button.BodyArt with { LipColor = SKColor.Parse("#D9A468") };

        // The button's own label is white, which can't be read on cream.
        if (sign is not null)
            Kit.Picture(button.Face, sign);

        Kit.Heading(button.Face, text, textSize).Style = new TextStyle("display", textSize, ink ?? Palette.Ink);
        return button;
    }
}
