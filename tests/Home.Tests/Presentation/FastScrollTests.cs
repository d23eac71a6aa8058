/*
 * Drags a very long list and checks the speed that it keeps after release.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Presentation;

public sealed class FastScrollTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();

    public void Dispose() => game.Dispose();

    /// <param name="way">The drag distance within a fixed time.</param>
    [Theory]
    [InlineData(200, 1.5f, 1500)]
    [InlineData(900, 0.1f, 8000)]
    public void Fling_speed_is_multiplied_and_clamped(float way, float seconds, float expected)
    {
        var list = Canvas.Add("Page").Object.Add<FastScrollRect>();
        list.Content.Transform.Size = new Vector2(Screen.Width, 40_000);
        game.Frame();
        game.Drag(new Vector2(500, 400), new Vector2(500, 400 + way), seconds);
        // 200 in 1.5 seconds is about 133 a second, but must give 1350 to 1500; 900 in 0.1 seconds
        // is 9000, and must be held to at most 8000.
        Assert.InRange(list.Velocity.Length(), 0.9f * expected, expected);
    }
}
