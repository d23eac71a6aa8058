using Game.Tests.Features;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Services;
using static Quenmarsh.Vellacor.Endless.IAPProductType;

namespace Game.Tests.Cloud;

/// <summary>An order is still open in the store while other progress takes the place of that which it was paid in.</summary>
public sealed class OpenOrderTests : IDisposable
{
    const string Time = "Monday 12:00";

    readonly DirectoryInfo cloud = Directory.CreateTempSubdirectory("cloud");
    readonly HeldStore store = new();

    static string Holdings => string.Join(
        ' ',
        $"{CloudDevice.Gold}",
        $"{Math.Max(0, Math.Round(HeartController.Instance!.EndlessRemaining.TotalHours))}h",
        $"{GlobalVariables.GameData.Player.RollingOfferPendingPacks?.Count ?? 0}",
        IAPManager.Instance!.IsNoAdsBought() ? "no ads" : "ads",
        PlayedSeason.Data.IsVip ? "golden" : "plain");

    public void Dispose() => cloud.Delete(recursive: true);

    /// <param name="bought">What the player has of it: gold, endless hearts, card packs, no ads, golden pass.</param>
    /// <param name="kept">What the account has after the sign-in: its own gold, and all that is left of the purchase.</param>
    /// <param name="delivered">What it has if the order was only paid for.</param>
    [Theory]
    [InlineData(coinpack_scaled1, "1300 0h 0 ads plain", "6000 0h 0 ads plain", "6000 0h 0 ads plain")]
    [InlineData(mega_pack_v8, "10300 6h 0 ads plain", "15000 6h 0 ads plain", "15000 6h 0 ads plain")]
    [InlineData(rolling_offer_hidden_treasure_2, "4300 0h 1 ads plain", "9000 0h 1 ads plain", "9000 0h 1 ads plain")]
    [InlineData(noadsv2, "300 0h 0 no ads plain", "5000 0h 0 no ads plain", "5000 0h 0 no ads plain")]
    [InlineData(season_pass, "300 0h 0 ads golden", "5000 0h 0 ads golden", "5000 0h 0 ads plain")]
    public void A_sign_in_repeats_no_delivery_and_loses_no_order(IAPProductType product, string bought, string kept, string delivered)
    {
        using (var first = new CloudDevice(new(60, Time, Gold: 5000), cloud.FullName))
        {
            first.SignIn("Anna");
            first.WaitFor(CloudSaveState.Saved);
        }

        foreach (var isDelivered in new[] { true, false })
        {
            using var device = Open(isDelivered ? "delivered" : "paid");
            (store.KeepsOrders, store.HidesOrders) = (isDelivered, !isDelivered);
            Buy(device, product);
            if (isDelivered)
            {
                Assert.Equal(bought, Holdings);
                device.Game.Kill();
                device.WaitForHome();
            }

            device.BeginSignIn("Anna");
            (store.KeepsOrders, store.HidesOrders) = (false, false);
            device.WaitForHome();
            device.Game.Advance(2);
            Assert.Equal(isDelivered ? kept : delivered, Holdings);
            Assert.Empty(IStore.Current.OpenOrders);
            device.WaitFor(CloudSaveState.Saved);
        }
    }

    [Fact]
    public void While_the_store_cannot_close_a_delivered_order_the_player_keeps_the_progress()
    {
        using var device = Open("device");
        device.SignIn("Anna");
        device.SignOut();
        store.KeepsOrders = true;
        Buy(device, coinpack_scaled1);
        device.SignIn("Ben");
        Assert.Equal((45, 1300), (CloudDevice.Level, CloudDevice.Gold));

        store.KeepsOrders = false;
        device.SignIn("Ben");
        Assert.Equal((1, 0), (CloudDevice.Level, IStore.Current.OpenOrders.Count));
        device.SignOut();
        device.SignIn("Anna");
        Assert.Equal((45, 1300), (CloudDevice.Level, CloudDevice.Gold));
    }

    /// <summary>If the second guest's progress gives way to the account's, so do the cards. Then their pack waits again.</summary>
    /// <param name="further">How many levels the second device is further than the first one.</param>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void The_same_step_of_the_rolling_offer_bought_on_two_devices_brings_two_card_packs(int further, bool isOpened)
    {
        for (var packs = 1; packs <= 2; packs++)
        {
            using var device = Open("shared");
            device.Game.Advance(packs);
            GlobalVariables.GameData.Player.CheckPointRealStage += packs * further;
            Buy(device, rolling_offer_hidden_treasure_2);
            if (isOpened)
            {
                CardPacks.EnterSeason();
                Assert.Equal(1, device.Game.OpenPacks());
            }

            device.SignIn("Anna");
            Assert.Equal(isOpened ? packs - 1 : packs, GlobalVariables.GameData.Player.RollingOfferPendingPacks!.Count);
            if (packs == 1)
                device.WaitFor(CloudSaveState.Saved);
        }
    }

    /// <summary>A second device on the same cloud, as it was before.</summary>
    CloudDevice Open(string name)
    {
        var folder = cloud.CreateSubdirectory(name).FullName;
        foreach (var file in cloud.GetFiles())
            file.CopyTo(Path.Combine(folder, file.Name));

        var host = new HeadlessHost { CloudFolder = folder };
        host.AddService(store);
        var device = new CloudDevice(new PreparedSave(45, Time, Gold: 300).Serve("RollingOfferSetup", """{ "layout_sequence": [1] }"""), host);
        device.WaitForHome();
        return device;
    }

    static void Buy(CloudDevice device, IAPProductType product)
    {
        if (product == season_pass)
            PlayedSeason.Start(step: 3);

        // The step of that product, which has a card pack.
        GlobalVariables.GameData.Player.RollingOfferCurrentStep = 6;
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        IAPManager.Instance!.Buy(product, IAPLocation.Unknown);
        Purchases.Sheet.Choose(StoreResult.Paid);
        device.Game.Advance(1);
        IAPSuccessUI.Instance?.OnClickCloseButton();
    }
}
