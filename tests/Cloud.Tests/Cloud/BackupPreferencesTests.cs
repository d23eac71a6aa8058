/*
 * Checks how BackupPreferences turns stored preferences into values for a backup, and that it
 * refuses doubtful ones instead of guessing. The first two tests need a PlayedLevel for the
 * preferences they write, while the last passes a plain list of keys. Refuses compares the exact
 * message, so a refusal for another reason fails the test.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

public sealed class BackupPreferencesTests
{
    [Fact]
    public void Reads_each_preference_as_the_kind_it_must_have()
    {
        using var level = new PlayedLevel();
        Preferences.SetInt("number", 5);
        Preferences.SetFloat("score", float.NaN);
        Assert.Equal(5, BackupPreferences.Integer("number", -1));
        // The fallback is for an absent key. A key of the wrong kind is refused, as the integer
        // read as a number shows below.
        Assert.Equal(-1, BackupPreferences.Integer("absent", -1));
        Refuses("Wrong preference type: number", static () => BackupPreferences.Text("number"));
        Refuses("Invalid preference number: score", static () => BackupPreferences.Number("score", 0));
        Refuses("Invalid preference number: number", static () => BackupPreferences.Number("number", 0));
    }

    [Fact]
    public void A_stored_date_needs_a_note_of_its_culture()
    {
        using var level = new PlayedLevel();
        var date = new EventStorageSpec("usage-limits", "Ad_LastDate", "", EventValueKind.CultureTime);
        Preferences.SetText(date.Key, "3/5/2026 2:07:09 PM");
        Refuses("Unknown source date culture: Ad_LastDate", () => BackupPreferences.Read(date));

        // The note belongs to this very text. When the date changes to 3/6 without a new note, the
        // old one no longer counts.
        BackupPreferences.RecordDateCulture(date.Key, "3/5/2026 2:07:09 PM");
        Assert.Equal("en-US", BackupPreferences.Read(date).DateCulture);

        Preferences.SetText(date.Key, "3/6/2026 2:07:09 PM");
        Refuses("Unknown source date culture: Ad_LastDate", () => BackupPreferences.Read(date));
    }

    [Fact]
    public void Finds_the_names_that_the_event_catalogue_needs()
    {
        string[] keys =
        [
            "Ad_UsedCount", "Ad_LastDate", "CloudDateCulture_Ad_LastDate", "RVCap_Spin_UsedCount", "RVCap_New_UsedCount", "DailyReset_LastDate",
            "Calendar_IS_PLAYED_5_3_2026_1", "HatRushEndless_GIFT_CLAIMED_10", "HatRushEndless_GIFT_CLAIMED_9",
        ];
        var names = Names(keys);
        // The keys beginning with RVCap and DailyReset give no daily id, though they have the same
        // endings.
        Assert.Equal(["Ad"], names.DailyUsageIds!);
        Assert.Equal(["5_3_2026_1"], names.CalendarSlots!);
        // In order of number: as text, 10 would come before 9.
        Assert.Equal([9, 10], names.HatGiftLevels!);
        Assert.Contains("Ad_LastDate", new EventSnapshotCatalog("1.0", names).Keys);

        // A count without its date is refused, and so is a level with a leading zero, which would
        // be a second spelling of 7.
        Refuses("Incomplete usage source.", () => Names([.. keys, "Other_UsedCount"]));
        Refuses("Invalid gift preference key.", () => Names([.. keys, "HatRushEndless_GIFT_CLAIMED_07"]));

        static Quenmarsh.Vellacor.Endless.EventCatalogKeys Names(string[] keys) => BackupPreferences.Events(keys, new string('a', 64), 3, []);
    }

    static void Refuses(string error, Func<object?> read) => Assert.Equal(error, Assert.Throws<InvalidDataException>(read).Message);
}
