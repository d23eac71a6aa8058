namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The places of the home page. Features register their buttons and tab pages here from their installer:
/// <c>HomePage.AddButton&lt;SpinButton&gt;(HomePlace.Right, order: 5);</c> Buttons and pages are built lazily.
/// </summary>
public sealed partial class HomePage : Component, IBackPressed
{
    readonly Dictionary<MainPageStates, HomeTab> tabs = [];
    Group[]? coveredLayers;

    public static HomePage? Instance => The<HomePage>();

    public IReadOnlyDictionary<MainPageStates, HomeTab> Tabs => tabs;

    static HomePage Installed => Instance ?? throw new InvalidOperationException("The home page must be installed first");

    /// <summary>
    /// Adds a component to a place and returns its object, which already has the place's size. Derive from
    /// <see cref="HomeEventButton"/> for the usual look; any other component holds its cell while its object is active.
    /// </summary>
    /// <param name="order">Position in a column from the top, or on the shelf from the left.</param>
    public static SceneObject AddButton<T>(HomePlace place, int order = 0, Action<T>? setUp = null) where T : Component, new()
    {
        var cell = Installed.AddCell(place, order, typeof(T).Name);
        cell.AddLazy(setUp);
        return cell;
    }

    /// <summary>Connects a footer tab to a feature that opens and closes its own screen.</summary>
    public static HomeTab AddTab(MainPageStates state, HomeTab tab) => Installed.tabs[state] = tab;

    /// <summary>Gives a footer tab a full-screen page below the footer. It is active while its tab is selected, and slides in.</summary>
    public static HomeTab AddTabPage<T>(MainPageStates state) where T : Component, new()
    {
        var page = Installed.TabPages.AddHidden<T>();
        Tween? slide = null;
        return AddTab(state, new HomeTab
        {
            Open = previous =>
            {
                page.SetActive(true);
                MainPageUIController.PlayPanelOpeningAnimation(page, ref slide, previous, state);
            },
            Close = () =>
            {
                slide?.Kill();
                page.SetActive(false);
            },
        });
    }

    /// <summary>Leads from another sub-page back to the main one.</summary>
    public bool BackPressed()
    {
        if (MainPageController.Instance is null or { MainPageState: MainPageStates.MainMenu })
            return false;

        MainPageFooterUIController.Instance?.OnClickFooterItem(MainPageStates.MainMenu);
        return true;
    }

    /// <summary>Stops drawing the main page and its scenery while an opaque tab page lies over them. They stay active.</summary>
    public void SetCovered(bool isCovered)
    {
        if (isCovered)
            coveredLayers ??= [Content.Add<Group>(), UIManager.Instance!.HomepageBackgroundMeta!.Add<Group>()];

        foreach (var layer in coveredLayers ?? [])
            (layer.Alpha, layer.StaysHidden) = (isCovered ? 0 : 1, isCovered);
    }
}

/// <summary>Where a feature can show on the home page.</summary>
public enum HomePlace
{
    /// <summary>The left column of event buttons, 140 × 140 each.</summary>
    Left,

    Right,

    /// <summary>The row of up to four offer buttons above the play button.</summary>
    Shelf,

    /// <summary>The upper left corner, 96 × 96.</summary>
    Avatar,

    /// <summary>Left of the settings button, 92 × 92.</summary>
    TopRight,

    /// <summary>Under the top bar, 700 × 96.</summary>
    Banner,

    /// <summary>The whole page, over all buttons: for mini-bars, banners and tutorials.</summary>
    Overlay,
}
