/*
 * Builds and fills the invitation page, which shows either one large prize or a row of stage
 * islands. BuildLook creates the fixed parts and both roots, and ShowTheme then picks one root by
 * the staged mode and sets the texts, colours and art that depend on the quest. The stage islands
 * and the player's figure are destroyed and made again at each ShowTheme, so that nothing is left
 * from the last showing. The buttons lead to OfferAccepted and OfferRejected in the other half of
 * the class.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

partial class LavaQuestCanvasOffer
{
    const float PrizeY = 900;

    /// <summary>
    /// The islands now under stagedModeRoot, kept so that ShowStages can destroy them before it
    /// builds new ones.
    /// </summary>
    readonly List<SceneObject> stages = [];
    TimeChip time;
    SceneObject normalModeRoot;
    SceneObject stagedModeRoot;
    Picture island;
    Picture plate;
    Label prize;
    Label terms;
    Picture way;
    SceneObject me;

    protected override void BuildLook()
    {
        AddLand(fadeSeconds: 0.5f);
        AddPrizes();
        Kit.Picture(Object, new QuestCrowdArt()).At(0, QuestCrowdArt.Top);
        // An empty layer that holds only the player's figure, so ShowTheme can clear all its
        // children without touching the rest of the page.
        me = Object.AddChild("Player");
        me.Transform.Fill();
        AddTitle();
        time = Kit.TimeChip(Object, height: 54).CentredAt(Middle, 226);
        Countdown.On(time, static () => LavaQuestControllerTime.EventLeft);

        var sheet = Kit.Picture(Object, new SheetArt(1000, 470)).At(40, 1396).Object;
        terms = Kit.Sentence(sheet, size: 43).At(500, 66, 900);
        terms.Wraps = false;
        way = Kit.Picture(sheet, new QuestWayArt(7, ChestTier.Royal)).CentredAt(500, 158);
        Kit.Button(sheet, Texts.Get("LavaQuest_Start"), width: 560, height: 138, textSize: 76).At(220, 230).Clicked = OfferAccepted;
        var refuse = sheet.AddChild("No thanks").At(300, 376, 400, 72);
        refuse.Add<TouchArea>();
        refuse.Add<Button>().Clicked = OfferRejected;
        Kit.Number(refuse, Texts.Get("Spin_NoThanks")).Style = new TextStyle("display", 40, Palette.SoftInk);
    }

    protected override void ShowTheme()
    {
        base.ShowTheme();
        Title = QuestName;
        time.Color = Theme.Night;
        var (steps, isStaged) = (LavaQuestStepCountProvider.Get(), LavaQuestStepCountProvider.IsStagedMode);
        // Exactly one of the two roots is active, and both lie in the same part of the page.
        normalModeRoot.SetActive(!isStaged);
        stagedModeRoot.SetActive(isStaged);
        terms.Text = isStaged
            ? Texts.Get("LavaQuest_StagedDescriptionFormat", steps, Quest.currentStage)
            : Texts.Get("LavaQuest_BeatLevelsFormat", steps);
        // The chest at the end of the way matches the stage being played; a quest without stages
        // has the royal one.
        way.Art = new QuestWayArt(steps, isStaged ? QuestStages.TierOf(Quest.currentStage, LavaQuestRemote.Live.GetStageCount()) : ChestTier.Royal);
        island.Art = new QuestStepArt(Theme);
        plate.Art = new QuestBoardArt(444, 126, 63, Theme.Night);
        prize.Style = Golden(104, QuestLook.Ink);
        prize.Text = Kit.Amount(LavaQuestControllerReward.Prize);
        if (isStaged)
            ShowStages();

        // The children are copied to an array first, because destroying them while walking the
        // live collection could upset the loop.
        foreach (var old in me.Children.ToArray())
            old.Destroy();

        // The figure breathes: it grows a little taller and narrower, and back again, without end.
        AddPlayer(me, QuestPlayer.Mine.ToArt(), Middle, 1402, 1.85f).ScaleTo(new Vector3(0.97f, 1.05f, 1), 0.7f).With(Ease.InOutSine).Forever(toAndFro: true);
    }

    void AddPrizes()
    {
        normalModeRoot = Object.AddChild("Prize");
        normalModeRoot.Transform.Fill();
        Kit.Rays(normalModeRoot, Palette.Glow, 430, 0.35f, 16).CentredAt(Middle, 760);
        island = AddStep(normalModeRoot, Middle, PrizeY, 1.16f);
        var chest = Kit.Picture(normalModeRoot, new ChestArt(384, ChestTier.Royal, Open: true)).CentredAt(Middle, 762);
        chest.ScaleTo(1.03f, 1.1f).With(Ease.InOutSine).Forever(toAndFro: true);
        foreach (var (x, y, radius) in new[] { (268f, 640f, 40f), (826, 600, 46), (222, 800, 24), (872, 790, 28) })
            Kit.Picture(normalModeRoot, new SparkArt(radius)).CentredAt(x, y);

        plate = Kit.Picture(normalModeRoot, new QuestBoardArt(444, 126, 63, SKColors.Black)).At(318, 884);
        prize = AddPrize(plate, 144, 104);
        // Stays empty here, since the number of stages is read only when ShowStages runs.
        stagedModeRoot = Object.AddChild("Stages");
        stagedModeRoot.Transform.Fill();
    }

    /// <summary>One island for each stage, rising to the right; the current one is larger and in front.</summary>
    void ShowStages()
    {
        stages.ForEach(static stage => stage.Destroy());
        stages.Clear();
        var (count, current) = (LavaQuestRemote.Live.GetStageCount(), Quest.currentStage);
        // False sorts before true, so the current stage is added last and lies over its
        // neighbours. With 3 stages and the second one current, the order is 1, 3, 2.
        foreach (var stage in Enumerable.Range(1, count).OrderBy(stage => stage == current))
            stages.Add(AddStage(stage, count, current));
    }

    SceneObject AddStage(int stage, int count, int current)
    {
        var (isDone, isNext) = (stage < current, stage == current);
        // Runs from 0 for the first stage to 1 for the last. A single stage takes the middle,
        // which also avoids a division by zero.
        var share = count > 1 ? (stage - 1f) / (count - 1) : 0.5f;
        // Up to three stages keep their full size, and more shrink in proportion: with 6, the
        // current one is 1.02 * 0.5 = 0.51.
        var scale = (isNext ? 1.02f : 0.72f) * Math.Min(1, 3f / count);
        var half = 230 * scale;
        // The clamp keeps half an island's width between its centre and the screen's edge. In a
        // quest of three stages, the first has its centre at 184 while it is small, but at 234.6
        // when it is current, because half its width is then 230 * 1.02.
        var place = stagedModeRoot.AddChild("Stage").CentredAt(Math.Clamp(float.Lerp(184, 892, share), half, Screen.Width - half), float.Lerp(936, 760, share));
        place.Transform.Scale = new Vector3(scale);
        if (isNext)
            Kit.Rays(place, Palette.Glow, 330, 0.8f, 16).CentredAt(0, -96);

        // Only the current stage gets the Next look; finished stages share the Ahead look with
        // later ones and are told apart by chest, tick and sign.
        AddStep(place, 0, 0, 0.92f).Art = new QuestStepArt(Theme, Kind: isNext ? QuestStepKind.Next : QuestStepKind.Ahead);
        // A finished stage shows its chest open and empty, the others a closed one.
        Kit.Picture(place, new ChestArt(310, QuestStages.TierOf(stage, count), Open: isDone) { IsEmpty = isDone }).CentredAt(0, -112);
        var board = Kit.Picture(place, new QuestBoardArt(324, 100, 50, Theme.Night)).At(-162, -10);
        AddPrize(board, 100, 66).Text = Kit.Amount(LavaQuestControllerReward.GetStageRewardVudoForStage(stage));
        if (isDone)
            Kit.Picture(place, new DoneArt(104)).CentredAt(112, -40);

        // Green for finished, orange for current, purple for still to come.
        var color = isDone ? Palette.Green : isNext ? Palette.Orange : Palette.Purple;
        var sign = Kit.Picture(place, new QuestSignArt(210, 68, color)).At(-105, -322);
        var name = Kit.Number(sign, Texts.Get("LavaQuest_StageFormat", stage), 40, color.Dark(0.55f));
        (name.Case, name.Margins) = (LetterCase.Upper, new Vector4(16, 0, 16, 0));
        return place;
    }
}
