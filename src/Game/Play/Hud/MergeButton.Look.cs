/*
 * Builds the MERGE button with a fan of three equal coins and a count badge. It starts disabled
 * with the default coin, and ShowCoins swaps the coin when there is a slot to merge.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class MergeButton
{
    /// <summary>Coin value shown before the first mergeable slot.</summary>
    const int DefaultCoin = 7;

    CandyButton button;
    Group group;
    CountBadge badge;

    protected override void BuildLook()
    {
        group = Object.Add<Group>();
        button = Kit.Button(Object, FanOf(DefaultCoin), Texts.Get("Gameplay_Merge"), Palette.Orange, 506, 132, textSize: 80);
        button.SignLength = DealButton.FanLength;
        button.Interactable = false;
        button.Clicked += static () => GamePlayUIController.Instance?.OnClickMergeButton();
        badge = Kit.Alert(button, height: 48);
        // Added after the badge exists, because ShowCount writes to it on each state change.
        button.StateChanged += _ => ShowCount();
    }

    /// <summary>
    /// The index counts from 0 and coin values from 1, so index 6 shows coin 7. With null, the last
    /// coin stays.
    /// </summary>
    void ShowCoins(VudoBase? front)
    {
        if (front is not null)
            button.Sign = FanOf(front.vudoIndex + 1);
    }

    static Sign FanOf(int value) => new((length, below) => new CoinFanArt(value, value, value, length) { Sparkles = below != Palette.Disabled });
}
