namespace Quenmarsh.Vellacor.Endless;

/// <summary>A message from the store, with an OK button.</summary>
public sealed class PurchaseMessageUI : StoreMessagePanel
{
    public static PurchaseMessageUI? Instance => The<PurchaseMessageUI>();

    protected override Icon Illustration => Icon.Cart;

    public void Show(Phrase message)
    {
        Message.Text = message;
        ChangeActivation(true);
    }
}
