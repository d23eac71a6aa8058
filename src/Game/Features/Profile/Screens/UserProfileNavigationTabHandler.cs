namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tabs of the edit popup. A page with nothing to offer has no tab.</summary>
public sealed partial class UserProfileNavigationTabHandler : Component
{
    public IReadOnlyList<UserProfileNavigationPage> Pages { get; set; } = [];
    public int CurrentTabIndex { get; private set; }

    public void ResetTabs()
    {
        CurrentTabIndex = 0;
        EnsureCurrentTabVisible();
    }

    /// <summary>Renews the pages and tabs after the catalogue's flags have changed.</summary>
    public void Rebuild()
    {
        foreach (var page in Pages)
            page.Invalidate();

        ArrangeTabs([.. Pages.Select(page => page.ShouldShowTab())]);
        EnsureCurrentTabVisible();
    }

    public void ToggleTab(int tabIndex)
    {
        if (tabIndex < 0 || tabIndex >= Pages.Count)
            return;

        CurrentTabIndex = tabIndex;
        foreach (var (index, page) in Pages.Index())
        {
            page.Object.SetActive(index == tabIndex);
            ShowTab(index, index == tabIndex);
        }

        Pages[tabIndex].Show();
    }

    void EnsureCurrentTabVisible() =>
        ToggleTab(Enumerable.Range(0, Pages.Count).Prepend(CurrentTabIndex).FirstOrDefault(index => Pages[index].ShouldShowTab(), -1));
}
