namespace Quenmarsh.Vellacor.Endless;

/// <summary>The sub-pages of the home page, one per footer tab.</summary>
public enum MainPageStates { MainMenu, Shop, CalenderLevels, Leaderboard, Trophies }

/// <summary>Raised before <see cref="MainPageController"/> stores the new sub-page.</summary>
public sealed record MainMenuSubStateChangedEParams(MainPageStates MainPageState, MainPageStates MainPagePreviousState);

/// <summary>Raised after the footer changed the sub-page. Note that the previous one comes first here.</summary>
public sealed record MainPageFooterClickedEParams(MainPageStates mainPagePreviousState, MainPageStates mainPageState);
