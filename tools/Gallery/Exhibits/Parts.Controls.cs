/*
 * Puts the kit's input controls on one panel: tabs, toggles, a slider, a text field, a tooltip,
 * and tile and home buttons with their locked, alert and urgent states.
 */
namespace Gallery;

partial class Parts
{
    public static void Controls(SceneObject stage)
    {
        var panel = Kit.Picture(stage, new PanelArt(920, 1100)).Object;
        Kit.Alert(Kit.Tabs(panel, ["Race", "Gifts", "Rules"]).At(54, 60).Tab(1), "2", 40);
        Kit.Toggle(panel, isOn: true).At(54, 200);
        Kit.Toggle(panel).At(220, 200);
        Kit.Slider(panel, 400, 0.6f).At(430, 192);
        Kit.Field(panel, "Your name").At(54, 320);
        var hint = Kit.Tooltip(panel, "Reach coin 18\n<color=#FFD977>to open this slot</color>");
        var help = Kit.IconButton(panel, Glyph.Info).At(700, 320);
        // The tooltip gets no place of its own when it is made; a click points it at the button,
        // so the button has to exist before this handler is added.
        help.Clicked += () => hint.PointAt(help);

        Kit.TileButton(panel, Icon.Hammer, 3).At(54, 480);
        Kit.TileButton(panel, Glyph.Undo).At(230, 480);
        Kit.TileButton(panel, Icon.Wand).At(406, 480).LockedUntil = "Lv 45";
        Kit.HomeButton(panel, Sign.Wheel, Palette.Pink, "FREE").At(54, 720).Alert.Text = "1";
        Kit.HomeButton(panel, Icon.Rocket, Palette.Blue, "1d 6h").At(254, 720).Alert.Text = "!";
        Kit.HomeButton(panel, Icon.Map, Palette.Orange, "0:41:08").At(454, 720).IsUrgent = true;
    }
}
