/*
 * Builds the fixed look of the track page and keeps the parts that change later in fields.
 * BuildLook places the background, title, countdown, track, tickets, key board and gold counter.
 * The other half of the class then fills them through RefreshVisualsImmediate and its animations.
 * ShowBar is the shared way to draw the key bar, used both for a still state and for each frame of
 * a running fill.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

partial class SeasonPassMainCanvas
{
    const float TrackLeft = 24;
    const float TrackTop = 812;
    /// <summary>
    /// The list begins 72 below the top of the track's frame. Both end at the bottom of the screen:
    /// a height of 1920 gives a frame of 1108 and a list of 1036.
    /// </summary>
    const float ListTop = 884;
    const float BarWidth = 830;
    const float BarHeight = 62;

    /// <summary>
    /// These fields are set in BuildLook, so nothing may use them before it has run.
    /// </summary>
    Label title;
    SeasonPassScrollController track;
    Picture fill;
    Label keyProgress;
    Label targetLevel;
    SceneObject levelObj;
    SceneObject bonusBankObj;
    Label bonusBankAccumulated;
    CandyButton buyPassButton;
    SceneObject activated;
    ResourcePill gold;
    SpeechBubble info;
    SeasonPassClaimTutorial claimTutorial;

    protected override void BuildLook()
    {
        AddTreasury(TreasuryView.Track);
        AddDragon(Object, 530, 366, 0.92f, DragonPose.HugsKey);
        AddSparks((330, 300, 22), (250, 440, 14), (792, 250, 26), (850, 420, 16), (384, 226, 13));
        title = Kit.Ribbon(Object, SeasonPassManager.SeasonName, TreasuryColors.Violet, 600).At(240, 24).Title;
        title.Case = LetterCase.Upper;
        // The countdown is given the method, not its result, so it can ask for the time again as
        // it runs.
        Countdown.On(Kit.TimeChip(Object, color: TreasuryColors.Night, height: 54).CentredAt(Middle, 186), SeasonPassTimeController.GetRemainingTime, "SeasonPass_Finished");
        Kit.IconButton(Object, Glyph.Info, Palette.Blue, 88).At(24, 36).Clicked = OnInfoButtonClicked;
        Kit.CloseButton(Object).At(968, 36).Clicked = OnClickCloseButton;

        Kit.Picture(Object, new SeasonTrackArt(Screen.Height - TrackTop)).At(TrackLeft, TrackTop);
        track = SeasonPassScrollController.Add(Object, TrackLeft, ListTop, SeasonTrackArt.Width, Screen.Height - ListTop);
        // The bubble points at a card, and scrolling would move the card away from under it.
        track.Scrolled = CloseAllInformationPanels;
        AddTickets();
        AddKeys(Kit.Picture(Object, new GoldFrameArt(1032, 172, SKColor.Parse("#6F3CCB"), SKColor.Parse("#43208F")) { Radius = 48 }).At(TrackLeft, 600));
        gold = Kit.Resource(Object, Icon.Coin, width: 250, height: 66).At(790, 150);
        ResourcePanelUI.Instance?.ShowMoneyOn(gold);
        info = Kit.Tooltip(Object, textSize: 40);
        claimTutorial = Object.AddChild("First claim").Add<SeasonPassClaimTutorial>();
    }

    void AddTickets()
    {
        var free = Kit.Picture(Object, new TicketArt(428, 108, TreasuryColors.Free)).At(48, 796);
        Kit.Number(free, Texts.Get("SeasonPass_Free"), 58, TreasuryColors.Free.Dark(0.6f)).At(214, 54, 330).Case = LetterCase.Upper;

        var golden = Kit.Picture(Object, new TicketArt(514, 120, Palette.Gold)).At(520, 788);
        // The whole ticket takes the tap, not just the small button on it. Both lead to
        // OnBuyPassClicked, which does nothing for a player who has the pass.
        golden.CatchesTouches = true;
        golden.Object.Add<Button>(button => button.Clicked = OnBuyPassClicked);
        Kit.Picture(golden, new IconArt(Icon.Crown, 96)).CentredAt(72, 48);
        Kit.Number(golden, Texts.Get("SeasonPass_Golden"), 48, Palette.Gold.Dark(0.65f)).At(212, 60, 160).Case = LetterCase.Upper;
        buyPassButton = Kit.Button(golden, Texts.Get("SeasonPass_Activate"), TreasuryColors.Violet, 190, 82, 34).At(306, 20);
        buyPassButton.Clicked = OnBuyPassClicked;
        // Shares the right end of the ticket with the button; RefreshVisualsImmediate shows one or
        // the other by whether the pass is owned.
        activated = Kit.Picture(golden, new DoneArt(78)).CentredAt(400, 60);
    }

    void AddKeys(SceneObject board)
    {
        var sentence = Kit.Sentence(board, Texts.Get("SeasonPass_EarnKeys"), 40, SKColors.White).At(506, 48, 720);
        sentence.Wraps = false;
        var bar = Kit.Picture(board, new ChipArt(BarHeight, TreasuryColors.Night)).At(86, 84, BarWidth, BarHeight);
        // Only the place counts here, as ShowBar sets the width from the share.
        fill = Kit.Picture(bar, new FillArt(BarHeight, Palette.Orange)).At(FillArt.Inset, FillArt.Inset);
        keyProgress = Kit.Number(bar, size: 44, on: TreasuryColors.Night).At(BarWidth / 2, BarHeight / 2, 400);
        var key = SeasonPassVisualBinder.Add(board, static theme => new SeasonKeyArt(172, theme)).CentredAt(76, 92);
        key.Object.Transform.Angles = new Vector3(0, 0, 22);

        // The coin with the step's number and the vault below lie on the same spot.
        // RefreshVisualsImmediate shows the vault once progress is in the bank and the coin until
        // then.
        levelObj = Kit.Picture(board, new SeasonStepCoinArt(56, Palette.Orange)).CentredAt(940, 100);
        targetLevel = Kit.Number(levelObj, size: 48, on: Palette.Orange.Dark(0.6f)).At(56, 56, 96);
        bonusBankObj = Kit.Picture(board, new VaultArt(118)).CentredAt(940, 92);
        bonusBankAccumulated = Kit.Number(bonusBankObj, size: 36, on: TreasuryColors.Night).At(59, 112, 150);
    }

    void ShowBar(float share, int keys, int required)
    {
        // The picture must keep the FillArt that AddKeys gave it; another kind of art would make
        // this cast throw.
        var art = (FillArt)fill.Art!;
        fill.At(FillArt.Inset, FillArt.Inset, art.Length(BarWidth, share), art.Size.Height);
        // At a share of 0 the fill is hidden altogether, while the text still shows, such as
        // "0/20".
        fill.Object.SetActive(share > 0);
        keyProgress.Text = $"{keys}/{required}";
    }
}
