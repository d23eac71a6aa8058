/*
 * Checks that MoneyManager books a change at once while the displayed amount follows by animation.
 * The constructor gives the static game data fresh objects and a balance of 100, and only then
 * attaches the recorders, so shown and calls hold nothing from the setup.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Core;

public sealed class MoneyManagerTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play(static scene =>
    {
        scene.Add<GameEventManager>();
        scene.Add<MoneyManager>();
    });

    readonly List<string> calls = [];

    public MoneyManagerTests()
    {
        GlobalVariables.GameData = new GameData { Player = new PlayerData() };
        GlobalVariables.CurrentLevelData = new LevelValuesVirtual();
        Money.SetCurrentMoneyAmount(100);
        Money.MoneyShown += money => shown = money;
        GameEventManager.Instance!.Subscribe(EventTypes.MONEY_AMOUNT_CHANGED, parameter => calls.Add($"{parameter}"));
    }

    float shown;

    static MoneyManager Money => MoneyManager.Instance!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_balance_changes_at_once_and_the_display_counts_up()
    {
        Money.ChangeMoneyAmount(25.2f);
        // Fractions are rounded up: 25.2 counts as 26, both in the balance and in the checkpoint's
        // earnings.
        Assert.Equal(126, Money.GetCurrentMoneyAmount());
        Assert.Equal(26, GetSetPlayerDataValues.GetEarnedMoneyInCheckpoint());
        game.Advance(0.25f);
        Assert.InRange(shown, 105, 120);
        game.Advance(0.5f);
        Assert.Equal(126, shown);
    }

    [Fact]
    public void Changes_during_the_count_animation_are_kept()
    {
        Money.ChangeMoneyAmount(25.2f);
        game.Frame(5);
        // Despite its name this adds to the balance: 126 + 50 + 5 = 181. The running count must
        // end at the new total, not at the 126 it started out for.
        Money.SetMoneyAmountWithoutAnimation(50);
        Money.ChangeMoneyAmount(5);
        Assert.Equal(181, Money.GetCurrentMoneyAmount());
        game.Advance(1);
        Assert.Equal(181, shown);
    }

    [Fact]
    public void A_purchase_completes_before_the_change_event_is_raised()
    {
        Money.SpendMoney(30, () => calls.Add("bought"));
        // The event reports the spending as a negative change, with the balance after it.
        Assert.Equal(["bought", "MoneyAmountChangedEventParameters { ChangeAmount = -30, TotalMoneyAmount = 70 }"], calls);
        Assert.Equal(30, GetSetPlayerDataValues.GetSpentMoneyInCheckpoint());

        GlobalVariables.IsIAPRewardVisualPending = true;
        Money.ChangeMoneyAmount(10);
        Assert.Equal(80, Money.GetCurrentMoneyAmount());
        // While the reward visual is pending, the balance still changes but no event is raised, so
        // the list stays at two.
        Assert.Equal(2, calls.Count);
    }
}
