namespace Engine.Tests.Storage;

public sealed class TextsTests
{
    [Fact]
    public void Screens_speak_by_key()
    {
        using var game = Stage.Play(_ => { });

        Assert.Equal("Loading", Texts.Get("SplashScene_Loading"));
        Assert.Equal("No_Such_Text", Texts.Get("No_Such_Text", 5));
    }
}
