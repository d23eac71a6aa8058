/*
 * Builds one object per name, each with a button, a label and a check mark, above a mark that
 * shows the selection. Setting Names rebuilds the tabs through AddTabs, while Selected, Done and
 * Margins only restyle them through ShowSelected. A tap goes to Choose, which sets Selected and
 * then calls Changed, so setting Selected from code doesn't call Changed.
 */
namespace UiKit;

partial class TabBar
{
    const float TextSize = 38;

    /// <summary>The check mark of a finished tab, and the room it takes.</summary>
    const float CheckLength = 38;

    readonly List<Label> tabs = [];
    readonly List<Picture> checks = [];
    Picture mark;

    /// <summary>
    /// A bar 812 wide with four names gives 203; the minimum of 1 avoids dividing by zero while
    /// there are no names.
    /// </summary>
    float TabWidth => Object.Transform.Width / Math.Max(1, Names.Count);

    protected override void BuildLook()
    {
        Object.Add<Picture>(picture => picture.Art = new TabsArt(Object.Transform.Width));
        mark = Kit.Picture(Object, TabsArt.Active(TabWidth));
        AddTabs();
    }

    void AddTabs()
    {
        // Names may be set before BuildLook, which then adds the tabs itself.
        if (mark is null)
            return;

        // The label's parent is the tab object, so this removes its button and check mark too.
        foreach (var label in tabs)
            label.Object.Parent!.Destroy();

        // Both lists are indexed by tab and must be cleared and filled together.
        tabs.Clear();
        checks.Clear();
        foreach (var (index, name) in Names.Index())
            tabs.Add(AddTab(index, name));

        new LabelGroup().Add([.. tabs]);
        mark.Art = TabsArt.Active(TabWidth);
        mark.Object.Transform.Size = new Vector2(mark.Art.Size.Width, mark.Art.Size.Height);
        // Placed directly, so that after a rebuild the mark doesn't slide in from its old place.
        // With tab 1 of four on a width of 812 it stands at 203 * 1.5 - 406 = -101.5.
        mark.Object.Transform.AnchoredPosition = MarkPlace;
        mark.Object.SetActive(Names.Count > 0);
        ShowSelected();
    }

    /// <summary>Relative to the centre of the bar.</summary>
    Vector2 MarkPlace => new(TabWidth * (selected + 0.5f) - Object.Transform.Width / 2, -1);

    Label AddTab(int index, Phrase name)
    {
        var tab = Object.AddChild(name);
        tab.At(index * TabWidth, 0, TabWidth, TabsArt.Height);
        tab.Add<TouchArea>();
        tab.Add<Button>(button =>
        {
            button.Clicked = () => Choose(index);
            button.Heard = () => SoundUnlessSelected(index);
        });
        var label = Kit.Number(tab, name, TextSize);
        checks.Add(Kit.Picture(tab, new DoneArt(CheckLength)).CentredAt(CheckLength / 2 + 12, TabsArt.Height / 2 - 3));
        return label;
    }

    void SoundUnlessSelected(int tab)
    {
        if (tab != selected)
            this.Sound("button");
    }

    void ShowSelected()
    {
        if (mark is null)
            return;

        mark.GlideTo(MarkPlace);
        foreach (var (index, label) in tabs.Index())
        {
            // The selected tab hides its check mark even when done, and gets it back once another
            // is selected.
            var isDone = Done.Contains(index) && index != selected;
            checks[index].Object.SetActive(isDone);
            // A shown check mark replaces the left margin with 38 + 16 = 54, whatever Margins.Left
            // says.
            label.Margins = new Vector4(isDone ? CheckLength + 16 : Margins.Left, 0, Margins.Right, 8);
            label.Style = index == selected
                ? ButtonArt.Text(TextSize, Palette.Blue)
                : new("display", 0.95f * TextSize, isDone ? Palette.Green.Dark(0.5f) : Palette.OnMaple);
        }
    }
}
