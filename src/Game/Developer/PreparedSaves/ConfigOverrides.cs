namespace Composition;

/// <summary>Configuration values that a test or a tool serves in place of the files in <c>assets/config/live</c>.</summary>
public static class ConfigOverrides
{
    /// <summary>File contents by key; null in the normal game.</summary>
    public static IReadOnlyDictionary<string, string>? Values { get; set; }
}
