namespace Engine;

/// <summary>One sound at one pitch.</summary>
/// <param name="Length">In samples of the recipe's rate; known before the samples are made.</param>
sealed record SoundClip(SoundRecipe Recipe, int Length, BackgroundJob<float[]> Samples);
