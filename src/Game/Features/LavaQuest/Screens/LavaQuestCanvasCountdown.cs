/*
 * Shows the wait after a lost level and leads on when it ends. BuildLook makes the lasting parts
 * and ties the clock to CooldownLeft; ShowTheme lays them out for the mode and draws the scene
 * anew. Continue and the back button both close the page, while the end of the clock goes through
 * OnCountdownOver to whichever page is due.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>After a lost level: the player has fallen in, and a clock runs to the next attempt.</summary>
public sealed class LavaQuestCanvasCountdown : LavaQuestPage, IBackPressed
{
    const float StagesHeight = 210;

    SceneObject scene = null!;
    Picture sheet = null!;
    SceneObject content = null!;
    Label description = null!;
    Picture clock = null!;
    QuestStages stages = null!;

    public static LavaQuestCanvasCountdown? Instance => The<LavaQuestCanvasCountdown>();

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void BuildLook()
    {
        AddLand(fadeSeconds: 0.5f);
        // A container of its own, so that ShowTheme can empty and refill the scene while it stays
        // beneath the title and the sheet.
        scene = Object.AddChild("Scene");
        scene.Transform.Fill();
        AddTitle(138, 122);
        sheet = Kit.Picture(Object, SheetArt.OfAnySize);
        content = Object.AddChild("Content");
        content.Transform.Fill();
        description = Kit.Sentence(content, size: 46).At(Middle, 1474, 900);
        clock = Kit.Chip(content, height: 120, width: 480).At(300, 1514);
        Kit.Picture(clock, new IconArt(Icon.AlarmClock, 138)).CentredAt(52, 52);
        var time = Kit.Number(clock).At(286, 61, 330);
        time.Style = Golden(96, QuestLook.Ink);
        Countdown.On(time, static () => LavaQuestControllerTime.CooldownLeft).Ended = OnCountdownOver;
        stages = content.AddChild("Stages").At(90, 1216, 900, 200).Add<QuestStages>();
        Kit.Button(content, Texts.Get("System_Continue"), width: 520, height: 136, textSize: 74).At(280, 1678).Clicked = OnClickCloseButton;
    }

    protected override void ShowTheme()
    {
        base.ShowTheme();
        Title = Texts.Get("LavaQuest_MainTitleFail");
        clock.Art = new ChipArt(120, Theme.Night);
        description.Text = Texts.Get("LavaQuest_NextAttempt");
        var isStaged = LavaQuestStepCountProvider.IsStagedMode;
        // Staged quests need room for the row of stages: the sheet then starts at 1400 - 210 =
        // 1190 and is 690 high, otherwise it starts at 1400 and is 480 high. Its lower edge stays
        // at 1880.
        var top = isStaged ? 1400 - StagesHeight : 1400;
        sheet.At(40, top, 1000, 1880 - top);
        stages.Object.SetActive(isStaged);
        if (isStaged)
            stages.Show(Quest.currentStage, LavaQuestRemote.Live.GetStageCount());

        foreach (var old in scene.Children.ToArray())
            old.Destroy();

        ShowScene(isStaged ? StagesHeight : 0);
    }

    /// <summary>The others stand on the step that the player has missed.</summary>
    void ShowScene(float raised)
    {
        // The step before the missed one is drawn as Passed, and its number is kept from going
        // below 0.
        var missed = LavaQuestEventListener.MissedStep;
        AddStep(scene, 830, 876, 0.56f).Art = new QuestStepArt(Theme, missed, QuestStepKind.Next);
        // Two rows of four, the second lower and shifted by half a gap. Player 5 stands at 736 +
        // 46 + 23 = 805 across and 862 + 26 = 888 down.
        foreach (var (i, player) in QuestPlayer.DrawOthers(8).Index())
            AddPlayer(scene, player.ToArt(i % QuestPlayerArt.Poses), 736 + 46 * (i % 4) + 23 * (i / 4), 862 + 26 * (i / 4), 0.56f);

        AddStep(scene, 214, 960, 0.86f).Art = new QuestStepArt(Theme, Math.Max(0, missed - 1), QuestStepKind.Passed);
        var (animal, shirt) = QuestPlayer.Mine;
        var swimmer = Kit.Picture(scene, new QuestSwimmerArt(Theme, animal, shirt));
        swimmer.Object.Transform.Size *= 2.9f;
        swimmer.CentredAt(586, 1130 - 0.8f * raised);
        // CentredAt counts down the page and SlideYTo up, hence the turned signs. With stages the
        // swimmer starts at 1130 - 168 = 962 and bobs to -978, which is 16 higher. A change to the
        // start has to be made in both lines.
        swimmer.SlideYTo(-1130 + 0.8f * raised - 16, 1.3f).With(Ease.InOutSine).Forever(toAndFro: true);
    }

    /// <summary>The wait ended before the player's eyes, so the next attempt is offered at once.</summary>
    void OnCountdownOver()
    {
        // Away from home, or with the quest no longer running, the page stays as it is and nothing
        // is offered.
        if (!GameStateManager.IsAtHome || !LavaQuestManagerMain.IsRunning)
            return;

        // Ticks before PageToShow is asked, so that the page is chosen from the state after the
        // wait and not from the one during it.
        LavaQuestControllerTime.Instance!.Tick();
        LavaQuestControllerUI.GoOn(this, LavaQuestControllerUI.PageToShow());
    }
}
