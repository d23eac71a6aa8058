using System.Collections.Frozen;

namespace UiKit;

/// <summary>A row of tabs with one selected.</summary>
public sealed partial class TabBar : Component
{
    int selected;

    /// <summary>The names of the tabs, from left to right.</summary>
    public IReadOnlyList<Phrase> Names
    {
        get;
        set
        {
            field = value;
            AddTabs();
        }
    } = [];

    /// <summary>Called when the player selects another tab.</summary>
    public Action<int>? Changed { get; set; }

    public int Selected
    {
        get => selected;
        set
        {
            selected = value;
            ShowSelected();
        }
    }

    /// <summary>The tabs that show a check mark.</summary>
    public IReadOnlySet<int> Done
    {
        get;
        set
        {
            if (field.SetEquals(value))
                return;

            field = value;
            ShowSelected();
        }
    } = FrozenSet<int>.Empty;

    /// <summary>The room beside each name, for a picture in front of it.</summary>
    public (float Left, float Right) Margins
    {
        get;
        set
        {
            field = value;
            ShowSelected();
        }
    } = (16, 16);

    /// <summary>The tab's object, for attaching badges.</summary>
    public SceneObject Tab(int index) => tabs[index];

    void Choose(int tab)
    {
        if (tab == selected)
            return;

        Selected = tab;
        Changed?.Invoke(tab);
    }
}
