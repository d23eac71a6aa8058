/*
 * Shows one mission as a card that is open, ready, claimed or locked. BuildLook makes the parts
 * for all these states, Show binds the mission, and Refresh can run after that, since it reads
 * Card. When progress has risen on an active card, Refresh fills the bar first and calls ShowState
 * on completion; otherwise it updates at once. ShowState switches the parts and records the state
 * drawn, against which WhenActive later plays an unlock that was held back.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>A mission's card: its picture and sentence, and below them its progress, the button that claims it, or a check mark.</summary>
public sealed class MissionCardView : Component
{
    const float CountSeconds = 0.6f;
    const float PadlockX = 62;
    const float PadlockY = 328;
    const float PadlockLength = 104;

    /// <summary>
    /// The state last drawn, written in ShowState. The State property gives what the mission calls
    /// for now, and the two differ while the bar fills or a held-back unlock waits.
    /// </summary>
    MissionCardState state;
    Picture body = null!;
    Picture icon = null!;
    Label rule = null!;
    Label points = null!;
    ProgressBar bar = null!;
    CandyButton claimButton = null!;
    SceneObject done = null!;
    Picture padlock = null!;
    Tween? counting;

    /// <summary>The progress that the bar shows; -1 before it has shown any.</summary>
    int shown = -1;

    public MissionCard Card { get; private set; } = null!;

    /// <summary>Called for a tap on the button.</summary>
    public Action<MissionCard> Claimed { get; set; } = null!;

    /// <summary>Called for a tap on the key or the points.</summary>
    public Action<IPlaced> TokenTapped { get; set; } = null!;

    public Label Sentence { get; private set; } = null!;

    /// <summary>The key or the points on the card's corner, from which the flight starts.</summary>
    public Picture Token { get; private set; } = null!;

    /// <summary>
    /// The order decides: a claimed mission shows its check mark even in a locked stage, and a
    /// claimable one in a locked stage keeps its padlock.
    /// </summary>
    MissionCardState State => Card.ClaimStatus == MissionClaimStatus.Claimed ? MissionCardState.Claimed
        : Card.IsLocked ? MissionCardState.Locked
        : Card.ClaimStatus == MissionClaimStatus.Claimable ? MissionCardState.Ready
        : MissionCardState.Open;

    /// <summary>Chooses the mission, once.</summary>
    public void Show(MissionCard card)
    {
        Card = card;
        rule.Text = Texts.Get("Mission_FinishStageFormat", card.Stage);
        // A mission with points swaps the key for the points token, so 5 points read "+5". With 0
        // points the key from BuildLook stays.
        if (card.Point > 0)
        {
            Token.Art = new MissionTokenArt(MissionVariant.Pursuit);
            Token.Object.Transform.Size = Token.PreferredSize;
            Token.At(296, 18);
            points.Text = $"+{card.Point}";
        }

        Refresh();
    }

    public void Refresh()
    {
        ShowIcon();
        Sentence.Text = Card.Description;
        // Only a card that has shown progress before and is active animates, so the first display
        // appears without a beat or an unlock.
        var (progress, isNew) = (Card.Progress, shown >= 0 && Object.IsActive);
        // The old count would go on writing shown and change the card at its end. A new count
        // starts from the number on the bar, so a refresh halfway doesn't jump back.
        counting?.Kill();
        if (!isNew || progress <= shown)
        {
            ShowProgress(progress);

            // The player sees the padlock open, so a closed stage waits for its page.
            if (state != MissionCardState.Locked || isNew)
                ShowState(State, isNew);

            return;
        }

        // The card changes once the bar has filled.
        counting = Tweens.Value(this, shown, progress, CountSeconds, value => ShowProgress((int)value)).With(Ease.Linear).OnComplete(() =>
        {
            // State is read when the bar is full, not when it started, so the sound fits the
            // mission as it is then.
            if (State == MissionCardState.Ready)
                AudioEnum.RewardClaimableTransition.Raise();

            ShowState(State, isChange: true);
        });
    }

    protected override void WhenActive()
    {
        // If the stage is still locked, ShowState finds no change and plays nothing.
        if (state == MissionCardState.Locked)
            ShowState(State, isChange: true);
    }

    protected override void BuildLook()
    {
        body = Kit.Picture(Object, new MissionCardArt(Palette.Blue, MissionCardState.Open)).At(0, 0);
        icon = Kit.Picture(Object, new IconArt(Icon.Trophy, 172));
        Sentence = Kit.Sentence(Object).At(MissionCardArt.Width / 2, 240, MissionCardArt.Width - 40);
        (Sentence.Style, Sentence.Wraps, Sentence.SmallestSize) = (new("name", 37, Palette.Ink), false, 22);
        Token = Kit.Picture(Object, new MissionTokenArt(MissionVariant.Center)).At(MissionCardArt.Width - 101, 11);
        Token.CatchesTouches = true;
        // The lambda reads TokenTapped at the tap, so it can be assigned after the card is built
        // but must be set before the first tap. The same holds for Claimed below.
        Token.Object.Add<Button>().Clicked = () => TokenTapped(Token);
        points = Kit.Number(Token, size: 40, on: MissionLook.Town).At(106, 34, 100);
        bar = Kit.Bar(Object, MissionCardArt.Width - 72, Palette.Orange, 66).At(36, 300);
        claimButton = Kit.Button(Object, Texts.Get("Mission_Claim"), Palette.Green, MissionCardArt.Width - 60, 112, 62).At(30, 278);
        claimButton.Clicked = () => Claimed(Card);

        done = Kit.Row(Object, 14).CentredAt(MissionCardArt.Width / 2, 332);
        Kit.Picture(done, new DoneArt(78));
        Kit.Number(done, Texts.Get("Mission_Done"), 58, Palette.Green);

        padlock = Kit.Picture(Object, new LockedPillArt()).At(36, 300);
        rule = Kit.Number(padlock, size: 36).At(226, 33, 320);
        rule.Style = new TextStyle("display", 36, SKColors.White);
    }

    /// <summary>The lava quest's changes with its land.</summary>
    void ShowIcon()
    {
        var look = MissionLook.Of(Card.Type);
        // The race car is drawn 236 long instead of 172, and its centre sits 15 higher.
        var isLong = look.Icon == Icon.RaceCar;
        icon.Art = new IconArt(look.Icon, isLong ? 236 : 172);
        icon.Object.Transform.Size = icon.PreferredSize;
        icon.CentredAt(MissionCardArt.Width / 2, isLong ? 84 : 99);
    }

    void ShowProgress(int progress)
    {
        shown = progress;
        // Without the cast, whole-number division would keep the bar empty until the target is
        // reached: 3 of 10 would give 0 rather than 0.3.
        bar.Share = (float)progress / Card.Target;
        bar.Text = $"{Kit.Amount(progress)}/{Kit.Amount(Card.Target)}";
    }

    void ShowState(MissionCardState next, bool isChange)
    {
        // Kept before the field is overwritten, because the beat and the unlock below depend on
        // which state the card leaves.
        var previous = state;
        state = next;
        body.Art = new MissionCardArt(MissionLook.Of(Card.Type).Color, next);
        // Button, check mark, padlock and bar exclude one another, as each is tied to a different
        // state. The token stays until the mission is claimed.
        claimButton.Object.SetActive(next == MissionCardState.Ready);
        done.SetActive(next == MissionCardState.Claimed);
        padlock.Object.SetActive(next == MissionCardState.Locked);
        bar.Object.SetActive(next == MissionCardState.Open);
        Token.Object.SetActive(next != MissionCardState.Claimed);
        if (!isChange || previous == next)
            return;

        Object.Beat(1.05f);
        if (previous == MissionCardState.Locked)
            Kit.Unlock(Object, PadlockX, PadlockY, PadlockLength);
    }
}
