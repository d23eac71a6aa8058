/*
 * Exercises the snapshot of the purchase journal that goes into a cloud save. Capture turns
 * purchase records into a section of JSON with a hash, Check reads the section back or refuses it,
 * and Apply writes it into a save together with what a device has to keep. The expected JSON is
 * spelled out in constants that Record's values must match, so a change of format shows up as a
 * difference in text.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.CloudSave.PurchaseDeliverySnapshot;

namespace Game.Tests.Shop;

public sealed class PurchaseSnapshotTests
{
    const string Prefix = "com.quenmarsh.vellacor.";
    const string Delivery = """{"TransactionId":"t1","ProductId":"p","Price":1.5,"PaidUtcTicks":7,"Rewards":[{"Item":6,"Amount":300}]}""";
    const string Payload = $$"""{"Version":1,"OwnerUserId":"u","GenerationId":"g","NoAds":false,"Deliveries":[{{Delivery}}]}""";

    [Fact]
    public void A_capture_is_compact_json_is_remembered_and_refuses_an_interrupted_grant()
    {
        using var game = Stage.Play();
        var root = new GameData { Player = new(), NativePurchases = [Record("t1", "p")] };
        var context = BackupCaptureContext.Prepare(root, "u", "g");
        var section = Capture(root, "u", "g", context);
        Assert.Equal(Payload, section.PayloadJson);
        Assert.Equal(300, Check(section, "u", "g").Deliveries.Single().Rewards.Single().Amount);
        // The context remembers the section it produced, so a second capture with it returns the
        // same object.
        Assert.Same(section, Capture(root, "u", "g", context));
        Assert.Empty(Check(Capture(new GameData(), "u", "g"), "u", "g").Deliveries);

        // The text changes but the section's hash doesn't, so an amount that is plausible in
        // itself is refused.
        section.PayloadJson = Payload.Replace("300", "900");
        Assert.Throws<InvalidDataException>(() => Check(section, "u", "g"));
        // An unapplied record is a grant that was interrupted. No context is passed here, so the
        // records are read again.
        root.NativePurchases[0].Applied = false;
        Assert.Throws<InvalidOperationException>(() => Capture(root, "u", "g"));
    }

    /// <summary>
    /// Each case swaps one piece of the valid payload. The last one repeats the whole delivery,
    /// which puts the same transaction into the list twice.
    /// </summary>
    [Theory]
    [InlineData("\"Version\":1", "\"Version\":2")]
    [InlineData("\"u\"", "\"other\"")]
    [InlineData("\"g\"", "\"other\"")]
    [InlineData("\"NoAds\":false,", "")]
    [InlineData("\"Price\"", "\"Extra\":1,\"Price\"")]
    [InlineData("\"t1\"", "\"\"")]
    [InlineData("1.5", "-1.5")]
    [InlineData("300", "-1")]
    [InlineData("\"Item\":6", "\"Item\":-6")]
    [InlineData(Delivery, "null")]
    [InlineData(Delivery, Delivery + "," + Delivery)]
    public void An_invalid_payload_is_refused(string valid, string invalid) =>
        Assert.Throws<InvalidDataException>(() => Check(SnapshotSection.Present(OwnerId, "g", Payload.Replace(valid, invalid)), "u", "g"));

    [Fact]
    public void A_restore_replaces_the_journal_but_keeps_the_devices_non_consumables()
    {
        using var game = Stage.Play();
        var cloud = new GameData { NativePurchases = [Record("c1", Prefix + "seasonpass"), Record("c2", "retired")] };
        var section = KeepCalendarUnlock(Capture(cloud, "u", "g"), "u", "g");
        // Adding the calendar entry a second time leaves the hash unchanged, so the step can be
        // repeated.
        Assert.Equal(section.PayloadSha256, KeepCalendarUnlock(section, "u", "g").PayloadSha256);
        Assert.Equal(
            [PurchaseDeliveryKind.SeasonPass, PurchaseDeliveryKind.Unknown, PurchaseDeliveryKind.Other],
            Classify(section, "u", "g").Select(static delivery => delivery.Kind));

        var device = new GameData { HasPermanentNoAds = true, NativePurchases = [Record("d1", Prefix + "coinpack1"), Record("d2", Prefix + "noadsv2")] };
        var staged = new GameData();
        // The cloud's journal replaces the device's, so the coin pack d1 goes, while the no-ads
        // purchase d2 is carried over behind the cloud's records.
        Apply(section, "u", "g", staged, device);
        Assert.Equal(["c1", "c2", "calendar-unlock", "d2"], staged.NativePurchases!.Select(static record => record.TransactionId));
        Assert.Equal((3, 3, true), (staged.IAPPlayerDataList.Count, staged.IAPPlayerWithDateTimeDataList.Count, staged.HasPermanentNoAds));
        Assert.False(NativePurchasePersistence.HasInterruptedGrant(staged));

        // The device's own progress: a play-on that was bought is still owed.
        device.NativePurchases[0].PendingPlayOn = true;
        // The payload has no field for a pending play-on, so the flag has to come from the
        // device's record of the same transaction.
        Apply(Capture(device, "u", "g"), "u", "g", device);
        Assert.Equal([true, false], device.NativePurchases!.Select(static record => record.PendingPlayOn));
    }

    /// <summary>
    /// An applied purchase with the values that Delivery spells out; money is written there as item
    /// 6.
    /// </summary>
    static NativePurchaseRecord Record(string transaction, string product) => new()
    {
        TransactionId = transaction,
        ProductId = product,
        Price = 1.5f,
        PaidUtcTicks = 7,
        Applied = true,
        Rewards = [new() { Item = ItemName.money, Amount = 300 }],
    };
}
