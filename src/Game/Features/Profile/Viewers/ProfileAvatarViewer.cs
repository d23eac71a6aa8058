using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows an avatar with its frame and an optional badge: <c>ProfileAvatarViewer.Add(row, 88).Show(identity);</c></summary>
public sealed partial class ProfileAvatarViewer : Component
{
    /// <summary>Shows the player's own identity and follows its changes.</summary>
    public bool setAuto;

    public bool showBadge;
    public bool changeFrame = true;

    static UserProfileAssetHolder Holder => UserProfileAssetHolder.Current;

    /// <summary>Shows the sprite at the picture's size, or hides the picture if there is none.</summary>
    public static void SetImage(Picture? image, ProfileSprite? sprite)
    {
        image?.Art = sprite?.At(image.Object.Transform.Width);
        image?.Object.SetActive(sprite is not null);
    }

    /// <param name="includeHidden">Simulated players may use what the player isn't offered.</param>
    public void Show(ProfileIdentitySelection identity, bool includeHidden = true)
    {
        SetAvatarByIndex(identity.avatarIndex, includeHidden);
        SetFrameByIndex(identity.frameIndex, includeHidden);
        SetBadgeByIndex(identity.badgeIndex, includeHidden);
    }

    /// <summary>Shows the player's own identity.</summary>
    public void Refresh() => Show(ProfileUserDataVariableService.Identity, includeHidden: false);

    public void SetAvatarByIndex(int index, bool includeHidden = false) =>
        SetAvatarDirectly(Holder.avatarAssets.GetSpriteByIndex(index, includeHidden));

    public void SetFrameByIndex(int index, bool includeHidden = false)
    {
        if (!changeFrame)
            return;

        var frames = Holder.frameAssets;
        SetFrameDirectly(frames.GetSpriteByIndex(index, includeHidden));
        if (frames.Row(index, includeHidden) is null || frames.GetEffectByIndex(index) is not { } preset)
            return;

        uiEffect ??= UIEffect.Add(frame);
        uiEffect.Object.SetActive(true);
        uiEffect.LoadPreset(frame.Art, preset);
        UIEffectTweenerResolver.ApplyFrameTween(uiEffect, frames.GetTweenSettingsByIndex(index));
    }

    public void SetBadgeByIndex(int index, bool includeHidden = false) =>
        SetBadgeDirectly(index >= 0 && showBadge ? Holder.badgeAssets.GetSpriteByIndex(index, includeHidden) : null);

    public void SetAvatarDirectly(ProfileSprite? sprite) => SetImage(avatar, sprite);
    public void SetBadgeDirectly(ProfileSprite? sprite) => SetImage(badge, sprite);

    public void SetFrameDirectly(ProfileSprite? sprite)
    {
        SetImage(frame, sprite);
        UIEffectTweenerResolver.RemoveAllTweeners(uiEffect);
        uiEffect?.Object.SetActive(false);
    }

    protected override void WhenActive()
    {
        if (setAuto)
            ProfileIdentityWatcher.Watch(Object, Refresh);
    }
}
