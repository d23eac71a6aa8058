/*
 * Lays out a page of the profile drawer: a scrolling grid for the tiles and, on the badge page
 * alone, notes about unlocking. Add sets the type before the look is built, because the columns,
 * the cell size and the notes depend on it. The tiles themselves come later, when the page is
 * first shown.
 */
using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless;

partial class UserProfileNavigationPage
{
    public const float Width = 924;
    public const float Height = 682;

    const float Gap = 14;
    const float SideMargin = 19;

    ScrollView scroll;
    /// <summary>
    /// This and the next two fields are filled only on the badge page, so code that uses them must
    /// check IsBadgeTab first, as Show does.
    /// </summary>
    SceneObject unlockPanel;
    Picture unlockLock;
    Label badgeLevelLimitText;

    /// <summary>
    /// Four columns give cells of (924 - 38 + 14) / 4 - 14 = 211, and four of these with three gaps
    /// fill the 886 between the margins. Two columns give 436.
    /// </summary>
    int Columns => AssetType == ProfileAssetType.NameStyle ? 2 : 4;

    /// <summary>Avatar tiles are a little lower, so that the next row is partly visible.</summary>
    Vector2 CellSize => new((Width - 2 * SideMargin + Gap) / Columns - Gap, AssetType switch
    {
        ProfileAssetType.NameStyle => 150,
        ProfileAssetType.Avatar => 186,
        _ => 205,
    });

    public static UserProfileNavigationPage Add(SceneObject parent, ProfileAssetType type, Action<ProfileAssetType> chosen) =>
        parent.AddChild($"{type} page").At(0, 0, Width, Height).Add<UserProfileNavigationPage>(page => (page.AssetType, page.chosen) = (type, chosen));

    protected override void BuildLook()
    {
        scroll = Object.AddChild("Scroll").At(0, 4, Width, Height - 6).Add<ScrollView>();
        // The content takes its columns and cell size once, here, while RebuildPreviews passes
        // CellSize to each tile again; both must agree.
        scroll.Content.Add<GridLayout>(grid =>
            (grid.Columns, grid.CellSize, grid.Spacing, grid.Padding) = (Columns, CellSize, new(Gap), new Edges(SideMargin, 12, SideMargin, 18)));
        if (IsBadgeTab)
            AddBadgeNotes();
    }

    void AddBadgeNotes()
    {
        unlockPanel = Object.AddChild("Unlock panel").At(0, 0, Width, Height);
        Kit.Glow(unlockPanel, 240).CentredAt(Width / 2, 240);
        Kit.Picture(unlockPanel, new SeasonBadgeArt(190, "desert-island", SeasonScenery.Beach)).CentredAt(Width / 2 - 220, 270);
        Kit.Picture(unlockPanel, new SeasonBadgeArt(190, "seedling", SeasonScenery.Woods)).CentredAt(Width / 2 + 220, 270);
        Kit.Picture(unlockPanel, new SeasonBadgeArt(280, "world-map", SeasonScenery.Mountains)).CentredAt(Width / 2, 230);
        unlockLock = Kit.Picture(unlockPanel, new LockMarkArt(104)).CentredAt(Width / 2 + 90, 330);
        Kit.Sentence(unlockPanel, Texts.Get("UserProfile_UnlockBadgesDescription"), 42).At(70, 420, Width - 140, 130);
        // It belongs to the page and not to the panel, so the level note stays when the panel is
        // hidden. ShowBadgeNotes fills in its text.
        badgeLevelLimitText = Kit.Sentence(this, size: 34, color: Palette.OnMaple).At(40, 570, Width - 80, 90);
    }

    /// <summary>The panel also explains an unlocked page that has no badge yet.</summary>
    void ShowBadgeNotes(bool isLocked, bool isEmpty)
    {
        unlockPanel.SetActive(isLocked || isEmpty);
        unlockLock.Object.SetActive(isLocked);
        badgeLevelLimitText.Text = Texts.Get("UserProfile_BadgeLevelLimitDescription", UnlockLevel);
    }
}
