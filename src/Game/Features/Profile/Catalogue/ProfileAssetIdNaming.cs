/*
 * Builds the id that a catalogue row should have from its list type, feature and position, and
 * reports where a catalogue differs. BuildValidationViews runs Check on each list; Check asks
 * FindIssue about each row and also adds the row's id to a shared list of places. Once all lists
 * are done, that list is grouped to find ids used more than once, even across lists. Nothing here
 * changes the catalogue.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The naming convention of catalogue ids, and the report that checks a catalogue against it.</summary>
public static class ProfileAssetIdNaming
{
    public const int IndexDigitCount = 3;
    public const string DefaultContentSegment = "default";

    const string NoId = "—";

    /// <summary>
    /// Sets the order of the report, and the type that each holder field is expected to have.
    /// </summary>
    static readonly (string Title, ProfileAssetType Category)[] datasets =
    [
        ("Avatar", ProfileAssetType.Avatar), ("Frame", ProfileAssetType.Frame),
        ("Name style", ProfileAssetType.NameStyle), ("Badge", ProfileAssetType.Badge),
    ];

    /// <summary>
    /// Frame, GoldenPass and index 9 give "frame_golden_pass_009"; a common avatar in row 0 gives
    /// "avatar_default_000". The number is the zero-based row position, so moving a row changes its
    /// expected id, as does renaming an enum member. Indices above 999 simply get more digits.
    /// </summary>
    public static string BuildExpectedId(ProfileAssetType assetType, ProfileContentType contentType, int arrayIndex)
    {
        var content = contentType == ProfileContentType.None ? DefaultContentSegment : PascalCaseToSnakeLower(contentType.ToString());
        var number = arrayIndex.ToString($"D{IndexDigitCount}", CultureInfo.InvariantCulture);
        return $"{PascalCaseToSnakeLower(assetType.ToString())}_{content}_{number}";
    }

    /// <summary>
    /// NameStyle becomes "Name_Style" and then "name_style". Invariant lowering keeps ids the same
    /// under every system language.
    /// </summary>
    public static string PascalCaseToSnakeLower(string? text) => SplitWords(text ?? "", '_').ToLowerInvariant();

    /// <summary>Puts the separator before every capital but the first letter.</summary>
    public static string SplitWords(string text, char separator) =>
        string.Concat(text.Select((letter, index) => index > 0 && char.IsUpper(letter) ? $"{separator}{letter}" : $"{letter}"));

    public static ProfileAssetIdValidationResultViews BuildValidationViews(UserProfileAssetHolder? holder)
    {
        if (holder is null)
            return new([], [], "Holder is null.");

        List<(string Id, string Place)> places = [];
        // ToList is needed here: it makes every Check run now, and they fill places, which the
        // next statement reads.
        var views = datasets.Select(dataset => Check(dataset.Title, dataset.Category, holder.GetDataset(dataset.Category), places)).ToList();
        var duplicates = places.GroupBy(entry => entry.Id, entry => entry.Place)
            .Where(group => group.Count() > 1)
            .Select(group => new ProfileAssetIdDuplicateCheckView(group.Key, group.Count(), string.Join(", ", group)))
            .ToList();
        var (good, issues) = (views.Sum(view => view.okCount), views.Sum(view => view.issueCount));
        return new(views, duplicates, issues == 0 && duplicates.Count == 0
            ? $"All clear — {good} ids OK."
            : $"OK: {good}   ·   Issues: {issues}   ·   Duplicate ids: {duplicates.Count} group(s)");
    }

    static ProfileAssetIdDatasetCheckView Check(string title, ProfileAssetType category, UserProfileAssetData? list, List<(string, string)> places)
    {
        var view = new ProfileAssetIdDatasetCheckView { title = title, totalRows = list?.ProfileAssets.Length ?? 0 };
        if (list is null)
        {
            // Index -1 marks an issue of the list itself rather than of a row.
            view.issueRows.Add(new(-1, "null", NoId, NoId, "Dataset missing on holder", category));
            return view;
        }

        // An unset type is only a warning, and the rows are still checked against the type of the
        // holder field.
        if (list.AssetType == ProfileAssetType.None)
        {
            view.warnings.Add($"ProfileAssetType on SO is None — using holder category ({category}) for expected ids.");
        }
        else if (list.AssetType != category)
        {
            view.warnings.Add($"SO type is {list.AssetType} but this holder field expects {category}.");
            // Expected ids would be built for the wrong type, so the method returns before reading
            // rows. Their ids count neither as good nor as issues, and they don't take part in the
            // duplicate search.
            view.hideRowDetailsDueToAssetTypeMismatch = true;
            view.allClearMessage = "Row list and Fix actions are hidden until the asset type matches this holder field (avoids wrong id fixes).";
            return view;
        }

        foreach (var (index, row) in list.ProfileAssets.Index())
        {
            // Blank ids are left out, or all empty rows would show up as one duplicate group.
            // Wrong ids are still recorded.
            if (!string.IsNullOrWhiteSpace(row?.id))
                places.Add((row.id.Trim(), $"{title}[{index}]"));

            if (FindIssue(row, index, category) is { } issue)
                view.issueRows.Add(issue);
            else
                view.okCount++;
        }

        if (view.issueCount == 0)
            view.allClearMessage = view.totalRows == 0 ? "No rows in table." : $"All {view.totalRows} ids match.";

        return view;
    }

    /// <summary>
    /// Null means that the row is fine. The current id is trimmed before the comparison, so
    /// surrounding spaces alone are no issue, but a difference in case is.
    /// </summary>
    static ProfileAssetIdRowCheckView? FindIssue(ProfileAsset? row, int index, ProfileAssetType category)
    {
        if (row is null)
            return new(index, "null", NoId, NoId, "Row null", category);

        var (expected, current) = (BuildExpectedId(category, row.baseContent, index), row.id?.Trim() ?? "");
        if (current == "")
            return new(index, "empty", expected, "(empty)", row.baseContent.ToString(), category);

        return current == expected ? null : new(index, "wrong", expected, current, row.baseContent.ToString(), category);
    }
}

public sealed record ProfileAssetIdValidationResultViews(
    List<ProfileAssetIdDatasetCheckView> Datasets, List<ProfileAssetIdDuplicateCheckView> Duplicates, string Summary);

/// <summary>
/// The result for one list. Warnings are kept apart from issueRows and don't raise issueCount.
/// </summary>
public sealed class ProfileAssetIdDatasetCheckView
{
    public string title = "";
    public int totalRows;
    public int okCount;
    public List<string> warnings = [];
    public List<ProfileAssetIdRowCheckView> issueRows = [];
    public string allClearMessage = "";
    public bool hideRowDetailsDueToAssetTypeMismatch;

    public int issueCount => issueRows.Count;
}

/// <summary>
/// The kind is "null", "empty" or "wrong"; holderCategory is the type that the expected id was
/// built for.
/// </summary>
public sealed record ProfileAssetIdRowCheckView(
    int index, string kind, string expectedId, string currentId, string content, ProfileAssetType holderCategory);

public sealed record ProfileAssetIdDuplicateCheckView(string id, int count, string where);
