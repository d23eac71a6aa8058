/*
 * Checks the shipped translations against the English texts: the same keys, the same placeholders
 * and tags, the plural forms of the language, and one font for a whole text. Each test is a query
 * that yields a line for each fault, and AssertNone shows them together. The key test goes
 * language by language; the others read AllTexts, which includes English.
 */
using System.Text.RegularExpressions;

namespace Game.Tests.Presentation;

public sealed partial class TranslationTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so a game is already running
    /// when the test body starts.
    /// </summary>
    readonly HeadlessGame game = Stage.Play(_ => { });

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_language_has_each_English_key_once()
    {
        var english = ShippedLanguages.TextsOf(ShippedLanguages.English).ConvertAll(static entry => entry.Key);

        // Except compares as sets and would hide a key that is there twice, so CountBy looks for
        // those. A blank value is filtered out first and therefore counts as missing.
        AssertNone(
            from language in ShippedLanguages.Translations
            let keys = ShippedLanguages.TextsOf(language).Where(static entry => !string.IsNullOrWhiteSpace(entry.Value)).Select(static entry => entry.Key)
            from fault in english.Except(keys).Select(static key => $"{key} is missing")
                .Concat(keys.Except(english).Select(static key => $"{key} is not in English"))
                .Concat(keys.CountBy(static key => key).Where(static key => key.Value > 1).Select(static key => $"{key.Key} is there twice"))
            select $"{language}: {fault}");
    }

    [Fact]
    public void Translations_have_the_placeholders_and_tags_of_the_English_text()
    {
        var english = ShippedLanguages.TextsOf(ShippedLanguages.English).ToDictionary();

        AssertNone(
            from text in AllTexts()
            where english.ContainsKey(text.Key) && !MarkupOf(text.Value).SequenceEqual(MarkupOf(english[text.Key]))
            select text.ToString());
    }

    /// <summary>
    /// The braces and the word in front contain no bar, so the pieces of the split are the forms:
    /// "{plural:a|b}" gives 2, which fails for Polish and Russian.
    /// </summary>
    [Fact]
    public void Plural_groups_have_the_forms_of_their_language_and_a_count() => AssertNone(
        from text in AllTexts()
        from plural in PluralGroup().Matches(text.Value)
        let forms = text.Language is "pl" or "ru" ? 3 : 2
        where plural.Value.Split('|').Length != forms || !text.Value.Contains("{0}", StringComparison.Ordinal)
        select text.ToString());

    /// <summary>One font must cover a whole text, or its letters would differ in shape.</summary>
    [Theory]
    [InlineData("display")]
    [InlineData("text")]
    [InlineData("name")]
    public void Every_text_has_all_its_glyphs_in_one_shipped_font(string face) => AssertNone(
        from text in AllTexts()
        let characters = Markup().Replace(text.Value, "")
        let font = Fonts.ForAll(characters + LetterCase.Upper.Apply(characters, text.Language), face, text.Language)
        where font is null || (text.Language is "ja" or "ko" or "zh" && font.Name.Contains("SansSC", StringComparison.Ordinal))
            || (text.Language != "zh" && font.Name.Contains("SansTC", StringComparison.Ordinal))
        select text.ToString());

    static IEnumerable<(string Language, string Key, string Value)> AllTexts() =>
        from language in ShippedLanguages.Translations.Prepend(ShippedLanguages.English)
        from entry in ShippedLanguages.TextsOf(language)
        select (language, entry.Key, entry.Value);

    /// <summary>
    /// Plural groups go first because their number of forms differs by language. Sorting lets a
    /// translation put its placeholders in another order.
    /// </summary>
    static IEnumerable<string> MarkupOf(string text) =>
        Markup().Matches(PluralGroup().Replace(text, "")).Select(static match => match.Value).Order(StringComparer.Ordinal);

    static void AssertNone(IEnumerable<string> faults)
    {
        var found = faults.ToList();
        Assert.True(found.Count == 0, string.Join('\n', found));
    }

    [GeneratedRegex(@"\{plural:[^{}]*\}")]
    private static partial Regex PluralGroup();

    /// <summary>Placeholders, tags and stray braces.</summary>
    [GeneratedRegex(@"\{\w+\}|<[^>]*>|[{}]")]
    private static partial Regex Markup();
}
