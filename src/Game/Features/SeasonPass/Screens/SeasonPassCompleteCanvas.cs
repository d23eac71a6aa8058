using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The end of a season: one tap pays everything that wasn't claimed, and leads on to the bonus bank or closes the season.</summary>
public sealed class SeasonPassCompleteCanvas : SeasonPassPage
{
    const int TilesPerRow = 4;
    const int MaxTiles = 12;
    const float TileWidth = 230;
    const float TileHeight = 204;
    const float TileGap = 13;

    /// <summary>A few rewards are shown larger, so that they fill the board.</summary>
    const float LargestTileScale = 1.6f;

    SceneObject board = null!;
    SceneObject? tiles;
    Label sentence = null!;

    /// <summary>Fills the board if no reward is left.</summary>
    Picture done = null!;

    /// <summary>Takes its place if the bonus bank opens next.</summary>
    Picture vault = null!;

    CandyButton continueButton = null!;
    string? claimCycleId;
    bool isContinuing;

    public static SeasonPassCompleteCanvas? Instance => The<SeasonPassCompleteCanvas>();

    static SeasonPassSaveManager Saves => SeasonPassSaveManager.Instance!;

    static SeasonPassRewardSet? Rewards => SeasonPassController.Instance?.RewardSet;

    /// <summary>Steps wait to be claimed, such as those of a golden pass that was delivered after the last claim.</summary>
    static bool IsOwed => Rewards is { } rewards && SeasonPassClaimRequest.AllDue(Saves.Data, rewards).Count > 0;

    public void OnContinueClicked()
    {
        if (isContinuing)
            return;

        isContinuing = true;
        if (!TryClaimAll(out var paid))
        {
            isContinuing = false;
            RefusedClaim.Show(this, continueButton, OnClickCloseButton);
            return;
        }

        if (paid.Count == 0)
            GoOn();
        else
            GiveRewardPopup.FlyGranted(paid, GoOn);

        OnClickCloseButton();
    }

    /// <summary>
    /// Closes a season whose bank pays nothing. A golden pass that was delivered after the last claim is paid first.
    /// </summary>
    /// <returns>False if something is owed or can't be saved; the end page comes again.</returns>
    public static bool TryCloseSeason()
    {
        if (IsOwed)
            return false;

        Saves.KeepSeason();
        if (!Saves.TryChange(static season => (season.CurrentState, season.IsVip, season.BonusBankMoney, season.PendingKeys) = (SeasonPassState.Disable, false, 0, 0)))
        {
            CustomLogger.Log("[SeasonPass] Completion state awaits retry: it can't be saved", CustomLogger.Color.Yellow);
            return false;
        }

        SeasonPassGoldenPassRuntimeBenefits.RevokeProfileCosmeticsAndSyncHearts();
        SeasonPassEventTypes.StateChanged.Raise(SeasonPassState.Disable);
        return true;
    }

    protected override void BuildLook()
    {
        AddTreasury(TreasuryView.End);
        AddDragon(Object, Middle, 430, 1.12f, DragonPose.Cheers);
        Kit.Picture(Object, new ChestArt(300, ChestTier.Royal, Open: true)).CentredAt(Middle, 770);
        foreach (var x in (int[])[244, 836])
            Kit.Picture(Object, new CoinPileArt(190, 3)).CentredAt(x, 800);

        AddSparks((196, 330, 28), (900, 320, 32), (320, 600, 20), (770, 600, 24), (110, 760, 22), (980, 780, 20));
        AddLettering(static () => Texts.Get("SeasonPass_Over"), size: 126);
        board = Kit.Picture(Object, new GoldFrameArt(1032, 806, TreasuryColors.Enamel, TreasuryColors.DeepEnamel) { Radius = 60 }).At(24, 884);
        sentence = Kit.Sentence(board, size: 46, color: SKColors.White).At(516, 64, 940);
        sentence.Wraps = false;
        done = Kit.Picture(board, new DoneArt(320)).CentredAt(516, 440);
        vault = Kit.Picture(board, new VaultArt(400)).CentredAt(516, 440);
        continueButton = Kit.Button(Object, Texts.Get("Race_Claim"), width: 600, height: 152, textSize: 84).At(240, 1728);
        continueButton.Clicked = OnContinueClicked;
    }

    protected override void WhenActive()
    {
        // A golden pass that was paid as the season ended may arrive now.
        this.Listen(SeasonPassEventTypes.RewardClaimed, Refresh);
        base.WhenActive();
    }

    protected override void OnOpened()
    {
        (claimCycleId, isContinuing) = (SeasonPassClaimPersistence.CurrentCycleId, false);
        Refresh();
        base.OnOpened();
    }

    void Refresh()
    {
        if (isContinuing)
            return;

        if (Rewards is { } rewards && Saves.Data.WithPendingKeys(rewards) is var season)
            ShowOwed(SumOf(SeasonPassClaimRequest.AllDue(season, rewards)), hasBank: season is { IsVip: true, BonusBankMoney: > 0 });
        else
            ShowOwed([], hasBank: false);
    }

    /// <summary>One entry for each item, in the order of the track.</summary>
    static List<ItemReward> SumOf(IEnumerable<SeasonPassClaimRequest> requests) =>
        [.. requests.SelectMany(static request => request.Rewards).GroupBy(static reward => reward.Item)
            .Select(static group => new ItemReward(group.Key, group.Sum(static reward => reward.Amount)))
            .Where(static reward => reward.Amount > 0)];

    /// <summary>After the rewards have landed: the bank, if there is one to open, else the season closes.</summary>
    static void GoOn()
    {
        // Opening the bank closes the season as well, so everything else comes first.
        if (IsOwed)
            SeasonPassUiController.ShowNow(Instance!);
        else if (SeasonPassRewardController.IsBonusBankPending)
            SeasonPassUiController.ShowNow(SeasonPassBonusBankRewardCanvas.Instance!);
        else
            TryCloseSeason();
    }

    bool TryClaimAll(out List<ItemReward> paid)
    {
        paid = [];
        if (claimCycleId is null || claimCycleId != SeasonPassClaimPersistence.CurrentCycleId || !RewardClaimGuard.CanDeliver)
            return false;

        // Without confirmed rewards nothing can be paid, and the season only has to end.
        if (Rewards is not { } rewards)
            return true;

        if (Saves.Data.PendingKeys > 0 && !Saves.TryChange(season => season.Apply(SeasonPassProgress.Of(season).After(rewards, season.PendingKeys))))
        {
            CustomLogger.Log("[SeasonPass] Pending keys await retry: they can't be saved", CustomLogger.Color.Yellow);
            return false;
        }

        var controller = SeasonPassRewardController.Instance!;
        if (!controller.TryClaimSteps(claimCycleId, SeasonPassClaimRequest.AllDue(Saves.Data, rewards), out var claims))
            return false;

        controller.PresentClaims(claims, opensPacksNow: false);
        paid = SumOf(claims.Select(static claim => new SeasonPassClaimRequest(claim.StepIndex, claim.IsPaidTrack, [.. claim.Rewards.Select(static reward => reward.ToReward())])));
        return true;
    }

    void ShowOwed(List<ItemReward> all, bool hasBank)
    {
        var owed = all.FindAll(static reward => reward.IsVisible);
        tiles?.Destroy();
        tiles = board.AddChild("Rewards");
        sentence.Text = Texts.Get(owed.Count > 0 ? "SeasonPass_Ended" : hasBank ? "SeasonPass_BonusBank" : "SeasonPass_EndedNothingLeft");
        done.Object.SetActive(owed.Count == 0 && !hasBank);
        vault.Object.SetActive(owed.Count == 0 && hasBank);
        continueButton.Text = Texts.Get(owed.Count > 0 ? "Race_Claim" : "System_Continue");
        foreach (var (index, reward) in owed.Take(MaxTiles).Index())
            AddTile(tiles, reward, index);

        var columns = Math.Clamp(owed.Count, 1, TilesPerRow);
        var rows = (Math.Clamp(owed.Count, 1, MaxTiles) + TilesPerRow - 1) / TilesPerRow;
        var size = new Vector2(columns * (TileWidth + TileGap) - TileGap, rows * (TileHeight + TileGap) - TileGap);
        tiles.Transform.Size = size;
        tiles.CentredAt(516, 440).Transform.Scale = new Vector3(Math.Clamp(960 / size.X, 1, LargestTileScale));
    }

    static void AddTile(SceneObject tiles, ItemReward reward, int index)
    {
        var tile = Kit.Picture(tiles, new TileArt(TileWidth, TileHeight, TileArt.Gold))
            .At((TileWidth + TileGap) * (index % TilesPerRow), (TileHeight + TileGap) * (index / TilesPerRow));
        var icon = reward.Item == ItemName.heart_with_second ? new EndlessHeartArt(128) : reward.Icon.At(124, SKColors.White);
        Kit.Picture(tile, icon).CentredAt(TileWidth / 2, 78);
        Kit.Number(tile, reward.AmountText, 50, TreasuryColors.Bronze).At(TileWidth / 2, 166, TileWidth - 24);
    }
}
