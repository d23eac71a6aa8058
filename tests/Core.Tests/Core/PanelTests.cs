/*
 * Drives the offer queue of UIShowController, the popup stack of PopupActionRecorder and the steps
 * of a sectioned panel. The scene holds one page with small sample panels and popups, which the
 * tests look up by name through Find. They open them through the controllers, let game time pass
 * for the animations, and then check the active flags, the canvases or the brightness of the drawn
 * picture.
 */
using Quenmarsh.Quibb;
using Quenmarsh.Vellacor.Endless;
using Scripts.Popups;

namespace Game.Tests.Core;

/// <summary>Panels and popups, opened and closed through taps.</summary>
public sealed class PanelTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play(static scene =>
    {
        scene.Add<GameEventManager>();
        scene.Add<SaveLoadController>();
        scene.Add<GameStateManager>();
        scene.Add<UIShowController>();
        scene.Add<PopupActionRecorder>();
        var page = Canvas.Add("Page").Object;
        foreach (var name in new[] { "First", "Second" })
        {
            var panel = page.AddChild(name);
            panel.Transform.Fill();
            panel.Add<Question>();
            // Panels start inactive, as it is the queue or ChangeActivation that opens them.
            panel.SetActive(false);
        }

        var wizard = page.AddChild("Wizard");
        wizard.Transform.Fill();
        wizard.Add<Wizard>();
        wizard.SetActive(false);
        page.AddChild("Queued").Add<Invitation>();
        page.AddChild("Below").Add<Notice>();
        page.AddChild("Above").Add<Notice>();
    });

    static Question First => Find<Question>("First");

    static Question Second => Find<Question>("Second");

    public void Dispose() => game.Dispose();

    [Fact]
    public void Closing_a_panel_shows_the_next_while_the_old_one_fades_out()
    {
        // First opens at once and Second waits its turn, so closing First brings up Second without
        // a further call.
        UIShowController.Instance!.AddOffer(First, 1);
        UIShowController.Instance.AddOffer(Second, 2);
        game.Advance(1);
        var open = Brightness();

        game.Tap(First.CloseButton);
        // The object is inactive right after the tap; what still fades out is only its picture.
        Assert.False(First.Object.IsActive);
        Assert.True(Second.Object.IsActive);
        Assert.Same(Second, UIShowController.Instance.GetCurrentShowingUI());

        game.Advance(1);
        Second.OnClickCloseButton();
        game.Frame(2);
        var fading = Brightness();
        game.Advance(0.3f);
        // Both panels have the same look, so the brightness of First when open can serve as the
        // upper limit for Second. A value strictly between nothing and that limit means the fade
        // is under way.
        Assert.InRange(fading, 1, open - 1);
        Assert.Equal(0, Brightness());
        Assert.Null(UIShowController.Instance.GetCurrentShowingUI());
    }

    [Fact]
    public void The_close_button_closes_the_top_popup_and_stays_usable()
    {
        var (below, above) = (Find<Notice>("Below"), Find<Notice>("Above"));
        PopupActionRecorder.Instance!.Record(below);
        PopupActionRecorder.Instance.Record(above);
        game.Advance(1);
        Assert.True(above.UI.Canvas.IsDrawn);

        // The lower popup is covered, so its button is invoked directly.
        below.CloseButton.Clicked!();
        game.Advance(1);
        // The button of the lower popup closes the upper one, because closing goes by the order of
        // recording and not by whose button was pressed.
        Assert.Equal((true, false), (below.UI.Canvas.IsDrawn, above.UI.Canvas.IsDrawn));

        // The same button is used a second time, and now its own popup is on top.
        game.Tap(below.CloseButton);
        game.Advance(1);
        Assert.False(below.UI.Canvas.IsDrawn);
    }

    [Fact]
    public void A_queued_popup_blocks_the_queue_until_it_closes()
    {
        PopupActionController.ShowPopupAsOffer(Find<Invitation>("Queued"));
        UIShowController.Instance!.AddOffer(First, 1);
        game.Advance(1);
        // The popup holds the queue's only place, so First stays closed until the popup's own
        // close button is tapped.
        Assert.False(First.Object.IsActive);

        game.Tap(Find<Invitation>("Queued").Sheet!.CloseButton);
        game.Advance(0.2f);
        Assert.True(First.Object.IsActive);
    }

    [Fact]
    public void A_sectioned_panel_skips_sections_that_cannot_show()
    {
        var wizard = Find<Wizard>("Wizard");
        // The same wizard is opened twice. The second round, without news, also proves that
        // HasShownLiveOpsPanel goes back to false on reopening.
        foreach (var hasNews in new[] { true, false })
        {
            News.HasAny = hasNews;
            wizard.ChangeActivation(true);
            game.Advance(1);
            var seen = new List<string> { wizard.Seen };
            for (var i = 0; i < 3; i++)
            {
                game.Tap(wizard.Next);
                game.Advance(1);
                seen.Add(wizard.Seen);
            }

            // Three taps are one more than the sections need: going on from the last section
            // leaves ENDING in place.
            Assert.Equal(hasNews ? ["GREETING", "NEWS", "ENDING", "ENDING"] : ["GREETING", "ENDING", "ENDING", "ENDING"], seen);
            Assert.Equal(hasNews, wizard.HasShownLiveOpsPanel);
            wizard.OnClickCloseButton();
        }
    }

    /// <summary>
    /// Adds up the red channel of a picture drawn at a small scale; 0 means that nothing with red
    /// in it is visible.
    /// </summary>
    int Brightness()
    {
        using var picture = game.Draw(0.05f);
        using var pixels = SkiaSharp.SKBitmap.FromImage(picture);
        return pixels.Pixels.Sum(pixel => pixel.Red);
    }

    /// <summary>
    /// The page was added last, so it is the last root of the scene, and the name is searched for
    /// below it.
    /// </summary>
    static T Find<T>(string name) where T : Component => The<GameStateManager>()!.Object.Scene.Roots[^1].Find(name)!.Get<T>()!;

    sealed class Question : QueuedPanel
    {
        /// <summary>
        /// Available only once BuildLook has added the popup, so the panel must have been opened
        /// before.
        /// </summary>
        public CandyButton CloseButton => Popup!.CloseButton;

        protected override void BuildLook()
        {
            var popup = AddPopup("SURE?", Palette.Blue);
            Kit.Sentence(popup.Content, "Really?");
            Kit.Button(popup.Content, "YES").Clicked = OnClickCloseButton;
        }
    }

    sealed class Wizard : SectionedPanel
    {
        /// <summary>The title on the ribbon.</summary>
        public string Seen => Popup!.Title.Text;

        /// <summary>
        /// Each section has its own button, so this must be read again after every step.
        /// </summary>
        public CandyButton Next => CurrentSection!.Object.GetInChildren<CandyButton>()!;

        protected override void BuildLook()
        {
            // The ribbon starts out blank and takes its text from the current section.
            AddPopup("");
            AddSection<Greeting>();
            AddSection<News>();
            AddSection<Ending>();
        }
    }

    abstract class Step : PanelSection
    {
        /// <summary>
        /// Derived from the type name, which is why the tests expect words such as GREETING.
        /// </summary>
        public override Phrase Title => GetType().Name.ToUpperInvariant();

        protected override void BuildLook() => Kit.Button(Object, "GO ON").Clicked = () => Panel.GoOn();
    }

    sealed class Greeting : Step;

    sealed class News : Step
    {
        /// <summary>
        /// Static because the panel creates the section itself, so a test has no instance to set it
        /// on beforehand. It must be set before the wizard is opened.
        /// </summary>
        public static bool HasAny { get; set; }

        public override bool CanShow => HasAny;

        public override bool IsOfLiveEvent => true;
    }

    sealed class Ending : Step;

    sealed class Invitation : QueuedPopup
    {
        protected override void BuildLook() => Kit.Sentence(AddSheet("RACE").Content, "It begins.");
    }

    sealed class Notice : Popup
    {
        public CandyButton CloseButton => Sheet!.CloseButton;

        protected override void BuildLook() => Kit.Sentence(AddSheet("NEWS").Content, "Something happened.");
    }
}
