/*
 * Builds the spin screen and keeps the pieces that the rest of SpinUI later switches, animates or
 * redraws. BuildLook has to fill these fields before WhenActive, the button handlers or
 * ShowMarkers run, since they use them without a null check. PlayDecorations restarts the idle
 * motion at each showing. ShowMarkers runs again when a spin starts, when the buttons come back
 * and when the ad count changes.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class SpinUI
{
    const float HubY = 838;
    const float MarkerY = 1546;
    const float MarkersLeft = 345;
    const float MarkersWidth = 570;
    /// <summary>
    /// Limits the ad spins only. The free spin's marker comes on top, so the row holds at most 13.
    /// </summary>
    const int MaxMarkers = 12;
    const float SpiralTurnSeconds = 8;

    readonly List<Picture> markers = [];
    Picture spiral;
    Picture gift;
    Picture leftMoney;
    Picture rightMoney;
    CandyButton freeButton;
    SceneObject noThanksButton;
    SceneObject markerRow;

    public SpinCreatorUI SpinCreatorUI { get; private set; }

    public SpinButton RewardedButton { get; private set; }

    public SpinUIRewardPanel RewardPanel { get; private set; }

    /// <summary>
    /// Pieces are added from back to front: the sky first and the reward panel last, so that the
    /// panel covers the wheel and the buttons.
    /// </summary>
    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.ContinueScene(Object);
        Picture.Add(Object, new FairSkyArt(), "Sky").Object.Transform.Fill();
        spiral = Kit.Picture(Object, new SpiralArt()).CentredAt(540, HubY);
        spiral.Object.Add<UnclippedContent>();
        Kit.Picture(Object, new FairBoothArt());
        foreach (var piece in Enum.GetValues<FairPiece>())
            FairPieceArt.Add(Object, piece);

        AddSign();
        SpinCreatorUI = Object.AddChild("Wheel").CentredAt(540, HubY).Add<SpinCreatorUI>();
        AddHeaps();

        var todaysSpins = Kit.Sentence(Object, Texts.Get("Spin_TodaysSpins")).At(181, MarkerY - 40, 150, 80);
        todaysSpins.Style = new TextStyle("display", 36, Palette.Glow) { LineHeight = 1.05f };
        markerRow = Object.AddChild("Spins");
        markerRow.Transform.Fill();
        AddButtons();

        var panel = Object.AddChild("Reward panel");
        panel.Transform.Fill();
        panel.SetActive(false);
        RewardPanel = panel.Add<SpinUIRewardPanel>();
    }

    void AddSign()
    {
        var title = Kit.Number(Object, Texts.Get("Spin_Title"), 80, SKColor.Parse("#B0206E")).At(540, 194, 630);
        title.Style = title.Style with { LowerColor = Palette.Glow };
        Kit.Sentence(Object, Texts.Get("Spin_Sentence"), 32, SKColors.White).At(540, 256, 640).Wraps = false;
    }

    void AddHeaps()
    {
        leftMoney = Kit.Picture(Object, new CoinPileArt(240, 3)).CentredAt(146, 1278);
        rightMoney = Kit.Picture(Object, new CoinPileArt(220, 2)).CentredAt(950, 1280);
        gift = Kit.Picture(Object, new IconArt(Icon.Gift, 196, 0.45f)).CentredAt(806, 1294);
        Kit.Picture(Object, new IconArt(Icon.Coin, 96)).CentredAt(292, 1344);
        Kit.Picture(Object, new SparkArt(24)).CentredAt(70, 1210);
        Kit.Picture(Object, new SparkArt(20)).CentredAt(1020, 1216);
    }

    void AddButtons()
    {
        freeButton = Kit.Button(Object, Texts.Get("Spin_Free"), width: 660, height: 164, textSize: 88).At(210, 1632);
        freeButton.Clicked = OnClickFreeSpinButton;

        // Has the same place and size as the free button, so only one of them may be active.
        // ActivationRVButton chooses by HasDailyFreeSpin, and HideButtons turns both off.
        var adButton = Kit.Button(Object, "", width: 660, height: 164).At(210, 1632).Object;
        adButton.SetActive(false);
        RewardedButton = adButton.Add<SpinButton>(button => button.OnGivingReward = HideButtons);

        // Its active state also tells SpinUI that no spin is under way: BackPressed and
        // ShowNewSpins do nothing while it is hidden.
        noThanksButton = Picture.Add(Object, new OutlinePillArt(300, 84), "No thanks").At(390, 1815, 300, 84);
        noThanksButton.Add<Button>().Clicked = static () => GameEventManagerSpin.EventTypes.SpinContinueButtonClicked.Raise();
        Kit.Number(noThanksButton, Texts.Get("Spin_NoThanks"), 40).Style = new TextStyle("display", 40, SKColor.Parse("#FFD9EC"));
    }

    void PlayDecorations()
    {
        // The motions below change the scale of these four and end when the screen is hidden,
        // perhaps halfway. Without this reset, a new showing could start from a leftover scale.
        foreach (var piece in (IPlaced[])[SpinCreatorUI, gift, leftMoney, rightMoney])
            piece.Object.Transform.Scale = Vector3.One;

        // A full turn at constant speed ends where it began, so the endless repeat shows no jump.
        spiral.TurnBy(new Vector3(0, 0, -360), SpiralTurnSeconds).With(Ease.Linear).Forever().UntilHidden();
        SpinCreatorUI.Punch(0.1f, 1, vibrations: 3).After(0.25f).UntilHidden();
        gift.ShakeScale(new Vector3(0.1f), 15, vibrations: 2, randomness: 8).Forever().UntilHidden();
        leftMoney.ShakeScale(new Vector3(0.05f), 1, vibrations: 3, randomness: 10).After(0.4f).Forever().UntilHidden();
        rightMoney.ShakeScale(new Vector3(0.05f), 1, vibrations: 3, randomness: 10).After(0.8f).Forever().UntilHidden();
    }

    /// <summary>One marker for the free spin, then one for each ad spin; used ones show a tick.</summary>
    void ShowMarkers(List<bool> used)
    {
        // Markers are added but not removed; if the list gets shorter, the loop below switches the
        // surplus off.
        while (markers.Count < used.Count)
            markers.Add(Kit.Picture(markerRow, new WheelArt(42)));

        // The caller puts the free spin first, so the list isn't empty here. With 5 spins the step
        // is 570 / 5 = 114, and the markers stand at 402, 516 and so on up to 858, at full size.
        // With 13 the step is about 44, and they shrink to about 0.49.
        var step = MarkersWidth / used.Count;
        foreach (var (index, marker) in markers.Index())
        {
            marker.Object.SetActive(index < used.Count);
            // Gives false for a surplus marker beyond the end of the list, where an indexer would
            // throw.
            var isUsed = used.ElementAtOrDefault(index);
            // Looks at the old art before it is replaced below, so a marker pops only when it
            // changes to a tick, not at each refresh.
            if (isUsed && marker.Art is not DoneArt)
                marker.Pop(from: 0.6f);

            marker.Art = isUsed ? new DoneArt(70) : new WheelArt(42);
            marker.Object.Transform.Size = marker.PreferredSize * Math.Min(1, step / 90);
            marker.CentredAt(MarkersLeft + (index + 0.5f) * step, MarkerY);
        }
    }
}
