/*
 * Builds the tab row, shares its width among the visible tabs and styles the selected one.
 * BuildLook adds one tab per page in page order, so an index means the same in tabs, in Pages and
 * in the array passed to ArrangeTabs. ArrangeTabs must run before ShowTab when the pages change,
 * because it works out the textSize that ShowTab puts into the label styles.
 */
using Quenmarsh.Collection;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class UserProfileNavigationTabHandler
{
    const float TextSize = 38;
    const float IconLength = 52;
    const byte InactiveAlpha = 142;
    const int ExampleNameStyle = 3;

    static readonly SKColor inactiveColor = SKColor.Parse("#2A0C00");

    readonly List<Tab> tabs = [];

    /// <summary>One size for all tabs, in which the longest text fits.</summary>
    float textSize = TextSize;

    public SceneObject TabAt(int index) => tabs[index].Root;

    protected override void BuildLook()
    {
        Object.Add<Picture>(picture => picture.Art = new TabsArt(Object.Transform.Width));
        foreach (var (index, page) in Pages.Index())
            tabs.Add(AddTab(index, page.AssetType));
    }

    Tab AddTab(int index, ProfileAssetType type)
    {
        var root = Object.AddChild(type.ToString());
        root.Add<TouchArea>();
        root.Add<Button>().SoundsLikeButton().Clicked = () => ToggleTab(index);
        // This size assumes that all pages have a tab; ArrangeTabs places the image again once it
        // knows how many are visible.
        var button = TabsArt.Active(Object.Transform.Width / Pages.Count).Narrow;
        var mark = Kit.Picture(root, button);
        var icon = AddIcon(root, type);
        var text = Kit.Number(root, Texts.Get($"UserProfile_Tab_{type}"), TextSize).Aligned(TextAlign.Left);
        text.SmallestSize = 22;
        return new Tab(root, new TabSpriteHandler(mark, button, null), icon, text);
    }

    static SceneObject AddIcon(SceneObject tab, ProfileAssetType type)
    {
        // A name style has no picture of its own, so its tab shows sample letters in one of the
        // styles instead.
        if (type != ProfileAssetType.NameStyle)
        {
            return Kit.Picture(tab, type switch
            {
                ProfileAssetType.Avatar => new IconArt(Icon.Fox, IconLength),
                ProfileAssetType.Frame => new PortraitFrameArt(PortraitFrame.Maple, 0.86f * IconLength),
                _ => new SeasonBadgeArt(IconLength, "glowing-star", SeasonScenery.Moon),
            });
        }

        var letters = Kit.Number(tab, Texts.Get("UserProfile_StyleSample")).At(0, 0, 60, IconLength);
        letters.Style = UserProfileAssetHolder.Load().nameStyleAssets.GetMaterial(ExampleNameStyle).At(36);
        return letters;
    }

    void ArrangeTabs(bool[] isVisible)
    {
        const float IconRoom = IconLength + 10;
        const float Margins = 32;
        // The lower limit of 1 avoids a division by zero when no tab is visible.
        var width = Object.Transform.Width / Math.Max(1, isVisible.Count(visible => visible));
        // Dividing by the current style's size gives the width per unit of text size, whatever
        // size ShowTab set last. Hidden tabs count too, and Max throws if there are no tabs.
        var longest = tabs.Max(static tab => tab.Text.PreferredSize.X / tab.Text.Style.Size);
        // With a ratio of 5 and a tab 240 wide, (240 - 62 - 32) / 5 gives 29.2; a tab 300 wide
        // would allow 41.2 and stays at 38.
        textSize = Math.Min(TextSize, (width - IconRoom - Margins) / longest);
        var left = 0f;
        foreach (var (tab, visible) in tabs.Zip(isVisible))
        {
            tab.Root.SetActive(visible);
            if (!visible)
                continue;

            tab.Root.At(left, 0, width, TabsArt.Height);
            tab.Sprite.TargetImage!.At(7, 5, width - 14, TabsArt.Height - 8);
            var textWidth = textSize * tab.Text.PreferredSize.X / tab.Text.Style.Size + 2;
            // Centres icon, gap and text as one group: in that tab 240 wide, a text of 146 + 2
            // starts the group at 15 and the text at 77.
            var start = (width - IconRoom - textWidth) / 2;
            tab.Icon.CentredAt(start + IconLength / 2, 42);
            tab.Text.At(start + IconRoom, 42, textWidth);
            left += width;
        }
    }

    void ShowTab(int index, bool isSelected)
    {
        tabs[index].Sprite.SetSelected(isSelected);
        tabs[index].Text.Style = isSelected ? ButtonArt.Text(textSize, Palette.Blue) : new("display", textSize, inactiveColor.WithAlpha(InactiveAlpha));
    }

    sealed record Tab(SceneObject Root, TabSpriteHandler Sprite, SceneObject Icon, Label Text);
}
