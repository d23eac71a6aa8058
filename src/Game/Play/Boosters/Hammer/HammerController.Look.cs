namespace Quenmarsh.Vellacor.Endless;

partial class HammerController
{
    const float Length = 256;
    const float RestScale = 0.5f;

    /// <summary>The end of the handle, which the hammer turns around.</summary>
    static readonly Vector2 grip = new(0.85f, 0.12f);

    /// <summary>On the hint card, where the other boosters show their icon.</summary>
    static readonly Vector3 restPosition = new(170, 74, 0);

    /// <summary>From the middle of the slot to the grip.</summary>
    static readonly Vector2 strikeOffset = new(215, 60);

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Length);
        Object.Transform.Pivot = grip;
        Kit.Picture(Object, new IconArt(Icon.Hammer, Length));
    }

    static Vector3 StrikePosition(VudoSlot slot) => new(slot.OnScreen() + strikeOffset, 0);

    /// <summary>Each struck value bursts into shards of its colour.</summary>
    static void PlayHitParticles(VudoSlot slot)
    {
        var struck = slot.Object.AllInChildren<VudoBase>().Where(static coin => coin.MemberOfSlotPlacePoint?.attachedVudo != coin);
        var shards = struck.Select(static coin => Math.Max(1, coin.vudoIndex + 1)).Distinct().Select(static value => Effects.Shards(CoinLook.Of(value).Color));
        foreach (var effect in shards.Append(Effects.Dust).Append(Effects.LightRing).ToList())
            Particles.PlayOnce(slot.Object, effect).Order = BoardOrder.OverCoins;
    }

    void MoveToRest()
    {
        var at = Object.Transform;
        (at.Position, at.Angles, at.Scale) = (restPosition, Vector3.Zero, new Vector3(RestScale));
    }
}
