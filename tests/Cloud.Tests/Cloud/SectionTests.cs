/*
 * Plays a level into some state, captures the progress, restores it and composes a second snapshot
 * from what the restore returned. The payload JSON of the sections must come out the same both
 * times. Every test keeps its PlayedLevel open until the end, since Capture takes no argument and
 * sees whatever game is running. Two tests go the other way: they mix or alter sections and expect
 * Restore to refuse with InvalidDataException, in one test always and in the other for at least
 * half of the changes.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Game.Tests.Cloud.CapturedProgress;

namespace Game.Tests.Cloud;

public sealed class SectionTests
{
    static readonly PreparedSave player = new(45, "2026-12-10T12:00", Gold: 100);

    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(200)]
    public void Progress_is_the_same_after_a_restore(int number)
    {
        // The number replaces only the level of the shared player, so date and gold stay equal
        // between the rows.
        using var level = new PlayedLevel(player with { Level = number });
        level.Advance(2);
        AssertSameAfterRestore();
    }

    [Fact]
    public void A_rich_players_progress_is_the_same_after_a_restore()
    {
        using var level = PlayRichPlayer();
        AssertSameAfterRestore();
    }

    /// <summary>
    /// Each row holds the owner id of a section, the save to start from, and the step that sets the
    /// event going. The owner is looked up in the capture later, so it has to match the section's
    /// id exactly.
    /// </summary>
    public static TheoryData<string, PreparedSave, Action<PlayedLevel>> RunningEvents => new()
    {
        { "races", RacePlay.Friday, static level => RacePlay.Space.Play(level, wins: 1) },
        { "hat-rush", HatRushPlay.Monday, static _ => HatRushPlay.StartRace(hats: 2) },
        { "merge-combo", ComboRushPlay.Saturday, static _ => ComboRushPlay.StartCycle(cups: 2) },
        { "lava-quest", ComboRushPlay.Saturday with { OfferedEvents = [LiveOpCalendar.LiveOpKey.LavaQuest] }, static level => level.Tap("START") },
        { "leaderboard", player, static _ => Quenmarsh.Leaderboard.LeaderboardManager.Instance!.Save.SaveManual() },
        { "daily-rewards", player, static _ => GlobalVariables.GameData.SetSpinStarted(true) },
    };

    [Theory, MemberData(nameof(RunningEvents))]
    public void A_running_event_is_the_same_after_a_restore(string owner, PreparedSave save, Action<PlayedLevel> play)
    {
        using var level = new PlayedLevel(save);
        level.Advance(1);
        play(level);
        level.Advance(1);
        // Without this check the comparison below could pass although the event never reached the
        // snapshot.
        Assert.Equal(SnapshotSectionState.Present, Capture().Find(owner)!.State);
        AssertSameAfterRestore();
    }

    [Fact]
    public void Glass_over_places_without_coins_is_the_same_after_a_restore()
    {
        using var level = new PlayedLevel(player, "1 1 1", "2 2 2 2 2");
        var slots = PlayedLevel.Slots.SlotSystems;
        slots[0].SetGlassBlocker("pane", 1, 4, -1, playRemoval: false);
        slots[1].SetGlassBlocker("pane", 0, 4, -1, playRemoval: false);
        PlayedLevel.Slots.FetchSaveableSlotsList();
        level.Advance(2);
        AssertSameAfterRestore();
    }

    [Fact]
    public void Sections_of_two_captures_cannot_be_combined()
    {
        using var level = new PlayedLevel(player);
        var older = Capture();
        // Only the money changes between the two captures, yet each older section tried below must
        // be refused.
        MoneyManager.Instance!.ChangeMoneyAmount(500);
        var snapshot = Capture();

        // Nothing refers to the settings but by their content.
        foreach (var section in older.Sections!.Where(static section => section is { State: SnapshotSectionState.Present, OwnerId: not PortableSettings.OwnerId }))
        {
            // A fresh copy for each round, so that exactly one section in it comes from the older
            // capture.
            var mixed = BackupJournal.Copy(snapshot);
            // The older section takes over the id of the copy. The refusal can't come from a plain
            // difference of ids then.
            section.GenerationId = mixed.GenerationId;
            mixed.Put(section);
            Assert.Throws<InvalidDataException>(() => Restore(mixed));
        }
    }

    /// <summary>A changed snapshot is refused with a reason, or gives a save that the game accepts.</summary>
    [Fact]
    public void A_changed_value_never_gives_half_a_restore()
    {
        const int Changes = 180;

        using var level = PlayRichPlayer();
        var snapshot = Capture();
        // The unchanged snapshot has to restore first, or the refusals counted below would prove
        // nothing about the changes.
        Restore(snapshot);

        var owners = DamagedSnapshot.OwnersOf(snapshot);
        // The fixed seed gives the same changes in each run, so a failure that names its change
        // number can be repeated.
        var random = new Random(1);
        var refused = 0;
        for (var i = 0; i < Changes; i++)
        {
            // Goes round the owners: with 10 of them, changes 0, 10 and 20 would all hit the first
            // one.
            var owner = owners[i % owners.Count];
            var changed = DamagedSnapshot.Change(snapshot, owner, payload => DamagedSnapshot.ChangeAnything(payload, random));
            // Three outcomes: an accepted change counts 0, a refusal with InvalidDataException
            // counts 1, and any other exception fails the test with the change and its owner.
            refused += Record.Exception(() => Restore(changed)) switch
            {
                null => 0,
                InvalidDataException => 1,
                var error => throw new InvalidOperationException($"Change {i}, of '{owner}', is refused without a reason.", error),
            };
        }

        // Of 180 changes, 90 to 179 must be refused. The upper bound demands at least one accepted
        // change, so both outcomes are covered.
        Assert.InRange(refused, Changes / 2, Changes - 1);
    }

    /// <summary>Captures what a restore has made, and compares all sections.</summary>
    static void AssertSameAfterRestore()
    {
        var first = Capture();
        var sources = Restore(first);
        var root = sources.Root!;

        // These tell where a save comes from.
        var campaign = CampaignSnapshot.Read(first);
        (root.ReleaseVersion, root.MigrationSourceFingerprint) = (campaign.SourceReleaseVersion!, campaign.SourceMigrationFingerprint);
        // User and catalog are those of the first capture, so a difference in a payload can only
        // stem from the restored sources.
        var second = BackupComposer.Compose(User, Json.Read<BackupCatalog>(first.SourceCatalogJson!)!, sources);

        // The campaign comes last, as it holds the hashes of the others.
        foreach (var owner in DamagedSnapshot.OwnersOf(first))
            Assert.Equal(first.Find(owner)!.PayloadJson, second.Find(owner)!.PayloadJson);
    }
}
