/*
 * Lays out a strip in which each multiplier step has an equal cell, and moves its fills, plate and
 * hat along it. BuildLook must run first, as ShowPosition, PlaceToken and ShowLost only move or
 * reveal the pictures it creates. They take positions in steps, which may be fractional so that an
 * animation can glide between cells, and XOf turns these into track units.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

partial class HatRushMultiplierTrack
{
    static readonly Measures onBoard = new(new(968, 88), new(228, 122), TextSize: 56, HatLength: 88, HatOffset: new(-54, -6), TextOffset: 46);
    static readonly Measures onStrip = new(new(612, 76), new(128, 96), TextSize: 42, HatLength: 58, HatOffset: new(-46, -48), TextOffset: 0);

    readonly List<Label> labels = [];

    Picture fill;
    Picture lostFill;
    Picture plate;
    Picture hat;
    Label plateText;

    /// <summary>The small form, for the reward panel and the warning page.</summary>
    protected virtual bool IsCompact => false;

    /// <summary>
    /// Read again on each use, so IsCompact must not change once BuildLook has fixed the sizes.
    /// </summary>
    Measures Form => IsCompact ? onStrip : onBoard;

    protected override void BuildLook()
    {
        var (width, height) = (Form.Track.X, Form.Track.Y);
        var fillColor = IsCompact ? HatRushColors.Violet.Light(0.15f) : Palette.Orange;
        Object.Transform.Size = Form.Track;
        Kit.Picture(Object, new PillArt(height, IsCompact ? HatRushColors.Violet.Dark(0.56f) : HatRushColors.Night)).At(0, 0, width, height);
        // Added before the coloured fill, which therefore covers it: red shows only where the lost
        // stretch reaches past the fill.
        lostFill = Kit.Picture(Object, new FillArt(height, Palette.Red));
        lostFill.Object.SetActive(false);
        fill = Kit.Picture(Object, new FillArt(height, fillColor));
        for (var step = 0; step <= LastStep; step++)
        {
            labels.Add(Kit.Number(Object, TextOf(step), Form.TextSize, HatRushColors.Night.Fade(0.75f)).At(XOf(step), height / 2));
            if (step > 0 && !IsCompact)
                Kit.Picture(Object, new GlyphArt(Glyph.Next, 34, SKColors.White.Fade(0.6f), 18)).CentredAt(XOf(step - 0.5f), height / 2);
        }

        labels[^1].Style = labels[^1].Style with { LowerColor = Palette.Gold };
        plate = Kit.Picture(Object, new ButtonArt(Form.Plate.X, Form.Plate.Y, Palette.Gold));
        plateText = Kit.Number(plate, size: 1.3f * Form.TextSize, on: Palette.Gold.Dark(0.62f));
        plateText.At(Form.Plate.X / 2 + Form.TextOffset, 0.45f * Form.Plate.Y, Form.Plate.X - 2 * Form.TextOffset - 16);
        hat = Kit.Picture(Object, HatArt.Token(Form.HatLength));
        ShowPosition(0);
        PlaceToken(0, lift: 0);
    }

    protected override void ShowPosition(float position)
    {
        // Rounds half up: 1.4 still counts as step 1, 1.5 as step 2. The text is then rewritten
        // only on a change of step or while it is empty, as in BuildLook's first call.
        var step = (int)(position + 0.5f);
        if (step != SelectedStep || plateText.Text.IsEmpty)
            (SelectedStep, plateText.Text) = (step, TextOf(step));

        Stretch(fill, position);
        plate.CentredAt(XOf(position), Form.Track.Y / 2 + 2);
    }

    protected override void PlaceToken(float position, float lift) =>
        hat.CentredAt(XOf(position) + Form.HatOffset.X, Form.Track.Y / 2 + Form.HatOffset.Y - 0.5f * Form.HatLength * lift);

    /// <summary>Shows the track up to a step in red, behind the fill.</summary>
    protected override void ShowLost(int step)
    {
        lostFill.Object.SetActive(true);
        Stretch(lostFill, step);
    }

    static Phrase TextOf(int step) => Texts.Get("HatRush_MultiplierFormat", HatRushController.HatRushMultiplierValues[step]);

    /// <summary>
    /// The middle of a step's cell. With five steps on the 968 wide board, step 0 lies at 96.8 and
    /// step 4 at 871.2.
    /// </summary>
    float XOf(float position) => Form.Track.X * (position + 0.5f) / (LastStep + 1);

    /// <summary>
    /// The bar is never shorter than the track is high. With six steps on the small strip, step 0
    /// would give 51, so 76 is used.
    /// </summary>
    void Stretch(Picture bar, float position) =>
        bar.At(FillArt.Inset, FillArt.Inset, Math.Max(XOf(position), Form.Track.Y), Form.Track.Y - 2 * FillArt.Inset);

    /// <param name="HatOffset">From the middle of the plate, y down.</param>
    /// <param name="TextOffset">Makes room for the hat on the plate.</param>
    sealed record Measures(Vector2 Track, Vector2 Plate, float TextSize, float HatLength, Vector2 HatOffset, float TextOffset);
}
