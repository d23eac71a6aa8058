/*
 * Shows that the time is up, and settles on closing what becomes of the quest. BuildLook makes the
 * lasting parts, and ShowTheme lays them out for the mode and fills in the sleepers. Continue and
 * the back button both go through OnClose, which reads the state at that moment and then starts
 * the next quest, disables or ends this one, or leaves it alone.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>The day's quest ended before it was won: the players have dozed off round the clock.</summary>
public sealed class LavaQuestCanvasEnd : LavaQuestPage, IBackPressed
{
    /// <summary>
    /// The two smaller, farther sleepers come first, so that the nearer ones are drawn over them.
    /// The length of this list also sets how many others are drawn.
    /// </summary>
    static readonly (float X, float Y, float Scale, float Turn)[] sleepers =
        [(186, 1050, 1.55f, -13), (894, 1050, 1.55f, 12), (330, 1130, 1.75f, 9), (750, 1130, 1.75f, -10)];

    Picture step = null!;
    SceneObject players = null!;
    Picture sheet = null!;
    Label sentence = null!;
    QuestStages stages = null!;

    public static LavaQuestCanvasEnd? Instance => The<LavaQuestCanvasEnd>();

    /// <summary>Leads on to the new day's quest, if there is one.</summary>
    public void OnClose()
    {
        // The clock may have been put right meanwhile, and the quest goes on.
        var isOver = LavaQuestManagerState.State == LavaQuestStates.Finished;
        var hasPlayed = LavaQuestManagerSaveLoad.Instance!.Runs.KnowsScheduled;
        // A quest that is over has three ways on: to the next offer if the scheduled one isn't
        // known and the quest is running, to Disable if it is known, and to EndForGood if neither
        // holds. One that isn't over just closes.
        if (isOver && !hasPlayed && LavaQuestManagerMain.IsRunning)
        {
            // The theme is saved together with the state, because ActiveTheme reads the saved one
            // as soon as the state has gone past Activated.
            LavaQuestManagerState.Set(LavaQuestStates.Activated, static quest => quest._lavaQuestThemeType = LavaQuestThemeProvider.Today);
            LavaQuestControllerUI.GoOn(this, LavaQuestCanvasOffer.Instance!);
            return;
        }

        if (isOver && hasPlayed)
            LavaQuestManagerSaveLoad.Disable();
        else if (isOver)
            LavaQuestManagerMain.EndForGood();

        OnClickCloseButton();
    }

    public bool BackPressed()
    {
        // Takes the same way as Continue, so that going back can't leave the quest unsettled.
        OnClose();
        return true;
    }

    protected override void BuildLook()
    {
        AddLand(fadeSeconds: 0.5f);
        Kit.Rays(Object, SKColor.Parse("#FFF6C0"), 560, 0.85f, 18).CentredAt(Middle, 760);
        step = AddStep(Object, Middle, 1090, 1.8f);
        var clock = Kit.Picture(Object, new IconArt(Icon.AlarmClock, 560)).CentredAt(Middle, 770);
        clock.ShakeAngles(new Vector3(0, 0, 4), 1, vibrations: 14).After(1).Loop(3).UntilHidden();
        // Made before the sleep signs and the sheet, so that players added later by ShowTheme
        // still lie beneath them.
        players = Object.AddChild("Players");
        players.Transform.Fill();
        foreach (var (x, y, length) in new[] { (226f, 796f, 150f), (880, 776, 170) })
        {
            var sleep = Kit.Picture(Object, new IconArt(Icon.Sleep, length)).CentredAt(x, y);
            // SlideYTo counts upwards: the sign at 796 goes to -770, which is 26 higher, and back.
            sleep.SlideYTo(-y + 26, 1.6f).With(Ease.InOutSine).Forever(toAndFro: true);
        }

        AddTitle(144, 122);
        sheet = Kit.Picture(Object, SheetArt.OfAnySize);
        sentence = Kit.Sentence(Object, size: 45);
        stages = Object.AddChild("Stages").At(90, 1420, 900, 200).Add<QuestStages>();
        Kit.Button(Object, Texts.Get("System_Continue"), width: 560, height: 142, textSize: 78).At(260, 1650).Clicked = OnClose;
    }

    protected override void ShowTheme()
    {
        base.ShowTheme();
        Title = Texts.Get("LavaQuest_TimeUp");
        step.Art = new QuestStepArt(Theme);
        // Asks for the saved mode, as IsStagedMode turns to the live configuration once the quest
        // is neither started nor counting down. With no stages configured, the plain layout is
        // used.
        var isStaged = Quest.cycleMode == nameof(LavaQuestMode.Staged) && LavaQuestRemote.Live.GetStageCount() > 0;
        var top = isStaged ? 1258 : 1450;
        sheet.At(40, top, 1000, 1878 - top);
        sentence.At(Middle, top + 100 - (isStaged ? 20 : 0), 900);
        sentence.Text = isStaged ? Texts.Get("LavaQuest_TimeUpStageFormat", Quest.finishedStage) : Texts.Get("LavaQuest_TimeUpText");
        stages.Object.SetActive(isStaged);
        if (isStaged)
            stages.Show(Quest.finishedStage, LavaQuestRemote.Live.GetStageCount());

        foreach (var old in players.Children.ToArray())
            old.Destroy();

        foreach (var (player, (x, y, scale, turn)) in QuestPlayer.DrawOthers(sleepers.Length).Zip(sleepers))
            AddPlayer(players, player.ToArt(pose: 2), x, y, scale, turn);

        // Drawn last and largest, in front of the others.
        AddPlayer(players, QuestPlayer.Mine.ToArt(pose: 2), Middle, 1182, 2.2f, 7);
    }
}
