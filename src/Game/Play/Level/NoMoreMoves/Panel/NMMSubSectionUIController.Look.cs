/*
 * Builds the main section's animated scene, its hint and the play-on choice, and moves the coins
 * over the scene. BuildLook must run before StartFlights, which loops over the coins added there.
 * The flights repeat until the section is hidden.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class NMMSubSectionUIController
{
    const float FlightSeconds = 2.4f;

    static readonly int[] flyingValues = [14, 16, 17];

    readonly List<Picture> flyingCoins = [];
    Label hint;

    protected override void BuildLook()
    {
        var stage = Object.AddChild("Stage");
        stage.Transform.Size = new Vector2(WarningContent.Width, ShuffleSceneArt.Height);
        var scene = Kit.Picture(stage, new ShuffleSceneArt());
        foreach (var value in flyingValues)
            flyingCoins.Add(Kit.Picture(scene, new CoinArt(value, 46)));

        hint = Kit.Sentence(Object, size: 40);
        Object.AddChild("Choice").Add<NoMoreMovesChoice>();
    }

    /// <summary>Coins arc from the jumbled slots to the sorted ones, evenly spaced.</summary>
    void StartFlights() => Tweens.Value(this, 0, 1, FlightSeconds, time =>
    {
        for (var i = 0; i < flyingCoins.Count; i++)
        {
            // Each coin is a third of a cycle ahead of the one before it: at time 0.5 the shares
            // are 0.5, 0.83 and 0.17, the last one wrapped by % 1.
            var share = (time + (float)i / flyingCoins.Count) % 1;
            var height = MathF.Sin(share * MathF.PI);
            var at = flyingCoins[i].Object.Transform;
            at.AnchoredPosition = new Vector2(float.Lerp(-165, 165, share), 5 + 85 * height);
            at.Scale = new Vector3(0.6f + 0.4f * height);
            // Opacity is full from a height of 1/3 on, so a coin fades only near the ends of its
            // arc, which hides its jump back to the left.
            flyingCoins[i].Color = SKColors.White.Fade(Math.Min(1, 3 * height));
        }
    }).With(Ease.Linear).Forever().UntilHidden();
}
