/*
 * Runs the real game without a screen as one device of a player, and calls the game's managers
 * directly to buy, claim, play and sign in. Prepare makes a data folder, Open starts the game on
 * one, and the other instance methods need that first Open. The state they change sits in the
 * running game's static managers and its save, so the static members speak for whichever game runs
 * now. Game time passes only while a method advances frames, which is why waits and cloud calls
 * are loops over frames with a limit. Capture reads back what the player owns, and the claim
 * methods name their steps in a form that StoryLedger can compare.
 */
using Quenmarsh.Collection;
using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>
/// A device whose player does things without tapping through their pages, so that some thousand stories take minutes. One process runs only one
/// device at a time: close it before another one opens.
/// </summary>
/// <param name="hasPacks">See <see cref="Story"/>.</param>
sealed class StoryDevice(string folder, string cloud, bool hasPacks)
{
    /// <summary>
    /// In seconds of game time. Settle counts it down by 0.3 a step, so it gives up after about 200
    /// steps.
    /// </summary>
    const float LongestWaitSeconds = 60;
    /// <summary>
    /// Collect puts its own name in place of NAME, so the name "x" waits with the delivery id
    /// "x:pack:0".
    /// </summary>
    const string WaitingPack =
        """{"entries":[{"raceId":"LoginReward","runId":"day","transactionId":"NAME","itemNames":["pack_blue"],"packDeliveryIds":["NAME:pack:0"]}]}""";

    /// <summary>
    /// Open uses these settings as they are, while Prepare overrides the level, the gold and the
    /// tutorial for its first run.
    /// </summary>
    static readonly PreparedSave setup = new PreparedSave { SkipsTutorial = false }
        .Serve("CloudAccountsEnabled", true).Serve("CloudSaveEnabled", true).Serve("LiveOpsStagedUnlockSetup", """{ "enabled": false }""");

    /// <summary>A sign-in writes them one after the other, unless a folder has the name.</summary>
    static readonly string[] writtenFiles = ["GameData.qmar.cloud-restore", "preferences.json.tmp"];

    /// <summary>
    /// Null until the first Open. Close keeps it, and the next Open restarts the same object.
    /// </summary>
    HeadlessGame? game;
    /// <summary>
    /// The bus that was subscribed to last, so that a check in each frame subscribes only once per
    /// bus.
    /// </summary>
    GameEventManagerCollection? packEvents;

    /// <summary>Raised when a card pack has been opened.</summary>
    public event Action<PackDraw>? PackOpened;

    public DateTime Utc => game!.Host.Utc;

    public static bool IsSignedIn => CloudAccountSettings.HasLinkedAccount;

    /// <summary>The last backup; null if nobody is signed in, or there was none.</summary>
    public static DateTime? BackupUtc => CloudBackupRuntime.LastSavedAtUtc;

    /// <summary>
    /// Level 1 counts as home whatever the game state is. A missing drill offer doesn't hold this
    /// back, only one that is still initializing.
    /// </summary>
    static bool IsHome => !CloudRestoreRuntime.IsBusy && SaveLoadController.IsGameDataReady && (GameStateManager.IsAtHome || PlayedGame.Level == 1)
        && DrillOfferController.Instance is not { IsInitializing: true };

    /// <summary>The delivery ids of all packs that were bought or claimed here, whether they are opened or not.</summary>
    public static IEnumerable<string> GainedPacks =>
    [
        .. (GlobalVariables.GameData.Player.RollingOfferPendingPacks ?? []).Select(static pack => pack.DeliveryId!),
        .. Album.persistedPackDeliveryIds.Where(static pack => pack.StartsWith("rolling:", StringComparison.Ordinal)),
        .. (GlobalVariables.GameData.SeasonPassClaims ?? []).SelectMany(static claim => claim.Packs.Select((_, pack) => claim.PackDeliveryId(pack))),
    ];

    static CollectionSaveData Album => CollectionSaveManager.Instance!.CurrentData;

    static SeasonPassSaveData Season => SeasonPassSaveManager.Instance!.Data;

    /// <summary>
    /// Prepare and Open both come through here, so a folder and the game that later runs on its
    /// copy get the same offer.
    /// </summary>
    static PreparedSave SetupFor(bool hasPacks) => hasPacks ? setup.Serve("RollingOfferSetup", """{ "layout_sequence": [1] }""") : setup;

    /// <summary>Makes a data folder with a player who has reached this level, for copies of it.</summary>
    public static void Prepare(string folder, int level, DateTime utc, bool hasPacks)
    {
        // The gold starts at 0 because StoryLedger knows no starting amount and would report it as
        // gold that is there twice. Leaving the method disposes the game.
        using var first = new HeadlessGame((SetupFor(hasPacks) with { Level = level, Gold = 0, SkipsTutorial = true }).ApplyTo(VellacorGame.Definition), new() { Folder = folder, Utc = utc }) { FrameLength = 0.1f };
        first.AdvanceUntil(static () => IsHome, LongestWaitSeconds);
        first.Advance(1);
    }

    /// <summary>
    /// The first call creates the game, later ones restart it at the new time. Either way it
    /// returns only at home.
    /// </summary>
    public void Open(DateTime utc)
    {
        if (game is null)
        {
            game = new(SetupFor(hasPacks).ApplyTo(VellacorGame.Definition), new() { Folder = folder, CloudFolder = cloud, Utc = utc }) { FrameLength = 0.1f };
            // Once is enough, since the game object outlives its restarts.
            game.FrameEnded += ListenToPacks;
        }
        else
        {
            // The clock is set before the restart, so that the game already starts at the new
            // time.
            game.Host.Utc = utc;
            game.Restart();
        }

        GoHome();
    }

    public void Close()
    {
        game!.Runtime.Quit();
        // What the host still has to do after quitting is finished here, before a caller touches
        // the files of the closed game.
        game.Host.FinishJobs();
    }

    public void Kill()
    {
        game!.Kill();
        // The caller gets a game that has reached home again, not a dead one.
        GoHome();
    }

    public void Advance(float seconds) => game!.Advance(seconds);

    /// <summary>Closes the pages that come by themselves, and opens the card packs behind them, until nothing more happens.</summary>
    /// <returns>Whether all was backed up at some moment. A pack that was opened later waits for the next backup.</returns>
    public bool Settle()
    {
        // Six quiet steps in a row, 1.8 seconds, end the wait. A single busy step starts the count
        // again.
        const int QuietSteps = 6;
        const float StepSeconds = 0.3f;
        var isSaved = false;
        for (var (quiet, left) = (0, LongestWaitSeconds); quiet < QuietSteps && left > 0; left -= StepSeconds)
        {
            var isBusy = false;
            // The pages are looked up in each step, because closing one can bring the next. Those
            // not created are null and drop out.
            foreach (var page in new CanvasPanelBase?[] { TheCreated<RestoreMessagePanel>(), TheCreated<DrillOfferMainPopupController>(), TheCreated<SeasonPassCompleteCanvas>() }.Where(static page => page is { Object.IsActive: true }))
            {
                isBusy = true;
                page!.OnClickCloseButton();
            }

            // A pack takes two clicks, to open and to claim. While neither is possible, the step
            // still counts as busy.
            if (TheCreated<CollectionPackOpeningCanvas>() is { Object.IsActive: true } pack)
            {
                isBusy = true;
                if (pack.CanOpen)
                    pack.OnClickOpenButton();
                else if (pack.CanClaim)
                    pack.OnClickClaimButton();
            }

            game!.Advance(StepSeconds);
            // A running restore, or an offer that blocks the capture, counts as busy even when no
            // page is shown.
            quiet = isBusy || CloudRestoreRuntime.IsBusy || RollingOfferManager.BlocksCloudCapture ? 0 : quiet + 1;
            // Kept once true, because the state can leave Saved again before the pages have
            // settled.
            isSaved |= CloudBackupRuntime.State == CloudSaveState.Saved;
        }

        return isSaved;
    }

    public bool WaitForBackup() => game!.AdvanceUntil(static () => CloudBackupRuntime.State == CloudSaveState.Saved, LongestWaitSeconds);

    public Belongings Capture()
    {
        const int LongestPaymentSeconds = 15;
        // A capture can fail while something is still under way. It is tried again after each
        // second of game time, 16 times in all, and the last error goes to the caller. Errors of
        // other kinds do so at once.
        for (var second = 0; ; second++)
        {
            try
            {
                var snapshot = new CloudBackupCapture(CloudBackupRuntime.Catalog).Capture(new("player", operationEpoch: 0), static _ => true);
                return Belongings.Read(snapshot.Sections!.ToDictionary(static section => section.OwnerId!, static section => section.PayloadJson));
            }
            catch (Exception error) when (second < LongestPaymentSeconds && error is InvalidDataException or InvalidOperationException or IOException)
            {
                game!.Advance(1);
            }
        }
    }

    /// <returns>What came of it.</returns>
    public string SignIn(string name)
    {
        // A refused sign-in comes back as text. Only an unanswered call or a failed task throws.
        var result = Finish(BeginSignIn(name));
        GoHome();
        return $"{result.Status} {result.ErrorCode}";
    }

    /// <summary>Kills the game after the first frame, then starts again and kills it a bit later, until the sign-in is fast enough.</summary>
    public void KillSigningIn(string name)
    {
        const int LaterFrames = 4;
        // The kills come after 1, 5, 9 and so on, counted from the start of the sign-in itself,
        // since BeginSignIn has already spent the frames for signing out and proving the account.
        // Does nothing if somebody is signed in already.
        for (var frames = 1; !IsSignedIn; frames += LaterFrames)
        {
            BeginSignIn(name);
            game!.Frame(frames);
            Kill();
        }
    }

    /// <summary>The disk refuses one file. The player closes the game, and finds room before it has started again.</summary>
    public void SignInOnFullDisk(string name)
    {
        const int RefusedSeconds = 3;
        // Each file gets a sign-in of its own, which BeginSignIn starts by signing out.
        foreach (var file in writtenFiles)
        {
            BeginSignIn(name);
            // A folder with the file's name keeps the file from being written. It is made only
            // now, so that signing out and proving the account aren't disturbed.
            var blocker = Directory.CreateDirectory(Path.Combine(folder, file));
            game!.Advance(RefusedSeconds);
            game.Restart();
            // The restart has begun with the folder in place. It goes before GoHome lets the game
            // run on, and must be empty to be deleted.
            blocker.Delete();
            GoHome();
        }
    }

    /// <summary>The game must be closed.</summary>
    public void DamageNote()
    {
        var file = Path.Combine(folder, "preferences.json");
        // Only the first brace of the note's own JSON becomes a question mark. The note can't be
        // parsed then, but the file around it stays valid. Without a note, nothing changes.
        File.WriteAllText(file, File.ReadAllText(file).Replace($"\"{PaidOnDevice.Key}\": \"{{", $"\"{PaidOnDevice.Key}\": \"?", StringComparison.Ordinal));
    }

    /// <inheritdoc cref="DamageNote"/>
    public void DamageJournals()
    {
        // A lone brace is JSON that never ends, so reading it fails although the file exists.
        foreach (var journal in new DirectoryInfo(folder).GetFiles("backup.json", SearchOption.AllDirectories))
            File.WriteAllText(journal.FullName, "{");
    }

    /// <summary>
    /// Returns while the sign-in is still running. The caller decides whether to finish it, to kill
    /// the game or to get in its way.
    /// </summary>
    Task<AccountActionResult> BeginSignIn(string name)
    {
        SignOut();
        // The name decides the account: its first use creates one, and later uses on any device of
        // the same cloud prove that one.
        var known = Finish(ICloudAccounts.Current.ListAsync()).Accounts.FirstOrDefault(account => account.Name == name);
        var proof = Finish(known is null ? ICloudAccounts.Current.CreateAsync(name, "") : ICloudAccounts.Current.ProveAsync(known.Id, ""));
        // Set before the call below, which then gets the proof's token instead of showing a sheet.
        ISignInSheet.Current = new ProvenAccount(proof.Token);
        var accounts = CloudAccountService.Current!;
        return accounts.RequiresSignIn || CloudAccountSettings.NeedsAttention
            ? accounts.SignInAsync(CloudProviders.Google, explicitConsent: true, CancellationToken.None)
            : accounts.LinkAsync(CloudProviders.Google, explicitConsent: true, CancellationToken.None);
    }

    public void SignOut()
    {
        if (IsSignedIn)
            Finish(CloudAccountService.Current!.SignOutAsync(explicitConsent: true, CancellationToken.None));
    }

    /// <returns>The transaction; null if the store doesn't sell it now.</returns>
    public string? Buy(IAPProductType product)
    {
        // The new transaction is found by comparing the ids before and after, so null also means
        // that the payment left no new record.
        var known = Transactions();
        IAPManager.Instance!.Buy(product, IAPLocation.Unknown);
        if (Scenes.All<TestStoreSheet>(hidden: false).FirstOrDefault() is not { } sheet)
            return null;

        sheet.Choose(StoreResult.Paid);
        // The game needs frames to book the payment and show its success page, which is closed if
        // it has come.
        game!.Advance(1);
        IAPSuccessUI.Instance?.OnClickCloseButton();
        game.Advance(0.5f);
        return Transactions().Except(known).FirstOrDefault();

        static string[] Transactions() => [.. (GlobalVariables.GameData.NativePurchases ?? []).Select(static record => record.TransactionId).OfType<string>()];
    }

    /// <summary>Its rewards must be claimed already.</summary>
    public static void EndSeason()
    {
        // Nothing happens while the season's run is still on.
        if (Season is { CurrentState: not SeasonPassState.Disable, Run: { IsOn: false } })
            SeasonPassCompleteCanvas.TryCloseSeason();
    }

    public static void StartSeason()
    {
        if (!Season.CanStartNewCycle || !SeasonPassOfferController.TryStartNewCycle())
            return;

        // Offered and accepted in one go, so that no page has to be tapped.
        SeasonPassOfferController.MarkOffered();
        SeasonPassOfferController.Accept();
    }

    public string? BuyPass()
    {
        // The pass is sold only in a started season, and only once, so a player who is VIP gets
        // null.
        StartSeason();
        return Season is { IsVip: false, CurrentState: SeasonPassState.Started } ? Buy(IAPProductType.season_pass) : null;
    }

    public string? BuyRush() => DrillOfferController.Instance is { CanPurchaseCurrentTier: true } rush ? Buy(rush.GetCurrentTierProductType()) : null;

    /// <summary>The paid step comes after the free ones, see <see cref="ClaimFreeSteps"/>.</summary>
    public string? BuyGate() => RollingOfferManager.Instance is { CurrentStep: { IsFree: false } gate } offer && offer.IsAvailable() ? Buy(gate.ProductType) : null;

    /// <param name="claimed">Called after each step with its name.</param>
    public void ClaimFreeSteps(Action<string> claimed)
    {
        var offer = RollingOfferManager.Instance!;
        if (hasPacks)
            OpenAlbum();

        // The index is taken before the claim moves it on, so the name tells the claimed step. The
        // first paid step, a refused claim or an offer that isn't available ends the loop.
        while (offer.IsAvailable() && offer.CurrentStep is { IsFree: true } && offer.CurrentClaimIndex is var step && offer.ClaimCurrentStep(step))
            claimed($"rolling offer {GlobalVariables.GameData.Player.RollingOfferLockedPeriodStartUtcTicks} step {step}");
    }

    /// <inheritdoc cref="ClaimFreeSteps"/>
    public void ClaimAll(Action<string> claimed)
    {
        if (Season.CurrentState != SeasonPassState.Disable && SeasonPassController.Instance!.RewardSet is { } rewards)
        {
            // One request for each step, so that a refused one is left out without holding up the
            // rest.
            foreach (var due in SeasonPassClaimRequest.AllDue(Season, rewards))
            {
                if (SeasonPassClaimPersistence.TryClaimSteps(Season.CycleId, [due], out _))
                    claimed($"{(due.IsPaidTrack ? "golden season" : "season")} {Season.EventStartTime} step {due.StepIndex}");
            }
        }

        for (var step = 0; DrillOfferController.Instance is { HasLoadedSaveData: true } rush && step < rush.Track.MilestoneCount; step++)
        {
            // The name takes its cycle from the last record, which relies on the claim having just
            // added it.
            if (rush.TryClaimMilestoneForPopup(step, out _))
                claimed($"gold rush {GlobalVariables.GameData.DrillMilestoneClaims![^1].CycleStartUtcTicks} step {step}");
        }

        ClaimFreeSteps(claimed);
        game!.Advance(0.5f);
    }

    /// <summary>The claims of earlier seasons and gold rushes, named as <see cref="ClaimAll"/> does.</summary>
    public static IEnumerable<(string Step, Stock Gain)> ReadEndedClaims()
    {
        var carts = GlobalVariables.GameData.DrillMilestoneClaims ?? [];
        // The names must equal those of ClaimAll, or the ledger would count a claim twice. A gold
        // rush record holds no step number, so it is the count of smaller milestones in the same
        // cycle: of (10, 0), (20, 0) and (20, 1), the last has two before it and is step 2. That
        // needs claims without gaps.
        return
        [
            .. (GlobalVariables.GameData.SeasonPassClaims ?? []).Where(static claim => claim.Applied && claim.CycleId != Season.CycleId).Select(static claim =>
                ($"{(claim.IsPaidTrack ? "golden season" : "season")} {claim.CycleId.Split('|')[0]} step {claim.StepIndex}", Stock.Of(claim.Rewards.Select(static reward => reward.ToReward())))),
            .. carts.Select(cart => ($"gold rush {cart.CycleStartUtcTicks} step {carts.Count(other => other.CycleStartUtcTicks == cart.CycleStartUtcTicks
                && (other.MilestoneTarget, other.TargetOccurrence).CompareTo((cart.MilestoneTarget, cart.TargetOccurrence)) < 0)}", Stock.Of([new(ItemName.money, cart.RewardAmount)]))),
        ];
    }

    /// <param name="mark">Stays with the board on which this was played.</param>
    public void Play(int mark, int levels, int gold)
    {
        var player = GlobalVariables.GameData.Player;
        if (levels > 0)
        {
            // Comes before the levels, which would otherwise bring nothing in a season that hasn't
            // started.
            StartSeason();
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            for (var level = 0; level < levels; level++)
            {
                player.CheckPointRealStage++;
                EventTypes.LEVEL_UP.Raise(new LevelUpEParams(player.CheckPointRealStage, player.CheckPointRealStage, isRealCheckPoint: true, attemptCount: 1));
            }

            if (Season.CurrentState == SeasonPassState.Started)
                Season.StepIndex = Math.Min(Season.StepIndex + levels, SeasonPassController.Instance!.RewardSet!.Steps.Count);

            SeasonPassSaveManager.Instance!.SaveData();
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        }

        MoneyManager.Instance!.ChangeMoneyAmount(gold);
        // Marks are single bits in a number that the save carries. Marks 1 and 4 make 5, and a
        // test for 2 then finds that round undone.
        player.PlayOnUsedCount |= mark;
        // Saved after both changes, so that the gold and its mark belong to the same save.
        SaveLoadController.Instance!.TrySaveGameData();
        game!.Advance(1);
    }

    public void Collect(string name)
    {
        var album = OpenAlbum();
        // The last character picks one of four sets: B is 66, which gives set 2. The album must be
        // opened first, because that updates the active season.
        List<int> cards = [.. CollectionManager.Instance!.ActiveSeason!.allSets[name[^1] % 4].Cards.Take(3).Select(static card => card.id)];
        album.ownedCardIDs = [.. album.ownedCardIDs.Union(cards)];
        // These cards come from no pack page, so the event is raised by hand. Cards already owned
        // are reported too.
        PackOpened?.Invoke(new(name, Belongings.SeasonOf(album), cards, Stars: 0));
        CollectionSaveManager.Instance!.SaveData();
        GlobalVariables.GameData.UserName = name;
        Preferences.SetText("LoginReward_PendingCollectionPacks", WaitingPack.Replace("NAME", name, StringComparison.Ordinal));
        SaveLoadController.Instance!.SaveRewardData("Story");
    }

    /// <summary>Subscribes again after a restart, which creates a new bus.</summary>
    void ListenToPacks()
    {
        // Runs after each frame, and mostly ends here: there is no bus yet, or it is the known
        // one.
        if (GameEventManagerCollection.Instance is not { } current || current == packEvents)
            return;

        packEvents = current;
        current.Subscribe(CollectionEventTypes.PACK_OPENED, results =>
        {
            var cards = (List<CardDropResult>)results!;
            // Takes the last stored delivery id as that of this pack, so the game must store it
            // before it raises the event.
            PackOpened?.Invoke(new(Album.persistedPackDeliveryIds[^1], Belongings.SeasonOf(Album), cards.ConvertAll(static card => card.CardInfo.id), cards.Sum(static card => card.EarnedStars)));
        });
    }

    /// <summary>Without it, card packs wait.</summary>
    static CollectionSaveData OpenAlbum()
    {
        CollectionManager.Instance!.UpdateSeasonFromCalendar();
        var album = Album;
        (album.IsOfferShown, album.IsTutorialShown) = (true, true);
        CollectionSaveManager.Instance!.SaveData();
        return album;
    }

    void GoHome()
    {
        if (!game!.AdvanceUntil(static () => IsHome, LongestWaitSeconds))
            throw new InvalidOperationException("The home page never comes.");
    }

    /// <summary>
    /// The game has to run for the call to complete, so this advances frames instead of blocking on
    /// the task. An error of the call is thrown as it is.
    /// </summary>
    T Finish<T>(Task<T> call) => game!.AdvanceUntil(() => call.IsCompleted, LongestWaitSeconds) ? call.GetAwaiter().GetResult() : throw new InvalidOperationException("The cloud never answers.");

    sealed class ProvenAccount(string token) : ISignInSheet
    {
        /// <summary>
        /// Replies before it returns, so there is never an open request for Cancel to end.
        /// </summary>
        public void Begin(string requestId, Action<SignInReply> completed) => completed(new(requestId, SignInStatus.Success, token));

        public void Cancel(string requestId) { }
    }
}
