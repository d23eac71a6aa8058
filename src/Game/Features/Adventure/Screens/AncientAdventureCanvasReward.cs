/*
 * Presents the pending reward and lets the player claim it. BuildLook collects the parts in steps,
 * in the order they are to appear; each showing fills in the saved tile and amount and starts
 * Reveal, which enables the claim button at its end. A successful claim sets isClaimed and starts
 * FlyGold, which closes the page. OnClosed then announces the claim, and the main page below
 * closes in answer.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>Counts up what the tiles have won. The claim pays it and flies the gold to its counter.</summary>
public sealed class AncientAdventureCanvasReward : QueuedPanel, IBackPressed
{
    const float StepSeconds = 0.2f;
    const float StepPopSeconds = 0.25f;
    const float AmountDelaySeconds = 0.8f;
    const float CountUpSeconds = 1.2f;
    const float ClaimDelaySeconds = 0.8f;
    const float HideSeconds = 0.25f;
    const float FlightSeconds = 1;
    const float CloseDelaySeconds = 1;
    const int FlyingCoins = 5;

    /// <summary>
    /// The middle tile comes last, so that it lies over the two at its sides.
    /// </summary>
    static readonly (float X, float Y, float Turn, float Size)[] tilePlaces = [(242, 900, 10, 1.1f), (838, 900, -10, 1.1f), (540, 860, 0, 1.36f)];

    readonly List<Picture> tiles = [];
    readonly List<SceneObject> steps = [];
    Picture plate = null!;
    Label amountText = null!;
    Label sentence = null!;
    CandyButton claimButton = null!;
    /// <summary>
    /// Set from a successful claim until the page has closed. It blocks a second claim and tells
    /// OnClosed whether there is one to announce.
    /// </summary>
    bool isClaimed;

    public static AncientAdventureCanvasReward? Instance => The<AncientAdventureCanvasReward>();

    public override bool IsFullScreen => true;

    /// <summary>The amount has been counted up, and waits to be taken.</summary>
    public bool CanClaim => !isClaimed && claimButton.Interactable;

    static AncientAdventureSaveData Data => AncientAdventureSaveManager.Instance!.CurrentData;

    public void OnClickClaimButton()
    {
        // Taps and the back key both come through here, so neither can claim during the count or a
        // second time.
        if (!CanClaim)
            return;

        // A refused claim stays pending, and the button works again.
        if (!AncientAdventureFlowController.Instance!.TryClaimReward(FlightSeconds))
        {
            // Leave is passed as the way out, and the last argument tells whether the reward is no
            // longer pending.
            RefusedClaim.Show(this, claimButton, Leave, static () => !Data.HasPendingReward);
            return;
        }

        isClaimed = true;
        claimButton.Interactable = false;
        StartSequence(FlyGold());
    }

    /// <summary>The tiles below have no way out of their own.</summary>
    void Leave()
    {
        // No claim was made, so OnClosed raises nothing and the main page wouldn't close by
        // itself. It is closed here, if it has been created.
        ChangeActivation(false);
        TheCreated<AncientAdventureCanvasMain>()?.OnClickCloseButton();
    }

    /// <summary>Takes the reward.</summary>
    public bool BackPressed()
    {
        // Does nothing before the amount has been counted up, but the press still counts as
        // handled.
        OnClickClaimButton();
        return true;
    }

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, Temple.Jade.Dark(0.5f));
        Object.Add<TouchArea>();
        Kit.Picture(Object, new TreasureRoomArt(150, 420, 1.35f)).At(0, 0);
        Kit.Rays(Object, Palette.Glow, 900, 0.5f, 18).CentredAt(540, 900).Object.Add<UnclippedContent>();

        const float GuardianScale = 1.16f;
        // Puts the guardian's face, not its corner, at (540, 520): the face's offset grows with
        // the scale and is subtracted.
        AddStep(Kit.Picture(Object, new GuardianArt(GuardianScale)).At(540 - GuardianArt.Face.X * GuardianScale, 520 - GuardianArt.Face.Y * GuardianScale));
        var title = Kit.Title(Object, Texts.Get("AncientAdventure_WellDone"), 138, Temple.Deep).At(540, 140, 980);
        title.Style = title.Style with { Color = Palette.Glow, LowerColor = Palette.Gold, OutlineWidth = 14, Depth = 10 };
        AddStep(title);

        var trio = Object.AddChild("Tiles").At(0, 0, Screen.Width, Screen.Height);
        foreach (var (x, y, turn, size) in tilePlaces)
        {
            var tile = Kit.Picture(trio, new TreasureTileArt(AncientAdventureTileTypes.Crown)).CentredAt(x, y);
            tile.Object.Transform.Angles = new Vector3(0, 0, turn);
            tile.Object.Transform.Scale = new Vector3(size);
            tiles.Add(tile);
        }

        AddStep(trio);
        AddGold();
        sentence = Kit.Heading(Object, size: 54, on: Temple.Deep).At(540, 1546, 980);
        AddStep(sentence);
        claimButton = Kit.Button(Object, Texts.Get("AncientAdventure_Claim"), width: 560, height: 156, textSize: 88).At(260, 1650);
        claimButton.Clicked = OnClickClaimButton;
        AddStep(claimButton);
    }

    protected override void WhenActive()
    {
        // The art, the sentence and the amount are taken from the pending reward here, before it
        // can be claimed. Reveal gets the amount as an argument and doesn't read the data again.
        isClaimed = false;
        foreach (var tile in tiles)
            tile.Art = new TreasureTileArt(Data.PendingRewardTileType);

        sentence.Text = Texts.Get("AncientAdventure_ThreeWinFormat", Kit.Amount(Data.PendingRewardAmount));
        StartSequence(Reveal(Data.PendingRewardAmount));
        base.WhenActive();
    }

    /// <summary>The gold counter lies over this page from the claim on, and returns however the page closes.</summary>
    protected override void OnClosed()
    {
        // Raised here rather than at the end of FlyGold, so that it also comes if the page is
        // closed during the flight. It is left out when the game is quitting.
        if (isClaimed && !GamePauseQuitHandler.IsQuitting)
            AncientAdventureEventTypes.OnRewardClaimed.Raise();

        isClaimed = false;
        base.OnClosed();
    }

    void AddGold()
    {
        var gold = Object.AddChild("Gold").At(0, 0, Screen.Width, Screen.Height);
        // The first entry's floats make the whole array one of floats. The two lower piles come
        // last and cover the upper ones.
        foreach (var (x, y, length, towers) in new[] { (200f, 1300f, 300f, 3), (880, 1300, 300, 3), (360, 1380, 240, 2), (724, 1380, 240, 2) })
            Kit.Picture(gold, new CoinPileArt(length, towers)).CentredAt(x, y);

        // Added after the piles, so that it lies over them. FlyGold uses it as the place the coins
        // are spawned from.
        plate = Kit.Picture(gold, new GoldRimArt(700, 230)).At(190, 1130);
        Kit.Picture(plate, new IconArt(Icon.Coin, 220)).CentredAt(128, 114);
        amountText = Kit.Title(plate, size: 200).At(422, 116, 420);
        amountText.Style = new TextStyle("display", 200, SKColor.Parse("#FFFBD8"))
        {
            LowerColor = SKColor.Parse("#FFB81F"), Outline = SKColor.Parse("#6E3208"), OutlineWidth = 14, Depth = 12,
        };
        AddStep(gold);
    }

    void AddStep(IPlaced part) => steps.Add(part.Object);

    IEnumerator<Wait> Reveal(int amount)
    {
        amountText.Text = "0";
        claimButton.Interactable = false;
        // Six steps are added in BuildLook, so they pop up from 0.2 to 1.2 seconds after the
        // start, and the last is done at 1.45.
        foreach (var (index, step) in steps.Index())
        {
            // A tween left from an earlier showing would work against the new one. The reset to
            // zero and growth to 1 also bring back the button and the sentence that FlyGold has
            // shrunk.
            Tweens.KillOf(step);
            step.Transform.Scale = Vector3.Zero;
            step.ScaleTo(1, StepPopSeconds).With(Ease.OutBack).After(StepSeconds * (index + 1)).UntilHidden();
        }

        yield return AmountDelaySeconds;
        // The value runs as a float and is rounded for display. With the waits around it, the
        // button works after 0.8 + 1.2 + 0.8 = 2.8 seconds.
        yield return Tweens.Value(this, 0, amount, CountUpSeconds, value => amountText.Text = Kit.Amount((long)MathF.Round(value))).UntilHidden();
        yield return ClaimDelaySeconds;

        claimButton.Interactable = true;
    }

    IEnumerator<Wait> FlyGold()
    {
        // Passes on the flight's length, the same that TryClaimReward and the coins get, so that
        // all of them can keep one time.
        AncientAdventureEventTypes.OnRewardClaimClicked.Raise(FlightSeconds);
        claimButton.ScaleTo(0, HideSeconds);
        sentence.ScaleTo(0, HideSeconds);
        MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSetForCanvas(plate, FlyingCoins, duration: FlightSeconds);
        // Stays open for 1 second of flight and 1 more after it, in unscaled time, so a changed
        // time scale doesn't hold the page.
        yield return Wait.Unscaled(FlightSeconds + CloseDelaySeconds);

        ChangeActivation(false);
    }
}
