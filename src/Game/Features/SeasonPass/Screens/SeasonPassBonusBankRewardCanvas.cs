/*
 * Leads the player through the bank's page with two flags, canTap and isOpen. OnOpened resets them
 * and starts FlyIn, which allows taps once the vault has landed; a tap then runs Open, and a later
 * one runs Claim. Taps on the page, the claim button and the back button all go through
 * OnMainButtonClicked. A paid claim announces the season's end and closes the page, while a
 * refused one leaves the flags as they are.
 */
using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The bonus bank at the season's end: the first tap opens it, the second pays its gold and closes the season.</summary>
public sealed class SeasonPassBonusBankRewardCanvas : SeasonPassPage, IBackPressed
{
    const string EconomyEventName = "season_pass";
    const float FlightSeconds = 0.8f;
    const float FlightLift = 115;
    const float OpenSeconds = 0.4f;
    const float VaultY = 950;
    const float CountSeconds = 0.5f;

    SceneObject closed = null!;
    Picture vault = null!;
    SceneObject paws = null!;
    SceneObject prompt = null!;
    SceneObject open = null!;
    Picture flood = null!;
    Label amount = null!;
    CandyButton claim = null!;
    /// <summary>
    /// The cycle that was current when the page opened. The claim names this one, not whichever is
    /// current at the tap.
    /// </summary>
    string? claimCycleId;
    /// <summary>
    /// False during FlyIn and Open and after a paid claim, so that a tap can't start a sequence
    /// twice or claim twice.
    /// </summary>
    bool canTap;
    /// <summary>
    /// Set only when the count has ended, so a tap during the opening is not taken for a claim.
    /// </summary>
    bool isOpen;

    public static SeasonPassBonusBankRewardCanvas? Instance => The<SeasonPassBonusBankRewardCanvas>();

    /// <summary>
    /// Feeds only the count on the page. The rewards that are handed out come from the result of
    /// the claim.
    /// </summary>
    static int Money => SeasonPassController.Season.BonusBankMoney;

    public void OnMainButtonClicked()
    {
        if (!canTap)
            return;

        if (isOpen)
            Claim();
        else
            StartSequence(Open());
    }

    /// <summary>
    /// Counts as a tap, and returns true even while taps are ignored, so going back doesn't skip
    /// the bank.
    /// </summary>
    public bool BackPressed()
    {
        OnMainButtonClicked();
        return true;
    }

    protected override void BuildLook()
    {
        AddTreasury(TreasuryView.Bank);
        Object.AddChild("Tap").At(0, 0, Screen.Width, Screen.Height).Add<TouchArea>();
        Object.Add<Button>(button => button.Clicked = OnMainButtonClicked);
        AddLettering(static () => Texts.Get("SeasonPass_BonusBank"));
        AddClosed();
        AddOpen();
        AddSparks((230, 470, 30), (860, 440, 26), (250, 760, 22), (836, 748, 28), (80, 1090, 24), (1000, 1080, 26));
    }

    /// <summary>
    /// Undoes what an earlier showing left behind: Open hides the closed view and sets isOpen. This
    /// has to happen before FlyIn, which works on the closed view.
    /// </summary>
    protected override void OnOpened()
    {
        (claimCycleId, canTap, isOpen) = (SeasonPassClaimPersistence.CurrentCycleId, false, false);
        closed.SetActive(true);
        open.SetActive(false);
        prompt.SetActive(false);
        base.OnOpened();
        StartSequence(FlyIn());
    }

    void AddClosed()
    {
        closed = Object.AddChild("Closed");
        closed.Transform.Fill();
        Kit.Glow(closed, 430, Palette.Gold.Fade(0.9f), 0.5f).CentredAt(Middle, 950);
        AddDragon(closed, Middle, 574, 1.35f, DragonPose.Peeks);
        vault = Kit.Picture(closed, new VaultArt(489)).CentredAt(Middle, VaultY);
        // As children of the vault, the paws turn with it when it shakes in Open. FlyIn hides them
        // until it has landed.
        paws = vault.Object.AddChild("Paws");
        paws.Transform.Fill();
        foreach (var x in (int[])[96, 392])
            Kit.Picture(paws, new DragonPawArt()).CentredAt(x, 10);

        foreach (var (x, y, length, turn) in new[] { (146f, 620f, 240f, 34f), (934, 600, 256, -30), (120, 900, 196, 62), (966, 890, 206, -58) })
            SeasonPassVisualBinder.Add(closed, theme => new SeasonKeyArt(length, theme)).CentredAt(x, y).Object.Transform.Angles = new Vector3(0, 0, turn);

        prompt = closed.AddChild("Prompt");
        prompt.Transform.Fill();
        Kit.Rays(prompt, Palette.Gold, 420, 0.55f, 16).CentredAt(Middle, 1440);
        var words = Kit.Number(prompt, Texts.Get("SeasonPass_TapToOpen"), 116).At(Middle, 1440, 860);
        (words.Case, words.SmallestSize, words.Style) = (LetterCase.Upper, 50, TreasuryColors.Golden(116, SKColor.Parse("#7A2E1C")));
        var finger = Kit.Picture(prompt, new IconArt(Icon.PointingFinger, 250)).CentredAt(570, 1680);
        finger.ScaleTo(0.92f, 0.6f).With(Ease.InOutSine).Forever(toAndFro: true);
    }

    void AddOpen()
    {
        open = Object.AddChild("Open");
        open.Transform.Fill();
        AddDragon(open, Middle, 462, 1.04f, DragonPose.Cheers);
        flood = Kit.Picture(open, new GoldFloodArt()).At(0, 700);
        var plate = Kit.Picture(open, new GoldFrameArt(820, 232, TreasuryColors.Enamel, TreasuryColors.DeepEnamel) { Radius = 76 }).At(130, 1352);
        Kit.Picture(plate, new IconArt(Icon.Coin, 210)).CentredAt(154, 112);
        amount = Kit.Number(plate, size: 170).At(506, 112, 520);
        amount.Style = TreasuryColors.Golden(170, SKColor.Parse("#7A2E1C"));
        Kit.Sentence(open, Texts.Get("SeasonPass_BankSaved"), 42, SKColors.White).At(Middle, 1640, 960).Wraps = false;
        claim = Kit.Button(open, Texts.Get("Race_Claim"), width: 560, height: 164, textSize: 92).At(260, 1704);
        claim.Clicked = OnMainButtonClicked;
    }

    /// <summary>The bank comes out of the home button.</summary>
    IEnumerator<Wait> FlyIn()
    {
        AudioEnum.SeasonPassBankMove.Raise();
        paws.SetActive(false);
        var at = vault.Object.Transform;
        // The places are measured at full scale, because an earlier showing that was cut short may
        // have left the vault small. The small starting scale is set only afterwards.
        at.Scale = Vector3.One;
        var target = vault.CentredAt(Middle, VaultY).Object.Transform.AnchoredPosition;
        // Without an active home button the flight starts and ends at the target, and the vault
        // only rises a little and comes back.
        var origin = SeasonPassHomepageButton.Instance is { Object.IsActive: true } button ? target + vault.FromScreen(button.MiddleOnScreen()) : target;
        var peak = (origin + target) / 2 + new Vector2(0, FlightLift);
        // The nested Lerps form a quadratic Bézier curve with the peak as its control point. The
        // curve doesn't reach that point: halfway, the vault is 57.5 above the middle of the two
        // ends, half of FlightLift.
        Tweens.Value(vault, 0, 1, FlightSeconds, way =>
            at.AnchoredPosition = Vector2.Lerp(Vector2.Lerp(origin, peak, way), Vector2.Lerp(peak, target, way), way)).With(Ease.InOutSine).UntilHidden();
        at.Scale = new Vector3(0.05f);
        // The growth lasts as long as the move, so waiting for it covers both.
        yield return vault.ScaleTo(1, FlightSeconds).With(Ease.OutBack).UntilHidden();
        paws.SetActive(true);
        prompt.SetActive(true);
        yield return prompt.Pop();
        canTap = true;
    }

    IEnumerator<Wait> Open()
    {
        canTap = false;
        AudioEnum.SeasonPassBankOpen.Raise();
        yield return vault.PunchAngles(new Vector3(0, 0, 6), OpenSeconds).UntilHidden();
        // The views change only after the shake, since the vault is a child of the closed one and
        // would vanish with it.
        closed.SetActive(false);
        open.SetActive(true);
        flood.Pop(0.8f);
        Particles.PlayOnce(flood, Effects.Sparkles);
        // The count takes half a second whatever the sum is, and the cast drops fractions, so 12.7
        // is shown as 12.
        yield return Tweens.Value(this, 0, Money, CountSeconds, value => amount.Text = Kit.Amount((int)value)).With(Ease.OutQuad).UntilHidden();
        (isOpen, canTap) = (true, true);
    }

    /// <summary>If the gold can't be paid now, the bank stays open and can be tapped again.</summary>
    void Claim()
    {
        // Success without a record of what was paid is treated as a refusal. Neither flag changes
        // here, so the next tap tries the same cycle again.
        if (!SeasonPassClaimPersistence.TryClaimBonusBank(claimCycleId, out var paid) || paid is null)
        {
            RefusedClaim.Show(this, claim, Leave, static () => !SeasonPassRewardController.IsBonusBankPending);
            return;
        }

        canTap = false;
        AnnounceEnd();
        // The event and the popup share this list, so both go by what was paid and not by the
        // number that was counted up.
        List<ItemReward> rewards = [.. paid.Rewards.Select(static reward => reward.ToReward())];
        EventMission.SendEarned(EconomyEventName, rewards);
        GiveRewardPopup.ShowGranted(rewards, showChest: false);
        OnClickCloseButton();
    }

    /// <summary>
    /// The way out after a refused claim. The end is announced only if the bank is no longer
    /// pending; otherwise the page just closes and the bank remains to be claimed.
    /// </summary>
    void Leave()
    {
        if (!SeasonPassRewardController.IsBonusBankPending)
            AnnounceEnd();

        OnClickCloseButton();
    }

    /// <summary>
    /// The benefits are revoked before the event is raised, so that its listeners don't act on a
    /// golden pass that still counts. SeasonPassCompleteCanvas.TryCloseSeason keeps the same order.
    /// </summary>
    static void AnnounceEnd()
    {
        SeasonPassGoldenPassRuntimeBenefits.RevokeProfileCosmeticsAndSyncHearts();
        SeasonPassEventTypes.StateChanged.Raise(SeasonPassState.Disable);
    }
}
