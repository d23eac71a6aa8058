namespace Quenmarsh.Vellacor.Endless;

/// <summary>Creates "+N" labels. Those for the board are drawn on the interface too, at the projected position.</summary>
public sealed class AfterMergeIndicatorsController : Component
{
    public static AfterMergeIndicatorsController? Instance => The<AfterMergeIndicatorsController>();

    /// <summary>Returns null for the energy and badge kinds, which have no label.</summary>
    /// <param name="spawnPosition">A world position for the world kinds, else a screen position.</param>
    /// <param name="parent">An interface object; by default the canvas of the reward flights.</param>
    public MergeRewardIndicatorBase? SpawnAfterMergeIndicator(
        MergeRewardIndicatorTypes kind, float amount, Vector3 spawnPosition, Vector3 targetPosition = default, SceneObject? parent = null)
    {
        if (GetMergeRewardIndicatorPrefab(kind) is not { } type)
            return null;

        var isInWorld = kind is MergeRewardIndicatorTypes.MoneyIndicatorInWorld or MergeRewardIndicatorTypes.SkipItIndicatorInWorld;
        var indicator = (MergeRewardIndicatorBase)(parent ?? Object).AddChild(type.Name).Add(type);
        indicator.Object.Transform.Position = isInWorld && Camera.Main is { } camera ? new Vector3(camera.ToScreen(spawnPosition), 0) : spawnPosition;
        indicator.SetTargetTransform(targetPosition);
        indicator.SetIndicatorText(amount);
        return indicator;
    }

    static Type? GetMergeRewardIndicatorPrefab(MergeRewardIndicatorTypes kind) => kind switch
    {
        MergeRewardIndicatorTypes.MoneyIndicatorInCanvas or MergeRewardIndicatorTypes.MoneyIndicatorInWorld => typeof(MoneyIndicatorInCanvas),
        MergeRewardIndicatorTypes.SkipItIndicatorInCanvas => typeof(SkipItCouponIndicatorInCanvas),
        MergeRewardIndicatorTypes.SkipItIndicatorInWorld => typeof(SkipItCouponIndicatorInWorld),
        MergeRewardIndicatorTypes.SkipItUseIndicatorInCanvas => typeof(SkipItCouponUseIndicatorInCanvas),
        MergeRewardIndicatorTypes.HeartIndicatorInCanvas => typeof(HeartIndicatorInCanvas),
        _ => null,
    };
}

public enum MergeRewardIndicatorTypes
{
    MoneyIndicatorInCanvas,
    MoneyIndicatorInWorld,
    EnergyIndicatorInCanvas,
    EnergyIndicatorInWorld,
    SkipItIndicatorInCanvas,
    SkipItIndicatorInWorld,
    SkipItUseIndicatorInCanvas,
    HeartIndicatorInCanvas,
    BadgeIndicatorInCanvas,
}
