using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Bends the label on its object along a curve, turning each letter with the slope.</summary>
public sealed class CurveBehavior : Component
{
    const float BaseCurveScale = 25;
    const float SlopeStep = 0.001f;

    /// <summary>A short text is bent less, or its letters would lean too far.</summary>
    const float MaxHeightShare = 0.09f;

    Label? label;
    float curveScale = BaseCurveScale;

    /// <summary>The height along the text, from 0 at its left end to 1 at its right end.</summary>
    public Func<float, float> VertexCurve { get; set; } = static place => Arch(2 * Math.Min(place, 1 - place));

    /// <summary>"a" scales the height; other names are ignored.</summary>
    public void SetModifier(string name, float value)
    {
        if (name != "a")
            return;

        curveScale = BaseCurveScale * value;
        label?.MoveLetters();
    }

    protected override void WhenCreated()
    {
        label = Object.Get<Label>();
        label?.Pose = PoseOf;
    }

    static float Arch(float t) => t + t * t - t * t * t;

    LetterPose PoseOf(Letter letter)
    {
        var letters = label!.Layout.Letters;
        var (left, width) = (letters[0].Bounds.Left, letters[^1].Bounds.Right - letters[0].Bounds.Left);
        if (width <= 0)
            return new LetterPose(SKMatrix.Identity);

        var place = (letter.Bounds.MidX - left) / width;
        var height = Math.Min(curveScale, MaxHeightShare * width);
        var lift = VertexCurve(place) * height;
        var radians = MathF.Atan2(VertexCurve(place + SlopeStep) * height - lift, width * SlopeStep);
        return LetterPose.Around(new SKPoint(letter.Bounds.MidX, letter.Baseline), new SKPoint(0, -lift), degrees: -float.RadiansToDegrees(radians));
    }
}
