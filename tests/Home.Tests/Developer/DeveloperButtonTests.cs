/*
 * Works every button and slider of the developer panel and gathers the errors they log, so that
 * one run names all the failing rows. Start prepares a game with the panel unlocked, Use opens a
 * page and works one row, and UseControls goes through the controls of a widget. The same game
 * serves for many rows and is replaced only when a row has changed the game state or left a popup
 * open.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

public sealed class DeveloperButtonTests
{
    static SettingsPanelController Panel => SettingsPanelController.Instance!;

    static (GameStates State, bool HasPopup) Situation => (GameStateManager.Instance!.GetCurrentGameState(), UIShowController.Instance!.IsShowingUI);

    /// <summary>The pages are read from the game, so those of new features are covered too.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_button_or_slider_logs_an_error(bool inLevel)
    {
        // This can't be a using declaration, because the loop disposes the level and puts a new
        // one in its place.
        var level = Start(inLevel);
        List<string> failures = [];
        var start = Situation;
        // Rows are kept as title and index, since the page is looked up again for each one. The
        // index is taken before the filter, so it is the position among all rows of the page. Quit
        // is left out.
        var rows = SettingsPanelController.Sections.SelectMany(static page => page.Rows.Index()
            .Where(static row => (row.Item.Action is not null || row.Item.Widget is not null) && row.Item.Text() != "Quit")
            .Select(row => (page.Title, row.Index))).ToList();
        Assert.NotEmpty(rows);
        foreach (var (title, index) in rows)
        {
            var page = SettingsPanelController.Sections.First(section => section.Title == title);
            using (var errors = new LoggedErrors())
            {
                Use(level, page, page.Rows[index]);
                // One error is enough to name a row, and the widget's type name serves for rows
                // that have one.
                failures.AddRange(errors.Take(1).Select(error => $"{title} / {page.Rows[index].Widget?.Name ?? page.Rows[index].Text()}: {error}"));
            }

            level.IgnoreErrors();
            // Only the game state and an open popup are compared; other effects of a row carry
            // over to the next.
            if (Situation == start)
                continue;

            level.Dispose();
            level = Start(inLevel);
        }

        level.Dispose();
        Assert.True(failures.Count == 0, string.Join('\n', failures));
    }

    static PlayedLevel Start(bool inLevel)
    {
        var level = new PlayedLevel(new PreparedSave(12) { InLevel = inLevel });
        level.Host.Developer = true;
        LevelManager.Instance!.ChangeBuildType();
        return level;
    }

    static void Use(PlayedLevel level, DebugSection page, DebugRow row)
    {
        try
        {
            Panel.OnSettingsButtonClicked();
            Panel.ShowPage(page);
            row.Action?.Invoke();
            if (row.Widget is { } widget)
                UseControls(level, Panel.Object.AllInChildren<Component>().First(widget.IsInstanceOfType).Object);
        }
        catch (Exception error)
        {
            // An exception becomes a logged error, so it is counted like the others and the
            // remaining rows still run.
            Log.Error("Thrown", error);
        }

        // A row may have stopped or changed the game's time, which would distort the wait that
        // follows.
        Time.Scale = 1;
        level.Advance(0.6f);
    }

    /// <summary>A button may rebuild its widget, so the controls are looked up again each time.</summary>
    static void UseControls(PlayedLevel level, SceneObject widget)
    {
        // The count of buttons may change with each click, so the loop ends when no button has
        // this index any more.
        for (var index = 0; widget.AllInChildren<CandyButton>().ElementAtOrDefault(index) is not null; index++)
        {
            // Sliders are moved before each click as well, so that a button is also tried after
            // its widget's values have changed.
            MoveSliders();
            widget.AllInChildren<CandyButton>().ElementAt(index).Clicked!();
            level.Frame();
        }

        MoveSliders();

        void MoveSliders()
        {
            foreach (var slider in widget.AllInChildren<Slider>().ToList())
            {
                // The array is built before the first change, so its last entry is the slider's
                // original value, which is thereby restored.
                foreach (var value in new[] { slider.High, slider.Low, slider.Value })
                {
                    slider.Value = value;
                    level.Frame();
                }
            }
        }
    }
}
