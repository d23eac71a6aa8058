/*
 * Builds the caption once and the option list afresh on each opening, as a child of the control
 * that Close destroys. The field that holds this list is also what marks the control as open. A
 * tap on a row goes to Choose, and a tap elsewhere lands on a screen-wide cover that closes the
 * list.
 */
namespace Engine;

partial class DropDown
{
    /// <summary>Above everything, so that the open list is never covered.</summary>
    const int ListOrder = 32767;

    const int MaxVisibleRows = 8;

    SceneObject? list;

    /// <summary>Shows the selected option. The list rows use its style.</summary>
    public Label Caption { get; private set; }

    /// <summary>The background of each list row.</summary>
    public Art? RowArt { get; set; }

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        var at = Object.AddChild("Caption");
        at.Transform.Fill(20);
        Caption = at.Add<Label>(label => label.ReadsTags = false);
        ShowValue();
    }

    /// <summary>
    /// Caption is null if options or a value are set before the look is built; BuildLook then calls
    /// this again. An index outside the options shows an empty text.
    /// </summary>
    void ShowValue()
    {
        if (Caption is not null)
            Caption.Text = value >= 0 && value < Options.Count ? Options[value] : "";
    }

    void Open()
    {
        if (IsOpen || Options.Count == 0)
            return;

        list = SceneObject.Create("List", Object, BuildList);
    }

    void Close()
    {
        list?.Destroy();
        list = null;
    }

    void BuildList(SceneObject at)
    {
        at.Add<Canvas>(canvas => (canvas.OverridesOrder, canvas.Order) = (true, ListOrder));
        var cover = at.AddChild("Blocker");
        // The cover is centred on the control, not on the screen, so it needs twice the screen's
        // size to reach every edge. It is added before the window, which therefore lies on top.
        cover.Transform.Size = Screen.Size * 2;
        cover.Add<TouchArea>();
        cover.Add<Button>().Clicked = Close;

        var row = Object.Transform.Size;
        var height = row.Y * Math.Min(Options.Count, MaxVisibleRows);
        var hasRoomBelow = Object.ScreenArea().Top >= height;
        var window = at.AddChild("Window");
        window.Transform.Size = row with { Y = height };
        // Half of both heights makes the edges meet: with rows of 80 and three options, height is
        // 240 and the centre moves by 160.
        window.Transform.AnchoredPosition = new Vector2(0, (hasRoomBelow ? -1 : 1) * (row.Y + height) / 2);
        var rows = window.Add<ScrollView>(view => view.Ends = ScrollEnds.Hard).Content;
        rows.Add<VerticalLayout>();
        for (var i = 0; i < Options.Count; i++)
            AddRow(rows, i, row);
    }

    /// <summary>
    /// Takes the index as a parameter so that each row's handler keeps its own; a captured loop
    /// variable would have its final value in all of them.
    /// </summary>
    void AddRow(SceneObject rows, int option, Vector2 size)
    {
        var row = rows.AddChild(Options[option]);
        row.Transform.Size = size;
        row.Add<Picture>(picture => picture.Art = RowArt);
        row.Add<Button>().Clicked = () => Choose(option);
        var text = row.AddChild("Text");
        text.Transform.Fill(20);
        text.Add<Label>(label => (label.Text, label.Style, label.ReadsTags) = (Options[option], Caption.Style, false));
    }
}
