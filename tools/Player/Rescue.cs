/*
 * Tries boosters one after another until one is really spent. Try sends the rental to TryRent and
 * the other kinds to TryButton; both tap, let the game run on, and judge success by a drop in
 * stock. A failed try can therefore still have tapped and used game time.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Uses a booster when nothing else helps.</summary>
/// <param name="tap">Taps a button.</param>
sealed class Rescue(HeadlessGame game, Action<Tappable> tap)
{
    /// <summary>Longer than a shuffle or a hammer's swing.</summary>
    const float EffectSeconds = 2;

    /// <summary>
    /// The order is the priority, since Try stops at the first success.
    /// </summary>
    static readonly BoosterTypes[] kinds = [BoosterTypes.SHUFFLE, BoosterTypes.HAMMER, BoosterTypes.RENT];

    /// <summary>How many boosters are left for it.</summary>
    public static int Stock => kinds.Sum(static type => BoosterInfo.Of(type).GetStock());

    /// <returns>False if no booster could be used.</returns>
    public bool Try() => kinds.Any(type => type == BoosterTypes.RENT ? TryRent() : TryButton(type));

    bool TryButton(BoosterTypes type)
    {
        var booster = BoosterInfo.Of(type);
        var stock = booster.GetStock();
        if (!booster.IsUnlocked() || stock == 0 || Tappable.Of(game, BoosterMenuUI.Instance!.ButtonOf(type)?.Tile) is not { } button)
            return false;

        tap(button);
        game.Advance(1);
        if (ArmedBoosterController.Armed is { } armed)
        {
            // Of the open slots that the armed booster accepts, the one with the highest count
            // wins; null if none qualifies.
            var target = TableManager.CurrentSlots!.SlotSystems.Select(static slot => slot.CurrentActiveSlot).OfType<SlotOpened>()
                .Where(armed.CanTarget).MaxBy(static slot => slot.GetVudoBundleInfos(0).Count);
            if (target is not null)
                game.Tap(target);

            // Still armed here means that no slot qualified or that the tap didn't use the booster
            // up.
            if (ArmedBoosterController.Armed is not null)
                game.Key(InputKey.Back);
        }

        game.Advance(EffectSeconds);
        // A stock going from 3 to 2 is a success; if it stays at 3, Try goes on to the next kind.
        return booster.GetStock() < stock;
    }

    bool TryRent()
    {
        var stock = BoosterInfo.Of(BoosterTypes.RENT).GetStock();
        if (stock == 0 || TableManager.CurrentSlots!.GetRentedSlot() is not { RentableState: RentableSlotState.Buy } slot)
            return false;

        tap(new Tappable(slot.Object, slot.OnScreen()));
        game.Advance(1);
        return BoosterInfo.Of(BoosterTypes.RENT).GetStock() < stock;
    }
}
