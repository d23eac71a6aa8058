using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>Spaces the offers after the player has refused one. The first offer of each session is free.</summary>
public static class LavaQuestOfferCooldown
{
    const int CooldownMinutes = 30;

    public static bool CanOffer => !Current.WasOffered || RemainingMinutes <= 0;

    /// <summary>0 if the clock was set back since.</summary>
    public static double RemainingMinutes
    {
        get
        {
            var rejected = LavaQuestManagerSaveLoad.Quest.lastOfferRejectedUtcTicks;
            var elapsed = TimeSpan.FromTicks(Time.UtcNow.Ticks - rejected).TotalMinutes;
            return rejected == 0 || elapsed < 0 ? 0 : Math.Max(0, CooldownMinutes - elapsed);
        }
    }

    static Session Current => Runtime.Current.Part<Session>();

    public static void MarkOffered() => Current.WasOffered = true;

    public static void ResetSessionState() => Current.WasOffered = false;

    sealed class Session
    {
        public bool WasOffered { get; set; }
    }
}
