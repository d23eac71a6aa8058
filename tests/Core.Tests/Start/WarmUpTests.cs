using Quenmarsh.Vellacor;

namespace Game.Tests.Start;

public sealed class WarmUpTests
{
    /// <summary>Only a window runs them, so no other test notices a renamed table.</summary>
    [Fact]
    public void Every_warm_up_runs_without_an_error() => Assert.All(VellacorGame.Definition.WarmUps, static job => job());
}
