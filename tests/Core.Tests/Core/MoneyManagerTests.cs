using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Core;

public sealed class MoneyManagerTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play(static scene =>
    {
        scene.Add<GameEventManager>();
        scene.Add<MoneyManager>();
    });

    readonly List<string> heard = [];

    public MoneyManagerTests()
    {
        GlobalVariables.GameData = new GameData { Player = new PlayerData() };
        GlobalVariables.CurrentLevelData = new LevelValuesVirtual();
        Purse.SetCurrentMoneyAmount(100);
        Purse.MoneyShown += money => shown = money;
        GameEventManager.Instance!.Subscribe(EventTypes.MONEY_AMOUNT_CHANGED, parameter => heard.Add($"{parameter}"));
    }

    float shown;

    static MoneyManager Purse => MoneyManager.Instance!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Coins_are_there_at_once_and_the_number_counts_after_them()
    {
        Purse.ChangeMoneyAmount(25.2f);
        Assert.Equal(126, Purse.GetCurrentMoneyAmount());
        Assert.Equal(26, GetSetPlayerDataValues.GetEarnedMoneyInCheckpoint());
        game.Advance(0.25f);
        Assert.InRange(shown, 105, 120);
        game.Advance(0.5f);
        Assert.Equal(126, shown);
    }

    [Fact]
    public void Nothing_written_while_the_number_counts_is_lost()
    {
        Purse.ChangeMoneyAmount(25.2f);
        game.Frame(5);
        Purse.SetMoneyAmountWithoutAnimation(50);
        Purse.ChangeMoneyAmount(5);
        Assert.Equal(181, Purse.GetCurrentMoneyAmount());
        game.Advance(1);
        Assert.Equal(181, shown);
    }

    [Fact]
    public void A_purchase_is_completed_before_anyone_hears_of_it()
    {
        Purse.SpendMoney(30, () => heard.Add("bought"));
        Assert.Equal(["bought", "MoneyAmountChangedEventParameters { ChangeAmount = -30, TotalMoneyAmount = 70 }"], heard);
        Assert.Equal(30, GetSetPlayerDataValues.GetSpentMoneyInCheckpoint());

        GlobalVariables.IsIAPRewardVisualPending = true;
        Purse.ChangeMoneyAmount(10);
        Assert.Equal(80, Purse.GetCurrentMoneyAmount());
        Assert.Equal(2, heard.Count);
    }
}
