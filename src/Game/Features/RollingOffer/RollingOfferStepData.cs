using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.RollingOffer;

/// <summary>One free or paid step of the rolling offer.</summary>
public sealed class RollingOfferStepData
{
    public bool is_free;
    public List<RollingOfferRewardData> rewards = [];

    /// <summary>Which of the layout's ten products a paid step is sold as.</summary>
    public int iap_package;
}

public sealed class RollingOfferRewardData
{
    public GiftTypes gift_type;

    /// <summary>Seconds for endless hearts, otherwise a count.</summary>
    public int amount;
}
