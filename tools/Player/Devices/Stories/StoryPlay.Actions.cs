/*
 * Maps each story action to a delegate that works on the device in use, so that device must be
 * open before the delegate runs. Buy, Claim and Play compare the stock before and after a step and
 * write the difference to the ledger. Waits and damaged files go through Reopen, which closes the
 * game, makes the change and opens it again. Where a precondition isn't met, the handlers return
 * without a fault.
 */
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>What a player does in each step. Nothing happens if it isn't possible now.</summary>
partial class StoryPlay
{
    const int WonLevels = 3;
    const int WonGold = 60;
    const int PlayOnPrice = 250;
    const int BoughtHammers = 3;

    Action MethodOf(StoryAction action) => action switch
    {
        StoryAction.BuysGold => () => Buy(() => Device.Buy(IAPProductType.coinpack_scaled3)),
        StoryAction.BuysBundle => () => Buy(() => Device.Buy(IAPProductType.retention_offer_salmons)),
        StoryAction.BuysPass => () => Buy(Device.BuyPass),
        StoryAction.BuysRush => () => Buy(Device.BuyRush),
        StoryAction.BuysGate => BuyGate,
        StoryAction.Wins => () => Play(WonLevels, WonGold),
        StoryAction.Claims => () => Claim(Device.ClaimAll),
        StoryAction.BuysHammers => BuyHammers,
        StoryAction.UsesHammer => UseHammer,
        StoryAction.PaysPlayOn => PayPlayOn,
        StoryAction.Collects => () => Device.Collect($"Bea {marks}{current}"),
        StoryAction.SignsIn => () => SignIn(),
        StoryAction.SignsOut => Device.SignOut,
        StoryAction.LendsDevice => LendDevice,
        StoryAction.IsKilled => Device.Kill,
        StoryAction.IsKilledSigningIn => () => SignIn(Device.KillSigningIn),
        StoryAction.HasFullDisk => () => SignIn(SignInOnFullDisk),
        StoryAction.HasDamagedNote => DamageNote,
        StoryAction.HasDamagedJournal => () => Reopen(TimeSpan.Zero, Device.DamageJournals),
        StoryAction.LosesAnswers => static () => CloudFaults.Current.Behavior = CloudBehavior.LosesAnswers,
        StoryAction.SetsCloudBack => SetCloudBack,
        StoryAction.Waits => () => Reopen(TimeSpan.FromHours(5)),
        StoryAction.WaitsMonth => WaitMonth,
        _ => throw new ArgumentOutOfRangeException(nameof(action)),
    };

    void BuyGate()
    {
        Claim(Device.ClaimFreeSteps);
        Buy(Device.BuyGate);
    }

    void BuyHammers()
    {
        var hammers = HammerBoosterController.Instance!;
        // A cost of null compares as false, so nothing is bought then.
        if (hammers.CostOf(BoughtHammers) <= Stock.Current[Stock.Gold])
            hammers.ObtainBooster(BoughtHammers, BoosterPurchasedSubTypes.BUYWITHMONEY);

        Device.Advance(1);
    }

    void UseHammer()
    {
        if (Stock.Current[Stock.Hammers] == 0)
            return;

        GlobalVariables.GameData.Player.HammerCount--;
        // The used hammer is entered by hand, before Play takes its own snapshot. As marks isn't
        // raised here, Play uses the same bit: with marks at 3, both entries carry 8.
        Ledger.Play(1 << marks, new(0, 0, 0, 0, 0, 0, -1, 0));
        Play(levels: 0, gold: 0);
    }

    void PayPlayOn()
    {
        if (Stock.Current[Stock.Gold] >= PlayOnPrice)
            Play(levels: 0, -PlayOnPrice);
    }

    void LendDevice()
    {
        // A guest's device can't be lent, nor one that already belongs to the other player.
        if (ledgers[current] != account)
            return;

        SignOut();
        Device.Settle();
        // Captured after the account has left and before the other one arrives. SignIn compares
        // with this when the account comes back.
        archives[current] = Device.Capture();
        Device.SignIn(OtherAccount);
        Device.SignOut();
        ledgers[current] = other;
    }

    void SignInOnFullDisk(string account)
    {
        // While this is set, OnLogged traces errors instead of making them faults.
        hasBadDisk = true;
        Device.SignInOnFullDisk(account);
        hasBadDisk = false;
    }

    void DamageNote()
    {
        hasBadDisk = true;
        Reopen(TimeSpan.Zero, Device.DamageNote);
        hasBadDisk = false;
    }

    void SetCloudBack()
    {
        if (copies.Count < 2)
            return;

        // The newest copy goes, and the one before it becomes the cloud's state: of three copies,
        // the second is restored.
        copies.RemoveAt(copies.Count - 1);
        cloud.SetBack(copies[^1]);
        Reopen(TimeSpan.Zero);
    }

    void WaitMonth()
    {
        Reopen(TimeSpan.FromDays(28));
        // What is due must be claimed before the season ends below.
        Claim(Device.ClaimAll);
        StoryDevice.EndSeason();
    }
}
