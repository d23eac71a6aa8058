/*
 * Builds a decorative scene once and then moves it each frame. BuildLook fills the lists of gears
 * and notes, and EachFrame works out each rotation and position from the unscaled clock alone, so
 * no movement state is kept. The notes go on moving while the music is off, but can't be seen.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The picture above the settings: turning gears, and a horn that plays notes while the music is on.</summary>
[Scenery]
sealed class MusicBox : Component
{
    public const float Width = 1080;
    public const float Height = 460;

    const float TeethPerSecond = 0.5f;
    const float NoteSeconds = 4.5f;

    readonly List<(Picture Picture, float TurnsPerSecond)> gears = [];
    readonly List<Picture> notes = [];

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        Kit.Rays(Object, SKColor.Parse("#4FA8FF"), 620, 0.5f, 16).CentredAt(540, 330).Object.Add<UnclippedContent>();
        Kit.Picture(Object, new GlowArt(330, SKColor.Parse("#BFE8FF").Fade(0.55f))).CentredAt(560, 320);
        AddGear(858, 384, new(96, 9, Palette.Teal), -1);
        AddGear(832, 214, new(68, 7, Palette.Pink), -1);
        // The three other gears touch this one, so they turn the opposite way. Its glow and star
        // are its children and turn with it.
        var largest = AddGear(646, 290, new(150, 14, Palette.Gold), 1);
        Kit.Picture(largest, new GlowArt(96, Palette.Blue, 1));
        Kit.Picture(largest, new IconArt(Icon.Star, 120));
        AddGear(458, 372, new(72, 7, Palette.Purple), -1);
        Kit.Picture(Object, new HornArt()).At(100, 50);
        notes.Add(Kit.Picture(Object, new SettingsSignArt(SettingsSign.Notes, 100)));
        notes.Add(Kit.Picture(Object, new SettingsSignArt(SettingsSign.Note, 86) { NoteColor = SKColor.Parse("#7FE0FF") }));
        notes.Add(Kit.Picture(Object, new SettingsSignArt(SettingsSign.Notes, 80) { NoteColor = Palette.Green }));
        foreach (var (x, y, radius) in new[] { (930, 150, 20), (110, 110, 15), (478, 232, 14), (990, 290, 12) })
            Kit.Picture(Object, new SparkArt(radius)).CentredAt(x, y);

        // Must follow the last picture, as it reaches only those that exist by now. It keeps the
        // scenery from taking touches.
        foreach (var picture in Object.AllInChildren<Picture>(hidden: true))
            picture.CatchesTouches = false;
    }

    protected override void EachFrame()
    {
        // The remainder keeps only the current part of a turn, so the angle stays below one full
        // circle however long the game runs.
        foreach (var (gear, turnsPerSecond) in gears)
            gear.Object.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (float)(Time.Unscaled * turnsPerSecond % 1) * MathF.Tau);

        for (var index = 0; index < notes.Count; index++)
        {
            // The share of its path that a note has covered, from 0 to 1. Three notes start a
            // third apart, so one sets off every 1.5 seconds.
            var way = (float)((Time.Unscaled / NoteSeconds + (double)index / notes.Count) % 1);
            // The height goes from 180 at the start to 60 at the end, quickly at first: halfway it
            // is already 75.
            notes[index].CentredAt(float.Lerp(370, 820, way), 60 + 120 * MathF.Pow(1 - way, 3));
            // Fades in over the first sixth of the path, 0.75 seconds, and out over the last.
            notes[index].Color = SKColors.White.Fade(PlayerSwitches.Music ? MathF.Min(1, 6 * MathF.Min(way, 1 - way)) : 0);
        }
    }

    Picture AddGear(float x, float y, GearArt art, int direction)
    {
        var gear = Kit.Picture(Object, art).CentredAt(x, y);
        // Equal teeth per second keep touching gears in step: 14 teeth take 28 seconds for a turn,
        // 7 teeth take 14.
        gears.Add((gear, direction * TeethPerSecond / art.Teeth));
        return gear;
    }
}
