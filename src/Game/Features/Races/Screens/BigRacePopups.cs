/*
 * Supplies the big race's offer page and main page on top of shared base classes, which ask the
 * overrides here for the screens, kind, texts and track. BuildScene makes an empty layer for the
 * coins, and RefreshStageBanner fills it, so the scene has to exist before the first refresh.
 * RaceMainPopupBase calls that refresh when the page opens on a race that is still running.
 */
using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Offers the big race.</summary>
public sealed class BigRaceStartPopup : RaceStartPopupBase
{
    protected override RaceUIManagerBase UI => BigRaceUIManager.Instance!;

    protected override RaceKind Race => RaceKind.Big;

    protected override Phrase Title => Texts.Get("Race_Big_Title");
}

/// <summary>The big race: giant coins roll through a canyon, the player's in front.</summary>
public sealed class BigRaceMainPopup : RaceMainPopupBase
{
    /// <summary>Where the coins touch the dune, with their radius; the first is the player's.</summary>
    static readonly (float X, float Radius)[] coins = [(712, 176), (366, 94), (200, 72), (76, 56)];

    SceneObject slope = null!;

    protected override RaceUIManagerBase UI => BigRaceUIManager.Instance!;

    protected override RaceKind Race => RaceKind.Big;

    protected override Phrase Title => Texts.Get("Race_Big_Title");

    protected override MissionType MissionType => MissionType.RaceWin;

    protected override RaceTrack AddTrack(SceneObject page) => AddTrack<BigTrack>(page);

    protected override void BuildScene(SceneObject page)
    {
        slope = page.AddChild("Coins");
        slope.Transform.Fill();
        foreach (var (x, y, radius) in new[] { (946f, 320f, 28f), (610, 262, 18), (974, 560, 16) })
            Kit.Picture(page, new SparkArt(radius)).CentredAt(x, y);
    }

    protected override void RefreshStageBanner()
    {
        // Each refresh draws all coins anew. The children are copied to a list first, because
        // destroying them while walking the live collection could disturb the loop.
        foreach (var old in slope.Children.ToList())
            old.Destroy();

        // Pairs racers and places by position and stops at the shorter list, so a fifth racer
        // would get no coin.
        foreach (var (racer, (x, radius)) in UI.GetPlayersData().Zip(coins))
        {
            var (art, centre) = (new RollingCoinArt(RacerLook.Of(Race, racer)), CanyonPainting.OnSlope(x, radius));
            var coin = Kit.Picture(slope, art).CentredAt(centre.X, centre.Y);
            // The scale follows the radius against 100: the first coin, with radius 176, is drawn
            // at 1.76.
            coin.Object.Transform.Scale = new Vector3(radius / 100);
            // Bigger coins bob further and slower: radius 176 moves by about 10.6 in 0.68 seconds,
            // radius 56 by about 3.4 in 0.56.
            coin.SlideYTo(-centre.Y + 0.06f * radius, 0.5f + 0.001f * radius).With(Ease.InOutSine).Forever(toAndFro: true);
        }
    }

    protected override Phrase GetResultText(int rank, bool hasReward)
    {
        // A reward takes precedence over an advancement, and only the last text leaves out the
        // rank.
        var ordinal = rank.ToLocalizedOrdinal();
        return hasReward ? Texts.Get("Race_ClaimSuccessDescriptionFormat", ordinal)
            : HasAdvanced ? Texts.Get("Race_Stage_RaceCompletedFormat", ordinal)
            : Texts.Get("Race_Big_ClaimFailDescription");
    }
}
