/*
 * Folds the text through the tag map, one ordinal replacement per entry, so tags match only in
 * their exact case.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Replaces tags such as <c>{heart}</c> in notification texts with emoji.</summary>
public static class NotificationEmojiFormatter
{
    static readonly (string Tag, string Emoji)[] emojiTagMap =
    [
        ("{lightning}", "\u26A1"),
        ("{gift}", "\U0001F381"),
        ("{flag}", "\U0001F3C1"),
        ("{clock}", "\u23F0"),
        ("{fire}", "\U0001F525"),
        ("{heart}", "\u2764\uFE0F"),
        ("{party}", "\U0001F389"),
    ];

    /// <summary>
    /// Null gives an empty string, and a tag missing from the map stays in the text.
    /// </summary>
    public static string FormatNotificationEmoji(string? text) =>
        emojiTagMap.Aggregate(text ?? "", static (result, entry) => result.Replace(entry.Tag, entry.Emoji, StringComparison.Ordinal));
}
