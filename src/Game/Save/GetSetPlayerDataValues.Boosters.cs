/*
 * Passes booster stocks on to BoosterInfo and reads or writes use counts by booster type. Each
 * stock setter picks its booster with BoosterInfo.Of, while the use counts come from the player
 * record or go through one getter and setter per type. The two switches cover the same six types,
 * so a new booster needs an arm in both. The sums read Player directly and throw while no save is
 * loaded.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stocks and uses of boosters. Renting is always open; the time freeze exists by name only.</summary>
static partial class GetSetPlayerDataValues
{
    public static void SetUndoCount(int value) => BoosterInfo.Of(BoosterTypes.UNDO).SetStock(value);
    public static void SetFreeMoveCount(int value) => BoosterInfo.Of(BoosterTypes.FREE_MOVE).SetStock(value);
    public static void SetReverseCount(int value) => BoosterInfo.Of(BoosterTypes.REVERSE).SetStock(value);
    public static void SetRentCount(int value) => BoosterInfo.Of(BoosterTypes.RENT).SetStock(value);
    public static void SetShuffleCountBooster(int value) => BoosterInfo.Of(BoosterTypes.SHUFFLE).SetStock(value);
    public static void SetHammerCount(int value) => BoosterInfo.Of(BoosterTypes.HAMMER).SetStock(value);

    /// <summary>
    /// The answer doesn't depend on the save: SetRentUnlocked drops its value, so this stays true
    /// even after SetRentUnlocked(false).
    /// </summary>
    public static bool GetRentUnLocked() => true;
    public static void SetRentUnlocked(bool value) { }

    /// <summary>
    /// A value that is set here doesn't read back: after SetTimeFreezeCount(3) this still returns
    /// 0.
    /// </summary>
    public static int GetTimeFreezeCount() => 0;
    public static void SetTimeFreezeCount(int value) { }
    public static bool GetTimeFreezeUnlocked() => false;
    public static void SetTimeFreezeUnlocked(bool value) { }
    public static int GetTimeFreezeUsedCount() => 0;
    public static void SetTimeFreezeUsedCount(int value) { }

    /// <summary>Undo and reverse don't count as help.</summary>
    public static int GetBoostersUsedCount() =>
        Player.FreeMoveUsedCount + Player.ShuffleUsedCount + Player.RentUsedCount + Player.HammerUsedCount;

    /// <inheritdoc cref="GetBoostersUsedCount"/>
    public static int GetBoostersUsedCountInCP() =>
        Player.ShuffleUsedCountInCP + Player.HammerUsedCountInCP + Player.FreeMoveUsedCountInCP + Player.RentUsedCountInCP;

    /// <summary>
    /// A type without an arm reads as 0 and doesn't throw, so a missing arm looks like a booster
    /// nobody has used.
    /// </summary>
    public static int GetBoosterUsedCount(BoosterTypes type) => type switch
    {
        BoosterTypes.RENT => GetRentUsedCount(),
        BoosterTypes.UNDO => GetUndoUsedCount(),
        BoosterTypes.FREE_MOVE => GetFreeMoveUsedCount(),
        BoosterTypes.SHUFFLE => GetShuffleUsedCount(),
        BoosterTypes.REVERSE => GetReverseUsedCount(),
        BoosterTypes.HAMMER => GetHammerUsedCount(),
        _ => 0,
    };

    public static void SetBoosterUsedCount(BoosterTypes type, int value)
    {
        // Without a default case, an unlisted type is ignored silently, in line with the 0 that
        // GetBoosterUsedCount returns for it.
        switch (type)
        {
            case BoosterTypes.RENT: SetRentUsedCount(value); break;
            case BoosterTypes.UNDO: SetUndoUsedCount(value); break;
            case BoosterTypes.FREE_MOVE: SetFreeMoveUsedCount(value); break;
            case BoosterTypes.SHUFFLE: SetShuffleUsedCount(value); break;
            case BoosterTypes.REVERSE: SetReverseUsedCount(value); break;
            case BoosterTypes.HAMMER: SetHammerUsedCount(value); break;
        }
    }
}
