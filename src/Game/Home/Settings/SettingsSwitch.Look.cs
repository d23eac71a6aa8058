/*
 * Builds the tile and connects its parts. The toggle holds the state: a tap anywhere on the tile
 * flips it, and its Changed handler passes the value on and updates the strike-out. Show sets the
 * toggle silently and so has to set the strike-out itself.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class SettingsSwitch
{
    const float Width = 254;
    const float Height = 300;

    CandyToggle toggle;
    SceneObject strikeOut;

    public static SettingsSwitch Add(SceneObject row, SettingsSign sign, Phrase name, SKColor color, Action<bool> switched)
    {
        var tile = Kit.Picture(row, new TileArt(Width, Height, color.Light(0.55f))).Object;
        var part = tile.Add<SettingsSwitch>();
        Kit.Picture(tile, new SettingsSignArt(sign, 124)).CentredAt(Width / 2, 86);
        // Added after the sign and at the same centre, so that it lies on top.
        part.strikeOut = Kit.Picture(tile, new StrikeOutArt(102)).CentredAt(Width / 2, 86).Object;
        Kit.Heading(tile, name, 42).At(Width / 2, 180, Width - 24).Style = new TextStyle("display", 42, Palette.Ink);
        part.toggle = Kit.Toggle(tile).CentredAt(Width / 2, 246);
        part.toggle.Changed = isOn =>
        {
            switched(isOn);
            part.strikeOut.SetActive(!isOn);
        };
        tile.Add<TouchArea>();
        tile.Add<Button>().Clicked = () => part.toggle.IsOn = !part.toggle.IsOn;
        return part;
    }
}
