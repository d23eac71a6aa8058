namespace Quenmarsh.Vellacor.Endless;

/// <summary>Flies a key that has come to the top of its slot to its lock, and frees the locked coins.</summary>
public sealed class KeysManager : Component
{
    const float FlightSeconds = 0.55f;
    const float KeySize = 120;

    protected override void WhenActive()
    {
        this.Listen<KeyOpenedEventParameters>(EventTypes.KEY_OPENED, OnKeyMoveToTarget);
        this.Listen<KeyOpenedEventParameters>(EventTypes.KEY_OPEN_TO_LOCK, OnKeyOpenToLock);
    }

    static void OnKeyMoveToTarget(KeyOpenedEventParameters key)
    {
        key.FromSlot.Run(MoveToTargetLock(key));
        EventTypes.KEY_MOVE_TO_TARGET.Raise(new KeyMoveToTargetEventParameters(key.FromSlot, key.ToSlot, key.TargetLock));
    }

    /// <summary>The key coin leaves its slot at once, so no move can cover or launch it again.</summary>
    static IEnumerator<Wait> MoveToTargetLock(KeyOpenedEventParameters key)
    {
        var flight = ElementEffects.Throw(key.FromSlot, new IconArt(Icon.Key, KeySize), key.KeyVudo, key.TargetLock, FlightSeconds);
        key.KeyVudo.DestroySequence();
        key.FromSlot.SlideAllCoinsToBack();
        yield return flight;

        EventTypes.KEY_OPEN_TO_LOCK.Raise(key);
    }

    static void OnKeyOpenToLock(KeyOpenedEventParameters key)
    {
        if (key.TargetLock is { Slot: { } slot, AttachedCoins: [var first, ..] coins })
        {
            Particles.PlayOnce(coins[^1].MemberOfSlotPlacePoint!, Effects.LightRing).Order = BoardOrder.OverCoins;
            slot.ConvertToOrdinary([.. coins], first.vudoIndex, VudoSpawnReason.RevertByLockedVudo);
        }

        key.FromSlot.OpenKey();
        key.FromSlot.OnSlotSave();
        ControlAndCheckManager.RecountElements();
        EventTypes.LOCK_OPENED.Raise();
    }
}

public sealed record KeyOpenedEventParameters(VudoBase KeyVudo, VudoSlot FromSlot, VudoSlot ToSlot, LockController TargetLock);

public sealed record KeyMoveToTargetEventParameters(VudoSlot FromSlot, VudoSlot ToSlot, LockController TargetLock);
