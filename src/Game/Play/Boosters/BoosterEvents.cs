namespace Quenmarsh.Vellacor.Endless;

public enum BoosterSubTypes : byte { USED, PURCHASED, NOT_ENOUGH_MONEY }

/// <summary>Where boosters came from; <c>NONE</c> for a use.</summary>
public enum BoosterPurchasedSubTypes : byte { NONE, REWARD, WATCHED_REWARDED, BUYWITHMONEY }

/// <summary>Payload of <c>BOOSTER_CUSTOM_EVENT</c> and <c>BOOSTER_NOT_ENOUGH_MONEY</c>.</summary>
/// <param name="Count">Boosters spent, added or asked for.</param>
/// <param name="MissionTarget">The objective just before a hammer or shuffle use.</param>
public sealed record BoostersCustomParameters(
    BoosterTypes BoosterType,
    BoosterSubTypes BoosterSubType,
    BoosterPurchasedSubTypes BoosterPurchasedSubType = BoosterPurchasedSubTypes.NONE,
    int Count = 0,
    MissionTargetSnapshot? MissionTarget = null);

public sealed record BoosterUnlockedEParams(BoosterTypes BoosterType);

public sealed record ShuffleButtonClickEventParameters(ShuffleButtonType ShuffleButtonType);

public enum ShuffleButtonType { None, MainUI, NoMoreMoves }
