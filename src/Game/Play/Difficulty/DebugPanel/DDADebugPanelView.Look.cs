/*
 * Builds the panel's fixed layout once and later only changes its texts. BuildLook places the
 * action buttons, a row of tab buttons, a pool of empty line labels and the paging buttons. The
 * buttons go through Show to Refresh, which hands one page of text to ShowLines.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class DDADebugPanelView
{
    /// <summary>
    /// Sets both the number of labels and the size of a page in Refresh, so a full page fits the
    /// labels exactly.
    /// </summary>
    const int LinesPerPage = 42;
    const float Margin = 24;
    const float ButtonHeight = 84;
    const float LineHeight = 36;
    /// <summary>
    /// Leaves room for two rows of buttons: 2 * (24 + 84) + 24 = 240.
    /// </summary>
    const float TextTop = 2 * (Margin + ButtonHeight) + Margin;
    const int Columns = 4;
    /// <summary>
    /// Four columns need five margins, the two outer ones included.
    /// </summary>
    const float ButtonWidth = (Screen.Width - (Columns + 1) * Margin) / Columns;

    static readonly SKColor background = new(14, 22, 36), tabColor = new(41, 87, 143), actionColor = new(66, 148, 107), closeColor = new(199, 51, 51);

    readonly List<Label> lines = [];
    Label pageText;

    protected override void BuildLook()
    {
        AddBox(background, 0, 0, Screen.Width, Screen.Height);
        AddButton("Difficulty", actionColor, 0, Margin, static () => DDAController.Instance?.CycleDifficultyFromDebugButton());
        AddButton("Clear", tabColor, 1, Margin, ClearRecentSnapshotsKeepLastFive);
        AddButton("Close", closeColor, Columns - 1, Margin, () => Object.SetActive(false));
        // The tab's index is also its column. Column 4 would start exactly at the right edge of
        // the screen, so a fifth tab needs another layout.
        foreach (var (index, (title, _)) in tabs.Index())
            AddButton(title, tabColor, index, 2 * Margin + ButtonHeight, () => Show(index, 0));

        for (var i = 0; i < LinesPerPage; i++)
        {
            var line = AddText(Object, "", 27).At(Margin, TextTop + i * LineHeight, Screen.Width - 2 * Margin, LineHeight);
            (line.Align, line.SmallestSize) = (TextAlign.Left, 13);
            lines.Add(line);
        }

        var bottom = Screen.Height - Margin - ButtonHeight;
        // May ask for page -1, and the opposite button for one past the end; Refresh clamps both.
        AddButton("<", tabColor, 0, bottom, () => Show(tab, page - 1));
        AddButton(">", tabColor, Columns - 1, bottom, () => Show(tab, page + 1));
        pageText = AddText(Object, "", 32).At(Screen.Width / 2 - ButtonWidth, bottom, 2 * ButtonWidth, ButtonHeight);
    }

    void ShowLines(string title, (string Text, SKColor Color)[] shown)
    {
        pageText.Text = title;
        // Goes through all labels, not just the shown lines, so a short page blanks what a longer
        // one left behind.
        foreach (var (i, line) in lines.Index())
        {
            var (text, color) = i < shown.Length ? shown[i] : ("", SKColors.White);
            (line.Text, line.Color) = (text, color);
        }
    }

    void AddButton(string text, SKColor color, int column, float top, Action action)
    {
        var box = AddBox(color, Margin + column * (ButtonWidth + Margin), top, ButtonWidth, ButtonHeight);
        AddText(box, text, 32).At(0, 0, ButtonWidth, ButtonHeight);
        box.Object.Add<Button>().Clicked = action;
    }

    Picture AddBox(SKColor color, float x, float y, float width, float height)
    {
        var box = Kit.Picture(Object, new Ads.AdsRVCapDetailsPanel.BoxArt()).At(x, y, width, height);
        (box.Color, box.CatchesTouches) = (color, true);
        return box;
    }

    static Label AddText(SceneObject parent, string text, float size) => Label.Add(parent, text, new TextStyle("text", size, SKColors.White));
}
