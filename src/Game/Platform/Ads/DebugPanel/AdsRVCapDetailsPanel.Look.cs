/*
 * Lays out the panel: tab buttons on top, the section text below, and two control blocks at the
 * bottom that only their own tabs show. AddButton stores each label with a function for its text
 * in changingLabels, and RefreshStatesFromRuntime calls these functions to fill the labels in.
 * BuildLook has to run before ShowActiveTab or a refresh, because both use the objects it creates.
 */
using Quenmarsh.Vellacor.Endless.Segmentation;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Ads;

partial class AdsRVCapDetailsPanel
{
    const float Width = 0.9f * Screen.Width;
    const float Height = 1560;
    const float Margin = 12;
    const float Spacing = 8;
    const float TabsTop = 76;
    const float TabHeight = 68;
    const float TextTop = TabsTop + TabHeight + Margin;
    /// <summary>
    /// With the segment buttons in one row, the last button of the campaign block ends at 650. A
    /// second segment row moves it to 710, past this height.
    /// </summary>
    const float ControlsHeight = 700;
    const float ButtonHeight = 52;
    const float TitleHeight = 34;

    static readonly SKColor background = new(14, 22, 36, 250), controlsBackground = new(18, 36, 54, 240);
    static readonly SKColor activeTab = new(59, 117, 186), inactiveTab = new(28, 46, 74, 245), tabTitle = new(242, 219, 140);
    static readonly SKColor buttonColor = new(41, 87, 143, 250), closeColor = new(199, 51, 51, 242), groupTitle = new(199, 222, 250);

    /// <summary>
    /// Shown three to a row, so the order here sets the grid: -60, 60, -5 above 5, -1, 1.
    /// </summary>
    static readonly int[] playtimeSteps = [-60, 60, -5, 5, -1, 1];

    /// <summary>
    /// Keyed by tab index, not by column, since the two differ after the retired tab.
    /// </summary>
    readonly Dictionary<int, Picture> tabButtons = [];
    readonly List<(Label Label, Func<string> Text)> changingLabels = [];
    readonly CampaignDebugControls controls = new();
    Label sectionText;
    SceneObject campaignControls;
    SceneObject serviceControls;

    protected override void BuildLook()
    {
        var panel = AddBox(Object, background, (Screen.Width - Width) / 2, (Screen.Height - Height) / 2, Width, Height);
        AddText(panel, "Ads RVCap Details", 38, tabTitle).At(Margin, 0, Width / 2, TabsTop).Align = TextAlign.Left;
        AddButton(panel, static () => "X", ClosePanel, Width - 62, Margin, 52, 52).Color = closeColor;

        // Leaves out the retired tab but keeps the original indices, so tab 5 sits in column 4 and
        // still opens as 5.
        var tabs = Enumerable.Range(0, tabLabels.Length).Where(static index => index != RetiredTabIndex).ToList();
        var tabWidth = CellWidth(tabs.Count);
        foreach (var (column, index) in tabs.Index())
        {
            var x = Margin + column * (tabWidth + Spacing);
            tabButtons[index] = AddButton(panel, () => tabLabels[index], () => SetActiveTab(index), x, TabsTop, tabWidth, TabHeight);
        }

        sectionText = AddText(panel, "", 27, SKColors.White).At(2 * Margin, TextTop, Width - 4 * Margin, Height - TextTop);
        (sectionText.Align, sectionText.Rise) = (TextAlign.Left, TextRise.Top);
        BuildCampaignControls(panel);

        serviceControls = AddBox(panel, controlsBackground, 0, Height - 110, Width, 110);
        // The block is 110 high and one row ends at 8 + 34 + 52 = 94. More than four behaviors
        // would start a second row that ends at 154.
        AddGroup(serviceControls, Spacing, "Local ad service", 4, [.. Enum.GetValues<LocalAdBehavior>().Select(BehaviorButton)]);
    }

    void BuildCampaignControls(SceneObject panel)
    {
        var block = campaignControls = AddBox(panel, controlsBackground, 0, Height - ControlsHeight, Width, ControlsHeight);
        AddText(block, "Campaign Override (Preferences)", 26, tabTitle).At(Margin, 0, Width, TitleHeight).Align = TextAlign.Left;
        // Each AddGroup call returns the top of the next group, so the groups must be added from
        // top to bottom.
        var y = AddGroup(block, TitleHeight, "Campaign Segment", 9,
        [
            .. Enum.GetValues<CampaignStatus>().Select(status => Fixed($"{status}", () => controls.OverrideSegment(status))),
            Fixed("APPLY_CACHED", controls.ApplyCachedCampaignOverride),
        ]);
        y = AddGroup(block, y, "IAPState", 2,
            [Fixed("IAPState -1", () => controls.CycleIAPState(-1)), Fixed("IAPState +1", () => controls.CycleIAPState(1))]);
        // The format writes the sign out: 60 reads "A +60m" and -5 reads "A -5m".
        y = AddGroup(block, y, "PlayMinutes A", 3,
            [.. playtimeSteps.Select(step => Fixed($"A {step:+0;-0}m", () => controls.AdjustPlayMinutes(step)))]);
        y = AddGroup(block, y, "Level B", 2,
            [.. new[] { -CampaignDebugControls.LevelStep, CampaignDebugControls.LevelStep }.Select(LevelButton)]);
        // The SET buttons only move the selection; APPLY_SET puts it into effect. Its label is
        // read again at each refresh to follow the selection, and Trim drops the line break when
        // no key is selected.
        y = AddGroup(block, y, "Direct Set Apply", 4,
        [
            Fixed("SET <", () => controls.CycleDirectApplySet(-1)),
            new(() => $"APPLY_SET\n{controls.SelectedSetKey}".Trim(), controls.ApplySelectedDirectSet),
            Fixed("SET >", () => controls.CycleDirectApplySet(1)),
            new(static () => CampaignAdSetRuntimeObserver.Instance is { HasDebugLockedAdSet: true } ? "RULES ON" : "RULES ACTIVE",
                controls.ResumeCampaignRules),
        ]);
        AddGroup(block, y, "IntersInLevel", 1,
            [new(static () => "IntersInLevel " + (AdsSetupRemote.Live is { IntersInLevel: true } ? "ON" : "OFF"), controls.ToggleIntersInLevel)]);
    }

    /// <summary>
    /// Depends only on ActiveTabIndex, so it can be repeated at will, both on a tab change and when
    /// the panel becomes active.
    /// </summary>
    void ShowActiveTab()
    {
        foreach (var (index, button) in tabButtons)
            button.Color = index == ActiveTabIndex ? activeTab : inactiveTab;

        campaignControls.SetActive(ActiveTabIndex == CampaignTabIndex);
        serviceControls.SetActive(ActiveTabIndex == AdvancedTabIndex);
    }

    /// <returns>Where the next group begins.</returns>
    float AddGroup(SceneObject block, float top, string title, int columns, DebugRow[] buttons)
    {
        AddText(block, title, 22, groupTitle).At(Margin, top, Width, TitleHeight).Align = TextAlign.Left;
        var (width, y) = (CellWidth(columns), top + TitleHeight);
        // Chunk fills rows from the left, and a short last row keeps the same cell width. Six
        // buttons in three columns make two rows, so a group at top 222 returns 222 + 34 + 2 * 60
        // = 376.
        foreach (var row in buttons.Chunk(columns))
        {
            foreach (var (column, button) in row.Index())
                AddButton(block, button.Text, button.Action!, Margin + column * (width + Spacing), y, width, ButtonHeight);

            y += ButtonHeight + Spacing;
        }

        return y;
    }

    Picture AddButton(SceneObject parent, Func<string> text, Action action, float x, float y, float width, float height)
    {
        var box = AddBox(parent, buttonColor, x, y, width, height);
        // The label starts empty and gets its text at the next refresh, so a new button needs one
        // before it reads anything.
        var label = AddText(box, "", 22, SKColors.White).At(4, 0, width - 8, height);
        label.SmallestSize = 11;
        changingLabels.Add((label, text));
        // Refreshes right after the action, so that the section text and the labels show its
        // result without waiting for the refresh loop.
        box.Object.Add<Button>().Clicked = () =>
        {
            action();
            RefreshStatesFromRuntime();
        };
        return box;
    }

    DebugRow LevelButton(int step) => Fixed($"B {step:+0;-0}", () => controls.AdjustLevel(step));

    /// <summary>
    /// Brackets mark the behavior in force. Without a current LocalAdMediation no button is marked
    /// and a click sets nothing.
    /// </summary>
    static DebugRow BehaviorButton(LocalAdBehavior behavior) =>
        new(() => LocalAdMediation.Current?.Behavior == behavior ? $"[{behavior}]" : $"{behavior}", () => LocalAdMediation.Current?.Behavior = behavior);

    static DebugRow Fixed(string text, Action action) => new(() => text, action);

    /// <summary>
    /// Takes off both margins and the gaps between cells, then divides the rest. A width of 900
    /// with 4 columns gives (900 - 24 - 24) / 4 = 213.
    /// </summary>
    static float CellWidth(int columns) => (Width - 2 * Margin - (columns - 1) * Spacing) / columns;

    static Label AddText(SceneObject parent, string text, float size, SKColor color) => Label.Add(parent, text, new TextStyle("text", size, color));

    static Picture AddBox(SceneObject parent, SKColor color, float x, float y, float width, float height)
    {
        var box = Kit.Picture(parent, new BoxArt()).At(x, y, width, height);
        (box.Color, box.CatchesTouches) = (color, true);
        return box;
    }

    /// <summary>A white box with round corners. It stretches to any size.</summary>
    internal sealed record BoxArt : Art
    {
        const float Side = 24;

        public override SKSize Size => new(Side, Side);

        /// <summary>
        /// The 2 by 2 square at the center, from 11 to 13. The corners have radius 10 and lie
        /// outside it, so stretching this part leaves them round.
        /// </summary>
        public override SKRect Middle => SKRect.Create(Side / 2 - 1, Side / 2 - 1, 2, 2);

        public override void Paint(SKCanvas canvas) => canvas.Fill(Shape.Box(0, 0, Side, Side, 10), SKColors.White);
    }
}
