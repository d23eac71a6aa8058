namespace Quenmarsh.Vellacor.Endless;

/// <param name="ChangeAmount">As it was asked for; with no heart left to lose the number stays.</param>
public sealed record HeartCountChangedEventParameters(
    int ChangeAmount, HeartCountChangeType HeartCountChangeType, GainedType GainedType, bool IsEndlessHeartActive);

public enum HeartCountChangeType { None, Filled, Used, Purchased, Reward }

public enum GainedType { None, GiftBox, Currency, RV, Time, AfterEndlessHeart, Notification }
