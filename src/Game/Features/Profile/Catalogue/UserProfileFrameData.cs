using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The frames, with an optional animated effect for each row.</summary>
public sealed class UserProfileFrameData : UserProfileAssetData
{
    public UIEffectPreset?[]? frameUiEffectPresets;
    public UserProfileFrameTweenSettings?[]? frameUiEffectTweenSettings;

    public UIEffectPreset? GetEffectByIndex(int index) => frameUiEffectPresets?.ElementAtOrDefault(index);
    public UserProfileFrameTweenSettings? GetTweenSettingsByIndex(int index) => frameUiEffectTweenSettings?.ElementAtOrDefault(index);
}

/// <summary>The looping animation of a frame's effect; times are in seconds.</summary>
public sealed class UserProfileFrameTweenSettings
{
    public bool useTween;
    public float interval = 1;
    public float duration = 1;
    public float delay;
    public Ease curve = Ease.Linear;
}
