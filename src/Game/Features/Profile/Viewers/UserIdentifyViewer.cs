using Scripts.Utility;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows a name in its style, beside the badge: <c>UserIdentifyViewer.Add(row, 400, 38).Show(name, identity);</c></summary>
public sealed partial class UserIdentifyViewer : Component
{
    /// <summary>Shows the player's own name, style and badge, and follows their changes.</summary>
    public bool setAuto;

    public bool applyStyle = true;
    public bool useBadge = true;

    /// <summary>The colour of a name without a style of its own, on a ground that isn't light.</summary>
    public SKColor? PlainColor
    {
        get;
        set
        {
            field = value;
            if (value is { } color)
                Text.Style = new("name", textSize, color);
        }
    }

    static UserProfileAssetHolder Holder => UserProfileAssetHolder.Current;

    /// <param name="includeHidden">Simulated players may use what the player isn't offered.</param>
    public void Show(string? name, ProfileIdentitySelection identity, bool includeHidden = true)
    {
        SetNameString(name);
        SetNameStyle(identity.nameStyleIndex);
        SetBadgeWithId(identity.badgeIndex, includeHidden);
    }

    public void RefreshAll()
    {
        if (setAuto)
            Show(ProfileUserDataVariableService.UserName.Value, ProfileUserDataVariableService.Identity, includeHidden: false);
    }

    public void SetNameString(string? name)
    {
        Text.Text = name ?? "";
        Arrange();
    }

    public void SetNameStyle(int index)
    {
        if (index < 0 || !applyStyle)
            return;

        var style = Holder.nameStyleAssets.GetMaterial(index);
        Text.Style = style.material is null && PlainColor is { } plain ? new("name", textSize, plain) : style.At(textSize);
        nameStyleUiEffect?.Object.SetActive(style.uiEffectPreset is not null);
        if (style.uiEffectPreset is { } preset)
        {
            nameStyleUiEffect ??= AddSparkle();
            nameStyleUiEffect.LoadPreset(new SparkArt(SparkleShare * textSize / 2), preset);
            UIEffectTweenerResolver.EnsureSingleTweener(nameStyleUiEffect, SparkleIntervalSeconds)?.Play();
        }

        Arrange();
    }

    public void SetBadgeWithId(int badgeIndex, bool includeHidden = false)
    {
        ProfileAvatarViewer.SetImage(badgeImage, badgeIndex >= 0 && useBadge ? Holder.badgeAssets.GetSpriteByIndex(badgeIndex, includeHidden) : null);
        Arrange();
    }

    protected override void WhenActive()
    {
        if (setAuto)
            ProfileIdentityWatcher.Watch(Object, RefreshAll);
    }
}
