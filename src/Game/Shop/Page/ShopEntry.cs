namespace Quenmarsh.Vellacor.Endless;

/// <summary>A feature's card at the top of the shop. It sets its own size. Register it with <see cref="ShopController.AddEntry"/>.</summary>
public abstract class ShopEntry : Component
{
    /// <summary>Asked when the shop opens and after each purchase.</summary>
    public abstract bool CanShow { get; }
}
