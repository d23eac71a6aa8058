/*
 * Builds the home bar and holds the motions that play on it. The standing parts hang under view,
 * which Refresh shows or hides as a whole, and the passing ones under effects, where each destroys
 * itself when its row of tweens completes. PopLightning counts the points up and sends the small
 * bolts, ThrowCup runs as the progress bar fills, and ShowRace answers the event of a changed
 * place.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class MergeComboBarInMenuCanvas
{
    const float Width = 700;
    const float Height = 96;
    const float CupLength = 128;
    const float ThrownCupLength = 190;
    const int SmallBolts = 5;
    const float BoltIntervalSeconds = 0.08f;

    /// <summary>Over the castle, in the bar's coordinates.</summary>
    static readonly Vector2 lightningPlace = new(350, 470);

    SceneObject view;
    SceneObject effects;
    MergeComboRacePanelOnBar racePanel;
    MergeComboMultiplierPanelOnBar ladder;
    MergeComboProgressBar progress;
    Picture bolt;
    Picture reward;
    Picture multiplierPlate;
    Label multiplier;
    CountBadge placeBadge;
    Picture pointer;

    protected override void BuildLook()
    {
        view = Object.AddChild("View");
        view.Transform.Fill();
        // Added before the board, so that the panel lies behind it.
        racePanel = view.AddChild("Race").Add<MergeComboRacePanelOnBar>();
        var board = Kit.Picture(view, new EventBoardArt(Width, Height, ComboColors.BoardTop, ComboColors.BoardFoot, Height / 2)).At(0, 0);
        board.CatchesTouches = true;
        board.Object.Add<Button>().Clicked = OnButtonClicked;
        progress = MergeComboProgressBar.Add(view, 540, 56).At(66, 19);
        bolt = Kit.Picture(view, new BoltArt(118, 8)).CentredAt(46, 46);
        multiplierPlate = Kit.Picture(view, new ButtonArt(104, 66, ComboColors.Plate) { Radius = 24, Lip = 7 }).CentredAt(136, 89);
        multiplier = Kit.Number(multiplierPlate, size: 42, on: ComboColors.Plate.Dark(0.55f)).At(52, 29, 96);
        Kit.Glow(view, 84, SKColor.Parse("#FFF3A0").Fade(0.9f)).CentredAt(642, 40);
        // Only the first look: ShowReward replaces the art with that of the milestone being
        // filled.
        reward = Kit.Picture(view, new ComboCupArt(CupLength, 5)).CentredAt(642, 38);
        placeBadge = Kit.Badge(view, color: Palette.Orange, height: 48).CentredAt(644, 106);
        var time = Kit.TimeChip(view, color: ComboColors.Night, height: 44).CentredAt(350, 100);
        Countdown.On(time, static () => MergeComboTimeController.TimeLeft, "ComboRush_TimeOver");
        // The strip takes the place of the time chip, which it flattens while it shows and
        // restores when it goes.
        ladder = MergeComboMultiplierPanelOnBar.Add(view, width: 640, new BatteryArt(), time).At(30, 124);
        pointer = Kit.Picture(view, new IconArt(Icon.PointingFinger, 130)).CentredAt(420, 170);
        pointer.SlideYTo(-210, 0.5f).With(Ease.InOutSine).Forever(toAndFro: true);
        // Added last, so that what flies passes over the other parts of the bar.
        effects = view.AddChild("Effects");
        effects.Transform.Fill();
    }

    /// <summary>A big lightning with the points, which small ones carry into the bar.</summary>
    void PopLightning(int points)
    {
        var big = effects.AddChild("Lightning").CentredAt(lightningPlace.X, lightningPlace.Y);
        Kit.Glow(big, 390, SKColor.Parse("#FFA81A").Fade(0.85f), 0.25f).CentredAt(0, 40);
        Kit.Rays(big, SKColor.Parse("#FFF6B0"), 400, 0.85f).CentredAt(0, 40);
        Kit.Picture(big, new BoltArt(360, 4)).CentredAt(0, -40);
        var number = Kit.Number(big).At(0, 120, 700);
        number.Style = ComboColors.Points(180);
        Tweens.Value(big, 0, points, FlightSeconds, shown => number.Text = $"+{Kit.Amount((long)MathF.Round(shown))}");
        big.Transform.Scale = Vector3.Zero;
        // Grows for 0.5 s, stays for 0.75 s, sends the bolts at 1.25 s and shrinks until 1.75 s.
        // Play waits for just that long, LightningSeconds + FlightSeconds, before the bar fills,
        // so a change to this row must keep the sum.
        new TweenRow(big).Append(big.ScaleTo(1, FlightSeconds).With(Ease.OutBack)).Interval(LightningSeconds - FlightSeconds)
            .Call(SendBolts).Append(big.ScaleTo(0, FlightSeconds).With(Ease.InBack)).OnComplete(big.Destroy).UntilHidden();
    }

    void SendBolts()
    {
        // The bolts start 0.08 s apart. Each grows for 0.1 s and flies for 0.5 s, so the first
        // lands after 0.6 s and the fifth after 0.92 s, when the bar is already filling.
        for (var i = 0; i < SmallBolts; i++)
        {
            var small = Kit.Picture(effects, new BoltArt(90, 20)).CentredAt(lightningPlace.X, lightningPlace.Y - 60);
            var (start, end) = (small.Object.Transform.Position, bolt.Object.Transform.Position);
            // The random sideways shift of the middle point, more to the left than to the right,
            // gives each bolt its own path.
            var middle = (start + end) / 2 + new Vector3(Chance.Range(-120, 40), 0, 0);
            small.Object.Transform.Scale = Vector3.Zero;
            new TweenRow(small).Interval(i * BoltIntervalSeconds).Append(small.ScaleTo(1, 0.1f)).Append(small.MoveAlong([middle, end], FlightSeconds))
                .OnComplete(() =>
                {
                    bolt.Beat(1.25f);
                    small.Object.Destroy();
                }).UntilHidden();
        }
    }

    void ThrowCup()
    {
        reward.Beat(1.3f);
        var cup = Kit.Picture(effects, new ComboCupArt(ThrownCupLength)).CentredAt(560, 260);
        cup.Object.Transform.Scale = new Vector3(0.4f);
        // Half of CupSeconds goes to growing and half to the flight, 0.25 s each. The joined
        // shrinking runs during the flight and brings the cup from 190 to 114, near the 128 of the
        // one it reaches.
        new TweenRow(cup).Append(cup.ScaleTo(1, CupSeconds / 2).With(Ease.OutBack)).Append(cup.MoveTo(reward.Object.Transform.Position, CupSeconds / 2).With(Ease.InCirc))
            .Join(cup.ScaleTo(0.6f, CupSeconds / 2)).OnComplete(() =>
            {
                Particles.PlayOnce(reward.Object, Effects.Sparkles);
                cup.Object.Destroy();
            }).UntilHidden();
    }

    void ShowRace(MergeComboRaceParameters places)
    {
        // Places count from 0, so 0 reads as first. Refresh leaves this text alone while Play
        // runs.
        placeBadge.Text = (places.NumberAfterPointAdded + 1).ToLocalizedOrdinal();
        placeBadge.Beat(1.3f);
        racePanel.SetParameters(places, ComboStandings.All);
    }
}
