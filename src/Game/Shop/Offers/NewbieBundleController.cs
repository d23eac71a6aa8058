namespace Quenmarsh.Vellacor.Endless;

/// <summary>Offers the newbie pack after a failed level or when the hearts have run out.</summary>
public sealed class NewbieBundleController : Component
{
    public static NewbieBundleController? Instance => The<NewbieBundleController>();

    public void InitializeSessionCooldownState() { }

    public void OfferNewbieBundleAfterHeartRunOut() { }
}
