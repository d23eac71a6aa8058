/*
 * Builds the panel's contents once in BuildLook and fills them in Refresh at each showing. Refresh
 * has to run before the reward is given, because giving it sets vudoRewardAmount to 0 and pays out
 * the piggy bank's pending share, both of which are displayed here.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class TableEndRewardPanel
{
    /// <summary>
    /// Passed to the coin flight that starts from the coin tile's icon when the player continues.
    /// </summary>
    const int CoinIcons = 10;

    Picture goal;
    Label sentence;
    RewardTile coins;
    RewardTile piggyBank;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Gameplay_GoalReached"), closes: false);
        popup.Celebrate();
        popup.TakesOverPrize = true;
        goal = Kit.PrizeCoin(popup.Prize, Icon.Crown);
        sentence = Kit.Sentence(popup.Content, size: 40);
        coins = Kit.RewardTile(popup.Content, Icon.Coin, "", width: 300);
        piggyBank = PiggyBankRewardTile.AddTile(popup.Content);
        Kit.Space(popup.Content, 0);
        Kit.Button(popup.Content, Texts.Get("System_Continue"), width: 520, height: 142, textSize: 72).Clicked = OnClickContinueButton;
    }

    void Refresh()
    {
        // The goal of the old table is the newest coin of the new one.
        var reached = GlobalVariables.CurrentLevelData.LastOpenedVudoNumber;
        goal.Art = RingedCoinArt.Prize(reached);
        sentence.Text = Texts.Get("Gameplay_GoalRewardFormat", reached);
        coins.CountUp((int)vudoRewardAmount);
        piggyBank.Object.SetActive(PiggyBankRewardTile.PendingShare > 0);
        PiggyBankRewardTile.ShowShare(piggyBank);
    }
}
