/*
 * Checks that cards, stars, hammers, name and an unopened pack survive a sign-out and a new
 * sign-in, while level and gold may come from a further device. The test signs in and waits for
 * the backup, collects things on the device, optionally writes a copy from elsewhere and lets
 * another player in, then compares the holdings with those noted before.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>
/// The cloud copy of a player who has bought nothing holds only level and gold. Everything else is still on the device, whoever signs in
/// meanwhile, and however far another device is.
/// </summary>
public sealed class KeptProgressTests : IDisposable
{
    const int Gold = 5000;
    const int HammerPrice = 270;

    const string WaitingPack =
        """{"entries":[{"raceId":"LoginReward","runId":"day","transactionId":"box","itemNames":["pack_blue"],"packDeliveryIds":["box:pack:0"]}]}""";

    readonly DirectoryInfo cloud = Directory.CreateTempSubdirectory("cloud");

    static string Holdings => $"{CardPacks.Album.ownedCardIDs.Count} cards, {CardPacks.Album.starBalance} stars, {GlobalVariables.GameData.Player.HammerCount} hammers, {GlobalVariables.GameData.UserName}";

    public void Dispose() => cloud.Delete(recursive: true);

    /// <summary>
    /// The higher level brings its gold, and the hammer bought here is still paid for: a copy at
    /// level 45 or 60 gives 7000 - 270 = 6730. A copy at level 30 loses, which leaves 5000 - 270 =
    /// 4730.
    /// </summary>
    [Theory]
    [InlineData(null, false, Gold - HammerPrice)]
    [InlineData(null, true, Gold - HammerPrice)]
    [InlineData(45, false, 7000 - HammerPrice)]
    [InlineData(45, true, 7000 - HammerPrice)]
    [InlineData(60, false, 7000 - HammerPrice)]
    [InlineData(60, true, 7000 - HammerPrice)]
    [InlineData(30, true, Gold - HammerPrice)]
    public void Coming_back_the_player_finds_cards_boosters_and_name(int? otherLevel, bool isOtherPlayerBetween, int gold)
    {
        using var device = new CloudDevice(new(45, "2026-12-10T12:00", Gold: Gold), cloud.FullName);
        device.SignIn("Anna");
        device.WaitFor(CloudSaveState.Saved);
        CloudDevice.LeaveHome();
        Collect();
        var before = Holdings;
        if (otherLevel is { } level)
            device.WriteFromAnotherDevice(level, gold: 7000);

        device.SignOut();
        if (isOtherPlayerBetween)
        {
            device.SignIn("Ben");
            Assert.StartsWith("0 cards, 0 stars, 0 hammers, Player", Holdings, StringComparison.Ordinal);
            Assert.Equal(0, device.Game.OpenPacks());
            device.SignOut();
        }

        device.SignIn("Anna");
        // The holdings are compared before the waiting pack is opened, as opening it can change
        // the cards.
        Assert.Equal((Math.Max(45, otherLevel ?? 0), gold, before), (CloudDevice.Level, CloudDevice.Gold, Holdings));
        Assert.Equal(1, device.Game.OpenPacks());

        // The price is counted once.
        device.WaitFor(CloudSaveState.Saved);
        device.SignOut();
        device.SignIn("Anna");
        // A price taken off again by the second restore would turn 4730 into 4460.
        Assert.Equal(gold, CloudDevice.Gold);
    }

    /// <summary>Cards, a bought hammer, a name, and a pack from the login boxes that isn't opened yet.</summary>
    static void Collect()
    {
        CardPacks.EnterSeason(static album => (album.ownedCardIDs, album.starBalance) = ([.. CardPacks.Season.allSets[0].Cards.Take(3).Select(static card => card.id)], 77));
        Assert.True(HammerBoosterController.Instance!.ObtainBooster(1, BoosterPurchasedSubTypes.BUYWITHMONEY));
        GlobalVariables.GameData.UserName = "Bea";
        // One entry with one item and one delivery id, so exactly one pack must open later.
        Preferences.SetText("LoginReward_PendingCollectionPacks", WaitingPack);
        SaveLoadController.Instance!.SaveRewardData("Test");
    }
}
