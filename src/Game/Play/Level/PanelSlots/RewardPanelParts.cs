/*
 * Builds the registered parts once, all hidden, then lets each showing of the panel decide which
 * of them are active; a claim reaches those active at that moment.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The registered tiles and strips of one reward panel.</summary>
sealed class RewardPanelParts
{
    readonly List<(RewardPanelRow Row, RewardPanelPart Part)> parts = [];
    readonly SceneObject strips;

    public RewardPanelParts(SceneObject tiles, SceneObject strips)
    {
        this.strips = strips;
        foreach (var entry in (LevelPanelSlots.Instance?.RewardParts ?? []).OrderBy(static entry => (entry.Row, entry.Order)))
            parts.Add((entry.Row, entry.Row == RewardPanelRow.Tiles ? BuildHidden(tiles, entry.Build) : BuildHidden(strips, entry.Build)));
    }

    /// <summary>Builds a part without running its callbacks, which belong to a showing.</summary>
    public static T BuildHidden<T>(SceneObject parent, Func<SceneObject, T> build) where T : Component
    {
        // While the parent is inactive, the build cannot activate the part. The part is switched
        // off before the parent gets its former state back, so restoring that does not activate it
        // either.
        var wasActive = parent.ActiveSelf;
        parent.SetActive(false);
        var part = build(parent);
        part.Object.SetActive(false);
        parent.SetActive(wasActive);
        return part;
    }

    public void Show()
    {
        // A row enters the set with its first showable strip, so Add returns false for later ones.
        // Tiles never enter it, so tiles alone leave the strips' container off.
        var filledRows = new HashSet<RewardPanelRow>();
        foreach (var (row, part) in parts)
            part.Object.SetActive(part.CanShow && (row == RewardPanelRow.Tiles || filledRows.Add(row)));

        strips.SetActive(filledRows.Count > 0);
    }

    public void Hide() => parts.ForEach(static entry => entry.Part.Object.SetActive(false));

    public void NotifyClaimed(int multiplier)
    {
        foreach (var (_, part) in parts.Where(static entry => entry.Part.Object.ActiveSelf))
            part.OnClaimed(multiplier);
    }
}
