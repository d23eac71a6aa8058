namespace Engine;

/// <summary>What all texts of a run have in common.</summary>
public sealed class TextSettings
{
    public static TextSettings Current => Runtime.IsRunning ? Runtime.Current.TextSettings : new();

    /// <summary>The current language code; Chinese and Japanese draw some characters differently.</summary>
    public string Language { get; set; } = "en";

    /// <summary>Gives the picture that a text asks for with <c>&lt;sprite name="…"&gt;</c>.</summary>
    public Func<string, Art?> FindPicture { get; set; } = _ => null;
}
