/*
 * Builds the main page's parts once and sets them up for each showing. ResetLook runs before the
 * page's Play sequence and puts everything at the last seen streak; the stage view then animates
 * to the current one and calls back into ShowStreak for the counter and the dots. When it starts
 * to zoom, the head-up display fades out. ShowPrompt comes last, if the page is to wait for a tap.
 * Discs, bars and dots are kept in lists that only grow, and those beyond the present count are
 * hidden.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

partial class AncientAdventureCanvasMain
{
    const float StageDiscsY = 282;
    const float DotsLeft = 191;
    const float DotsWidth = 546;
    const float DotStep = 78;

    readonly List<Picture> discs = [];
    readonly List<Picture> bars = [];
    readonly List<Picture> dots = [];
    AncientAdventureStageView stage;
    AncientAdventureMiniGamePanel miniGame;
    AncientAdventureTutorial tutorial;
    Group hud;
    SceneObject head;
    SceneObject discRow;
    SceneObject dotRow;
    Label splash;
    Label sentence;
    Label secondSentence;
    Label counter;
    Label prompt;
    Button continueButton;
    CandyButton closeButton;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, Temple.Jungle);
        var page = Object.AddChild("Page");
        page.Transform.Fill();
        page.Add<Mask>();
        page.Add<TouchArea>();
        stage = page.AddChild("Stage").At(0, 0, Screen.Width, Screen.Height).Add<AncientAdventureStageView>();
        stage.StreakShown = ShowStreak;
        // Reads hud when the zoom starts, not here, so it doesn't matter that hud is assigned a
        // few lines below.
        stage.ZoomStarted = () => hud.FadeTo(0, HudFadeSeconds);

        var front = page.AddChild("Head-up display");
        front.Transform.Fill();
        hud = front.Add<Group>();
        // Added before the head and the foot, so that it lies under them. It fills the screen, and
        // the info and close buttons must still get their own taps.
        continueButton = AddContinueButton(front);
        BuildHead(front);
        BuildFoot(front);
        // The tiles come after the head-up display and the tutorial after the tiles, so each
        // covers what was added before it.
        miniGame = page.AddChild("Tiles").At(0, 0, Screen.Width, Screen.Height).Add<AncientAdventureMiniGamePanel>();
        tutorial = page.AddChild("Tutorial").At(0, 0, Screen.Width, Screen.Height).Add<AncientAdventureTutorial>();
    }

    Button AddContinueButton(SceneObject parent)
    {
        var area = parent.AddChild("Tap to continue");
        area.Transform.Fill();
        area.Add<TouchArea>();
        return area.Add<Button>(button => button.Clicked = OnClickCloseButton);
    }

    void BuildHead(SceneObject parent)
    {
        head = parent.AddChild("Head");
        head.Transform.Fill();
        Kit.Ribbon(head, Texts.Get("AncientAdventure_Title"), Temple.Jungle, 700).CentredAt(Screen.Width / 2, 88).Title.Case = LetterCase.Upper;
        Countdown.On(Kit.TimeChip(head, color: Temple.Deep, height: 52).CentredAt(Screen.Width / 2, 186), static () => AncientAdventureDayWindow.TimeLeft);
        discRow = head.AddChild("Stages");
        discRow.Transform.Fill();

        // A child of the front and not of the head: a fall hides the head but shows the splash.
        splash = Kit.Title(parent, Texts.Get("AncientAdventure_Splash"), 150, Temple.Deep).At(Screen.Width / 2, 150, 900);
        splash.Style = splash.Style with { Color = Palette.Glow, LowerColor = Palette.Gold, OutlineWidth = 14, Depth = 10 };

        Kit.IconButton(parent, Glyph.Info, Palette.Blue, 88).At(16, 36).Clicked = static () => AncientAdventureEventTypes.OnInfoButtonClicked.Raise();
        closeButton = Kit.CloseButton(parent).At(976, 36);
        closeButton.Clicked = OnClickCloseButton;
    }

    void BuildFoot(SceneObject parent)
    {
        var panel = Kit.Picture(parent, new PanelArt(820, 176)).At(130, 1650);
        sentence = AddLine(panel, 52, 46);
        secondSentence = AddLine(panel, 118, 40);
        secondSentence.Text = Texts.Get("AncientAdventure_FellAgain");
        // Replaces the style from AddLine, which uses the display font.
        secondSentence.Style = new TextStyle("text", 40, Palette.Ink);
        dotRow = panel.Object.AddChild("Wins");
        dotRow.Transform.Fill();
        counter = Kit.Title(panel, size: 62, on: Palette.Ink).At(708, 117, 190);
        prompt = Kit.Heading(parent, Texts.Get("LiveOps_TapToContinue"), 46, Temple.Deep).At(Screen.Width / 2, 1872, 900);
    }

    /// <summary>
    /// Centres a line in the panel: 410 is half of its width of 820. The text stays on one line and
    /// may shrink to 60% of its size, for example from 46 to 27.6.
    /// </summary>
    static Label AddLine(SceneObject panel, float y, float size)
    {
        var line = Kit.Sentence(panel).At(410, y, 760);
        line.Style = new TextStyle("display", size, Palette.Ink);
        (line.Wraps, line.SmallestSize) = (false, 0.6f * size);
        return line;
    }

    /// <summary>
    /// Has to run before Play, which clears PlaysFall and marks the progress as seen. Both are read
    /// here, to choose between the look of a fall and that of the way ahead.
    /// </summary>
    void ResetLook()
    {
        var (setup, index, target) = (AncientAdventureSetup.Current, Progress.CurrentStageIndex, Progress.TargetStreakCount);
        // A fade from the last showing could still be running and would pull the alpha down again
        // after it is set to 1.
        Tweens.KillOf(hud);
        hud.Alpha = 1;
        prompt.Object.SetActive(false);
        continueButton.Object.SetActive(false);
        // Missing only on the way to the tiles, when the stage is complete and no fall is played.
        // Play shows it once the animation is over.
        closeButton.Object.SetActive(PlaysFall || !Progress.IsCurrentStageComplete);
        splash.Object.SetActive(PlaysFall);
        head.SetActive(!PlaysFall);
        sentence.Text = PlaysFall ? Texts.Get("AncientAdventure_Fell") : Texts.Get("AncientAdventure_BeatLevelFormat", target);
        secondSentence.Object.SetActive(PlaysFall);
        dotRow.SetActive(!PlaysFall);
        counter.Object.SetActive(!PlaysFall);
        ShowStages(index, setup.StageCount);
        // Starts from the last seen streak, so that Play has the difference to animate.
        stage.Prepare(Progress.LastSeenStreak, target, index);
    }

    void ShowStages(int current, int count)
    {
        const float StageStep = 180;
        // Adds a bar with each disc, so that both lists have the same length and one index serves
        // for both.
        while (discs.Count < count)
        {
            bars.Add(Kit.Picture(discRow, new StageRailArt(StageStep, 26, Temple.Deep)));
            discs.Add(Kit.Picture(discRow, new StageDiscArt(1, StageDiscState.Locked, 47)));
        }

        // Centres the row for any count. With three stages the first disc lies 180 * 2 / 2 = 180
        // left of the middle, the second on it and the third 180 to the right.
        var left = Screen.Width / 2 - StageStep * (count - 1) / 2;
        foreach (var (index, disc) in discs.Index())
        {
            // With stage 1 of three as the current one, index 0 is done, 1 is current and 2 is
            // locked. Discs left over from a larger count are hidden.
            var state = index < current ? StageDiscState.Done : index == current ? StageDiscState.Current : StageDiscState.Locked;
            disc.Object.SetActive(index < count);
            disc.Art = new StageDiscArt(index + 1, state, index == current ? 57 : 47);
            // The current disc has a radius argument of 57 instead of 47, so the size is renewed
            // before the disc is centred.
            disc.Object.Transform.Size = disc.PreferredSize;
            disc.CentredAt(left + StageStep * index, StageDiscsY);

            // A bar joins its disc to the next, so there is one fewer than discs. It lies half a
            // step further on, and is green once the stage before it is done.
            bars[index].Object.SetActive(index < count - 1);
            bars[index].Art = new StageRailArt(StageStep, 26, Temple.Deep, index < current ? Palette.Green : Temple.Deep.Light(0.25f));
            bars[index].CentredAt(left + StageStep * (index + 0.5f), StageDiscsY);
        }

        // Bars added in a later round would lie over older discs; this brings the discs back to
        // the front.
        discs.ForEach(static disc => disc.Object.SetAsLastSibling());
    }

    /// <summary>
    /// Called by the stage view as its animation goes on, so the streak may be one between the last
    /// seen and the current. The counter's number is capped at the target: a streak of 6 with a
    /// target of 5 shows "5 / 5".
    /// </summary>
    void ShowStreak(int streak)
    {
        var target = Progress.TargetStreakCount;
        counter.Text = $"{Math.Min(streak, target)} / {target}";
        counter.Beat(1.3f);
        while (dots.Count < target)
            dots.Add(Kit.Picture(dotRow, new WinDotArt(false)));

        // Keeps 78 between dots up to a target of 7, as 546 / 7 = 78, and moves them closer above
        // that: 10 wins give 54.6. A target of 0 divides to infinity in floats, so the step stays
        // 78 and no dot is shown.
        var step = Math.Min(DotStep, DotsWidth / target);
        foreach (var (index, dot) in dots.Index())
        {
            dot.Object.SetActive(index < target);
            dot.Art = new WinDotArt(index < streak);
            // The dots are children of the panel, which starts at x = 130, hence the subtraction.
            // The first centre is 191 - 130 + 31 = 92.
            dot.CentredAt(DotsLeft - 130 + 31 + step * index, 117);
            // Dots keep their full size down to a step of 66 and shrink with it below: at 54.6 the
            // scale is about 0.83.
            dot.Object.Transform.Scale = new Vector3(Math.Min(1, step / 66));
        }
    }

    void ShowPrompt()
    {
        // The whole screen takes taps at once, while the text is still growing.
        continueButton.Object.SetActive(true);
        prompt.Object.SetActive(true);
        prompt.Object.Transform.Scale = Vector3.Zero;
        prompt.ScaleTo(1, PromptSeconds).With(Ease.OutBack).Unscaled();
    }

    /// <summary>
    /// The areas are given as x, y, width and height on the page. The first ends at y = 940 + 700 =
    /// 1640, just above the panel at 1650.
    /// </summary>
    IReadOnlyList<TutorialStep> TutorialSteps(int target) =>
    [
        new(SKRect.Create(100, 940, 860, 700), Texts.Get("AncientAdventure_Tutorial_BeatLevelStepFormat", target)),
        new(SKRect.Create(250, 370, 580, 590), Texts.Get("AncientAdventure_Tutorial_ReachFinalStep")),
    ];
}
