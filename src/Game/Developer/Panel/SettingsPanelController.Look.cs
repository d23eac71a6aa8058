/*
 * Builds the fixed frame of the developer panel once and refills its scrolling list whenever
 * ShowPage calls BuildPage. A null section gives the index, whose buttons lead back to ShowPage;
 * any other section gives its rows. Row texts that can change leave a callback in refreshers,
 * which RefreshTexts runs on a timer and after each action.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class SettingsPanelController
{
    /// <summary>The upper half of the screen stays visible, to show what a cheat does.</summary>
    const float Top = 960;

    const float Height = Screen.Height - Top;
    const float HeaderHeight = 110;
    const float StatusHeight = 70;
    const float Margin = (Screen.Width - DeveloperKit.RowWidth) / 2;

    /// <summary>
    /// Belongs to the rows now in the list, so both have to be replaced together.
    /// </summary>
    readonly List<Action> refreshers = [];
    Label title;
    Label status;
    CandyButton back;
    ScrollView list;

    protected override void BuildLook()
    {
        var sheet = Kit.Picture(Object, new BackgroundArt()).At(0, Top);
        sheet.CatchesTouches = true;
        title = Kit.Heading(sheet, size: 46).At(Screen.Width / 2, HeaderHeight / 2);
        back = DeveloperKit.Button(sheet, "Back", () => ShowPage(null), 160, 76).At(Margin, 16);
        back.Color = Palette.Purple;
        Kit.CloseButton(sheet, 76).At(Screen.Width - Margin - 76, 16).Clicked = OnSettingsButtonClosed;
        list = Kit.List(sheet, DeveloperKit.RowWidth, Height - HeaderHeight - StatusHeight, DeveloperKit.Spacing).At(Margin, HeaderHeight);
        status = DeveloperKit.Text(sheet, size: 24).At(Margin, Height - StatusHeight, DeveloperKit.RowWidth, StatusHeight);
        (status.Color, status.Wraps) = (Palette.Gold, true);
    }

    void BuildPage(DebugSection? section)
    {
        // Loops over a copy, because destroying a row can change Children.
        foreach (var row in list.Content.Children.ToList())
            row.Destroy();

        // The old callbacks would write to labels and buttons that have just been destroyed.
        refreshers.Clear();
        title.Text = section?.Title ?? "Developer";
        back.Object.SetActive(section is not null);
        if (section is null)
            BuildIndex();
        else
            BuildRows(section);

        // The new rows are laid out first, so that the scroll position is set against their
        // height; Stop keeps movement from the previous page from carrying over.
        Layout.Now(list);
        list.Stop();
        list.PositionY = 1;
    }

    void BuildIndex()
    {
        var grid = DeveloperKit.ButtonGrid(list.Content);
        foreach (var section in Sections)
            DeveloperKit.Button(grid, section.Title, () => ShowPage(section)).Color = Palette.Teal;
    }

    /// <summary>Neighbouring buttons share a grid.</summary>
    void BuildRows(DebugSection section)
    {
        SceneObject? grid = null;
        foreach (var row in section.Rows)
        {
            if (row.Action is { } action)
            {
                // The grid is made at the first button of a run. Two actions, a text and another
                // action give a grid of two, a paragraph and a new grid of one.
                var button = DeveloperKit.Button(grid ??= DeveloperKit.ButtonGrid(list.Content), row.Text(), () => Run(action));
                refreshers.Add(() => button.Text = row.Text());
                continue;
            }

            grid = null;
            if (row.Widget is { } widget)
            {
                // The column is set up before the widget joins, so the parts that the widget
                // builds are stacked. Widgets get no refresher and must update their own texts.
                DeveloperKit.Stack(list.Content.AddChild(widget.Name)).Add(widget);
                continue;
            }

            var label = DeveloperKit.Paragraph(list.Content, row.Text());
            refreshers.Add(() => label.Text = row.Text());
        }
    }

    sealed record BackgroundArt : Art
    {
        public override SKSize Size => new(Screen.Width, SettingsPanelController.Height);

        public override void Paint(SKCanvas canvas) => canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height, 0), Palette.DeepVelvet);
    }
}
