/*
 * Checks that a Navigator shows one page at a time, driving it in a headless game: pages are
 * created hidden, a tab tap switches between them, and Shown reads their active flags.
 */
using Quenmarsh.Core.Navigation;

namespace Game.Tests.Presentation;

public sealed class NavigatorTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_tap_on_a_tab_opens_its_page_and_closes_the_other()
    {
        var navigator = Canvas.Add("Page").Object.AddChild("Stages").At(100, 100, 800, 900).Add<Navigator>();
        foreach (var name in new[] { "One", "Two", "Three" })
            navigator.Create(name);

        Assert.Equal([false, false, false], Shown());
        navigator.OpenDefaultTab();
        game.Tap(navigator.Object.GetInChildren<TabBar>()!.Tab(2));
        // Index 3 is one past the last page and leaves the third one open.
        navigator.OpenItem(3);
        Assert.Equal([false, false, true], Shown());

        navigator.ClearItems();
        navigator.OpenItem(0);
        // The new page stays hidden, so opening index 0 on the empty list wasn't remembered.
        navigator.Create("Again");
        Assert.Equal([false], Shown());
        navigator.OpenItem(0);
        Assert.Equal([true], Shown());

        IEnumerable<bool> Shown() => navigator.Pages.Select(page => page.IsActive);
    }
}
