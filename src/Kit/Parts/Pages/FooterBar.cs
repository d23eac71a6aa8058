namespace UiKit;

/// <summary>The maple bar at the foot of the main pages. The tab of the open page stands out as a blue tile.</summary>
public sealed partial class FooterBar : Component
{
    int selected;

    /// <summary>Sign and name of each page, from left to right.</summary>
    public IReadOnlyList<(Sign Sign, Phrase Name)> Pages { get; set; } = [];

    /// <summary>Told when the player chooses another page.</summary>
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

    /// <summary>For badges on it.</summary>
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
