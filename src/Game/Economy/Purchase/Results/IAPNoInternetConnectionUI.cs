namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells the player that a purchase needs an internet connection.</summary>
public sealed class IAPNoInternetConnectionUI : StoreMessagePanel
{
    public static IAPNoInternetConnectionUI? Instance => The<IAPNoInternetConnectionUI>();

    protected override Icon Illustration => Icon.Plug;

    protected override void WhenCreated() => Message.Text = Texts.Get("Store_NoInternet");
}
