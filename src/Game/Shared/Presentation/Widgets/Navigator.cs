namespace Quenmarsh.Core.Navigation;

/// <summary>Tabs with a page for each, of which one is open: <c>var page = navigator.Create(Texts.Get("Stage_1"));</c></summary>
public sealed partial class Navigator : Component
{
    readonly List<SceneObject> pages = [];

    /// <summary>The open page; -1 when none is.</summary>
    public int CurrentIndex { get; private set; } = -1;

    public int DefaultIndex { get; set; }

    public IReadOnlyList<SceneObject> Pages => pages;

    /// <summary>Adds a tab at the end. Its page is hidden until it is opened.</summary>
    public SceneObject Create(Phrase name)
    {
        var page = AddPage(name);
        pages.Add(page);
        tabs.Names = [.. tabs.Names, name];
        return page;
    }

    /// <summary>Does nothing if the page is already open or doesn't exist.</summary>
    public void OpenItem(int index)
    {
        if (index < 0 || index >= pages.Count || index == CurrentIndex)
            return;

        if (CurrentIndex >= 0)
            pages[CurrentIndex].SetActive(false);

        CurrentIndex = index;
        tabs.Selected = index;
        pages[index].SetActive(true);
        pages[index].Rise();
    }

    public void OpenDefaultTab() => OpenItem(DefaultIndex);

    public void ClearItems()
    {
        foreach (var page in pages)
            page.Destroy();

        pages.Clear();
        tabs.Names = [];
        CurrentIndex = -1;
    }
}
