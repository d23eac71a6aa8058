using System.Reflection;
using Quenmarsh.Vellacor;

namespace Game.Tests.Start;

public sealed class StaticFieldsTests
{
    /// <summary>A restart within one process must find the same static state as a new process.</summary>
    [Theory]
    [InlineData("Engine")]
    [InlineData("Kit")]
    [InlineData("Services")]
    [InlineData("Game")]
    public void Every_mutable_static_field_can_be_reset(string name)
    {
        var assembly = Assembly.Load(name);
        var offenders = StaticFields.Offenders(assembly, isReset: VellacorGame.Definition.Assemblies.Contains(assembly));
        var report = string.Join('\n', offenders);
        Assert.True(report == "", report);
    }
}
