/*
 * Shows the first target of the attached challenge system on a single coin, ticked once reached
 * and pulsing until then. Values are set at once, whatever the delay, and without a system or a
 * target the coin stays as it was.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The one coin that a challenge level asks for.</summary>
public sealed class TargetUIControllerChallangeMode : TargetUIControllerBase
{
    TargetItemUI item = null!;

    public static TargetUIControllerChallangeMode? Instance => The<TargetUIControllerChallangeMode>();

    /// <summary>
    /// The only coin answers for every number.
    /// </summary>
    public override TargetItemUI? GetCorrectTargetUI(int targetNumber) => item;

    public override void SetTargetValues(bool calledFromLoad, float delayTime)
    {
        if (TargetController.Instance?.GetAttachedChallengeLevelTargetSystem() is { targets: [var target, ..] })
            item.SetTargetItemValues(target.targetNumberValue, target.isTargetReached ? TargetItemUITypes.CompletedTarget : TargetItemUITypes.CurrentTarget);
    }

    protected override void BuildLook() => item = Object.AddChild("Target").Add<TargetItemUI>();
}
