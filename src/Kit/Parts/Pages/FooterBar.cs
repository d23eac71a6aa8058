namespace UiKit;

/// <summary>The tab bar of the main pages. The selected tab is a raised blue tile.</summary>
public sealed partial class FooterBar : Component
{
    int selected;

    /// <summary>Icon and name of each page, from left to right.</summary>
    public IReadOnlyList<(Sign Sign, Phrase Name)> Pages { get; set; } = [];

    /// <summary>Called when the player selects another page.</summary>
    public Action<int>? Changed { get; set; }

    public int Selected
    {
        get => selected;
        set
        {
            if (selected == value)
                return;

            selected = value;
            ShowSelected();
            tiles[value].Pop(0.8f);
        }
    }

    /// <summary>The tab's object, for attaching badges.</summary>
    public SceneObject Tab(int page) => tabs[page];

    void Choose(int page)
    {
        if (page == selected)
            return;

        this.Sound("button");
        Selected = page;
        Changed?.Invoke(page);
    }
}
