using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

public static class DifficultyColors
{
    /// <summary>The ribbon of a level's panels.</summary>
    public static SKColor Color(this DDA_LevelDifficultyType type) => type.ColorOr(Palette.Blue);

    /// <summary>Hard and very hard levels have the same colours on every screen.</summary>
    public static SKColor ColorOr(this DDA_LevelDifficultyType type, SKColor normal) => type switch
    {
        DDA_LevelDifficultyType.VeryHard => Palette.Red,
        DDA_LevelDifficultyType.Hard => Palette.Orange,
        _ => normal,
    };
}
