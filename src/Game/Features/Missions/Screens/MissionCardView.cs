using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>A mission's card: its picture and sentence, and below them its progress, the button that claims it, or a check mark.</summary>
public sealed class MissionCardView : Component
{
    const float CountSeconds = 0.6f;

    MissionCardState state;
    Picture body = null!;
    Label sentence = null!;
    Label points = null!;
    ProgressBar bar = null!;
    CandyButton claimButton = null!;
    SceneObject done = null!;
    Picture padlock = null!;
    Tween? counting;

    /// <summary>The progress that the bar shows; -1 before it has shown any.</summary>
    int shown = -1;

    public MissionCard Card { get; set; } = null!;

    /// <summary>Called for a tap on the button.</summary>
    public Action<MissionCard> Claimed { get; set; } = null!;

    /// <summary>The key or the points on the card's corner, from which the flight starts.</summary>
    public Picture Token { get; private set; } = null!;

    MissionCardState State => Card.ClaimStatus == MissionClaimStatus.Claimed ? MissionCardState.Claimed
        : Card.IsLocked ? MissionCardState.Locked
        : Card.ClaimStatus == MissionClaimStatus.Claimable ? MissionCardState.Ready
        : MissionCardState.Open;

    public void Refresh()
    {
        sentence.Text = Card.Description;
        var (progress, isNew) = (Card.Progress, shown >= 0 && Object.IsActive);
        counting?.Kill();
        if (!isNew || progress <= shown)
        {
            ShowProgress(progress);
            ShowState(State, isNew);
            return;
        }

        // The card changes once the bar has filled.
        counting = Tweens.Value(this, shown, progress, CountSeconds, value => ShowProgress((int)value)).With(Ease.Linear).OnComplete(() =>
        {
            if (State == MissionCardState.Ready)
                AudioEnum.RewardClaimableTransition.Raise();

            ShowState(State, isChange: true);
        });
    }

    protected override void BuildLook()
    {
        var (icon, color) = MissionLook.Of(Card.Type);
        body = Kit.Picture(Object, new MissionCardArt(color, MissionCardState.Open)).At(0, 0);
        Kit.Picture(Object, new IconArt(icon, icon == Icon.RaceCar ? 236 : 172)).CentredAt(MissionCardArt.Width / 2, icon == Icon.RaceCar ? 84 : 99);
        sentence = Kit.Sentence(Object).At(MissionCardArt.Width / 2, 240, MissionCardArt.Width - 40);
        (sentence.Style, sentence.Wraps, sentence.SmallestSize) = (new("name", 37, Palette.Ink), false, 22);
        Token = Kit.Picture(Object, new MissionTokenArt(Card.Point > 0 ? MissionVariant.Pursuit : MissionVariant.Center));
        Token.At(Card.Point > 0 ? 296 : MissionCardArt.Width - 101, Card.Point > 0 ? 18 : 11);
        points = Kit.Number(Token, Card.Point > 0 ? $"+{Card.Point}" : "", 40, MissionLook.Town).At(106, 34, 100);
        bar = Kit.Bar(Object, MissionCardArt.Width - 72, Palette.Orange, 66).At(36, 300);
        claimButton = Kit.Button(Object, Texts.Get("Mission_Claim"), Palette.Green, MissionCardArt.Width - 60, 112, 62).At(30, 278);
        claimButton.Clicked = () => Claimed(Card);

        done = Kit.Row(Object, 14).CentredAt(MissionCardArt.Width / 2, 332);
        Kit.Picture(done, new DoneArt(78));
        Kit.Number(done, Texts.Get("Mission_Done"), 58, Palette.Green);

        padlock = Kit.Picture(Object, new LockedPillArt()).At(36, 300);
        var rule = Kit.Number(padlock, Texts.Get("Mission_FinishStageFormat", Card.Stage), 36).At(226, 33, 320);
        rule.Style = new TextStyle("display", 36, SKColors.White);
        ShowState(MissionCardState.Open, isChange: false);
    }

    void ShowProgress(int progress)
    {
        shown = progress;
        bar.Share = (float)progress / Card.Target;
        bar.Text = $"{progress}/{Card.Target}";
    }

    void ShowState(MissionCardState next, bool isChange)
    {
        var previous = state;
        state = next;
        body.Art = new MissionCardArt(MissionLook.Of(Card.Type).Color, next);
        claimButton.Object.SetActive(next == MissionCardState.Ready);
        done.SetActive(next == MissionCardState.Claimed);
        padlock.Object.SetActive(next == MissionCardState.Locked);
        bar.Object.SetActive(next == MissionCardState.Open);
        Token.Object.SetActive(next != MissionCardState.Claimed);
        points.Object.SetActive(Card.Point > 0);
        if (isChange && previous != next)
            Object.Beat(1.05f);
    }
}
