namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the player what the table asks for. The target controller picks the display that suits the way of play.</summary>
public abstract class TargetUIControllerBase : Component
{
    /// <summary>The coin of a target, for the player's own to fly to; null when it isn't shown.</summary>
    public virtual TargetItemUI? GetCorrectTargetUI(int targetNumber) => null;

    public virtual bool IsTargetUIVisible() => Object.IsActive;

    /// <summary>Shows the targets as they are then.</summary>
    /// <param name="calledFromLoad">A level has just been built.</param>
    public abstract void SetTargetValues(bool calledFromLoad, float delayTime);
}
