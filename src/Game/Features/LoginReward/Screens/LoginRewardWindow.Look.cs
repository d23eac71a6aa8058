/*
 * Builds the page's scenery, boxes, panels and prize, and holds the steps that change them.
 * BuildLook runs first; ResetLook brings back the state before a pick whenever the page becomes
 * active, and PointAt follows the hopping box until HidePointer ends that. After a pick, ShowCatch
 * swaps the hint for the result, and BringForward moves the prize out of its cell. The steps share
 * the order of the boxes, as a box's index also gives its cell.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

partial class LoginRewardWindow
{
    /// <summary>Leads through all nine boxes in a lively order.</summary>
    const int BoxesToNextHop = 4;

    const float RibbonY = 560;
    /// <summary>
    /// An icon of length 340 starts at about 143, close to the 122 it has inside the box, so the
    /// prize seems to grow out of it.
    /// </summary>
    const float PrizeStartScale = 0.42f;
    const float FishSeconds = 5;
    const float OctopusRise = 14;
    const float OctopusSeconds = 2.2f;

    /// <summary>
    /// Counts y downward, as CentredAt does. BringForward negates it for SlideTo, which counts
    /// upward.
    /// </summary>
    static readonly Vector2 prizePlace = new(540, 1080);

    /// <summary>
    /// The index ties a box to its cell, its colour and its prepared reward, so the order must not
    /// change after BuildLook. With nine boxes HopNext visits 4, 8, 3, 7, 2, 6, 1, 5, 0: a step of
    /// 4 shares no factor with 9 and so reaches each box once a round.
    /// </summary>
    readonly List<LoginRewardItem> boxes = [];
    readonly List<Picture> fish = [];
    Picture octopus;
    Picture hopLight;
    Picture finger;
    Picture shade;
    TitleRibbon ribbon;
    Picture hintPanel;
    Label hint;
    Picture catchPanel;
    Label catchTitle;
    Label tomorrow;
    LoginRewardPrize prize;
    CandyButton closeButton;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.ContinueScene(Object);
        Picture.Add(Object, new SeaArt(), "Sea").Object.Transform.Fill();
        Kit.Picture(Object, new ReefArt());
        AddFish(112, 176, new FishArt(Palette.Gold, 0.9f));
        AddFish(236, 112, new FishArt(Palette.Pink, 0.6f));
        // The scale of -1 mirrors the fish, and ResetLook multiplies its course by it, so it swims
        // the way it looks.
        AddFish(836, 120, new FishArt(Palette.Orange, 0.75f)).Object.Transform.Scale = new Vector3(-1, 1, 1);
        octopus = Kit.Picture(Object, new OctopusArt()).At(0, 0);
        Kit.Picture(Object, new GiftCabinetArt()).At(GiftCabinetArt.Left, GiftCabinetArt.Top);
        hopLight = Kit.Rays(Object, Palette.Glow, 200, 0.8f);
        foreach (var (index, color) in SeaColors.Boxes.Index())
            AddBox(GiftCabinetArt.CellAt(index), color);

        AddArm(SKRect.Create(-190, 1190, 340, 730), "M-130 1990 C-170 1700 -150 1240 10 1240 C80 1240 116 1300 96 1350 C80 1390 40 1376 44 1344", -1);
        AddArm(SKRect.Create(930, 1450, 340, 470), "M1210 1990 C1250 1800 1230 1500 1090 1496 C1020 1494 960 1550 980 1606 C996 1646 1036 1632 1030 1600", 1);
        finger = Kit.Picture(Object, new IconArt(Icon.PointingFinger, 150));
        finger.Object.Transform.Angles = new Vector3(0, 0, 18);
        // Added after the boxes and arms, which it darkens, and before the ribbon, the panels and
        // the prize, which have to stay bright.
        shade = Kit.Picture(Object, new DeepShadeArt());
        ribbon = Kit.Ribbon(Object, Texts.Get("LoginReward_Title"), SeaColors.Coral).At(220, RibbonY);
        AddPanels();
        prize = Object.AddChild("Prize").CentredAt(prizePlace.X, prizePlace.Y).Add<LoginRewardPrize>();
        closeButton = Kit.CloseButton(Object).At(968, 36);
        closeButton.Clicked = OnClickCloseButton;
    }

    Picture AddFish(float x, float y, FishArt art)
    {
        var added = Kit.Picture(Object, art).CentredAt(x, y);
        added.IsDrifting = true;
        fish.Add(added);
        return added;
    }

    void AddBox(Vector2 place, SKColor color)
    {
        var cell = Object.AddChild("Box");
        // The box's BuildLook reads the colour, so it is set in the callback of Add and not on the
        // finished item.
        boxes.Add(cell.Add<LoginRewardItem>(box => (box.Color, box.Clicked) = (color, OnRewardItemClicked)));
        cell.At(place.X, place.Y, GiftCabinetArt.CellSide, GiftCabinetArt.CellSide);
    }

    /// <summary>It comes up beside the page, as wide windows show.</summary>
    void AddArm(SKRect area, string course, int side) =>
        Kit.Picture(Object, new OctopusArmArt(area, course, 52, 14, side)).At(area.Left, area.Top).Object.Add<UnclippedContent>();

    void AddPanels()
    {
        hintPanel = Kit.Picture(Object, new PanelArt(850, 118)).At(115, 1748);
        hint = Kit.Sentence(hintPanel, Texts.Get("LoginReward_Hint")).At(425, 58, 750);
        hint.Style = new TextStyle("display", 47, Palette.Ink);
        // The translated text stays on one line and may shrink from 47 to 30 instead.
        hint.Wraps = false;
        hint.SmallestSize = 30;

        // Takes nearly the same place as the hint panel, so just one of the two may be active.
        // ResetLook and ShowCatch switch them together.
        catchPanel = Kit.Picture(Object, new PanelArt(850, 164)).At(115, 1716);
        catchTitle = Kit.Sentence(catchPanel).At(425, 54, 790);
        catchTitle.Style = new TextStyle("display", 56, Palette.Ink);
        catchTitle.Wraps = false;
        catchTitle.SmallestSize = 34;
        tomorrow = Kit.Caption(catchPanel, Texts.Get("LoginReward_Tomorrow"), 40).At(425, 116, 790);
        tomorrow.Wraps = false;
        tomorrow.SmallestSize = 26;
    }

    void ResetLook()
    {
        // The shade may still be fading from the last pick, and that tween would darken the page
        // again.
        Tweens.KillOf(shade);
        shade.Color = SKColors.White.Fade(0);
        prize.Object.SetActive(false);
        catchPanel.Object.SetActive(false);
        hintPanel.Object.SetActive(true);
        closeButton.Object.SetActive(true);
        HidePointer();
        ribbon.Title.Text = Texts.Get("LoginReward_Title");
        ribbon.Unroll();
        // The slide's target is taken from the present place. Without this step, a page hidden in
        // mid-swing would let the octopus climb higher with each showing.
        octopus.At(0, 0);
        octopus.SlideYTo(octopus.Object.Transform.AnchoredPosition.Y + OctopusRise, OctopusSeconds).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
        foreach (var (index, swimmer) in fish.Index())
        {
            var at = swimmer.Object.Transform;
            // The fish take 5, 6 and 7 seconds for a crossing, so they don't move in step. The
            // mirrored one goes 36 to the left, the others 36 to the right.
            swimmer.SlideXTo(at.AnchoredPosition.X + 36 * at.Scale.X, FishSeconds + index).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
        }
    }

    void PointAt(LoginRewardItem box)
    {
        var corner = GiftCabinetArt.CellAt(boxes.IndexOf(box));
        hopLight.Object.SetActive(true);
        hopLight.CentredAt(corner.X + GiftCabinetArt.CellSide / 2, corner.Y + GiftCabinetArt.CellSide / 2).Pop(0.6f);
        finger.Object.SetActive(true);
        finger.CentredAt(corner.X + 226, corner.Y + 240).Beat(0.86f);
    }

    void HidePointer()
    {
        hopLight.Object.SetActive(false);
        finger.Object.SetActive(false);
    }

    void ShowCatch(LoginRewardEntry claim)
    {
        ribbon.Title.Text = Texts.Get("LoginReward_Caught");
        ribbon.Unroll();
        // Only this type names its amount in the title; the other rewards share a general text.
        catchTitle.Text = claim.RewardType == LoginRewardType.VUDO
            ? Texts.Get("LoginReward_FoundGoldFormat", claim.Reward.AmountText)
            : Texts.Get("LoginReward_Found");
        tomorrow.Object.SetActive(Manager.Settings.GetCycleRuleType() == CycleRuleTypes.ALWAYS_OFFER);
        hintPanel.Object.SetActive(false);
        catchPanel.Object.SetActive(true);
        catchPanel.Rise();
    }

    void BringForward(LoginRewardItem item, LoginRewardEntry claim)
    {
        // The shade is full after 0.2 + 0.35 = 0.55 seconds, 0.2 seconds after the prize has
        // arrived, so the box is still visible as the prize leaves it.
        shade.FadeTo(1, ShadeSeconds).After(ShadeDelaySeconds).Unscaled();
        prize.Object.SetActive(true);
        prize.Show(claim, item.Color);
        Kit.SoundPlayer(this, "reward-shown");
        var corner = GiftCabinetArt.CellAt(boxes.IndexOf(item));
        // Starts from the middle of the picked cell on each call, since an earlier pick left the
        // prize at prizePlace in full size.
        prize.CentredAt(corner.X + GiftCabinetArt.CellSide / 2, corner.Y + GiftCabinetArt.CellSide / 2);
        prize.Object.Transform.Scale = new Vector3(PrizeStartScale);
        prize.SlideTo(new Vector2(prizePlace.X, -prizePlace.Y), PrizeMoveSeconds).With(Ease.OutCubic).Unscaled();
        prize.ScaleTo(1, PrizeMoveSeconds).With(Ease.InSine).Unscaled();
    }
}
