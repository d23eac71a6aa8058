/*
 * Checks one stored value of a live event against its spec and brings its text into a canonical
 * form. Canonicalize tests the state and the scalars, then follows the spec's kind to the rules
 * for numbers, integers or text. A record is decoded if needed, read by the reader of its schema,
 * checked by Validate and written back into the same value object. Dates that are collected on the
 * way go into the caller's list. After an exception the value and the list may be partly changed,
 * so neither should be used.
 */
using System.Collections.Frozen;
using System.Globalization;
using System.Text;
using LavaQuest;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.MergeCombo;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using CarRace = Races.LegacyRace.Runtime;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Checks the values that live events store. What breaks a rule throws an <see cref="InvalidDataException"/>.</summary>
public static partial class EventPayloads
{
    /// <summary>A note that exists only while a reward is being paid.</summary>
    public const string PaymentSchema = "payment";

    /// <summary>A record that only its feature checks, as it reads it. So it may be damaged here. It must hold no reward.</summary>
    public const string StateSchema = "state";

    /// <summary>
    /// The one schema with a reader whose record may be left out.
    /// </summary>
    const string OptionalSchema = "merge";
    const int MaxPlainTextLength = 16_384;

    /// <summary>
    /// Maps a schema name to the reader for its record type. Read throws on a name that isn't here;
    /// the payment and state schemas have no entry because CanonicalizeRecord deals with them
    /// before it calls Read.
    /// </summary>
    static readonly FrozenDictionary<string, Func<string?, object>> readers = new Dictionary<string, Func<string?, object>>
    {
        ["login"] = EventSnapshotJson.Read<LoginRewardState>,
        ["login-pending"] = EventSnapshotJson.Read<LoginPendingSnapshot>,
        ["calendar"] = EventSnapshotJson.Read<CalendarClaim>,
        ["mission"] = EventSnapshotJson.Read<MissionStorageData>,
        ["opponents"] = EventSnapshotJson.Read<RacerOpponentSaveData>,
        ["legacy-opponents"] = EventSnapshotJson.Read<CarRace.RacerOpponentSaveData>,
        ["race-tx"] = EventSnapshotJson.Read<RewardTransaction>,
        ["race-packs"] = EventSnapshotJson.Read<PendingCollectionPackStoreData>,
        ["race-settlement"] = EventSnapshotJson.Read<LeagueSettlementRecord>,
        ["engine"] = EventSnapshotJson.Read<RaceSaveData>,
        ["hat"] = EventSnapshotJson.Read<HatRushGamerDataListWrapper>,
        [OptionalSchema] = EventSnapshotJson.Read<MergeComboRacerDatas>,
        ["lava"] = EventSnapshotJson.Read<LavaQuestSave>,
        ["ancient"] = EventSnapshotJson.Read<AncientAdventureSaveData>,
        ["popup"] = EventSnapshotJson.Read<GiveRewardPopupRewardsSerializable>,
    }.ToFrozenDictionary();

    /// <summary>
    /// Matched whole and by exact case, and limited to 0 or 1. Keys with a varying start are
    /// covered by flagEndings, those with a varying end by flagBeginnings.
    /// </summary>
    static readonly FrozenSet<string> flagKeys = FrozenSet.ToFrozenSet(
    [
        "DAILYBONUS_TIMERACTIVE", "Calendar_Offered", "Calendar_UndoFirstValue", "Calendar_Unlocked_All_Levels", "MissionTutorialCompleted",
        "Race_Active", "RaceButtonShow", "RaceInfoButtonTutorialShowed", "new_race_reward_can_be_claimable", "WinStreak_ViewShown",
        "HatRushIntroShowed", "MergeComboIntroShowed", "NewbieBundleFirstOffered", "NewbieBundleCooldownInitialized", "HotDeal1FirstShown",
        "HasDailyFreeSpin",
    ]);

    static readonly string[] flagEndings =
    [
        "_FIRST_ENTER", "_IS_FINISHED_WAITING", "_SESSION_ACTIVE", "_Offered", "_RewardCanBeClaimable", "_InfoButtonTutorialShowed",
        "_HasPromotedInCycle", "_HasParticipatedInCycle", "_MergeComboOffered", "_MergeComboRewardOffered", "_MergeComboCompleteClaimed",
        "_MergeComboBarClickTutorialCompleted",
    ];

    static readonly string[] flagBeginnings = ["Calendar_IS_PLAYED_", "Calendar_IS_COMPLETED_", "HotDeal1Shown_"];

    /// <summary>Checks a value, rewrites its record in the strict form, and adds its dates to the list.</summary>
    public static void Canonicalize(EventStorageValue value, EventStorageSpec spec, DateTimeOffset sourceClock, List<EventDateAnchor> dates)
    {
        if (value.State == SnapshotSectionState.Missing)
        {
            // An absent preference must carry no leftovers. It adds no date, and its schema isn't
            // looked at, so an absent payment note passes.
            Require(value is { Integer: 0, Number: 0, Text: null, DateCulture: null }, "Missing event store has content.");
            return;
        }

        Require(value.State == SnapshotSectionState.Present, "Unread event storage.");
        Require(value.DateCulture is null || spec.Kind == EventValueKind.CultureTime, "Unexpected event date culture.");
        // Applies to each kind, before the checks for mixed types. IsFinite refuses NaN and
        // infinity. An integer of -1 passes here, but a float of -1 only as an unset race score.
        Require(float.IsFinite(value.Number) && value.Integer >= -1 && (value.Number >= 0 || IsUnsetScore(value, spec)), "Invalid event scalar.");
        switch (spec.Kind)
        {
            case EventValueKind.Number:
                Require(value is { Integer: 0, Text: null }, "Event float has mixed types.");
                break;
            case EventValueKind.Integer:
                Require(value is { Number: 0, Text: null }, "Event int has mixed types.");
                // The spec can mark a key as a flag by itself; such a key needs no entry in the
                // flag lists.
                Require(!spec.Boolean || value.Integer is 0 or 1, "Invalid configured event flag.");
                ValidateInteger(spec.Key, value.Integer);
                break;
            default:
                // The length pattern also refuses a null text, so the methods that follow can use
                // the text without a null check.
                Require(value is { Integer: 0, Number: 0, Text.Length: <= StrictJson.MaxLength }, "Event string has mixed types.");
                CanonicalizeText(value, spec, sourceClock, dates);
                break;
        }
    }

    /// <summary>Checks the keys that hold a flag or a small enumeration.</summary>
    public static void ValidateInteger(string key, int value)
    {
        // Exact names are tried first and the flag patterns after them. A key that matches neither
        // gets no upper limit.
        var highest = key switch
        {
            "MergeCombo_MergeComboState" => 3u,
            "HatRushLeague" => 4u,
            "HatRushDayOfWeekIndex" => 1u,
            _ when IsFlag(key) => 1u,
            _ => uint.MaxValue,
        };
        // The cast turns a negative into a huge number: -1 becomes 4,294,967,295, which is above
        // the limits 1, 3 and 4. For a key without a limit it equals uint.MaxValue and passes, so
        // the lower bound of -1 comes from Canonicalize.
        Require((uint)value <= highest, "Invalid event flag or enum.");
    }

    /// <summary>The record in a value's text.</summary>
    /// <param name="schema">The name that the catalog has for it.</param>
    public static object Read(EventStorageValue value, string schema) => readers[schema](value.Text);

    /// <summary>Refuses a list that is missing, or has a missing or a repeated entry.</summary>
    public static void Unique<T>(IEnumerable<T>? entries)
    {
        HashSet<T> seen = [];
        // Add returns false for an entry that was seen before, and All stops there. An empty list
        // passes; a null list gives null, which isn't true, and fails.
        Require(entries?.All(entry => entry is not null && seen.Add(entry)) == true, "Missing or duplicate event identities.");
    }

    static void CanonicalizeText(EventStorageValue value, EventStorageSpec spec, DateTimeOffset sourceClock, List<EventDateAnchor> dates)
    {
        switch (spec.Kind)
        {
            case EventValueKind.Json or EventValueKind.Engine:
                CanonicalizeRecord(value, spec, sourceClock, dates);
                break;
            case EventValueKind.Text:
                Require(value.Text!.Length <= MaxPlainTextLength && !value.Text.Any(char.IsControl), "Invalid event text.");
                if (spec.Key == "LoginDays")
                {
                    // The days are only run through the parser; the anchors it returns aren't
                    // added to the list. Empty parts between commas are skipped.
                    foreach (var day in value.Text.Split(',', StringSplitOptions.RemoveEmptyEntries))
                        EventSnapshotDates.Parse(spec.Key, "", day, EventValueKind.Day, sourceClock);
                }

                break;
            default:
                dates.Add(EventSnapshotDates.Parse(spec.Key, "", value.Text, spec.Kind, sourceClock, value.DateCulture));
                break;
        }
    }

    static void CanonicalizeRecord(EventStorageValue value, EventStorageSpec spec, DateTimeOffset sourceClock, List<EventDateAnchor> dates)
    {
        // The reward is in the save or still in the list; only the end of the payment tells which.
        Require(spec.Schema != PaymentSchema, "An event reward is still being paid.");
        // Has to come before Read, because the state schema has no reader and the lookup would
        // throw.
        if (spec.Schema == StateSchema || (spec.Schema == OptionalSchema && value.Text == ""))
            return;

        // A run is stored as plain JSON, which starts with a brace, or as Base64, whose alphabet
        // has no brace, so the first character decides. The decoded text replaces the stored one,
        // and the canonical form is plain JSON.
        if (spec.Kind == EventValueKind.Engine && !value.Text!.TrimStart().StartsWith('{'))
            value.Text = DecodeRace(value.Text);

        // Taken after decoding, so that SerializePayload gets the JSON and not the Base64 text.
        var source = value.Text!;
        var record = Read(value, spec.Schema);
        // Must run before the record is serialized, since ValidateRace rewrites JSON nested in the
        // record and the new text has to include that.
        Validate(record, spec, sourceClock, dates);
        value.Text = EventSnapshotJson.SerializePayload(record, source);
    }

    static string DecodeRace(string text)
    {
        try
        {
            // Base64 gives the bytes, Scramble turns them into UTF-8, and the strict decoder reads
            // that. It throws on bad bytes instead of putting in replacement characters, which
            // could pass unnoticed inside a name.
            return new UTF8Encoding(false, throwOnInvalidBytes: true).GetString(RacePersistence.Scramble(Convert.FromBase64String(text)));
        }
        catch (Exception error) when (error is FormatException or DecoderFallbackException)
        {
            // Turns both decoding errors into the exception type that the other rules throw, and
            // keeps the cause inside it.
            throw new InvalidDataException("Invalid encoded race storage.", error);
        }
    }

    /// <summary>
    /// One match is enough. The gift marker may stand anywhere in the key, so x_GIFT_CLAIMED_3 is a
    /// flag.
    /// </summary>
    static bool IsFlag(string key) =>
        flagKeys.Contains(key)
        || key.Contains("_GIFT_CLAIMED_", StringComparison.Ordinal)
        || Array.Exists(flagEndings, ending => key.EndsWith(ending, StringComparison.Ordinal))
        || Array.Exists(flagBeginnings, beginning => key.StartsWith(beginning, StringComparison.Ordinal));

    /// <summary>A race's score of -1 is one that was never set.</summary>
    static bool IsUnsetScore(EventStorageValue value, EventStorageSpec spec) =>
        value.Number == -1 && value.Key == spec.Key && spec is { Owner: "races", Kind: EventValueKind.Number }
        && (spec.Key.EndsWith("_race_StartScore", StringComparison.Ordinal) || spec.Key.EndsWith("_race_TargetScore", StringComparison.Ordinal));

    /// <summary>
    /// The attribute tells the compiler that the condition holds once the call returns, so a
    /// pattern that is checked here also counts as a null check for the lines after it.
    /// </summary>
    static void Require([DoesNotReturnIf(false)] bool isValid, string error)
    {
        if (!isValid)
            throw new InvalidDataException(error);
    }
}
