using System.Text.RegularExpressions;

namespace Game.Tests.Presentation;

/// <summary>Shows the open screen in every language and collects the labels that don't fit or stay English.</summary>
/// <param name="mayStayEnglish">For developer tools and sample pages, whose texts have no keys.</param>
sealed class LabelFit(bool mayStayEnglish)
{
    /// <summary>Has no Latin letters, so any English that is left stands out.</summary>
    const string NonLatinLanguage = "ru";

    readonly HashSet<(Label, string?)> seen = [];

    public SortedSet<string> Faults { get; } = new(StringComparer.Ordinal);

    /// <summary>Checks the labels that have appeared or got another key since the last call.</summary>
    public void CheckNewLabels()
    {
        var visuals = ShownVisuals();
        var labels = visuals.OfType<Label>().Where(label => label.Layout.Characters.Any(char.IsLetter) && seen.Add((label, label.Text.Key))).ToList();
        if (labels.Count == 0)
            return;

        var rooms = labels.ConvertAll(label => new LabelRoom(label, visuals));
        Check(rooms, ShippedLanguages.English);
        foreach (var language in ShippedLanguages.Translations)
        {
            ShippedLanguages.Show(language);
            Check(rooms, language);
        }

        ShippedLanguages.Show(ShippedLanguages.English);
        Faults.UnionWith(ShownVisuals().Except(visuals).Select(static visual => $"A change of language shows {visual.Object.Path}"));
    }

    /// <summary>Finds a label whose key matches, and tries every other matching text in its place.</summary>
    public void CheckAlternatives(Regex keys)
    {
        var visuals = ShownVisuals();
        var label = visuals.OfType<Label>().Last(label => keys.IsMatch(label.Text.Key ?? ""));
        var room = new LabelRoom(label, visuals);
        foreach (var language in ShippedLanguages.Translations.Prepend(ShippedLanguages.English))
        {
            ShippedLanguages.Show(language);
            foreach (var (key, _) in ShippedLanguages.TextsOf(language).Where(entry => keys.IsMatch(entry.Key)))
            {
                label.Text = Texts.Get(key);
                Layout.Now();
                Check([room], language);
            }
        }
    }

    static List<Visual> ShownVisuals() => Scenes.All<Visual>(hidden: false).FindAll(static visual => visual is Label or Picture && IsShown(visual));

    static bool IsShown(Visual visual) => visual is { Enabled: true, Color.Alpha: > 0 } && LabelRoom.SelfAndParents(visual.Object)
        .All(static at => at.Get<Engine.Group>() is not { Alpha: 0 } && at.Get<Canvas>() is not { IsDrawn: false });

    static bool IsEnglishText(Label label) => label.ReadsTags && label.Layout.Characters.Any(char.IsAsciiLetter)
        && ShippedLanguages.TextsOf(ShippedLanguages.English)
            .Exists(entry => entry.Value.Equals(label.Layout.Characters, StringComparison.OrdinalIgnoreCase));

    void Check(List<LabelRoom> rooms, string language)
    {
        foreach (var room in rooms)
        {
            var label = room.Label;
            var staysEnglish = language == NonLatinLanguage && !mayStayEnglish && IsEnglishText(label);
            if ((staysEnglish ? "stays English" : room.FindFault()) is { } fault)
                Faults.Add($"{language} {label.Text.Key}: \"{label.Layout.Characters.ReplaceLineEndings(" ")}\" {fault} ({label.Object.Path})");
        }
    }
}
