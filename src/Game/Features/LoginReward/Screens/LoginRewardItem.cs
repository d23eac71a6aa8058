/*
 * Fills, closes and opens one box of the page. Initialize puts an entry in and resets the look,
 * and a tap goes out through Clicked for the page to judge. The page then calls OpenSelectedChest
 * on the picked box and may call OpenAutoRevealedChest on the others; both end in Open. Initialize
 * can be called again at any time, which is how the page swaps rewards between boxes.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>One of the nine boxes.</summary>
public sealed partial class LoginRewardItem : Component
{
    const float RattleSeconds = 0.45f;
    const float LidSeconds = 0.4f;
    const float DarkenSeconds = 0.2f;

    /// <summary>
    /// Measured from the foot with y downward. SlideTo counts y upward, so Open turns it into -246
    /// + 186 = -60.
    /// </summary>
    static readonly Vector2 openLidPlace = new(-46, -186);

    public LoginRewardEntry? RewardEntry { get; private set; }

    public Action<LoginRewardItem>? Clicked { get; set; }

    /// <summary>Closes the box with this reward in it. Without one it can't be picked.</summary>
    public void Initialize(LoginRewardEntry? rewardEntry)
    {
        RewardEntry = rewardEntry;
        button.Interactable = rewardEntry is not null;
        // Comes before the return below, so that a box without a reward is closed too. Its old
        // icon and amount stay hidden with the reward group.
        ResetState();
        if (rewardEntry?.Reward is not { } reward)
            return;

        icon.Art = reward.Icon.At(IconLength, Palette.Cream);
        preview.Art = reward.Icon.At(PreviewLength, Palette.Cream);
        foreach (var picture in (Picture[])[icon, preview])
            RentRewardVisual.Apply(picture, reward.Item == ItemName.rent);

        amount.Text = rewardEntry.IsPack ? "" : reward.AmountText;
    }

    public void SetCheatRewardImageActive(bool isActive) => preview.Object.SetActive(isActive);

    public void Hop() => box.Hop();

    /// <summary>The picked box rattles, then bursts open.</summary>
    public void OpenSelectedChest() => new TweenRow(this)
        .Append(box.ShakeAngles(new Vector3(0, 0, 9), RattleSeconds, vibrations: 12))
        .Call(() =>
        {
            // Waits for the 0.45 seconds of rattling, so the content isn't given away early.
            Open();
            Kit.SoundPlayer(this, "chest-opens");
            light.Object.SetActive(true);
            light.Pop();
            sparkles.Play();
        })
        .Unscaled();

    /// <summary>Shows what the player missed.</summary>
    public void OpenAutoRevealedChest() => Open();

    public void SetDarkened(bool isDarkened) => shade.FadeTo(isDarkened ? 1 : 0, DarkenSeconds).Unscaled();

    /// <summary>
    /// Called when the large prize starts from this cell, so that the reward isn't seen twice.
    /// </summary>
    public void HideReward() => rewardGroup.SetActive(false);

    void ResetState()
    {
        foreach (var part in (IPlaced[])[this, box, lid, rewardGroup, light])
        {
            // A tween that still runs would go on changing the part after the reset.
            Tweens.KillOf(part);
            part.Object.Transform.Scale = Vector3.One;
        }

        box.Object.Transform.Angles = Vector3.Zero;
        box.Art = new GiftBoxArt(Color);
        lid.Object.SetActive(false);
        rewardGroup.SetActive(false);
        light.Object.SetActive(false);
        Tweens.KillOf(shade);
        shade.Color = SKColors.White.Fade(0);
    }

    void Open()
    {
        box.Art = new GiftBoxArt(Color, IsOpen: true);
        lid.Object.SetActive(true);
        lid.Object.Transform.Scale = Vector3.One;
        lid.Object.Transform.Angles = Vector3.Zero;
        // ResetState only hides the lid, so it is put back to its closed place here before it
        // slides off.
        lid.CentredAt(FootX, FootY + GiftLidArt.CentreAboveFoot);
        lid.SlideTo(new Vector2(FootX + openLidPlace.X, -FootY - openLidPlace.Y), LidSeconds).With(Ease.OutBack).Unscaled();
        lid.TurnTo(new Vector3(0, 0, OpenLidAngle), LidSeconds).With(Ease.OutBack).Unscaled();
        lid.ScaleTo(OpenLidScale, LidSeconds).Unscaled();
        rewardGroup.SetActive(true);
        rewardGroup.Pop();
    }
}
