/*
 * Builds the tab bar along the top and makes the page areas below it; a tab change calls OpenItem,
 * which swaps the pages.
 */
namespace Quenmarsh.Core.Navigation;

partial class Navigator
{
    const float Gap = 24;

    TabBar tabs;

    /// <summary>For badges and check marks.</summary>
    public TabBar Tabs => tabs;

    protected override void BuildLook()
    {
        var width = Object.Transform.Width;
        // Starts empty; Create appends a name with each page, so both share an index.
        tabs = Kit.Tabs(Object, [], width).At(0, 0, width, TabsArt.Height);
        tabs.Changed = OpenItem;
    }

    /// <summary>The page fills the area below the tabs.</summary>
    SceneObject AddPage(string name)
    {
        var (width, top) = (Object.Transform.Width, TabsArt.Height + Gap);
        var page = Object.AddChild(name).At(0, top, width, Object.Transform.Height - top);
        page.SetActive(false);
        return page;
    }
}
