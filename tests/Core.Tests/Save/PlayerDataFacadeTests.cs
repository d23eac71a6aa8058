/*
 * Checks the static accessors for player data: the ranges they keep, their answers before a save
 * is loaded, and whether they read the stored level or the live board. One test runs on a bare
 * stage without a save; the others use PlayingPlayer, which supplies a save and a level. The
 * accessors take no game as argument but work on global state, so each test creates its own game
 * and disposes of it.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Game.Tests.Save;

public class PlayerDataFacadeTests
{
    [Fact]
    public void Out_of_range_values_are_clamped()
    {
        using var game = new PlayingPlayer();

        Assert.Equal([0, 10, 7], Stored(SetLeaderboardAnalyticsLastWeeklyResultRank, GetLeaderboardAnalyticsLastWeeklyResultRank, -3, 15, 7));
        Assert.Equal([1, 1, 2], Stored(SetLeaderboardAnalyticsDifficulty, GetLeaderboardAnalyticsDifficulty, 0, 1, 2));
        // The mask is limited as a number, not bit by bit: 12 becomes 7, where cutting off the
        // higher bits would give 4.
        Assert.Equal([0, 7, 5], Stored(SetLeaderboardWeeklyRankPopupShownRanksMask, GetLeaderboardWeeklyRankPopupShownRanksMask, -1, 12, 5));
        Assert.Equal([0, 9], Stored(SetLiveOpsStagedUnlockAnchorLevel, GetLiveOpsStagedUnlockAnchorLevel, -1, 9));

        // Written past the setter, which would have turned 0 into 1. The getter has its own rule
        // for a stored zero and answers 10.
        game.Player.LeaderboardAnalyticsDifficulty = 0;
        Assert.Equal(10, GetLeaderboardAnalyticsDifficulty());
    }

    [Fact]
    public void Before_the_save_is_loaded_some_questions_have_neutral_answers()
    {
        using var game = Stage.Play();
        // Without a save the setters must neither throw nor leave anything that the getters below
        // would return.
        SetLeaderboardWeeklyRankPopupPendingRanks("1");
        SetLiveOpsStagedUnlockFeatureMask(3);

        Assert.Equal(("", "", 0, 0), (
            GetLeaderboardWeeklyRankPopupPendingRanks(),
            GetLeaderboardWeeklyRankPopupTrackedWeeklyId(),
            GetLeaderboardWeeklyRankPopupShownRanksMask(),
            GetLiveOpsStagedUnlockFeatureMask()));
        Assert.Equal((0, 0), (GetMoney(), GetVudoBaseLevel(5)));
    }

    [Fact]
    public void Attempts_are_counted_from_one()
    {
        using var game = new PlayingPlayer();
        Assert.Equal(1, GetAttemptId(LevelAttemptTypes.level_up));

        IncreaseAttempt(LevelAttemptTypes.level_up);
        IncreaseAttempt(LevelAttemptTypes.level_up);
        // The preference holds the number of the current attempt, not of those made: two increases
        // lead from 1 to 3.
        Assert.Equal(3, Preferences.GetInt("Level_Attempt_level_up"));

        ResetAttempt(LevelAttemptTypes.level_up);
        Assert.Equal(1, GetAttemptId(LevelAttemptTypes.level_up));
    }

    [Fact]
    public void Coins_and_slots_are_read_from_the_current_level()
    {
        using var game = new PlayingPlayer();
        game.Level.SetCurrentMoneyAmount(12.1f);
        game.Level.VudoInfos = [new(0, true, true), new(1, true, false), new(2, true, false), new(3, false, false)];
        game.Level.Slots = [new() { slotType = SlotType.SlotOpened }, new() { slotType = SlotType.SlotLocked }];

        // Money is rounded up, from 12.1 to 13. The type count is 2 although three entries have
        // true as their second argument. With no board in the scene, the one opened slot comes
        // from the level's list.
        Assert.Equal((13, 2, 4, 1), (GetMoney(), GetVudoTypesCount(), GetVudoBaseLevel(5), GetOpenedSlotCount()));
    }

    [Fact]
    public void Slots_are_read_from_the_board_while_there_is_one()
    {
        using var game = new PlayingPlayer(scene =>
        {
            scene.Add<GameStateManager>();
            var table = scene.Add<TableController>();
            table.slotController.SlotSystems = [Slot(SlotType.SlotOpened), Slot(SlotType.SlotOpened), Slot(SlotType.SlotLocked, 40), Slot(SlotType.SlotLocked, 90)];
            scene.Add<TableManager>().currentActiveTable = table;

            SlotSystem Slot(SlotType type, int price = 0)
            {
                var slot = scene.Add<SlotSystem>(slot => slot.SlotType = type);
                slot.SlotLocked.slotPriceInCheckPointSystem = price;
                return slot;
            }
        });

        // The slots now come from the board. Until the game is in the PLAYING state there is no
        // next price, which is reported as -1; then it is 40, the lower of the two locked prices.
        Assert.Equal((2, -1), (GetOpenedSlotCount(), GetNextSlotPrice()));

        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        Assert.Equal(40, GetNextSlotPrice());
    }

    [Fact]
    public void A_purchase_remembers_where_it_came_from()
    {
        using var game = new PlayingPlayer();
        (game.Player.HasIapOriginState, game.Player.IapOriginIsRv) = (true, true);
        // The remembered origin means nothing while no purchase is counted. After one purchase it
        // decides the answer, and once the origin state is withdrawn the purchase counts as not
        // from Rv.
        Assert.Equal(CampaignIAPState.NoIap, GetCampaignIAPState());

        SetIAP_Count(1);
        Assert.Equal(CampaignIAPState.IapFromRv, GetCampaignIAPState());

        SetHasIapOriginState(false);
        Assert.Equal(CampaignIAPState.IapFromNonRv, GetCampaignIAPState());
    }

    /// <summary>
    /// Reads each value back before setting the next, so the results line up with the inputs.
    /// </summary>
    static int[] Stored(Action<int> set, Func<int> get, params int[] values) => [.. values.Select(value =>
    {
        set(value);
        return get();
    })];
}
