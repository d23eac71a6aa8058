namespace Quenmarsh.Vellacor.Endless;

/// <summary>What features have registered for the panels of a level. Each panel builds its share when it first opens.</summary>
public sealed class LevelPanelSlots : Component
{
    public static LevelPanelSlots? Instance => The<LevelPanelSlots>();

    internal List<RewardPartEntry> RewardParts { get; } = [];

    internal List<WarningPage> Warnings { get; } = [];

    internal List<Func<SceneObject, StuckOffer>> StuckOffers { get; } = [];

    internal List<Action<SceneObject>> CelebrationParts { get; } = [];

    /// <summary>A page with the same location is replaced.</summary>
    internal void AddWarning(WarningPage page)
    {
        Warnings.RemoveAll(other => other.Location == page.Location);
        Warnings.Add(page);
    }

    internal sealed record RewardPartEntry(RewardPanelRow Row, int Order, Func<SceneObject, RewardPanelPart> Build);
}

/// <summary>How an installer puts its feature on the level's panels.</summary>
public static class LevelPanelRegistration
{
    extension(Scene scene)
    {
        /// <summary>Adds a tile or a strip to the reward panel.</summary>
        /// <param name="order">Tiles stand in this order. Of the strips in one row, only the first that can show is shown.</param>
        public void AddRewardPanelPart<T>(RewardPanelRow row, int order = 0) where T : RewardPanelPart, new() =>
            scene.PartOrNew<LevelPanelSlots>().RewardParts.Add(new(row, order, static parent => parent.AddChild(typeof(T).Name).Add<T>()));

        /// <summary>Adds a component over the fireworks before the reward panel. It fills the screen and decides itself what to show.</summary>
        public void AddCelebrationPart<T>() where T : Component, new() =>
            scene.PartOrNew<LevelPanelSlots>().CelebrationParts.Add(static parent => parent.AddHidden<T>().SetActive(true));

        /// <summary>Adds a component to the level's HUD. It fills the screen and is active while the HUD is.</summary>
        public void AddHudPart<T>() where T : Component, new() => GamePlayUIController.Instance!.Object.AddHidden<T>().SetActive(true);

        /// <summary>Adds a page to both the restart dialog and the no-more-moves panel, after those with a section of their own.</summary>
        /// <param name="location">The page's name in analytics, such as "nmm_hat_rush". A later page replaces an earlier one.</param>
        public void AddWarningPage<T>(string location) where T : WarningContent, new() =>
            scene.PartOrNew<LevelPanelSlots>().AddWarning(new(NMMSections.Other, location, static page => page.Add<T>()));

        /// <inheritdoc cref="AddWarningPage{T}(Scene, string)"/>
        /// <param name="section">Decides the page's position and its name in analytics.</param>
        public void AddWarningPage<T>(NMMSections section) where T : WarningContent, new() =>
            scene.PartOrNew<LevelPanelSlots>().AddWarning(new(section, WarningSection.LocationOf(section), static page => page.Add<T>()));

        /// <summary>Adds a page to the carousel of offers below the no-more-moves panel.</summary>
        public void AddStuckOffer<T>() where T : StuckOffer, new() =>
            scene.PartOrNew<LevelPanelSlots>().StuckOffers.Add(static parent => parent.AddChild(typeof(T).Name).Add<T>());
    }
}
