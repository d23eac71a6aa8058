namespace Engine;

/// <summary>What the game says, by key. The texts stand in <c>assets/texts</c>: a folder for each language, a file for each subject.</summary>
public static class Texts
{
    static TextTable Table => Runtime.Current.Part<TextTable>();

    /// <summary>The text with the arguments in its places: {0}, {1} and so on. A missing one shows as its key.</summary>
    public static string Get(string key, params ReadOnlySpan<object?> arguments) => Table.Get(key, arguments);

    public static bool Has(string key) => Table.Find(key) is not null;
}
