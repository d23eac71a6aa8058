using System.Numerics;
using SkiaSharp;

namespace Game.Tests.Presentation;

/// <summary>Shows the open screen in every language and finds the labels that don't fit or stay English.</summary>
static class LabelFit
{
    /// <summary>A line's box is larger than its letters, so boxes may cross a border by this much.</summary>
    const float Tolerance = 4;

    /// <summary>The part of the text size above and below the letters of a line.</summary>
    const float LineMargin = 0.2f;

    /// <summary>Has no Latin letters, so any English that is left stands out.</summary>
    const string NonLatinLanguage = "ru";

    const int NeighbourDepth = 5;

    /// <param name="mayStayEnglish">For developer tools and sample pages, whose texts have no keys.</param>
    public static List<string> FindFaults(bool mayStayEnglish)
    {
        var labels = Scenes.All<Label>(hidden: false).FindAll(IsShown);
        File.AppendAllLines("/tmp/lang-keys.txt", labels.Select(l => l.Text.Key ?? "")); // TEMP
        var english = Measure(labels, ShippedLanguages.English);
        var faults = english.Where(static text => text.Label.Text.Key is not null && text.IsTooLarge)
            .Select(static text => text.Describe(ShippedLanguages.English, "is too large for its box")).ToList();

        foreach (var language in ShippedLanguages.Translations)
        {
            var translated = Measure(labels, language);
            for (var i = 0; i < labels.Count; i++)
            {
                if (translated[i].Small && translated[i].Characters != english[i].Characters) File.AppendAllLines("/tmp/lang-small.txt", [translated[i].Describe(language, "")]); // TEMP
                if (FindFault(i, english, translated) is { } fault)
                    faults.Add(translated[i].Describe(language, fault));
                else if (language == NonLatinLanguage && !mayStayEnglish && IsUntranslated(translated[i]))
                    faults.Add(translated[i].Describe(language, "stays English"));
            }
        }

        return [.. faults.Distinct()];
    }

    /// <summary>Many labels have no box of their own. They must keep to the parents, and clear of the labels, that they do in English.</summary>
    static string? FindFault(int index, List<ShownText> english, List<ShownText> translated)
    {
        var (before, after) = (english[index], translated[index]);
        if (after.Characters == before.Characters)
            return null;

        if (after.IsTooLarge)
            return "is too large for its box";

        foreach (var (was, now) in before.Parents.Zip(after.Parents))
        {
            if (was.Box.Contains(was.Text) && !SKRect.Inflate(now.Box, Tolerance, Tolerance).Contains(now.Text))
                return $"sticks out of '{now.Name}'";
        }

        return english.Zip(translated)
            .Where(other => AreNeighbours(before.Label, other.First.Label) && !other.First.Bounds.IntersectsWith(before.Bounds))
            .Where(other => SKRect.Inflate(other.Second.Bounds, -Tolerance, -Tolerance).IntersectsWith(after.Bounds))
            .Select(static other => $"runs into \"{other.Second.Characters.ReplaceLineEndings(" ")}\"")
            .FirstOrDefault();
    }

    /// <summary>Labels that are far apart in the tree may lie on pages that cover each other.</summary>
    static bool AreNeighbours(Label first, Label second) =>
        SelfAndParents(first.Object).Take(NeighbourDepth).Intersect(SelfAndParents(second.Object).Take(NeighbourDepth))
            .Any(static shared => shared.Parent is not null);

    static bool IsUntranslated(ShownText text) => text.Label.ReadsTags && text.Characters.Any(char.IsAsciiLetter)
        && ShippedLanguages.TextsOf(ShippedLanguages.English).Exists(entry => entry.Value.Equals(text.Characters, StringComparison.OrdinalIgnoreCase));

    static List<ShownText> Measure(List<Label> labels, string language)
    {
        Texts.ChangeLanguage(language, ShippedLanguages.TextsOf(language));
        Layout.Now();
        return labels.ConvertAll(static label => new ShownText(label));
    }

    static bool IsShown(Label label) => label is { Enabled: true, Text.IsEmpty: false, Color.Alpha: > 0 }
        && SelfAndParents(label.Object).All(static at => at.Get<Group>() is not { Alpha: 0 } && at.Get<Canvas>() is not { IsDrawn: false });

    static IEnumerable<SceneObject> SelfAndParents(SceneObject? start)
    {
        for (var at = start; at is not null; at = at.Parent)
            yield return at;
    }

    /// <summary>A label's text and place in one language.</summary>
    sealed class ShownText(Label label)
    {
        public Label Label => label;

        public string Characters { get; } = label.Layout.Characters;

        public bool IsTooLarge { get; } = label.Layout.Overflows || label.Layout.HasBrokenWord;

        /// <summary>Where the text lies on the screen.</summary>
        public SKRect Bounds { get; } = BoundsIn(null, label);

        /// <summary>Each parent's rectangle and the text's place, both in that parent's coordinates. A list may hide its content.</summary>
        public List<(string Name, SKRect Box, SKRect Text)> Parents { get; } =
        [
            .. from at in SelfAndParents(label.Object.Parent).TakeWhile(static at => at.Get<ScrollView>() is null)
               let box = SKRect.Create(at.Transform.Corner.X, at.Transform.Corner.Y, at.Transform.Width, at.Transform.Height)
               select (at.Name, box, BoundsIn(at.Transform, label)),
        ];

        public bool Small { get; } = label.Layout.Size < 22; // TEMP
        readonly string dbg = $"{label.Layout.Width:0}x{label.Layout.Height:0} in {label.Layout.Room.Width:0}x{label.Layout.Room.Height:0} size {label.Layout.Size:0}/{label.FontSize:0}"; // TEMP

        public string Describe(string language, string fault) =>
            $"{language}\t{label.Text.Key}\t\"{Characters.ReplaceLineEndings(" ")}\" {fault}\t{dbg}\t{label.Object.Path}";

        static SKRect BoundsIn(Transform? space, Label label)
        {
            var (text, at, margins) = (label.Layout, label.Object.Transform, label.Margins);
            var size = new Vector2(text.Width, text.Height);
            var spare = at.Size - size - new Vector2(margins.X + margins.Z, margins.Y + margins.W);
            var corner = at.Corner + new Vector2(margins.X + spare.X * (int)label.Align / 2, margins.W + spare.Y * (2 - (int)label.Rise) / 2);
            var margin = new Vector2(0, LineMargin * text.Size);
            var (from, to) = (Convert(corner + margin), Convert(corner + size - margin));
            return new SKRect(from.X, from.Y, to.X, to.Y).Standardized;

            Vector3 Convert(Vector2 local)
            {
                var world = at.ToWorld(new Vector3(local, 0));
                return space?.ToLocal(world) ?? world;
            }
        }
    }
}
