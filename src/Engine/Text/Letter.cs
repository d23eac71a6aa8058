namespace Engine;

/// <summary>One user-perceived character, with its accents, in a laid-out text.</summary>
/// <param name="Index">Its place in <see cref="TextLayout.Characters"/>.</param>
/// <param name="Line">The line index.</param>
/// <param name="Bounds">The inked part; empty for a blank.</param>
/// <param name="Baseline">The y of its baseline.</param>
public readonly record struct Letter(int Index, int Line, SKRect Bounds, float Baseline)
{
    public bool IsVisible => !Bounds.IsEmpty;
}

/// <summary>How an animated letter differs from its resting state.</summary>
public readonly record struct LetterPose(SKMatrix Place, float Alpha = 1)
{
    /// <summary>Moved by an offset and turned and scaled around a point, y down.</summary>
    public static LetterPose Around(SKPoint centre, SKPoint offset = default, float scale = 1, float degrees = 0, float alpha = 1) =>
        new(SKMatrix.CreateRotationDegrees(degrees)
            .PreConcat(SKMatrix.CreateScale(scale, scale))
            .PreConcat(SKMatrix.CreateTranslation(-centre.X, -centre.Y))
            .PostConcat(SKMatrix.CreateTranslation(centre.X + offset.X, centre.Y + offset.Y)), alpha);
}
