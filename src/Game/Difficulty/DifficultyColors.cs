/*
 * Maps a level's difficulty to a ribbon colour; values without a case of their own come out blue.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

public static class DifficultyColors
{
    /// <summary>The ribbon of a level's panels.</summary>
    public static SKColor Color(this DDA_LevelDifficultyType type) => type switch
    {
        DDA_LevelDifficultyType.VeryHard => Palette.Red,
        DDA_LevelDifficultyType.Hard => Palette.Orange,
        _ => Palette.Blue,
    };
}
