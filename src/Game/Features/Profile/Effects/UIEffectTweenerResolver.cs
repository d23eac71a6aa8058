using Quenmarsh.Vellacor.Endless;

namespace Scripts.Utility;

/// <summary>Keeps one <see cref="UIEffectTweener"/> on an effect and configures it.</summary>
public static class UIEffectTweenerResolver
{
    public const float DefaultDuration = 1;
    public const Ease DefaultCurve = Ease.Linear;

    /// <summary>Players are only added here, so an effect never has more than one.</summary>
    public static UIEffectTweener? EnsureSingleTweenerInstance(UIEffect? effect) =>
        effect?.Object.Get<UIEffectTweener>() ?? effect?.Object.Add<UIEffectTweener>();

    public static UIEffectTweener? EnsureSingleTweener(UIEffect? effect, float interval)
    {
        var player = EnsureSingleTweenerInstance(effect);
        ConfigureTweener(player, interval, DefaultDuration, delay: 0);
        return player;
    }

    public static void ConfigureTweener(UIEffectTweener? player, float interval, float duration, float delay, Ease curve = DefaultCurve)
    {
        if (player is not null)
            (player.Interval, player.Duration, player.Delay, player.Curve) = (interval, duration, delay, curve);
    }

    /// <summary>Ends the effect's animation. The idle player stays, as list rows are reused.</summary>
    public static void RemoveAllTweeners(UIEffect? effect) => effect?.Object.Get<UIEffectTweener>()?.Stop();

    public static void ApplyFrameTween(UIEffect? effect, UserProfileFrameTweenSettings? settings)
    {
        if (settings is not { useTween: true })
        {
            RemoveAllTweeners(effect);
            return;
        }

        var player = EnsureSingleTweenerInstance(effect);
        ConfigureTweener(player, settings.interval, settings.duration, settings.delay, settings.curve);
        player?.Play();
    }
}
