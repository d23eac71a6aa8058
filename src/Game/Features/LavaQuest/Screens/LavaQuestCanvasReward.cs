/*
 * Shows the gold won in a stage or in the whole quest, and pays it on a tap. OnOpened fixes the
 * amount and starts counting up to it; OnClose, shared by the button and the back key, first ends
 * the count and then makes the claim. A successful claim shuts out further taps and, after a short
 * delay, GoOn leads to the next stage or ends the quest. ShowTheme chooses texts, chest and
 * cheering winners by whether the state is StageComplete.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>The end of a won quest or stage: whoever is left shares the gold.</summary>
public sealed class LavaQuestCanvasReward : LavaQuestPage, IBackPressed
{
    const float CountSeconds = 1.6f;
    const float CloseDelaySeconds = 2;

    /// <summary>The other winners, nearest to the player first.</summary>
    static readonly (float X, float Y, float Scale)[] winnerPlaces =
    [
        (350, 1180, 1.75f), (730, 1184, 1.75f), (196, 1160, 1.7f), (876, 1160, 1.7f), (290, 1060, 1.45f), (794, 1060, 1.45f), (84, 1092, 1.55f), (996, 1092, 1.55f),
        (170, 1000, 1.35f), (910, 1000, 1.35f), (60, 960, 1.2f), (1020, 960, 1.2f), (262, 960, 1.2f), (820, 960, 1.2f), (150, 915, 1.05f), (930, 915, 1.05f),
    ];

    Picture step = null!;
    Picture chest = null!;
    SceneObject winners = null!;
    Picture pile = null!;
    Label share = null!;
    Label sharing = null!;
    CandyButton claim = null!;
    /// <summary>
    /// While this is alive, a tap ends the count instead of claiming.
    /// </summary>
    Tween? counting;
    /// <summary>
    /// True from a successful grant until the next opening. It blocks a second payment and tells
    /// OnClosed to report the gold as collected.
    /// </summary>
    bool isClaimed;

    public static LavaQuestCanvasReward? Instance => The<LavaQuestCanvasReward>();

    /// <summary>The gold that the page shows, and pays.</summary>
    public int Amount { get; private set; }

    static bool IsStage => LavaQuestManagerState.State == LavaQuestStates.StageComplete;

    /// <summary>The first tap finishes the count, the next one claims.</summary>
    public void OnClose()
    {
        if (isClaimed)
            return;

        // Completing the tween, and not just stopping it, leaves the full amount on the page.
        if (counting is { IsAlive: true })
        {
            counting.Kill(complete: true);
            return;
        }

        // Read before the grant and handed on, so that GoOn follows the state at the tap and not
        // the one it finds two seconds later.
        var isStage = IsStage;
        isClaimed = LavaQuestControllerReward.TryGrant(pile, Amount);
        // After a refusal isClaimed is still false, so a further tap can try again.
        if (!isClaimed)
        {
            RefusedClaim.Show(this, claim, OnClickCloseButton, static () => !Quest.HasReward);
            return;
        }

        LavaQuestEvents.OnLavaQuestCompletePanelMoneyClaimClicked.Raise();
        claim.ScaleTo(0, 0.25f);
        Tweens.Later(this, CloseDelaySeconds, () => GoOn(isStage)).UntilHidden();
    }

    public bool BackPressed()
    {
        OnClose();
        return true;
    }

    protected override void BuildLook()
    {
        AddLand();
        Kit.Rays(Object, Palette.Glow, 470, 0.35f, 16).CentredAt(Middle, 800);
        step = AddStep(Object, Middle, 1080, 2.1f);
        Kit.Picture(Object, new QuestHoardArt(430, 240)).At(110, 860);
        chest = Kit.Picture(Object, new ChestArt(420, ChestTier.Royal, Open: true)).CentredAt(Middle, 786);
        // Added after the chest and before the sheet, so the winners stand in front of the one and
        // behind the other.
        winners = Object.AddChild("Winners");
        winners.Transform.Fill();
        foreach (var (x, y, radius) in new[] { (250f, 640f, 42f), (842, 600, 48), (180, 800, 24), (900, 790, 28), (540, 420, 30) })
            Kit.Picture(Object, new SparkArt(radius)).CentredAt(x, y);

        Kit.Confetti(Object, seconds: 2.5f);
        AddTitle(132, 158);
        var sheet = Kit.Picture(Object, new SheetArt(1000, 560)).At(40, 1262).Object;
        Kit.Ribbon(sheet, Texts.Get("LavaQuest_YourShare"), Palette.Red, 480, 108).At(260, -46).Title.Case = LetterCase.Upper;
        pile = Kit.Picture(sheet, new CoinPileArt(220, 3)).CentredAt(282, 184);
        share = Kit.Number(sheet).At(584, 184, 420);
        share.Style = Golden(170, SKColor.Parse("#8A3A10"));
        sharing = Kit.Sentence(sheet, size: 43).At(500, 318, 900);
        sharing.Wraps = false;
        claim = Kit.Button(sheet, Texts.Get("Race_Claim"), width: 560, height: 142, textSize: 78).At(220, 370);
        claim.Clicked = OnClose;
    }

    protected override void OnOpened()
    {
        isClaimed = false;
        // Taken once for each opening, so the sum that is paid is the sum that was shown, even if
        // the quest changes meanwhile.
        Amount = LavaQuestControllerReward.VudoAmount();
        // A successful claim shrinks the button to nothing, so it has to be restored for the next
        // opening.
        claim.Object.Transform.Scale = Vector3.One;
        AudioEnum.EarnReward.Raise();
        share.Text = "0";
        counting = Tweens.Value(share, 0, Amount, CountSeconds, value => share.Text = Kit.Amount((int)value));
        base.OnOpened();
    }

    /// <summary>The gold counter returns to its page however this one closes.</summary>
    protected override void OnClosed()
    {
        if (isClaimed)
            LavaQuestEvents.OnLavaQuestCompletePanelMoneyCollected.Raise();

        base.OnClosed();
    }

    protected override void ShowTheme()
    {
        base.ShowTheme();
        step.Art = new QuestStepArt(Theme, Kind: QuestStepKind.Passed);
        // The player is one of totalUserCount: with 13 left, 12 others share.
        var (stage, count, others) = (Quest.currentStage, LavaQuestRemote.Live.GetStageCount(), Quest.totalUserCount - 1);
        if (IsStage)
        {
            Title = Texts.Get("LavaQuest_StageWonFormat", stage);
            // Names the stage just won, but the prize of the one after it, to draw the player on.
            sharing.Text = Texts.Get(
                "LavaQuest_StageCompleteFormat", stage, count, stage + 1, Kit.Amount(LavaQuestControllerReward.GetStageRewardVudoForStage(stage + 1)));
        }
        else
        {
            Title = Texts.Get("LavaQuest_RewardWinTitleFormat", QuestName);
            var prize = Kit.Amount(LavaQuestControllerReward.Prize);
            sharing.Text = others > 0 ? Texts.Get("LavaQuest_RewardSharingFormat", others, prize) : Texts.Get("LavaQuest_RewardAloneFormat", prize);
        }

        chest.Art = new ChestArt(420, IsStage ? QuestStages.TierOf(stage, count) : ChestTier.Royal, Open: true);
        // The text gives the true number of others, but no more figures appear than there are
        // places, which is 16.
        ShowWinners(Math.Min(others, winnerPlaces.Length));
    }

    void ShowWinners(int others)
    {
        foreach (var old in winners.Children.ToArray())
            old.Destroy();

        // The nearest places are taken first and then sorted by height on the page, so that
        // figures further back are added first and those in front cover them. With 3 others the
        // places at y 1160, 1180 and 1184 follow in that order, and each starts to cheer 0.07 s
        // after the one before.
        foreach (var (i, (player, (x, y, scale))) in QuestPlayer.DrawOthers(others).Zip(winnerPlaces.Take(others).OrderBy(static place => place.Y)).Index())
            Cheer(AddPlayer(winners, player.ToArt(), x, y, scale), 0.07f * i);

        // Added after the others, so the player's own figure stands in front of them.
        var me = AddPlayer(winners, QuestPlayer.Mine.ToArt(), 556, 1196, 2.5f);
        Kit.Picture(me, new IconArt(Icon.Crown, 150)).CentredAt(160, 16);
        Cheer(me, 0);
    }

    static void Cheer(Picture player, float delay)
    {
        // The hop is measured from the figure's own place, so each one rises by 22 wherever it
        // stands.
        var y = player.Object.Transform.AnchoredPosition.Y;
        player.SlideYTo(y + 22, 0.28f).With(Ease.OutQuad).After(delay).Loop(8, toAndFro: true);
    }

    /// <summary>After a stage, the next one is offered; after the quest, the page closes.</summary>
    void GoOn(bool isStage)
    {
        if (isStage)
        {
            // The day may have ended meanwhile.
            LavaQuestControllerTime.Instance!.Tick();
            LavaQuestControllerUI.GoOn(this, LavaQuestControllerUI.PageToShow());
            return;
        }

        // An announced quest is left as it is; otherwise it is ended for good before the page
        // closes.
        if (!LavaQuestManagerMain.IsAnnounced)
            LavaQuestManagerMain.EndForGood();

        OnClickCloseButton();
    }
}
