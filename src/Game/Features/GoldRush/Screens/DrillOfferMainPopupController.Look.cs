/*
 * Builds the page's scene tree once and keeps references to the parts that the rest of the class
 * updates. BuildLook runs four Add methods on one body, then puts the close button and the tooltip
 * on the page itself. The list starts without rows; RefreshRows asks AddRow for them once the
 * number of milestones is known. Texts that depend on the offer stay blank until ShowTier and
 * RefreshHead fill them. WhenCreated uses list and buyButton, so BuildLook has to run before it.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class DrillOfferMainPopupController
{
    const float ListTop = 790;
    const float FirstRowY = 880;
    const float RowSpacing = 8;
    /// <summary>
    /// Has to stay above FadeHeight, so that the last row can be scrolled clear of the darkness at
    /// the foot: 250 - 220 leaves 30 to spare.
    /// </summary>
    const float RoomBelowRows = 250;
    const float FadeHeight = 220;
    const float MoleScale = 0.94f;

    static readonly SKColor titleInk = SKColor.Parse("#4A1230");

    /// <summary>
    /// A row's place here is its milestone's index, and ScrollToRow and PlayRecovery look it up
    /// that way. Rows are only ever added; RefreshRows hides the surplus.
    /// </summary>
    readonly List<DrillOfferMilestoneRow> rows = [];

    ScrollView list;
    GoldRushMole mole;
    TimeChip timeChip;
    Label sentence;
    IAPUIItem buyButton;
    Label price;
    Label tapHint;
    SpeechBubble lockedInfo;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, GoldRushColors.Rock);
        Picture.Add(Object, new MineArt(), "Mine").Object.Transform.Fill();
        popUpBackground = Object.AddChild("Body");
        popUpBackground.Transform.Fill();
        AddMole(popUpBackground);
        AddRows(popUpBackground);
        AddHead(popUpBackground);
        AddFoot(popUpBackground);
        Kit.CloseButton(Object).At(968, 36).Clicked = OnClickCloseButton;
        lockedInfo = Kit.Tooltip(Object, Texts.Get("DrillOffer_UnlockOfferToClaimReward"), 44);
    }

    void AddMole(SceneObject body)
    {
        var cave = body.AddChild("Cave").At(0, 0, Screen.Width, MineArt.CaveHeight - 20);
        // Cuts the rays off at the cave's box, which ends 20 short of CaveHeight.
        cave.Add<Mask>();
        Kit.Rays(cave, SKColor.Parse("#FFF08A"), 640, 0.62f, 16).CentredAt(540, 430);
        Kit.Picture(body, new MineEntranceArt()).At(0, 0);
        mole = GoldRushMole.Add(body, MoleScale).CentredAt(540, 498);
    }

    void AddRows(SceneObject body)
    {
        list = Kit.List(body, MilestoneRowArt.Width, Screen.Height - ListTop, RowSpacing).At((Screen.Width - MilestoneRowArt.Width) / 2, ListTop);
        // The first row rests 880 - 790 = 90 below the list's top edge, but rows can still scroll
        // through that strip.
        list.Content.Get<VerticalLayout>()!.Padding = new Edges(0, FirstRowY - ListTop, 0, RoomBelowRows);
        Kit.Picture(body, new DarknessArt(Screen.Width, FadeHeight)).At(0, Screen.Height - FadeHeight);
    }

    void AddHead(SceneObject body)
    {
        var board = Kit.Picture(body, GoldFrameArt.Title(656, 148)).At(212, 44);
        // Each glow sits 32 in from an end of the 656 wide board, hence 656 - 32 = 624.
        foreach (var x in (float[])[32, 624])
            Kit.Glow(board, 10, Palette.Glow, 1).CentredAt(x, 74);

        var title = Kit.Number(board, Texts.Get("Product_GoldRush"), 108, titleInk).At(328, 72, 560);
        (title.Case, title.SmallestSize) = (LetterCase.Upper, 50);
        title.Style = title.Style with { Color = GoldRushColors.Lettering, LowerColor = Palette.Gold };
        timeChip = Kit.TimeChip(body, color: GoldRushColors.Night, height: 54).CentredAt(540, 226);
        sentence = Kit.Sentence(Kit.Picture(body, GoldFrameArt.Sentence(1032, 100)).At(24, 744), size: 42, color: SKColors.White);
        sentence.Margins = new Vector4(40, 0, 40, 0);
        sentence.Wraps = false;
    }

    void AddFoot(SceneObject body)
    {
        buyButton = IAPUIItem.Add(body, IAPProductType.drill_offer_dolphin, 640, 142).At(220, 1756);
        buyButton.Button.TextSize = 1;
        price = Kit.Title(buyButton.Button.Face, size: 68, on: Palette.Green).At(320, 50, 560);
        Kit.Title(buyButton.Button.Face, Texts.Get("DrillOffer_UnlockAll"), 34, Palette.Green).At(320, 104, 560);
        foreach (var corner in (Vector3[])[new(-326, 62, 0), new(322, -58, 0)])
            Particles.Add(buyButton, Effects.Twinkling with { Area = new Vector2(24, 24), Rate = 1 }, corner).PlaysWhenShown = true;

        tapHint = Kit.Sentence(body, Texts.Get("DrillOffer_TapFullCart"), 40, SKColors.White).At(540, 1850, 960);
    }

    DrillOfferMilestoneRow AddRow()
    {
        var row = list.Content.AddChild("Milestone").Add<DrillOfferMilestoneRow>();
        row.Tapped = OnRowTapped;
        return row;
    }

    /// <param name="sentenceKey">A text that takes the amount.</param>
    void ShowTier(DrillOfferTier tier, int gold, string sentenceKey)
    {
        mole.Show(tier, gold);
        // The amount is formatted twice: first as a number of golds, then as a part of the
        // sentence.
        sentence.Text = Texts.Get(sentenceKey, Texts.Get("DrillOffer_GoldsAmountFormat", Kit.Amount(gold)));
    }
}
