namespace Quenmarsh.Vellacor.Endless;

/// <summary>The item category in economy events. Member names are sent unchanged.</summary>
public enum ItemType : byte
{
    currency,
    booster,
    move,
    time,
    real_money,
    heart,
    noads,
    break_piggy_bank,
    all_challenges,
    energy,
    calendar,
    race,
    no_more_moves,
    soft,
    vudo_offer,
    skipit,
    time_consumed,
    move_consumed,
    shuffle,
    power_up,
    noads_with_time,
    spin,
    play_on,
    collection_pack,
}
