using LiveOpCalendar;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public sealed partial class RestoreLocalStorage
{
    public const string FirstRentGrantKey = "HasFirstRentBoosterGiven";

    const string DateCulturePrefix = "CloudDateCulture_";

    static readonly string[] integers =
    [
        FirstRentGrantKey, "Rkm_Version", "LastTableIndex", "LastOpedenVudoNumber", "CurrentLevel", "MaxReachedVudoNumber", "isUserNameChanged",
        "isTutorialCompleted", "SelectedLanguage", "IsLanguageManuallyChanged", "mute_vibration", "ClearGameplayScreen", "HeartEndless_HeartAmount",
        "HeartEndless_MaxHeartAmount", "HeartEndless_HasFreeHeartGiven", "HeartEndless_IsEndlessHeartActive",
        NextTableTransition.SmallestVudoIndexKey,
        .. Enum.GetNames<LiveOpKey>().Select(static name => WonLevels.CountedPrefix + name),
    ];

    static readonly string[] numbers = ["CurrentMoneyAmount", "TotalPlaySeconds", "HeartEndless_HeartRefilRemainingTime"];

    static readonly string[] texts =
    [
        "SelectedLanguageCode", "UserProfile.Unlocks.V1", "collection_save_data", "SeasonPass_MainProgress", SeasonPassPendingCollectionPackStore.Key,
        "DrillOffer_SaveData_V1", "HeartEndless_LastRecordTimeForHeart", "HeartEndless_LastRecordTimeEndlessHeart", NativeHeartDeliverySave.Key,
        "HeartEndless_UtcStateV1", CloudEventClock.PreferenceKey, "DDA_LegacySource_v1",
    ];

    /// <summary>What no snapshot holds: rewards that wait to be paid, notes about the hearts, and which events have offered themselves. They go with the progress they belong to.</summary>
    static readonly (string Name, EventValueKind Kind)[] deviceOnly =
    [
        (CollectionOwedRewards.PacksKey, EventValueKind.Text),
        (CollectionOwedRewards.ItemsKey, EventValueKind.Text),
        (RecoveryList.PaymentKeyOf(CollectionOwedRewards.ItemsKey), EventValueKind.Text),
        ("HeartEndless_BeforeTrade", EventValueKind.Integer),
        ("HeartEndless_SaveBeforeTrade", EventValueKind.Integer),
        ("HeartEndless_GoldenPassCapApplied", EventValueKind.Integer),
        (HeartController.GoldenPassHeartsKey, EventValueKind.Integer),
        (HeartController.LastRecordUtcKey, EventValueKind.Text),
        (HeartPushNotificationController.HeartNotificationsPPKey, EventValueKind.Text),
        .. Enum.GetNames<LiveOpKey>().Select(static name => (EventIntroductions.ShownPrefix + name, EventValueKind.Text)),
        .. Enum.GetNames<LiveOpKey>().Select(static name => (EventIntroductions.RunPrefix + name, EventValueKind.Text)),
        .. Enum.GetNames<LiveOpKey>().Select(static name => (EventIntroductions.VisitsPrefix + name, EventValueKind.Integer)),
    ];

    /// <summary>It stays as it is when the device's own progress is installed again.</summary>
    public static bool IsDeviceOnly(string name) => IsKeptRuns(name) || Array.Exists(deviceOnly, entry => entry.Name == name);

    /// <summary>Every preference that a restore writes or deletes, with its kind.</summary>
    /// <param name="knownNames">Names on the device. Some events make keys of their own from them.</param>
    public static Dictionary<string, EventValueKind> PreferenceTypes(IEnumerable<string> knownNames)
    {
        string[] names = [.. knownNames.Distinct()];
        var catalog = EventCatalog(names, "restore");
        var types = catalog.Specs.Values.ToDictionary(static spec => spec.Key, static spec => spec.Kind);
        Add(integers, EventValueKind.Integer);
        Add(numbers, EventValueKind.Number);
        Add(texts, EventValueKind.Text);
        Add(catalog.SourceKeys.DailyUsageIds!.Select(static id => $"{DateCulturePrefix}{id}_LastDate"), EventValueKind.Text);
        Add(names.Where(name => IsKeptRuns(name) && !catalog.Specs.ContainsKey(name)), EventValueKind.Text);
        foreach (var (name, kind) in deviceOnly)
            types.Add(name, kind);

        return types;

        void Add(IEnumerable<string> names, EventValueKind kind)
        {
            foreach (var name in names)
                types.Add(name, kind);
        }
    }

    /// <summary>Runs of timed events that the player has left.</summary>
    internal static bool IsKeptRuns(string name) => name.StartsWith(KeptRuns.KeyPrefix, StringComparison.Ordinal);

    /// <summary>The events' preferences on a device, whatever release it has.</summary>
    public static EventSnapshotCatalog EventCatalog(IReadOnlyCollection<string> names, string build) =>
        new(build, BackupPreferences.Events(names, new string('0', 64), ancientStages: 1, ancientTutorialIds: []));
}
