using Quenmarsh.Vellacor.Endless;
using Services;

namespace Game.Tests;

/// <summary>Buys through the test store's sheet, as a player does.</summary>
public static class Purchases
{
    public static TestStoreSheet Sheet => Assert.Single(Scenes.All<TestStoreSheet>(hidden: false));

    /// <summary>Starts a purchase and pays. The result popup follows in the next frame.</summary>
    public static void Buy(this PlayedLevel level, IAPProductType product)
    {
        IAPManager.Instance!.Buy(product, IAPLocation.Unknown);
        level.Pay();
    }

    /// <summary>Buys, and checks the outcome of each moment at which the program can be killed. The next start is killed early, too.</summary>
    public static void BuyWhereverKilled(this PlayedLevel level, IAPProductType product, Action check)
    {
        var disk = new InterruptionPoints(level.Host.Folder);
        SaveLoadController.Instance!.Facade = new(files: disk);
        level.Buy(product);

        var folders = disk.Folders.ToList();
        Assert.True(folders.Count > 6);
        foreach (var folder in folders.Prepend(level.Host.Folder))
        {
            level.Host.Folder = folder;
            level.Game.Kill();
            level.Advance(0.2f);
            level.Game.Kill();
            level.Advance(1.5f);
            check();
        }
    }

    /// <summary>Taps "Buy" on the open sheet, once there was time to see it: a quicker tap would be a double click.</summary>
    public static void Pay(this PlayedLevel level)
    {
        level.Advance(0.3f);
        level.Tap(Sheet.BuyButton);
    }

    /// <summary>Taps the visible buy button of a product, once its screen has opened.</summary>
    public static void TapPrice(this PlayedLevel level, IAPProductType product)
    {
        level.Advance(0.7f);
        level.Tap(Assert.Single(Scenes.All<IAPUIItem>(hidden: false), item => item.ProductType == product));
    }
}
