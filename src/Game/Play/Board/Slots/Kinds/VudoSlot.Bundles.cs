/*
 * Works out which coins belong together by reading the places anew on each call, so a list taken
 * before coins move is stale afterwards. For the top bundle it walks down from the top coin:
 * BundleRuleOf says whether a kind is skipped, ends the walk or has to match, and IsLike does the
 * matching. GetAllVudoBundles and GetVudoBundleInfos go bottom to top instead and split the stack
 * wherever neighbours differ.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Bundles: the runs of like coins that move together.</summary>
partial class VudoSlot
{
    /// <summary>The lowest place that play can reach.</summary>
    protected virtual int FirstPlayablePlace => 0;

    /// <summary>
    /// Null means the slot has no coins; an empty list means the top coin can't start a bundle, for
    /// instance because its rule is StopSearch. With ordinary coins of values 2, 5, 5 from the
    /// bottom, the walk takes both 5s and ends at the 2.
    /// </summary>
    public List<VudoBase>? GetLastOrderVudoBundle()
    {
        if (GetLastFullSlotPlacePoint()?.attachedVudo is not { } top)
            return null;

        var bundle = new List<VudoBase>();
        for (var i = slots.Count - 1; i >= FirstPlayablePlace; i--)
        {
            if (slots[i].attachedVudo is not { } coin)
                continue;

            var rule = BundleRuleOf(coin.vudoUsageType);
            // Skipping comes before the match, so an ignored coin between like coins doesn't cut
            // the bundle in two.
            if (rule == InGameElementVudoBundleRule.Ignore)
                continue;

            if (rule == InGameElementVudoBundleRule.StopSearch || !IsLike(coin, top))
                break;

            bundle.Add(coin);
        }

        // Collected top down, so turned round: Hold and OpenKey expect the top coin at the end.
        bundle.Reverse();
        return bundle;
    }

    /// <summary>
    /// The top coin only supplies the value and group id and needn't be hidden itself.
    /// </summary>
    public List<VudoBase>? GetLastOrderVudoBundleIfHiddenCoins()
    {
        if (GetLastFullSlotPlacePoint()?.attachedVudo is not { } top)
            return null;

        var coins = GetAllSpesificCoins(VudoUsageType.HiddenVudo);
        coins.RemoveAll(coin => coin.vudoIndex != top.vudoIndex || coin.guiid != top.guiid);
        return coins;
    }

    public List<List<VudoBase>>? GetAllVudoBundles() => Groups(FirstPlayablePlace) is { Count: > 0 } groups ? groups : null;

    public List<VudoBase> GetVudoBundleByGuid(string? guiid, VudoUsageType vudoUsageType) =>
        [.. Coins(FirstPlayablePlace).Where(coin => coin.vudoUsageType == vudoUsageType && coin.guiid == guiid)];

    /// <summary>
    /// A negative firstPlace starts at the bottom, and one past the top gives an empty list.
    /// </summary>
    public List<PlacedCoinsOnSlot> GetVudoBundleInfos(int firstPlace)
    {
        var infos = new List<PlacedCoinsOnSlot>();
        foreach (var coin in Coins(Math.Clamp(firstPlace, 0, slots.Count)))
        {
            var bundle = new PlacedCoinsOnSlot
            {
                vudoIndex = coin.vudoIndex,
                vudoUsageType = coin.vudoUsageType,
                guiid = coin.guiid,
                shutterState = ShutterOf(coin),
                count = 1,
                bombVudoMoveCount = (coin.Attachment as BombController)?.GetRemainingMoveCount() ?? 0,
                iceVudoMoveCount = (coin.Attachment as IcedVudoMesh)?.MergeCounter ?? 0,
                iceVudoInitialMoveCount = (coin.Attachment as IcedVudoMesh)?.InitialMergeCounter ?? 0,
            };

            // Compares with the newest entry alone, so like coins with another between them give
            // two entries. Counters are those of the lowest coin in the run.
            if (infos is [.., var last] && last.IsLike(bundle))
                last.count++;
            else
                infos.Add(bundle);
        }

        return infos;
    }

    /// <summary>
    /// Starts at place 0, whereas GetAllVudoBundles starts at FirstPlayablePlace.
    /// </summary>
    public List<PlacedCoinsOnSlot> GetAllVudoBundleInfos() => GetVudoBundleInfos(0);

    /// <summary>How a coin takes part in the top bundle; ordinary ones join when their value fits.</summary>
    protected virtual InGameElementVudoBundleRule BundleRuleOf(VudoUsageType type)
    {
        // An entry in the lookup wins; the switch below serves kinds that have none.
        if (InGameElementBehaviorLookup.TryGet(type, out var behavior))
            return behavior.Slot.VudoBundleRule;

        return type switch
        {
            VudoUsageType.TransparentForAdsVudo or VudoUsageType.None => InGameElementVudoBundleRule.Ignore,
            _ => InGameElementVudoBundleRule.MatchByGuid,
        };
    }

    /// <summary>Ordinary coins match by value only, whatever their group id.</summary>
    static bool IsLike(VudoBase coin, VudoBase top) =>
        coin.vudoUsageType == VudoUsageType.InGameVudo
            ? coin.vudoIndex == top.vudoIndex && top.vudoUsageType == VudoUsageType.InGameVudo
            : IsOfGroup(coin, top);

    static bool IsOfGroup(VudoBase coin, VudoBase other) =>
        coin.vudoIndex == other.vudoIndex && coin.vudoUsageType == other.vudoUsageType && coin.guiid == other.guiid;

    /// <summary>
    /// Other kinds report Open whatever their field holds.
    /// </summary>
    static ShutterState ShutterOf(VudoBase coin) =>
        coin.vudoUsageType == VudoUsageType.ShutteredVudo ? coin.shutterState : ShutterState.Open;
}
