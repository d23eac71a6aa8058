/*
 * Checks what a snapshot promises: progress comes back equal, sections of different captures don't
 * mix, and a damaged snapshot is either refused with InvalidDataException or restored. Captures
 * come from a live game, and the last test uses the rich player so that more sections have content
 * to damage.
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
    public void Progress_survives_a_capture_and_a_restore(int number)
    {
        using var level = new PlayedLevel(player with { Level = number });
        level.Advance(2);
        var live = GlobalVariables.GameData;
        var staged = Restore(Capture(), Catalog);

        Assert.Equal(
            (live.LevelNumber, live.Player.CheckPointRealStage, live.Player.HammerCount, live.UserName, live.NameStyleIndex),
            (staged.LevelNumber, staged.Player.CheckPointRealStage, staged.Player.HammerCount, staged.UserName, staged.NameStyleIndex));
        Assert.Equal(BoardOf(live), BoardOf(staged));
    }

    [Fact]
    public void Sections_of_two_captures_cannot_be_combined()
    {
        using var level = new PlayedLevel(player);
        var older = Capture();
        // Makes the two captures differ in content and not just in their ids.
        MoneyManager.Instance!.ChangeMoneyAmount(500);
        var snapshot = Capture();
        foreach (var section in older.Sections!.Where(static section => section.State == SnapshotSectionState.Present))
        {
            var mixed = BackupJournal.Copy(snapshot);
            // The older section gets the newer id, so a refusal can't rest on the id alone. Each
            // round mixes one section into a fresh copy.
            section.GenerationId = mixed.GenerationId;
            mixed.Put(section);
            Assert.Throws<InvalidDataException>(() => Restore(mixed, Catalog));
        }
    }

    /// <summary>A changed snapshot is refused with a reason, or gives a save that the game accepts.</summary>
    [Fact]
    public void A_changed_value_never_gives_half_a_restore()
    {
        const int Changes = 180;

        using var level = PlayRichPlayer();
        var snapshot = Capture();
        var catalog = Json.Read<BackupCatalog>(snapshot.SourceCatalogJson!)!;
        // The unchanged snapshot must restore first; otherwise the refusals below would prove
        // nothing.
        Restore(snapshot, catalog);

        // A fixed seed repeats the same changes on each run, so a reported number can be looked
        // into.
        var random = new Random(1);
        var refused = 0;
        for (var i = 0; i < Changes; i++)
        {
            // Goes round the owners, so the changes are spread evenly over them.
            var owner = DamagedSnapshot.Owners[i % DamagedSnapshot.Owners.Count];
            var changed = DamagedSnapshot.Change(snapshot, owner, payload => DamagedSnapshot.ChangeAnything(payload, random));
            refused += Record.Exception(() => Restore(changed, catalog)) switch
            {
                null => 0,
                InvalidDataException => 1,
                var error => throw new InvalidOperationException($"Change {i}, of '{owner}', is refused without a reason.", error),
            };
        }

        // Of 180 changes, 90 to 179 must be refused: damage is mostly noticed, yet at least one
        // harmless change still restores.
        Assert.InRange(refused, Changes / 2, Changes - 1);
    }

    /// <summary>
    /// Serialized, so that two boards compare by content and not by reference.
    /// </summary>
    static string BoardOf(GameData save) => CampaignFields.Serialize(save.Player.GetCurrentLevelValuesVirtual()!);
}
