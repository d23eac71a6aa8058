/*
 * Builds the home button with its rank tag and multiplier, and holds their animations. ShakeHat
 * runs for as long as the button is active, while CountMultiplier is made for a single rise of the
 * multiplier after hats have flown in. Both count and plain refresh go through SetMultiplier,
 * which keeps shownMultiplier equal to the text.
 */
namespace Quenmarsh.Vellacor.Endless.HatRush;

partial class HomePageHatRushUIController
{
    const float FirstShakeSeconds = 2;
    const float ShakeIntervalSeconds = 3;
    const float GrowDelaySeconds = 0.6f;
    const float GrowSeconds = 0.4f;
    const float GrownScale = 2;
    const float CountSeconds = 0.5f;
    const float HoldSeconds = 2;
    const float SettleSeconds = 0.25f;

    Picture rankTag;
    Label rankText;
    SceneObject multiplier;
    Label multiplierText;

    static Sign Hat => new(static (length, _) => HatArt.Token(0.86f * length));

    protected override void BuildLook()
    {
        AddButton(Hat, HatRushColors.Orchid);
        Button.Object.Add<LiveOpsHomepageUnlockChecker>(static checker => checker.Key = LiveOpsHomepageLockChecker.HatRushKey);
        rankTag = Kit.Picture(Button, new BadgeArt(40, Palette.DeepCream));
        rankTag.Object.Transform.Size = new Vector2(84, 40);
        rankTag.CentredAt(30, 6);
        rankText = Kit.Number(rankTag, size: 30);
        rankText.Style = new TextStyle("display", 30, Palette.Ink);
        multiplier = Button.Object.AddChild("Multiplier");
        multiplier.Transform.Size = new Vector2(90, 50);
        multiplier.CentredAt(Object.Transform.Width / 2 + 32, Object.Transform.Height / 2 + 26);
        multiplierText = Kit.Number(multiplier, size: 42, on: HatRushColors.Orchid.Dark(0.7f));
        multiplierText.Style = multiplierText.Style with { Color = Palette.Glow, LowerColor = Palette.Gold };
    }

    IEnumerator<Wait> ShakeHat()
    {
        yield return FirstShakeSeconds;
        while (true)
        {
            if (Face != HomeFace.Hidden)
                Button.Wiggle();

            // Waits even when the button is hidden; without a wait on each round, the loop would
            // never hand back control.
            yield return ShakeIntervalSeconds;
        }
    }

    /// <summary>The multiplier grows, counts up with a tick per value, and settles with sparkles.</summary>
    TweenRow CountMultiplier(int target) => new TweenRow(this)
        .Interval(GrowDelaySeconds)
        .Append(multiplier.ScaleTo(GrownScale, GrowSeconds))
        .Append(Tweens.Value(this, shownMultiplier, target, CountSeconds, value => TickTo((int)value)))
        .Interval(HoldSeconds)
        .Append(multiplier.ScaleTo(1, SettleSeconds).With(Ease.OutBack, Motions.Overshoot))
        .Call(() => Particles.PlayOnce(multiplier, Effects.Sparkles));

    void TickTo(int value)
    {
        // Many frames give the same whole number; skipping repeats keeps it to one beat per value.
        if (value == shownMultiplier)
            return;

        SetMultiplier(value);
        multiplierText.Beat(1.2f);
    }
}
