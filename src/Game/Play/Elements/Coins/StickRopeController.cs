namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rope of a tied group. The coins draw it themselves; this marks the group and plays the snap.</summary>
public sealed class StickRopeController : CoinAttachment
{
    public void Snap()
    {
        PlayEffect(ElementEffects.RopeFibres);
        Destroy();
    }
}
