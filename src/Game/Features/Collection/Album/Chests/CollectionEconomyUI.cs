/*
 * Shows the star balance on a pill and reads it again from AlbumState.Save on activation and after
 * the listed events. Code that changes the balance must raise one of them, or the number stays old
 * while the pill is visible.
 */
using Quenmarsh.Vellacor.Endless;
using static System.FormattableString;

namespace Quenmarsh.Collection;

/// <summary>The player's stars, on a pill.</summary>
public sealed class CollectionEconomyUI : Component
{
    Label starBalanceText = null!;

    /// <summary>
    /// All measures derive from the height: at 48 the pill is 134.4 wide and its star measures
    /// 57.6.
    /// </summary>
    public static CollectionEconomyUI Add(SceneObject parent, float height) =>
        Kit.Chip(parent, Palette.Pill, 2.8f * height, height).Object.Add<CollectionEconomyUI>();

    public void UpdateStarBalanceUI() => starBalanceText.Text = Invariant($"{AlbumState.Save.starBalance}");

    protected override void BuildLook()
    {
        var height = Object.Transform.Height;
        Kit.Picture(this, new StarArt(1.2f * height)).CentredAt(0.36f * height, 0.48f * height);
        starBalanceText = Kit.Number(this, size: 0.7f * height).At(1.78f * height, height / 2, 1.7f * height);
    }

    protected override void WhenActive()
    {
        this.Listen(
            [CollectionEventTypes.DUPLICATE_CONVERTED, CollectionEventTypes.NEW_SEASON_STARTED, CollectionEventTypes.SPEND_STARS],
            UpdateStarBalanceUI);
        UpdateStarBalanceUI();
    }
}
