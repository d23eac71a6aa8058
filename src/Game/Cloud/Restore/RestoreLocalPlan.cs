using System.Globalization;
using System.Text;
using Quenmarsh.Core.SaveSystem;
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless.IAP;
using Quenmarsh.Vellacor.Migration;
using Races.RaceEngineModule.Scripts.Core;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Every file and preference that a restore touches, as it is now and as it will be.</summary>
public sealed partial class RestoreLocalPlan
{
    const string UnknownOwner = "local-recovery";

    /// <summary>The notes of the hearts fit only the hearts that they were written with.</summary>
    const string HeartPrefix = "HeartEndless_";

    /// <summary>They would be read in place of what is restored.</summary>
    static readonly string[] olderSources = [DrillOfferStore.LegacyKey, "DDA_LegacySource_v1"];

    readonly string directory;
    readonly RestoreProjection projection;
    readonly RestoreSelection selection;

    /// <summary>Only level, gold and purchases of the progress on this device are replaced.</summary>
    bool isOwnKept;

    RestoreLocalPlan(string directory, RestoreProjection projection, RestoreSelection selection) =>
        (this.directory, this.projection, this.selection) = (directory, projection, selection);

    public RestoreLocalStorage Storage { get; private set; } = null!;

    public RestoreImage Before { get; private set; } = null!;

    public RestoreImage After { get; private set; } = null!;

    /// <summary>Nothing but a scratch folder is written, and that is deleted again.</summary>
    /// <param name="directory">The data folder.</param>
    /// <param name="localOwnerId">Whose progress is replaced; null if nobody knows.</param>
    /// <param name="inventory">The names of all preferences on the device.</param>
    /// <param name="acceptedBinding">The content of the account's binding after the restore; null to leave it alone.</param>
    /// <exception cref="InvalidDataException">The progress can't be written, or something on the device is damaged.</exception>
    public static RestoreLocalPlan Create(
        string directory, RestoreProjection projection, RestoreSelection selection, string? localOwnerId, IReadOnlyCollection<string> inventory, byte[]? acceptedBinding)
    {
        var plan = new RestoreLocalPlan(directory, projection, selection);
        plan.Prepare(localOwnerId ?? UnknownOwner, inventory, acceptedBinding);
        return plan;
    }

    void Prepare(string localOwnerId, IReadOnlyCollection<string> inventory, byte[]? acceptedBinding)
    {
        isOwnKept = selection.Kept is not null && localOwnerId == selection.TargetUid;
        var localEvents = CloudScopeRestore.KeepsLocal(selection, localOwnerId) ? RestoreLocalStorage.EventCatalog(inventory, "local") : null;
        if (localEvents is not null)
        {
            CloudScopeRestore.PreserveRoot(projection);
            CloudScopeRestore.PreparePreferences(projection, localEvents);
        }

        var values = GetPreferences();
        var types = RestoreLocalStorage.PreferenceTypes(inventory.Concat(values.Keys));
        if (localEvents is not null)
        {
            foreach (var name in values.Keys.Where(name => CloudScopeRestore.KeepsPreference(name, localEvents)).ToArray())
                values.Remove(name);
        }

        var files = GetFiles(values, acceptedBinding);
        Storage = new(directory, types.Keys.Select(static name => RestoreLocalStorage.PreferencePrefix + name).Concat(files.Keys));
        Before = Storage.Capture(localOwnerId, $"before-{Guid.NewGuid():N}");
        After = new() { UserId = selection.TargetUid, GenerationId = selection.Selected!.GenerationId, Values = new(Before.Values!) };
        foreach (var (name, kind) in types.Where(type => !Stays(type.Key, values)))
            After.Values![RestoreLocalStorage.PreferencePrefix + name] = RestoreLocalStorage.Encode(kind, values.GetValueOrDefault(name));

        foreach (var (key, content) in files)
            After.Values![key] = content;

        if (localEvents is not null)
            CloudScopeRestore.PreserveImage(Before, After, localEvents);
    }

    /// <summary>The language if the snapshot has none, and what no snapshot holds if the progress is the device's own.</summary>
    /// <param name="values">The new preferences.</param>
    bool Stays(string name, Dictionary<string, object?> values) =>
        (projection.Settings.LanguageCode is null && name is "SelectedLanguage" or "SelectedLanguageCode" or "IsLanguageManuallyChanged")
        || (projection.Target.IsOwnProgress && RestoreLocalStorage.IsDeviceOnly(name))
        || (isOwnKept && !values.ContainsKey(name) && !olderSources.Contains(name) && !name.StartsWith(HeartPrefix, StringComparison.Ordinal));

    /// <summary>The new preferences. All others that a restore knows are deleted.</summary>
    Dictionary<string, object?> GetPreferences()
    {
        var (root, campaign, settings, season) = (projection.Root, projection.Campaign, projection.Settings, projection.Season);
        var hearts = season.Hearts;
        Dictionary<string, object?> values = new()
        {
            [RestoreLocalStorage.FirstRentGrantKey] = 1,
            ["Rkm_Version"] = Flag(root.HasPermanentNoAds),
            ["LastTableIndex"] = campaign.HasActiveBoard ? campaign.LastTableIndex : null,
            [NextTableTransition.SmallestVudoIndexKey] = campaign.HasActiveBoard ? campaign.SmallestVudoIndex : null,
            ["LastOpedenVudoNumber"] = campaign.HasActiveBoard ? campaign.LastOpedenVudoNumber : null,
            ["CurrentMoneyAmount"] = campaign.HasActiveBoard ? campaign.CurrentMoneyAmount : null,
            ["CurrentLevel"] = campaign.CurrentLevel,
            ["MaxReachedVudoNumber"] = campaign.MaxReachedVudoNumber,
            ["TotalPlaySeconds"] = campaign.TotalPlaySeconds,
            ["UserProfile.Unlocks.V1"] = Json.Write(projection.Profile.Unlocks),
            ["isUserNameChanged"] = Flag(projection.Profile.IsUserNameChanged),
            ["isTutorialCompleted"] = Flag(projection.Profile.IsTutorialCompleted),
            ["collection_save_data"] = projection.Collection,
            ["SeasonPass_MainProgress"] = season.SeasonJson,
            ["SeasonPass_PendingCollectionPacks"] = season.LegacyPacksJson,
            ["SelectedLanguageCode"] = settings.LanguageCode,
            ["IsLanguageManuallyChanged"] = settings.LanguageCode is null ? null : settings.LanguageManuallyChanged,
            ["mute_vibration"] = settings.MuteVibration ?? Flag(!root.Settings.Vibration),
            ["ClearGameplayScreen"] = settings.ClearGameplayScreen,
            [CloudEventClock.PreferenceKey] = GetClockBinding(),
            [HeartController.AmountKey] = hearts?.Amount,
            [HeartController.MaxAmountKey] = hearts?.MaxAmount,
            [HeartController.RemainingTimeKey] = hearts?.RefillRemainingSeconds,
            [HeartController.FreeHeartKey] = hearts is null ? null : Flag(hearts.HasFreeHeartGiven),
            [HeartController.EndlessActiveKey] = hearts is null ? null : Flag(hearts.IsEndlessActive),
            [HeartController.LastRecordKey] = hearts?.LastRecordTime,
            [HeartController.EndlessEndKey] = hearts?.EndlessEndTime,
            [NativeHeartDeliverySave.Key] = hearts?.NativeDeliveriesJson,
            [HeartController.UtcStateKey] = hearts?.UtcStateJson,
        };

        var specs = projection.EventSource.Catalog.EventCatalog().Specs;
        foreach (var value in projection.Events.Values)
            AddEvent(values, value, specs[value.Key!].Kind);

        // A reduced snapshot holds it only as a purchase.
        if (values.GetValueOrDefault(AllChallengesUnlockProcessor.UnlockedKey) is null && OwnsAllChallenges(root))
            values[AllChallengesUnlockProcessor.UnlockedKey] = 1;

        return values;
    }

    /// <summary>Null for the device's own clock: the snapshot has no events, or its times mean the same here.</summary>
    string? GetClockBinding()
    {
        var (snapshot, offset) = (projection.EventSource.Selected, projection.Events.SourceUtcOffsetMinutes);
        var captured = new DateTimeOffset(snapshot.CapturedAtUtcTicks, TimeSpan.Zero);
        var hasEvents = EventSnapshotCatalog.Owners.Any(owner => snapshot.Find(owner)!.State == SnapshotSectionState.Present);
        return hasEvents && (int)Time.Zone.GetUtcOffset(captured).TotalMinutes != offset
            ? Json.Write(new ClockBinding { GenerationId = snapshot.GenerationId, SourceUtcOffsetMinutes = offset })
            : null;
    }

    static int Flag(bool value) => value ? 1 : 0;

    static bool OwnsAllChallenges(GameData root) =>
        root.NativePurchases?.Exists(static purchase => purchase is { Applied: true } && purchase.Rewards?.Exists(static reward => reward.Item == ItemName.all_challenges) == true) == true;

    static void AddEvent(Dictionary<string, object?> values, EventStorageValue value, EventValueKind kind)
    {
        const string DateCulturePrefix = "CloudDateCulture_";

        values[value.Key!] = value.State != SnapshotSectionState.Present ? null : kind switch
        {
            EventValueKind.Integer => value.Integer,
            EventValueKind.Number => value.Number,
            EventValueKind.CultureTime => Dates.Write(DateTime.Parse(value.Text!, CultureInfo.GetCultureInfo(value.DateCulture!))),
            EventValueKind.Engine => EncodeRace(value.Text!),
            _ => value.Text,
        };
        if (kind == EventValueKind.CultureTime && values[value.Key!] is string date)
            values[DateCulturePrefix + value.Key] = BackupPreferences.DateCultureProofOf(date);
    }

    /// <summary>The form in which the races store their runs.</summary>
    static string EncodeRace(string text) => Convert.ToBase64String(RacePersistence.Scramble(Encoding.UTF8.GetBytes(text)));

    /// <summary>The event clock's stored binding. The fields are written in this order.</summary>
    sealed class ClockBinding
    {
        public int Version = 1;
        public string? GenerationId;
        public int SourceUtcOffsetMinutes;
    }
}
