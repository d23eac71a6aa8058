/*
 * Counts the sets whose reward has been claimed and shows the result as a bar or as a finished
 * chip. BuildLook makes both faces once, and Show then switches between them. Nothing here listens
 * for events, so the owner has to call Show again after a claim.
 */
namespace Quenmarsh.Collection;

/// <summary>The bar of collected special coins, which becomes a check mark when all are there.</summary>
public sealed class CoinProgress : Component
{
    const float Height = 48;
    const float IconDiameter = 58;

    ProgressBar bar = null!;
    Picture icon = null!;
    SceneObject completedState = null!;

    public bool IsComplete => completedState.ActiveSelf;

    public static CoinProgress Add(SceneObject parent, float width) => parent.AddChild("Coin progress").At(0, 0, width, Height).Add<CoinProgress>();

    public void Show(IReadOnlyList<CollectionSetData> sets)
    {
        var collected = sets.Count(set => set.IsClaimed);
        // The first test keeps an empty list from counting as complete, since 0 >= 0 would pass.
        completedState.SetActive(collected > 0 && collected >= sets.Count);
        // IsComplete reads the chip's active state, so this has to follow the line above.
        bar.Object.SetActive(!IsComplete);
        bar.ShowCount(collected, sets.Count);
        icon.Art = sets.Count > 0 ? sets[0].specialVudo.Artwork(IconDiameter, isCollected: true) : null;
    }

    protected override void BuildLook()
    {
        var width = Object.Transform.Width;
        bar = Kit.BackdropBar(this, width, height: Height);
        icon = Kit.Picture(bar, new StarArt(IconDiameter)).CentredAt(-24, Height / 2 - 2);
        completedState = AlbumKit.CompleteChip(this, width);
    }
}
