namespace Quenmarsh.Vellacor.Endless;

/// <summary>An offer below the no-more-moves panel. It sets its own size and fills itself when it becomes active.</summary>
public abstract class StuckOffer : Component
{
    /// <summary>Asked each time the panel opens or refreshes its offers.</summary>
    public abstract bool CanShow { get; }
}
