/*
 * Every activation restarts one clock, sets the text and poses the letters; LateInFrame then
 * advances the clock in unscaled time until it reaches Duration. PoseOf is the label's pose: it
 * derives each letter's scale and opacity from the clock and the letter's rank, then adds the
 * title's arc.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The praise title. Its letters pop in one after another within one second, whatever the time scale.</summary>
public sealed class PerfectTextAnimation : Component
{
    const float Duration = 1;
    const float LetterDuration = 0.3f;
    const float FadeShare = 0.4f;

    float elapsed;

    public TitleText Title { get; private set; } = null!;

    public void Play()
    {
        elapsed = 0;
        Title.SetLocalizedText("Gameplay_Perfect");
        Title.Label.MoveLetters();
    }

    protected override void BuildLook()
    {
        Title = Object.Add<TitleText>();
        Title.Label.Style = ButtonArt.Text(120, Palette.DeepGold) with { LowerColor = Palette.Gold };
        Title.Label.Pose = PoseOf;
    }

    protected override void WhenActive() => Play();

    protected override void LateInFrame()
    {
        if (elapsed >= Duration)
            return;

        // The cap lets the last MoveLetters run at the end time; after it the check above stops
        // the work.
        elapsed = Math.Min(Duration, elapsed + Time.UnscaledDelta);
        Title.Label.MoveLetters();
    }

    LetterPose PoseOf(Letter letter)
    {
        var (rank, count) = (0, 0);
        var letters = Title.Label.Layout.Letters;
        for (var i = 0; i < letters.Count; i++)
        {
            count += letters[i].IsVisible ? 1 : 0;
            rank += letters[i].IsVisible && letters[i].Index < letter.Index ? 1 : 0;
        }

        // Spreads the starts so that the last letter ends at Duration: of 7 visible letters, rank
        // 0 starts at 0 and rank 6 at 0.7. Below two letters the division would be by zero.
        var delay = count < 2 ? 0 : (Duration - LetterDuration) * rank / (count - 1);
        var progress = Math.Clamp((elapsed - delay) / LetterDuration, 0, 1);
        var centre = new SKPoint(letter.Bounds.MidX, letter.Bounds.MidY);
        var pop = LetterPose.Around(centre, scale: Easing.At(Ease.OutBack, progress));
        return new LetterPose(pop.Place.PostConcat(Title.PoseOnArc(letter).Place), Math.Min(1, progress / FadeShare));
    }
}
