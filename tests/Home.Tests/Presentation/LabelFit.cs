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
        var visuals = Scenes.All<Visual>(hidden: false).FindAll(static visual => visual is Label or Picture && IsShown(visual));
        var labels = visuals.OfType<Label>().Where(label => label.Layout.Characters.Any(char.IsLetter) && seen.Add((label, label.Text.Key))).ToList();
        if (labels.Count == 0)
            return;

        File.AppendAllLines("/tmp/lang-keys.txt", labels.Select(l => l.Text.Key ?? "")); // TEMP
        var rooms = labels.ConvertAll(label => new LabelRoom(label, visuals));
        Check(rooms, ShippedLanguages.English);
        foreach (var language in ShippedLanguages.Translations)
        {
            ShippedLanguages.Show(language);
            Check(rooms, language);
        }

        ShippedLanguages.Show(ShippedLanguages.English);
    }

    static bool IsShown(Visual visual) => visual is { Enabled: true, Color.Alpha: > 0 } && LabelRoom.SelfAndParents(visual.Object)
        .All(static at => at.Get<Group>() is not { Alpha: 0 } && at.Get<Canvas>() is not { IsDrawn: false });

    static bool IsEnglishText(Label label) => label.ReadsTags && label.Layout.Characters.Any(char.IsAsciiLetter)
        && ShippedLanguages.TextsOf(ShippedLanguages.English)
            .Exists(entry => entry.Value.Equals(label.Layout.Characters, StringComparison.OrdinalIgnoreCase));

    void Check(List<LabelRoom> rooms, string language)
    {
        foreach (var room in rooms)
        {
            var label = room.Label;
            var dbg = $"{label.Layout.Width:0}x{label.Layout.Height:0} in {label.Layout.Room.Width:0}x{label.Layout.Room.Height:0} size {label.Layout.Size:0}/{label.FontSize:0}"; // TEMP
            if (label.Layout.Size < 22 && label.Layout.Size < label.FontSize) File.AppendAllLines("/tmp/lang-small.txt", [$"{language}\t{label.Text.Key}\t{label.Layout.Characters}\t{dbg}"]); // TEMP
            var staysEnglish = language == NonLatinLanguage && !mayStayEnglish && IsEnglishText(label);
            if ((staysEnglish ? "stays English" : room.FindFault()) is { } fault)
                Faults.Add($"{language}\t{label.Text.Key}\t\"{label.Layout.Characters.ReplaceLineEndings(" ")}\" {fault}\t{dbg}\t{label.Object.Path}");
        }
    }
}
