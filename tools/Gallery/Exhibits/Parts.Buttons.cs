/*
 * Lays out the kit's buttons on one panel, in their colours, kinds and disabled states, at fixed
 * places.
 */
using SkiaSharp;

namespace Gallery;

/// <summary>Interactive samples of the kit's parts.</summary>
static partial class Parts
{
    public static void Buttons(SceneObject stage)
    {
        var panel = Kit.Picture(stage, new PanelArt(1000, 1400)).Object;
        (SKColor Color, string Text)[] buttons =
        [
            (Palette.Green, "PLAY"), (Palette.Blue, "CLAIM"), (Palette.Orange, "MERGE"),
            (Palette.Purple, "PASS"), (Palette.Red, "QUIT"), (Palette.Pink, "GIFT"),
        ];
        // Three in a row, 320 apart across and 140 down. Index 4, "QUIT", is in column 1 of row 1,
        // at x = 30 + 320 = 350 and y = 40 + 140 = 180. The third column ends at 970, which leaves
        // the same margin of 30 on both sides of the panel.
        foreach (var (index, (color, text)) in buttons.Index())
            Kit.Button(panel, text, color, 300, 112).At(30 + 320 * (index % 3), 40 + 140 * (index / 3));

        Kit.Button(panel, "DISABLED", Palette.Blue, 300, 112).At(30, 320).Interactable = false;
        Kit.Button(panel, Icon.Gift, "OPEN", width: 300, height: 112).At(350, 320);
        Kit.PriceButton(panel, "900").At(670, 320);
        Kit.AdButton(panel, "FREE").At(30, 460);
        Kit.IconButton(panel, Icon.Gear).At(350, 470);
        Kit.IconButton(panel, Glyph.Back).At(470, 470);
        Kit.CloseButton(panel).At(590, 470);
        Kit.IconButton(panel, Icon.Fox, Palette.Purple, 96).At(880, 610);
        Kit.PriceButton(panel, "250", Palette.Blue).At(700, 460).Interactable = false;
        Kit.Button(panel, "CLAIM ×2", width: 394, height: 142, textSize: 58).At(30, 600).Sign = Sign.Video;
        // German for "a text that is much too long": shows how a button copes with a text too wide
        // for it.
        Kit.Button(panel, "Ein viel zu langer Text", width: 394, height: 142).At(450, 600);
    }
}
