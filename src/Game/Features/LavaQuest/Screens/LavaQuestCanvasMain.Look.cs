/*
 * Builds the look of the main page and keeps its counters. BuildLook stacks the parts from back to
 * front, with the path at the bottom and the tutorial on top, and ShowTheme colours them for the
 * current land. ShowCounters switches between the normal page and the fall, while ShowLevel and
 * ShowPlayers write the two boards. Taps on steps come back from the figures to ShowStepInfo,
 * which points a bubble at the step.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

partial class LavaQuestCanvasMain
{
    const float BoardWidth = 260;
    const float BoardHeight = 124;

    LavaQuestAnimatedUserMove figures;
    LavaQuestTutorial tutorial;
    Picture levelBoard;
    Picture usersBoard;
    Label levelText;
    Label usersText;
    CountBadge drop;
    TimeChip time;
    Picture stageIndicator;
    Picture foot;
    Label sentence;
    SpeechBubble stepInfo;
    CandyButton topToContinueButton;

    protected override void BuildLook()
    {
        AddLand();
        var field = Object.AddChild("Path");
        field.Transform.Fill();
        figures = field.Add<LavaQuestAnimatedUserMove>();
        figures.StepTapped = ShowStepInfo;
        AddTitle(width: 810);
        AddHead();
        foot = Picture.Add(Object, new QuestFootArt(SKColors.Black), "Foot").At(0, 1640);
        // The foot lies over the path, so it has to let taps through to the steps beneath it.
        foot.CatchesTouches = false;
        sentence = Kit.Number(Object, size: 42).At(Middle, 1738, 1000);
        sentence.Style = new TextStyle("name", 42, SKColors.White) { Outline = QuestLook.Ink, OutlineWidth = 4 };
        topToContinueButton = Kit.Button(Object, Texts.Get("System_Continue"), width: 520, height: 116, textSize: 62).CentredAt(Middle, 1836);
        topToContinueButton.Clicked = CloseOffer;
        stepInfo = Kit.Tooltip(Object, textSize: 40);
        // The bubble points at a fixed place, which would be wrong once the steps glide. It is
        // tied here because stepInfo has to exist first.
        figures.ViewMoves = stepInfo.Hide;
        tutorial = Object.AddChild("Tutorial").Add<LavaQuestTutorial>();
    }

    protected override void ShowTheme()
    {
        base.ShowTheme();
        time.Color = Theme.Night;
        levelBoard.Art = usersBoard.Art = new QuestBoardArt(BoardWidth, BoardHeight, 36, Theme.Night);
        foot.Art = new QuestFootArt(Theme.Night);
        // The number of levels can differ from run to run, so the sentence is written on each
        // showing and not in BuildLook.
        sentence.Text = Texts.Get("LavaQuest_BeatLevelsFormat", LavaQuestStepCountProvider.Get());
        stepInfo.Hide();
    }

    void AddHead()
    {
        Kit.IconButton(Object, Glyph.Info, Palette.Blue, 88).At(24, 36).Clicked = LavaQuestRules.Show;
        time = Kit.TimeChip(Object, height: 54).CentredAt(Middle, 226);
        Countdown.On(time, static () => LavaQuestControllerTime.EventLeft);
        stageIndicator = Kit.Picture(Object, new QuestSignArt(190, 62, Palette.Purple)).CentredAt(420, 227);
        levelBoard = AddBoard(36, "LavaQuest_Levels", out levelText);
        Kit.Picture(levelBoard, new IconArt(Icon.ChequeredFlag, 84)).CentredAt(62, 60);
        usersBoard = AddBoard(784, "LavaQuest_StillIn", out usersText);
        AddPlayer(usersBoard, new QuestPlayerArt("tiger", Palette.Blue, 1), 56, 102, 0.68f);
        // Centred under the players' board: 784 + 260 / 2 = 914 across, and 28 below the board's
        // lower edge at 236 + 124 = 360.
        drop = Kit.Badge(Object, "", Palette.Red, 54).CentredAt(914, 388);
    }

    Picture AddBoard(float x, string captionKey, out Label count)
    {
        var board = Kit.Picture(Object, new QuestBoardArt(BoardWidth, BoardHeight, 36, SKColors.Black)).At(x, 236);
        count = Kit.Number(board, size: 50, on: QuestLook.Ink).At(168, 48, 158);
        Kit.Number(board, Texts.Get(captionKey)).At(168, 92, 158).Style = new TextStyle("name", 28, SKColors.White);
        return board;
    }

    /// <summary>After a failure only the title and the fall show.</summary>
    void ShowCounters(bool isFail)
    {
        Title = isFail ? Texts.Get("LavaQuest_MainTitleFail") : QuestName;
        var isStaged = LavaQuestStepCountProvider.IsStagedMode;
        // Only these parts and the stage sign are switched here; the drop badge, the foot and the
        // button stay as they were.
        foreach (var part in new IPlaced[] { levelBoard, usersBoard, time, sentence })
            part.Object.SetActive(!isFail);

        stageIndicator.Object.SetActive(isStaged && !isFail);
        // Makes room for the stage sign, which is centred at 420 and reaches to 515. Without
        // stages the time goes back to the middle.
        time.CentredAt(isStaged ? 660 : Middle, 226);
        // The sign's text is made anew on each call, so the old one has to go, or two stage
        // numbers would lie on top of each other.
        foreach (var old in stageIndicator.Object.Children.ToArray())
            old.Destroy();

        var stage = Kit.Number(stageIndicator, Texts.Get("LavaQuest_StageFormat", Quest.currentStage), 32, Palette.Purple.Dark(0.55f));
        (stage.Case, stage.Margins) = (LetterCase.Upper, new Vector4(14, 0, 14, 0));
    }

    /// <summary>
    /// Takes the number of steps won, so it runs from 0/7 to 7/7 in a quest of seven levels.
    /// </summary>
    void ShowLevel(int level) => levelText.Text = $"{level}/{LavaQuestStepCountProvider.Get()}";

    void ShowPlayers(int count) => usersText.Text = $"{count}/{LavaQuestRun.PlayerCount}";

    static void Pulse(Picture board)
    {
        board.Beat(1.2f);
        Particles.PlayOnce(board, Effects.Sparkles);
    }

    /// <summary>A step that isn't reached yet tells how to get there.</summary>
    void ShowStepInfo(int step, SceneObject place)
    {
        // Taps do nothing until the tutorial has been shown, nor on steps already reached. At
        // level 2, a tap on step 5 tells of 5 - 2 = 3 levels to win.
        if (!Quest.tutorialShowed || step <= Quest.level)
            return;

        stepInfo.Text = Texts.Get("LavaQuest_StepInfoFormat", step - Quest.level);
        stepInfo.PointAt(place);
        // Drops the hiding left over from an earlier tap. Without this, a second tap after 1.5
        // seconds would lose its bubble half a second later instead of after the full two.
        Tweens.KillTagged(stepInfo);
        Tweens.Later(this, 2, stepInfo.Hide).Tagged(stepInfo).UntilHidden();
    }
}
