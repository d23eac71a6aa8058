/*
 * Pins the first values of a new save by turning the whole object graph into text and comparing it
 * with one listing. ValuesIn walks the fields by reflection, writes one line for each record and
 * then the lines of the records inside it. Fields that are zero, false or null are left out, so a
 * field that unexpectedly starts with something else shows up as extra text. A new field with a
 * first value other than those must therefore be added to the listing, at the place where
 * reflection returns it.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save;

public class NewPlayerTests
{
    [Fact]
    public void A_new_player_begins_with_these_values_and_nothing_else()
    {
        // The numbers differ from each other so that swapped arguments would show in the listing:
        // 2 and 3 become the two free camera move factors, 4 its speed, 5 and 6 the follow and
        // look speeds of the target camera. Each turns up twice, as the value and as its default.
        var save = new GameData(2, 3, new(1, 2, 3), default, 4, default, default, 5, 6);

        // A new slot reads the same in the three lists that hold one, so its text is written once
        // and inserted below.
        const string slot = """
            slotType SlotInactive, GlassBlockerId empty, GlassBlockerLinkedSlotIndex -1, ColoredSlotCurrentVudoIndex -1, RopeSlotRequiredVudoIndex -1, PlacedVudoIndexes empty, VudoUsageTypes empty, GUIDList empty, VudoShutterStates empty, SlotWoodList empty, BombVudoMoveCounts empty, IcedVudoMoveCounts empty, IcedVudoInitialMoveCounts empty, RentRemainingTimeToClose 60
            """;
        // A path with nothing after the colon is a record that exists but holds only zero, false
        // or null values; a missing record would have no line. The line breaks in this literal are
        // those of the source file, and the actual lines are joined with a bare line feed, so the
        // file has to keep such line endings.
        const string expected = $"""
            Save: ReleaseVersion empty, IAPPlayerDataList empty, IAPPlayerWithDateTimeDataList empty, LevelNumber 1, PiggyBankMoneyAmount 210, UserName empty, AvatarIndex -1, AvatarGender None, FrameIndex -1, BadgeIndex -1, preferedAudios empty
            Save.Settings: Sounds True, Musics True, Vibration True, IsRemoteActive True, CameraMoveMin 10, CameraMoveMax 50, FreeCameraCameraMoveFactor 2, FreeCameraCameraMoveFactorDefault 2, FreeCameraMoveFactor 3, FreeCameraMoveFactorDefault 3, FreeCameraSpeed 4, FreeCameraSpeedDefault 4, TargetCameraFollowSpeed 5, TargetCameraFollowSpeedDefault 5, TargetCameraLookSpeed 6, TargetCameraLookSpeedDefault 6
            Save.Settings.FreeCameraPositionOffset: X 1, Y 2, Z 3
            Save.Settings.FreeCameraPositionOffsetDefault: X 1, Y 2, Z 3
            Save.Settings.FreeCameraAngles:
            Save.Settings.FreeCameraAnglesDefault:
            Save.Settings.TargetCameraPosOffset:
            Save.Settings.TargetCameraPosOffsetDefault:
            Save.Settings.TargetCameraLookOffset:
            Save.Settings.TargetCameraLookOffsetDefault:
            Save.Player: CheckPointStage 1, CheckPointRealStage 1, LeaderboardAnalyticsLastTrackedWeeklyId empty, LeaderboardAnalyticsLastCompletedEventWeeklyId empty, LeaderboardAnalyticsDifficulty 10, LeaderboardAnalyticsLastMultiplier 1, LeaderboardWeeklyRankPopupTrackedWeeklyId empty, LeaderboardWeeklyRankPopupPendingRanks empty, Level 1, LevelInTable 1, TableStartLevel 1, TimerLevel 1, TimerTableLevel 1, TableStartRealCheckPointStage 1, TableStartCheckPointStage 1, RollingOfferEventPeriodIndex -1, RollingOfferLockedPeriodIndex -1, RollingOfferLayoutSequenceAnchorPeriodIndex -1, RollingOfferLockedLayoutType -1, RollingOfferLockedSegmentType -1
            Save.Player.DrillOfferData:
            Save.Player.SlotVirtuals[0]: CurrentTableIndex 1, StartMoneyAmount 170, GlassBlockerCoveredVudoPercentage -1, ColoredSlotRules empty, RopeSlotRules empty, WoodenSlotRules empty, CurrentTableSlotCount 15
            Save.Player.SlotVirtuals[0].SlotInitialDatas[0]: {slot}
            Save.Player.SlotVirtuals[0].SlotInitialDatasForCheckpoint[0]: {slot}
            Save.Player.SlotVirtuals[0].TargetList[0]:
            Save.Player.SlotVirtuals[0].VudoInfos[0]: test_bool True
            Save.Player.SlotVirtuals[0].Slots[0]: {slot}
            Save.GameSettingsData: VudoMovementType Spiral, SpawnDecoratorType TransitionFromPoint, VudoTransitionDuration 0.35
            Save.QualityData: AntiAlising 1, RenderScale 1, FPS 60, IsFirstInstall True, FpsCalculateStartSecond 5, FpsCalculateEndSecond 35
            Save.DDAData: CurrentDifficulty 1, chapterPerfById empty, LastDifficultyEvaluationChapterIndex -1, LastAppliedDDAVersion -1, PendingEvaluationRebaseChapterIndex -1, MicroOverrideDifficulty 1, MicroOverrideCheckpointId -1, MicroOverrideChapterIndex -1
            """;
        Assert.Equal(expected, string.Join("\n", ValuesIn(save, "Save")));
    }

    /// <summary>One line for each record, with all its values that aren't 0, false or missing.</summary>
    static IEnumerable<string> ValuesIn(object record, string path)
    {
        // Non-public fields count too, but reflection doesn't return the private fields of a base
        // class when it is asked about a derived type.
        const BindingFlags saved = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var values = new List<string>();
        var children = new List<string>();
        // The fields of BaseData are bookkeeping about field names, not values of a player, so
        // they stay out of the listing.
        foreach (var field in record.GetType().GetFields(saved).Where(field => field.DeclaringType != typeof(BaseData)))
        {
            switch (field.GetValue(record))
            {
                // A constant matches only a boxed value of its own type, so int, long and float
                // each need their zero here. A zero of another number type, such as double, would
                // be listed.
                case null or 0 or 0L or 0f or false:
                // A boxed enum doesn't match the int constant 0, so it is converted first.
                case Enum choice when Convert.ToInt32(choice) == 0:
                    break;
                // Empty is told apart from null, which is left out. This case has to come before
                // those for maps and lists, where an empty collection would leave no trace at all.
                case "" or ICollection { Count: 0 }:
                    values.Add($"{field.Name} empty");
                    break;
                // Structs and numbers print themselves and aren't walked into. The invariant
                // culture keeps 0.35 from becoming 0,35 on some machines.
                case string or ValueType:
                    values.Add(string.Create(CultureInfo.InvariantCulture, $"{field.Name} {field.GetValue(record)}"));
                    break;
                // The key goes into the path, as in SlotVirtuals[0]. A null entry would throw,
                // since the walk asks each record for its type.
                case IDictionary map:
                    children.AddRange(map.Keys.Cast<object>().SelectMany(key => ValuesIn(map[key]!, $"{path}.{field.Name}[{key}]")));
                    break;
                case IList list:
                    children.AddRange(list.Cast<object>().SelectMany((item, index) => ValuesIn(item, $"{path}.{field.Name}[{index}]")));
                    break;
                // What is left is a nested record. Nothing guards against cycles, so a record that
                // points back to its owner would make the walk endless.
                case var child:
                    children.AddRange(ValuesIn(child, $"{path}.{field.Name}"));
                    break;
            }
        }

        // Trimming takes away the space after the colon when no values follow. The record's own
        // line comes before those of its children, which is the order of the listing.
        return [$"{path}: {string.Join(", ", values)}".TrimEnd(), .. children];
    }
}
