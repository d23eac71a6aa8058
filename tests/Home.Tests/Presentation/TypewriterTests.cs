/*
 * Runs CurvedTypewriterText on a headless game's clock to check when typing begins, when it
 * reports completion and that skipping completes it too.
 */
using Scripts.Utility;

namespace Game.Tests.Presentation;

public sealed class TypewriterTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Spaces_take_no_time_and_the_delay_is_unscaled()
    {
        var done = 0;
        var title = Canvas.Add("Page").Object.Add<CurvedTypewriterText>();
        title.OnTypewriterComplete = () => done++;
        title.TextComponent.Text = "WELL  DONE 12";
        Time.Scale = 0;
        title.SetDelay(1.5f).Animate();
        game.Advance(1.4f);
        Assert.Equal("", title.TextComponent.Text);

        game.Advance(0.2f);
        Time.Scale = 1;
        Assert.Equal("WELL  DONE 12", title.TextComponent.Text);
        // The delay ended 0.1 s ago, so this reaches 0.46 s and the next step 0.52 s. Ten letters
        // and digits finish in between; the three spaces add nothing.
        game.Advance(0.36f);
        Assert.Equal(0, done);
        game.Advance(0.06f);
        Assert.Equal(1, done);

        title.ShowText("ANOTHER LONG TITLE");
        title.SkipTypewriter();
        game.Frame();
        Assert.Equal(2, done);
    }
}
