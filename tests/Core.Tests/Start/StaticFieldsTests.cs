using System.Reflection;
using Quenmarsh.Vellacor;

namespace Game.Tests.Start;

public sealed class StaticFieldsTests
{
    /// <summary>A restart inside one process must find everything as a new process would.</summary>
    [Theory]
    [InlineData("Engine")]
    [InlineData("Kit")]
    [InlineData("Services")]
    [InlineData("Game")]
    public void Every_changeable_static_field_can_begin_anew(string name)
    {
        var assembly = Assembly.Load(name);
        var offenders = StaticFields.Offenders(assembly, isReset: VellacorGame.Definition.Assemblies.Contains(assembly));
        var report = string.Join('\n', offenders);
        Assert.True(report == "", report);
    }
}
