namespace Quenmarsh.Vellacor.Endless;

/// <summary>A player's look as row indices of the four catalogue lists; -1 means none.</summary>
/// <param name="isPremiumIntent">At least one slot was rolled premium.</param>
public readonly record struct ProfileIdentitySelection(
    int avatarIndex, int frameIndex, int badgeIndex, int nameStyleIndex, bool isPremiumIntent = false)
{
    public static ProfileIdentitySelection None => new(-1, -1, -1, 0);
}
