/*
 * Draws a metal battery with a row of dark cells, all measured from the cell width. Paint goes
 * from back to front: pole, shell, dark inside, then a BatteryCellArt per cell, placed by the same
 * MiddleOf that others can call to line things up with the cells.
 */
using SkiaSharp;
using static Quenmarsh.Vellacor.Endless.ComboColors;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The empty battery of the multiplier strip.</summary>
public sealed record BatteryArt(float CellWidth = 180) : Art
{
    public const float Height = 92;
    public const int Cells = 5;

    const float CellGap = 5;
    const float FirstCellLeft = 12;
    const float PoleWidth = 24;

    /// <summary>
    /// With cells of 180 this is 24 + 5 * 185 - 5 + 24 + 2 = 970; the subtracted gap is the one
    /// after the last cell.
    /// </summary>
    public float Width => 2 * FirstCellLeft + Cells * (CellWidth + CellGap) - CellGap + PoleWidth + 2;

    public override SKSize Size => new(Width, Height);

    /// <summary>The middle of a cell, or a place between two.</summary>
    public float MiddleOf(float cell) => FirstCellLeft + CellWidth / 2 + (CellWidth + CellGap) * cell;

    public override void Paint(SKCanvas canvas)
    {
        var metal = Brush.Metal(Palette.Silver);
        // Only 24 of the pole's 30 stick out; the shell painted over it hides the joint.
        canvas.Fill(Shape.Box(Width - 30, 26, 30, 40, 10), metal);
        var shell = Shape.Box(0, 0, Width - PoleWidth, Height, 30);
        canvas.Fill(shell, metal);
        canvas.Fill(shell.Inset(6), Night);
        for (var cell = 0; cell < Cells; cell++)
            canvas.Draw(new BatteryCellArt(SKColor.Parse("#2A2E88"), CellWidth), MiddleOf(cell) - CellWidth / 2, 12);
    }
}

/// <summary>One cell of the battery.</summary>
public sealed record BatteryCellArt(SKColor Color, float Width) : Art
{
    public const float Height = 68;

    public override SKSize Size => new(Width, Height);

    public override void Paint(SKCanvas canvas) =>
        canvas.Fill(Shape.Box(0, 0, Width, Height, 20), Brush.Down(Color.Light(0.3f), Color, Color.Dark(0.12f)));
}
