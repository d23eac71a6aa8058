using Newtonsoft.Json.Linq;

namespace Engine.Tests.Storage;

public sealed class AssetsTests
{
    [Fact]
    public void A_table_is_shared_until_the_program_ends()
    {
        using var game = Stage.Play(_ => { });
        Assets.Load<JObject>("sounds")["changed"] = true;
        Assert.True(Assets.Load<JObject>("sounds").ContainsKey("changed"));

        game.Restart();
        Assert.False(Assets.Load<JObject>("sounds").ContainsKey("changed"));
        Assert.Null(Assets.Find<JObject>("no such table"));
    }
}
