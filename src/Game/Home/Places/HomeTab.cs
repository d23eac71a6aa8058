namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a feature tells the home page about its footer tab. Everything is optional.</summary>
public sealed class HomeTab
{
    /// <summary>Shows the page; receives the sub-page that the player comes from.</summary>
    public Action<MainPageStates>? Open { get; set; }

    /// <summary>Hides the page. Called whenever another tab is chosen, also if the page isn't open.</summary>
    public Action? Close { get; set; }

    /// <summary>If it returns false, a tap only shows "Coming soon", and code that chooses the tab is sent back to the home tab.</summary>
    public Func<bool>? CanOpen { get; set; }

    /// <summary>A tap asks this first. If it returns true, something else shows in place of the page, such as the feature's offer.</summary>
    public Func<bool>? Tapped { get; set; }

    /// <summary>Below this level a tap only shows "Unlocks at level N". Leave it unset if the page has a locked view of its own.</summary>
    public Func<int>? UnlockLevel { get; set; }

    /// <summary>Whether the tab shows its red badge. Asked about once a second.</summary>
    public Func<bool>? HasBadge { get; set; }

    /// <summary>Called when the home page becomes active.</summary>
    public Action? HomeShown { get; set; }

    public Action? HomeHidden { get; set; }
}
