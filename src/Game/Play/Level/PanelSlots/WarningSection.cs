using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One feature's warning as a page of the restart dialog or the no-more-moves panel.</summary>
public sealed class WarningSection : PanelSection, INmmUISection
{
    /// <summary>The pages in the order shown, with their analytics locations.</summary>
    static readonly (NMMSections Section, string Location)[] pages =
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

    WarningContent content = null!;

    /// <summary>The sections that have a registered content, in the order shown.</summary>
    public static IEnumerable<NMMSections> Registered =>
        pages.Select(static page => page.Section).Where(static section => LevelPanelSlots.Instance?.Warnings.ContainsKey(section) == true);

    public NMMSections Section { get; private set; }

    public string MonetizationLocation => Array.Find(pages, page => page.Section == Section).Location;

    public override Phrase Title => content.Title;

    public override SKColor Color => content.Color;

    public override bool CanShow => content.CanShow;

    public override bool IsOfLiveEvent => true;

    /// <summary>Builds the feature's content; the panel then adds its buttons below.</summary>
    public void Fill(NMMSections section)
    {
        Section = section;
        content = LevelPanelSlots.Instance!.Warnings[section](WarningContent.AddArea(Object, section.ToString()));
    }
}
