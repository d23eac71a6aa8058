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

    public static List<string> FindFaults()
    {
        var labels = Scenes.All<Label>(hidden: false).FindAll(IsShown);
        var english = Measure(labels, ShippedLanguages.English);
        var faults = english.Where(static text => text.Label.Text.Key is not null && text.IsTooLarge)
            .Select(static text => text.Describe(ShippedLanguages.English, "is too large for its box")).ToList();

        foreach (var language in ShippedLanguages.Translations)
        {
            var translated = Measure(labels, language);
            for (var i = 0; i < labels.Count; i++)
            {
                if (FindFault(i, english, translated, language) is { } fault)
                    faults.Add(translated[i].Describe(language, fault));
            }
        }

        return [.. faults.Distinct()];
    }

    /// <summary>Many labels have no box of their own. They must keep to the parents, and clear of the labels, that they do in English.</summary>
    static string? FindFault(int index, List<ShownText> english, List<ShownText> translated, string language)
    {
        var (before, after) = (english[index], translated[index]);
        if (after.Characters == before.Characters)
            return language == NonLatinLanguage && IsUntranslated(after) ? "stays English" : null;

        if (after.IsTooLarge)
            return "is too large for its box";

        foreach (var (was, now) in before.Parents.Zip(after.Parents))
        {
            if (was.Bounds.Contains(before.Bounds) && !SKRect.Inflate(now.Bounds, Tolerance, Tolerance).Contains(after.Bounds))
                return $"sticks out of '{now.Name}'";
        }

        return english.Zip(translated)
            .Where(other => other.First.Root == before.Root && !other.First.Bounds.IntersectsWith(before.Bounds))
            .Where(other => SKRect.Inflate(other.Second.Bounds, -Tolerance, -Tolerance).IntersectsWith(after.Bounds))
            .Select(static other => $"runs into \"{other.Second.Characters.ReplaceLineEndings(" ")}\"")
            .FirstOrDefault();
    }

    static bool IsUntranslated(ShownText text) =>
        text.Label.Text.Key is null && text.Label.ReadsTags && text.Characters.Count(char.IsAsciiLetter) > 1; // TEMP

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

    /// <summary>A rectangle in an object's own coordinates, as it lies on the screen.</summary>
    static SKRect ToScreen(Transform at, Vector2 corner, Vector2 size)
    {
        var (from, to) = (at.ToWorld(new Vector3(corner, 0)), at.ToWorld(new Vector3(corner + size, 0)));
        return new SKRect(from.X, from.Y, to.X, to.Y).Standardized;
    }

    /// <summary>A label's text and place in one language.</summary>
    sealed class ShownText(Label label)
    {
        public Label Label => label;

        public string Characters { get; } = label.Layout.Characters;

        public bool IsTooLarge { get; } = label.Layout.Overflows || label.Layout.HasBrokenWord;

        public SKRect Bounds { get; } = BoundsOf(label);

        /// <summary>The nearest canvas: labels of different canvases lie in different layers.</summary>
        public Canvas? Root { get; } = label.Object.GetInParents<Canvas>();

        public List<(string Name, SKRect Bounds)> Parents { get; } =
        [
            .. SelfAndParents(label.Object.Parent).TakeWhile(static at => at.Get<ScrollView>() is null)
                .Select(static at => (at.Name, ToScreen(at.Transform, at.Transform.Corner, at.Transform.Size))),
        ];

        readonly string dbg = $"{label.Layout.Width:0}x{label.Layout.Height:0} in {label.Layout.Room.Width:0}x{label.Layout.Room.Height:0} size {label.Layout.Size:0}/{label.FontSize:0}"; // TEMP

        public string Describe(string language, string fault) =>
            $"{language}\t{label.Text.Key}\t\"{Characters.ReplaceLineEndings(" ")}\" {fault}\t{dbg}\t{label.Object.Path}";

        static SKRect BoundsOf(Label label)
        {
            var (text, at, margins) = (label.Layout, label.Object.Transform, label.Margins);
            var spare = at.Size - new Vector2(text.Width + margins.X + margins.Z, text.Height + margins.Y + margins.W);
            var corner = at.Corner + new Vector2(margins.X + spare.X * (int)label.Align / 2, margins.W + spare.Y * (2 - (int)label.Rise) / 2);
            var margin = LineMargin * text.Size;
            return ToScreen(at, corner + new Vector2(0, margin), new Vector2(text.Width, text.Height - 2 * margin));
        }
    }
}
