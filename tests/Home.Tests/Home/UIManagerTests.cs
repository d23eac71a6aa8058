/*
 * Builds a scene with a UIManager and named canvases, raises a state change and compares the root
 * canvases that are active afterwards with an expected list. The names are joined in the order of
 * the scene's roots, so the expected lists follow the order in which the canvases are added here:
 * level, home, castle, footer, helpers, combo, settings.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Home;

public sealed class UIManagerTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play(static scene =>
    {
        scene.Add<GameEventManager>();
        Canvas.Add("level").Object.Add<GamePlayUIController>();
        var pages = scene.Add<UIManager>();
        pages.MainMenuCanvas = Canvas.Add("home").Object;
        pages.HomepageBackgroundMeta = Canvas.Add("castle").Object;
        pages.FooterCanvas = Canvas.Add("footer").Object;
        pages.GamePlayHelperCanvasses = Canvas.Add("helpers").Object;
        pages.MergeComboCanvases = Canvas.Add("combo").Object;
        pages.AccordionSettingsCanvas = Canvas.Add("settings").Object;
    });

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(GameStates.MAIN_MENU, "home castle footer combo")]
    [InlineData(GameStates.PLAYING, "level helpers combo")]
    [InlineData(GameStates.TUTORIAL, "level helpers")]
    [InlineData(GameStates.TABLE_CHANGING, "level")]
    [InlineData(GameStates.LEVEL_COMPLETE, "level home castle footer helpers combo settings")]
    public void Each_state_shows_its_canvases(GameStates state, string pages)
    {
        GameEventManager.Instance!.Raise(new GameStateChangedEParams(state, GameStates.PAUSE), EventTypes.GAME_STATE_CHANGED);
        // The filter on Canvas leaves out roots without one, so only pages are compared, and
        // hidden pages drop out through IsActive.
        var roots = UIManager.Instance!.Object.Scene.Roots.Where(static root => root.Get<Canvas>() is not null && root.IsActive);
        Assert.Equal(pages, string.Join(' ', roots.Select(static root => root.Name)));
    }
}
