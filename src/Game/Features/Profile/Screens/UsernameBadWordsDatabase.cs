namespace Quenmarsh.Vellacor.Endless;

/// <summary>Words that a player's name must not contain, in lower case.</summary>
public sealed class UsernameBadWordsDatabase
{
    public bool isActive = true;
    public List<string> englishBadWords = [];

    public static UsernameBadWordsDatabase Current => Assets.Load<UsernameBadWordsDatabase>("profile/bad-words");

    /// <summary>The words are English, so the name is lower-cased without the rules of the player's language.</summary>
    public bool IsValid(string username)
    {
        var name = username.ToLowerInvariant();
        return !isActive || !englishBadWords.Exists(word => !string.IsNullOrEmpty(word) && name.Contains(word, StringComparison.Ordinal));
    }
}
