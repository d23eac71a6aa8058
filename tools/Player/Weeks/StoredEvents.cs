using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Player;

/// <summary>Checks that all that live events have stored could go into a snapshot.</summary>
static class StoredEvents
{
    static readonly string contentHash = new('0', 64);

    /// <summary>The first value that a snapshot would refuse, or null.</summary>
    public static string? FindFault()
    {
        var key = "the catalogue";
        try
        {
            var names = BackupPreferences.Events(
                BackupPreferences.Inventory(), contentHash, GlobalVariables.RemoteConfigRecord.AncientAdventureSetup.StageCount, []);

            // While a reward is being paid, a snapshot has to wait.
            foreach (var spec in new EventSnapshotCatalog("current", names).Specs.Values.Where(static spec => spec.Schema != EventPayloads.PaymentSchema))
            {
                key = spec.Key;
                EventPayloads.Canonicalize(BackupPreferences.Read(spec), spec, CloudEventClock.CaptureClock, []);
            }

            return null;
        }
        catch (InvalidDataException error)
        {
            return $"a snapshot would refuse {key}: {error.Message}";
        }
    }
}
