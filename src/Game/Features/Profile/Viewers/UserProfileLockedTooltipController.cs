/*
 * Builds the tooltip for a locked cosmetic from the content type that unlocks it. Show stops at
 * None and picks the highlight colour, GetText sets the feature's name into a two-part sentence,
 * and ToDisplayText finds that name by trying text keys before it falls back to the enumeration's
 * own words.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells which feature unlocks a locked cosmetic.</summary>
public static class UserProfileLockedTooltipController
{
    const string Great = "Great";

    static readonly SKColor albumColor = SKColor.Parse("#9BE7FF");

    public static void Show(IPlaced target, ProfileContentType baseContent, bool isUpperHalf)
    {
        if (baseContent == ProfileContentType.None)
            return;

        // A null colour makes the tooltip use its own default highlight.
        var isGolden = baseContent == ProfileContentType.GoldenPass || baseContent.ToString().StartsWith(Great, StringComparison.Ordinal);
        The<VerticalTooltip>()?.InternalShow(target, GetText(baseContent), isUpperHalf, isGolden ? null : albumColor);
    }

    public static (string Normal, string Highlighted) GetText(ProfileContentType contentType) =>
        LocalizedTwoLayerTextHelper.GetTwoLayerStringsByKey("UserProfile_Tooltip_BadgeUnlockDescription", contentType.ToDisplayText());

    /// <summary>The name of the feature, or the words of the enumeration's name if no text has it.</summary>
    public static string ToDisplayText(this ProfileContentType contentType)
    {
        if (contentType == ProfileContentType.GoldenPass && Texts.Has("SeasonPass_GoldenPass"))
            return Texts.Get("SeasonPass_GoldenPass");

        // A name of the form GreatXCollection gives the season GreatX, the key Collection_X_Name
        // and the loop format; XCollection gives the same key with the plain format.
        var season = contentType.ToString().Replace("Collection", "", StringComparison.Ordinal);
        var isGreat = season.StartsWith(Great, StringComparison.Ordinal);
        var seasonKey = $"Collection_{(isGreat ? season[Great.Length..] : season)}_Name";
        var formatKey = isGreat ? "Collection_SeasonNameFormat_Loop" : "Collection_SeasonNameFormat";
        if (Texts.Has(seasonKey))
            return Texts.Has(formatKey) ? Texts.Get(formatKey, Texts.Get(seasonKey)) : Texts.Get(seasonKey);

        // This differs from seasonKey for Great names alone, since there the prefix was cut off
        // above.
        var fullKey = $"Collection_{season}_Name";
        return Texts.Has(fullKey) ? Texts.Get(fullKey) : ProfileAssetIdNaming.SplitWords(contentType.ToString(), ' ');
    }
}
