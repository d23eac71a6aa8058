using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One feature's warning as a page of the restart dialog or the no-more-moves panel.</summary>
public sealed class WarningSection : PanelSection, INmmUISection
{
    /// <summary>The sections in the order shown, with their analytics locations.</summary>
    static readonly (NMMSections Section, string Location)[] sections =
    [
        (NMMSections.DrillOffer, "nmm_drill_offer"),
        (NMMSections.LavaQuest, "nmm_lava_quest"),
        (NMMSections.AncientAdventure, "nmm_ancient_adventure"),
        (NMMSections.SpaceRace, "nmm_space_race"),
        (NMMSections.Winstreak, "nmm_winstreak"),
        (NMMSections.HatRush, "nmm_hat_rush"),
        (NMMSections.MergeCombo, "nmm_merge_combo"),
        (NMMSections.MergeComboLightning, "nmm_merge_combo_lightning"),
        (NMMSections.SeasonPass, "nmm_season_pass"),
    ];

    WarningPage page = null!;
    WarningContent content = null!;

    /// <summary>The registered pages, in the order shown.</summary>
    internal static IEnumerable<WarningPage> Registered => (LevelPanelSlots.Instance?.Warnings ?? [])
        .OrderBy(static page => Array.FindIndex(sections, known => known.Section == page.Section) is >= 0 and var index ? index : sections.Length);

    public NMMSections Section => page.Section;

    public string MonetizationLocation => page.Location;

    public override Phrase Title => content.Title;

    public override SKColor Color => content.Color;

    public override bool CanShow => content.CanShow;

    public override bool IsOfLiveEvent => true;

    internal static string LocationOf(NMMSections section) => Array.Find(sections, known => known.Section == section).Location;

    /// <summary>Builds the feature's content; the panel then adds its buttons below.</summary>
    internal void Fill(WarningPage registered)
    {
        page = registered;
        content = page.Build(WarningContent.AddArea(Object, page.Location));
    }
}

/// <param name="Location">The page's name in analytics.</param>
sealed record WarningPage(NMMSections Section, string Location, Func<SceneObject, WarningContent> Build);
