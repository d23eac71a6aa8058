namespace Quenmarsh.Vellacor.Endless;

/// <summary>Base of the target displays. The target controller picks one for the game mode.</summary>
public abstract class TargetUIControllerBase : Component
{
    /// <summary>The coin of a target, for the player's own to fly to; null when it isn't shown.</summary>
    public virtual TargetItemUI? GetCorrectTargetUI(int targetNumber) => null;

    public virtual bool IsTargetUIVisible() => Object.IsActive;

    /// <summary>Refreshes the targets after a delay.</summary>
    /// <param name="calledFromLoad">A level has just been built.</param>
    public abstract void SetTargetValues(bool calledFromLoad, float delayTime);
}
