/*
 * Plays with MoveSearch and, after about one action in four, interrupts the running animation with
 * a booster. Play drives the loop; Run does the action, lets Use and Tap try the booster, may end
 * the program, then waits for rest before it compares coins and calls CheckBoard. Failed checks
 * and logged errors all go through Expect, which counts them and prints the seed and action needed
 * to find them again. Table and Coins are read anew each time, because the table can change in
 * between.
 */
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>
/// Plays many levels and uses boosters and the rented slot at random moments: during flights, deals, merges and table changes, and just
/// before the program is closed or killed. Checks the board, the stocks and the booster bar after each action.
/// </summary>
sealed class HastyPlay(int seed, int actions)
{
    const float FrameLength = 1 / 30f;
    const int FullStock = 9;
    const int ActionsPerBooster = 4;
    const int BoostersPerRestart = 12;
    const int MaxActionsWithoutUse = 300;

    /// <summary>Longer than a hammer's swing, a shuffle or a throw.</summary>
    const float RestSeconds = 2;

    readonly Random random = new(seed);
    int faults;
    int uses;
    int step;

    static SlotController? Table => TableManager.CurrentSlots;

    static List<VudoBase> Coins => Table?.GetAllCoinsInTheGame() ?? [];

    /// <summary>Differs whenever a coin is on another place or the rent has started or ended.</summary>
    static List<object?> Board => [Table?.GetRentedSlot()?.RentableState, .. Coins.SelectMany(static coin => new object?[] { coin, coin.vudoIndex, coin.MemberOfSlotPlacePoint })];

    /// <returns>The number of failed checks and logged errors.</returns>
    public int Play()
    {
        // Subscribed before the game is created, so that errors logged while it starts count too.
        Log.Written += line => Expect(line.Level != LogLevel.Error, line.Text);
        using var game = new PlayedGame(seed, FrameLength);
        var search = new MoveSearch(Strategy.Careful, random);
        // Stays null until a booster has worked once, so a long start without any use can't end
        // the run.
        int? lastUseStep = null;
        for (step = 0; step < actions; step++)
        {
            var usesBefore = uses;
            if (search.Next() is { } action)
                Run(game, action);
            else
                game.GiveUp();

            if (uses > usesBefore)
                lastUseStep = step;

            // With the last use at action 100, action 401 is the first to end the run, since 301 >
            // 300.
            if (lastUseStep is { } last && step - last > MaxActionsWithoutUse)
            {
                Expect(false, $"no booster has worked since action {last}");
                break;
            }
        }

        Console.WriteLine($"Actions: {actions}, level: {PlayedGame.Level}, boosters used: {uses}, faults: {faults}");
        return faults;
    }

    void Run(PlayedGame game, PlayerAction action)
    {
        // Taken before the action, as the checks at the end compare against this state.
        var (coins, level, stuckCount) = (Coins.Count, PlayedGame.Level, game.StuckCount);
        game.Do(action);
        // Next gives 0 to 3, so three of four actions simply run to their end and only a 0 goes on
        // to a booster.
        if (random.Next(ActionsPerBooster) > 0)
        {
            game.Settle(PlayedGame.TimeoutSeconds);
            return;
        }

        // Stops at a random moment, up to 2 seconds into a merge or 0.6 into anything else, so
        // that the booster meets things in motion.
        game.Advance(random.NextSingle() * (action.Kind == PlayerActionKind.Merge ? 2 : 0.6f));
        var booster = BoosterInfo.All[random.Next(BoosterInfo.All.Length)];
        Use(game, booster);
        var isKilled = EndProgramSometimes(game);
        // A booster still waiting for its target would take the next action's tap for itself.
        ArmedBoosterController.Armed?.Cancel();
        game.Settle(PlayedGame.TimeoutSeconds);
        game.Advance(RestSeconds);
        game.Settle(PlayedGame.TimeoutSeconds);

        // A move and these three boosters only shift coins, so the number must stay the same. The
        // check is left out after a kill, which may go back to an older save, and after a new
        // level or a stuck board, which may change the coins.
        var keepsCoins = action.Kind == PlayerActionKind.Move && booster.Type is BoosterTypes.FREE_MOVE or BoosterTypes.REVERSE or BoosterTypes.RENT;
        if (keepsCoins && !isKilled && (level, stuckCount) == (PlayedGame.Level, game.StuckCount))
            Expect(Coins.Count == coins, $"{coins} coins became {Coins.Count} with {booster.Name}");

        CheckBoard(game, booster);
    }

    void Use(PlayedGame game, BoosterInfo booster)
    {
        if (!booster.IsUnlocked() || BoosterButtonBase.Of(booster.Type) is not { Object.IsActive: true } button || PlayedGame.IsCovered)
            return;

        // Sets the stock instead of adding to it, so the booster can't run out, however often it
        // is used.
        BoosterController.Of(booster.Type)!.ChangeAmount(FullStock, additive: false);
        Tap(game, booster, button.OnScreen());
        // The tap on the button may be all a booster needs; up to two more serve those that want a
        // target. The slots are read again for each tap, because the one before may have changed
        // them.
        for (var taps = 0; taps < 2 && !PlayedGame.IsCovered; taps++)
        {
            var slots = Table!.SlotSystems.Select(static slot => slot.CurrentActiveSlot).OfType<VudoSlot>()
                .Where(static slot => slot is not SlotRentable { RentableState: RentableSlotState.Buy }).ToList();
            Tap(game, booster, slots[random.Next(slots.Count)].slots[random.Next(SlotPlan.Places / 2)].OnScreen());
        }
    }

    void Tap(PlayedGame game, BoosterInfo booster, Vector2 place)
    {
        var (stock, board) = (booster.GetStock(), Board);
        game.Tap(place);
        // An unchanged stock means that the tap used nothing, for example because it only armed
        // the booster.
        if (booster.GetStock() >= stock)
            return;

        uses++;
        // A use must cost exactly one and show on the board at once: from 9 the stock goes to 8,
        // and a coin's place, its index or the rent differs.
        Expect(booster.GetStock() == stock - 1 && !Board.SequenceEqual(board), $"{booster.Name} was charged for nothing");
    }

    /// <returns>True after a kill, which may lose the last seconds.</returns>
    bool EndProgramSometimes(PlayedGame game)
    {
        // Of 24 rolls, 0 kills and 1 restarts, so the program ends after one booster attempt in
        // twelve.
        var roll = random.Next(2 * BoostersPerRestart);
        if (roll == 0)
            game.Kill();
        else if (roll == 1)
            game.Restart();

        return roll == 0;
    }

    void CheckBoard(PlayedGame game, BoosterInfo booster)
    {
        // The bar unlocks shortly after a level starts.
        game.Advance(1);
        if (Table is not { } table || PlayedGame.IsCovered)
            return;

        Expect(BoosterMenuUI.Instance!.IsClickable, $"the bar stayed locked after {booster.Name}");
        foreach (var (slot, saved) in table.SlotSystems.Zip(GlobalVariables.CurrentLevelData.Slots))
        {
            if (slot.CurrentActiveSlot is not VudoSlot holder)
                continue;

            // Three things must agree: the coins match the saved indexes in order, the first
            // places are filled without a gap (with 3 coins, places 0 to 2), and each coin below
            // the slot belongs to a place that points back to it. Transparent offer coins are
            // exempt from the last.
            var coins = holder.GetAllAttachedCoins();
            var isSound = coins.Select(static coin => coin.vudoIndex).SequenceEqual(saved.PlacedVudoIndexes)
                && holder.slots.Take(coins.Count).All(static place => place.attachedVudo is not null)
                && holder.Object.AllInChildren<VudoBase>().TrueForAll(static coin => coin is VudoOfferTransparent || coin.MemberOfSlotPlacePoint?.attachedVudo == coin);
            Expect(isSound, $"slot {holder.SlotIndex} has a gap, a stray coin or a wrong record after {booster.Name}");
        }
    }

    void Expect(bool condition, string fault)
    {
        if (condition)
            return;

        faults++;
        Console.WriteLine($"Seed {seed}, action {step}: {fault}");
    }
}
