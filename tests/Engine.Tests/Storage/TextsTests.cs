/*
 * Checks the lookup of texts by key, the refresh of labels after a change of language, and the
 * language data itself. Two tests use the running game to look up and show texts. The other two
 * compare whole sets, the English entries with each other and the keys in the source code with the
 * known texts, and join the offenders into a string so that a failure names them.
 */
using System.Text.RegularExpressions;

namespace Engine.Tests.Storage;

public sealed partial class TextsTests
{
    [Fact]
    public void A_missing_text_shows_as_its_key()
    {
        using var game = Stage.Play(_ => { });

        Assert.Equal("Loading", Texts.Get("SplashScene_Loading"));
        Assert.Equal("No_Such_Text", Texts.Get("No_Such_Text", 5));
    }

    [Fact]
    public void Open_and_hidden_labels_follow_a_change_of_language()
    {
        using var game = Stage.Play(_ => { });
        var page = Canvas.Add("Page").Object;
        // The text for today is an argument of the text for days, so a change of language has to
        // translate both levels: "Tage: Am heutigen Tag".
        var button = UiKit.Kit.Button(page, Texts.Get("Common_Days", Texts.Get("Common_Today")));
        var untranslated = UiKit.Kit.Title(page, Texts.Get("SplashScene_Loading"));
        var chip = UiKit.Kit.TimeChip(page, Texts.Get("Common_Today"));
        chip.Object.SetActive(false);
        var (textWidth, chipWidth) = (button.Label.PreferredSize.X, chip.Object.Transform.Width);

        // The new language has no entry for SplashScene_Loading, whose label must therefore keep
        // its English text.
        Texts.ChangeLanguage("de", [new("Common_Days", "Tage: {0}"), new("Common_Today", "Am heutigen Tag")]);

        Assert.Equal("Tage: Am heutigen Tag", button.Label.Text);
        Assert.Equal("Loading", untranslated.Text);
        Assert.True(button.Label.PreferredSize.X > textWidth);
        Assert.True(chip.Object.Transform.Width > chipWidth);
    }

    [Fact]
    public void No_key_is_defined_twice()
    {
        using var game = Stage.Play(_ => { });

        var duplicates = Texts.ReadLanguage("en").CountBy(entry => entry.Key, StringComparer.OrdinalIgnoreCase).Where(key => key.Value > 1);
        Assert.Equal("", string.Join(' ', duplicates.Select(key => key.Key)));
    }

    [Fact]
    public void Every_key_in_the_source_code_has_a_text()
    {
        using var game = Stage.Play(_ => { });
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        // The tests run in the build output, so the search climbs until it finds the folder with
        // the solution.
        while (!File.Exists(Path.Combine(root.FullName, "Vellacor.slnx")))
            root = root.Parent!;

        // One call can hold two keys: Texts.Get(done ? "A" : "B") gives both A and B. The group
        // therefore has several captures, and its Value would give only the last.
        var keys = (
            from file in Directory.EnumerateFiles(Path.Combine(root.FullName, "src"), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            where !line.TrimStart().StartsWith("//", StringComparison.Ordinal)
            from match in KeyInCall().Matches(line)
            from key in match.Groups["key"].Captures
            select key.Value).ToHashSet();

        // Proves that the search found something; without keys the next check would pass for
        // nothing.
        Assert.Contains("SplashScene_Loading", keys);
        Assert.Equal("", string.Join(' ', keys.Where(key => !Texts.Has(key))));
    }

    /// <summary>Matches <c>Texts.Get("A"</c> and <c>Texts.Get(condition ? "A" : "B"</c>.</summary>
    [GeneratedRegex("""Texts\.Get\((?:[^"(),?]+ \? "(?<key>\w+)" : )?"(?<key>\w+)"[,)]""")]
    private static partial Regex KeyInCall();
}
