using static Quenmarsh.Vellacor.Endless.LoginReward.LoginRewardDates;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>Which days bring boxes, by the three rules that the setup can choose from.</summary>
static class LoginRewardCycle
{
    /// <summary>What today is, for as long as it isn't marked as processed.</summary>
    public static LoginRewardDay GetDay(DateTime today, LoginRewardRemoteSetup.SettingsData settings) => settings.GetCycleRuleType() switch
    {
        CycleRuleTypes.ALWAYS_OFFER => Get(AlwaysOfferLastProcessedDateKey) == today ? LoginRewardDay.Processed : LoginRewardDay.Offer,
        CycleRuleTypes.ALWAYS_SHOP => Get(AlwaysShopLastProcessedDateKey) == today ? LoginRewardDay.Processed : LoginRewardDay.Empty,
        _ => GetDefaultCycleDay(today, settings),
    };

    /// <summary>Sets the dates; the caller flushes the preferences.</summary>
    public static void MarkProcessed(DateTime today, LoginRewardRemoteSetup.SettingsData settings)
    {
        if (GetDay(today, settings) == LoginRewardDay.FirstOffer)
            Set(ActivationDateKey, today);

        Set(settings.GetCycleRuleType() switch
        {
            CycleRuleTypes.ALWAYS_OFFER => AlwaysOfferLastProcessedDateKey,
            CycleRuleTypes.ALWAYS_SHOP => AlwaysShopLastProcessedDateKey,
            _ => LastProcessedDateKey,
        }, today);
    }

    /// <summary>
    /// The cycle opens with some days of boxes. A player who then has one day without them starts a new cycle on the next.
    /// </summary>
    static LoginRewardDay GetDefaultCycleDay(DateTime today, LoginRewardRemoteSetup.SettingsData settings)
    {
        var processed = Get(LastProcessedDateKey);
        if (processed == today)
            return LoginRewardDay.Processed;

        if (Get(ActivationDateKey) is not { } activation)
            return LoginRewardDay.FirstOffer;

        var hadEmptyDay = processed < today && GetRewardDay(activation, processed.Value) > settings.DirectOfferDays && Get(LastCanvasShownDateKey) != processed;
        if (settings.MissedDayRecovery && hadEmptyDay)
            return LoginRewardDay.FirstOffer;

        return GetRewardDay(activation, today) > settings.DirectOfferDays ? LoginRewardDay.Empty : LoginRewardDay.Offer;
    }

    static int GetRewardDay(DateTime activation, DateTime day) => Math.Max(1, (day - activation).Days + 1);
}

enum LoginRewardDay
{
    /// <summary>The player has had this day's offer.</summary>
    Processed,

    /// <summary>A day without boxes.</summary>
    Empty,

    Offer,

    /// <summary>An offer that starts a new cycle.</summary>
    FirstOffer,
}
