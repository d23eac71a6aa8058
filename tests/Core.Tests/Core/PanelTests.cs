using Quenmarsh.Quibb;
using Quenmarsh.Vellacor.Endless;
using Scripts.Popups;

namespace Game.Tests.Core;

/// <summary>Panels and popups, opened and closed by finger.</summary>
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
            panel.SetActive(false);
        }

        var way = page.AddChild("Way");
        way.Transform.Fill();
        way.Add<Way>();
        way.SetActive(false);
        page.AddChild("Queued").Add<Invitation>();
        page.AddChild("Below").Add<Notice>();
        page.AddChild("Above").Add<Notice>();
    });

    static Question First => Find<Question>("First");

    static Question Second => Find<Question>("Second");

    public void Dispose() => game.Dispose();

    [Fact]
    public void Closing_a_panel_brings_up_the_next_at_once_while_its_picture_still_fades()
    {
        UIShowController.Instance!.AddOffer(First, 1);
        UIShowController.Instance.AddOffer(Second, 2);
        game.Advance(1);
        var open = Brightness();

        game.Tap(First.Cross);
        Assert.False(First.Object.IsActive);
        Assert.True(Second.Object.IsActive);
        Assert.Same(Second, UIShowController.Instance.GetCurrentShowingUI());

        game.Advance(1);
        Second.OnClickCloseButton();
        game.Frame(2);
        var fading = Brightness();
        game.Advance(0.3f);
        Assert.InRange(fading, 1, open - 1);
        Assert.Equal(0, Brightness());
        Assert.Null(UIShowController.Instance.GetCurrentShowingUI());
    }

    [Fact]
    public void The_cross_of_a_popup_closes_the_newest_and_works_again_for_itself()
    {
        var (below, above) = (Find<Notice>("Below"), Find<Notice>("Above"));
        PopupActionRecorder.Instance!.Record(below);
        PopupActionRecorder.Instance.Record(above);
        game.Advance(1);
        Assert.True(above.UI.Canvas.IsDrawn);

        // Only code can reach the lower one now.
        below.Cross.Clicked!();
        game.Advance(1);
        Assert.Equal((true, false), (below.UI.Canvas.IsDrawn, above.UI.Canvas.IsDrawn));

        game.Tap(below.Cross);
        game.Advance(1);
        Assert.False(below.UI.Canvas.IsDrawn);
    }

    [Fact]
    public void A_popup_of_the_history_takes_its_turn_in_the_queue()
    {
        PopupActionController.ShowPopupAsOffer(Find<Invitation>("Queued"));
        UIShowController.Instance!.AddOffer(First, 1);
        game.Advance(1);
        Assert.False(First.Object.IsActive);

        game.Tap(Find<Invitation>("Queued").Sheet!.CloseButton);
        game.Advance(0.2f);
        Assert.True(First.Object.IsActive);
    }

    [Fact]
    public void A_panel_leads_from_section_to_section_and_past_those_with_nothing_to_say()
    {
        var way = Find<Way>("Way");
        foreach (var hasNews in new[] { true, false })
        {
            News.HasAny = hasNews;
            way.ChangeActivation(true);
            game.Advance(1);
            var seen = new List<string> { way.Seen };
            for (var i = 0; i < 3; i++)
            {
                game.Tap(way.Next);
                game.Advance(1);
                seen.Add(way.Seen);
            }

            Assert.Equal(hasNews ? ["GREETING", "NEWS", "ENDING", "ENDING"] : ["GREETING", "ENDING", "ENDING", "ENDING"], seen);
            Assert.Equal(hasNews, way.HasShownLiveOpsPanel);
            way.OnClickCloseButton();
        }
    }

    int Brightness()
    {
        using var picture = game.Draw(0.05f);
        using var pixels = SkiaSharp.SKBitmap.FromImage(picture);
        return pixels.Pixels.Sum(pixel => pixel.Red);
    }

    static T Find<T>(string name) where T : Component => The<GameStateManager>()!.Object.Scene.Roots[^1].Find(name)!.Get<T>()!;

    sealed class Question : QueuedPanel
    {
        public CandyButton Cross => Popup!.CloseButton;

        protected override void BuildLook()
        {
            var popup = AddPopup("SURE?", Palette.Blue);
            Kit.Sentence(popup.Content, "Really?");
            Kit.Button(popup.Content, "YES").Clicked = OnClickCloseButton;
        }
    }

    sealed class Way : SectionedPanel
    {
        /// <summary>What a player reads on the ribbon.</summary>
        public string Seen => Popup!.Title.Text;

        public CandyButton Next => CurrentSection!.Object.GetInChildren<CandyButton>()!;

        protected override void BuildLook()
        {
            AddPopup("");
            AddSection<Greeting>();
            AddSection<News>();
            AddSection<Ending>();
        }
    }

    abstract class Step : PanelSection
    {
        public override string Title => GetType().Name.ToUpperInvariant();

        protected override void BuildLook() => Kit.Button(Object, "GO ON").Clicked = () => Panel.GoOn();
    }

    sealed class Greeting : Step;

    sealed class News : Step
    {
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
        public CandyButton Cross => Sheet!.CloseButton;

        protected override void BuildLook() => Kit.Sentence(AddSheet("NEWS").Content, "Something happened.");
    }
}
