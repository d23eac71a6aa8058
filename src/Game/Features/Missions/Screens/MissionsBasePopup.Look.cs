/*
 * Builds what a mission page shows and keeps the handles that the rest of MissionsBasePopup works
 * with. BuildLook makes the fixed frame and calls the subclass for the scene and the board. Cards,
 * tabs and chests depend on the event, so WhenActive runs BuildStages and BuildChests when those
 * on the page aren't the current ones. Taps come back through callbacks: Claim and ExplainToken
 * from a card, TryOpenChest and ShowRewards from a chest.
 */
using Quenmarsh.Core.Navigation;
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

partial class MissionsBasePopup
{
    protected const float Middle = 540;
    protected const float BoardTop = 590;

    const float SheetTop = 872;
    const float CardStepX = 486;
    const float CardStepY = 426;
    const int CardsPerRow = 2;
    const float HintSeconds = 1.2f;
    const float HintCloseSeconds = 0.2f;

    readonly List<MissionCardView> cards = [];
    /// <summary>
    /// TryOpenChest finds a view by using the chest's Id as index, so the order has to be that of
    /// Missions.Chests.
    /// </summary>
    readonly List<MissionChestView> chests = [];
    /// <summary>
    /// One for each stage, with the stage as index; Refresh relies on that.
    /// </summary>
    readonly List<NotificationIndicator> badges = [];
    Picture board;
    Label sentence;
    Navigator stages;
    SceneObject chestRow;
    ChestRewards chestRewards;
    SpeechBubble hint;
    TweenRow? hintEnd;
    SceneObject blocker;
    MissionTutorial tutorial;

    protected IReadOnlyList<MissionChestView> Chests => chests;

    /// <summary>On the board, above the chests.</summary>
    protected Phrase Sentence
    {
        set => sentence.Text = value;
    }

    /// <summary>
    /// Later children lie above earlier ones, so the order of these steps is the order of the
    /// layers. The blocker covers the page with its close button, but not the tutorial, which comes
    /// after it. BuildScene runs before the board and the sentence exist and can't use them.
    /// </summary>
    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        var color = MissionLook.ColorOf(Variant);
        Kit.Surround(Object, MissionLook.NightOf(Variant));
        BuildScene();

        board = Kit.Picture(Object, new MissionBoardArt(color)).At(24, BoardTop);
        sentence = Kit.Sentence(Object).At(Middle, BoardTop + 46, 960);
        sentence.Style = new("text", 37, SkiaSharp.SKColors.White);
        (sentence.Wraps, sentence.SmallestSize) = (false, 24);
        BuildBoard();
        chestRow = Object.AddChild("Chests");
        chestRow.Transform.Fill();

        Kit.Picture(Object, new SheetArt(1032, 1892 - SheetTop)).At(24, SheetTop);
        stages = Object.AddChild("Stages").At(60, SheetTop + 36, 960, 960).Add<Navigator>();

        var ribbon = Kit.Ribbon(Object, Texts.Get($"Mission_{Variant}_Title"), color, 660).CentredAt(Middle, 86);
        ribbon.Title.Case = LetterCase.Upper;
        Countdown.On(Kit.TimeChip(Object, color: MissionLook.NightOf(Variant), height: 54).CentredAt(Middle, 188), static () => MissionsManager.Instance!.TimeLeft, "Mission_Ended");
        Kit.IconButton(Object, Glyph.Info, Palette.Blue, 88).At(24, 36).Clicked = ShowRules;
        Kit.CloseButton(Object).At(968, 36).Clicked = OnClickCloseButton;

        hint = Kit.Tooltip(Object, Texts.Get(RuleKey(1)), textSize: 40);
        chestRewards = Object.AddChild("Rewards").Add<ChestRewards>();
        blocker = Object.AddChild("Blocker");
        blocker.Transform.Fill();
        blocker.Add<TouchArea>();
        blocker.SetActive(false);
        tutorial = Object.AddChild("Tutorial").Add<MissionTutorial>();
    }

    /// <summary>The picture behind the page.</summary>
    protected abstract void BuildScene();

    /// <summary>What lies on the board, below the chests.</summary>
    protected virtual void BuildBoard() { }

    /// <summary>Where a chest stands, and how large it is.</summary>
    protected abstract (float X, float Y, float Length) PlaceOf(StageChest chest);

    void ShowRules()
    {
        if (!IsChestOpenPresentationBusy)
            MissionRules.Show(Variant);
    }

    /// <summary>Tells what the key or the points on a card are.</summary>
    void ExplainToken(IPlaced token)
    {
        // A tap while the hint still shows starts its 1.2 s afresh. The old row would otherwise
        // hide the new hint too early.
        hintEnd?.Kill();
        hint.PointAt(token);
        hintEnd = new TweenRow(hint).Interval(HintSeconds).Append(hint.ScaleTo(0, HintCloseSeconds).With(Ease.InBack));
        hintEnd.OnComplete(hint.Hide);
    }

    void ShowRewards(MissionChestView chest)
    {
        // While a chest is being opened, its rewards have their own presentation, and a tooltip
        // would get in its way.
        if (!IsChestOpenPresentationBusy)
            RewardTooltip.Toggle(chest.Object, chest.Chest.Rewards.Select(static reward => reward.ToReward()));
    }

    void BuildStages()
    {
        // ShowsCurrentEvent compares the count and the first card of this list with
        // Missions.Cards, so no card of an earlier event may stay in it.
        cards.Clear();
        badges.Clear();
        stages.ClearItems();
        for (var stage = 0; stage < Missions.TotalStage; stage++)
        {
            var page = stages.Create(Texts.Get("Mission_StageFormat", stage + 1));
            var sentences = new LabelGroup();
            foreach (var (place, card) in Missions.GetCards(stage).Index())
            {
                // Two cards to a row, filled from the left: place 3 is column 1 of row 1, at 486 +
                // 2 = 488 and 426 - 4 = 422.
                var at = page.AddChild("Mission").At(CardStepX * (place % CardsPerRow) + 2, CardStepY * (place / CardsPerRow) - 4, MissionCardArt.Width, MissionCardArt.Height);
                var view = at.Add<MissionCardView>(view => (view.Claimed, view.TokenTapped) = (Claim, ExplainToken));
                view.Show(card);
                sentences.Add(view.Sentence);
                cards.Add(view);
            }
        }

        // This waits until the loop has created the pages, as each badge hangs on the tab of its
        // stage.
        badges.AddRange(Enumerable.Range(0, Missions.TotalStage).Select(stage => AddBadge(stages.Tabs.Tab(stage))));
    }

    /// <summary>The badge pops when its count changes, so its pulse needs an object of its own.</summary>
    static NotificationIndicator AddBadge(SceneObject tab)
    {
        var place = tab.AddChild("Badge place");
        var badge = Kit.Alert(place).Object.Transform;
        // The new parent takes over the badge's offset from the tab's top right corner, and only
        // then is the badge's own offset cleared. It thus stays where it was, and Refresh still
        // finds its CountBadge among the children.
        place.Transform.SetAnchor(1, 1);
        (place.Transform.Size, place.Transform.AnchoredPosition) = (Vector2.Zero, badge.AnchoredPosition);
        badge.AnchoredPosition = Vector2.Zero;
        return place.Add<NotificationIndicator>();
    }

    void BuildChests()
    {
        chests.ForEach(static chest => chest.Object.Destroy());
        chests.Clear();
        foreach (var chest in Missions.Chests)
        {
            var (x, y, length) = PlaceOf(chest);
            var at = chestRow.AddChild("Chest");
            // The size has to be set before the view is added, because MissionChestView takes its
            // layout from the height of its object.
            at.Transform.Size = new Vector2(length);
            // TryOpenChest returns a bool, so a lambda is needed to fit it to the Action; the
            // result isn't used here.
            var view = at.CentredAt(x, y).Add<MissionChestView>(view => (view.Opened, view.Tapped) = (opened => TryOpenChest(opened), ShowRewards));
            view.Show(chest);
            chests.Add(view);
        }
    }
}
