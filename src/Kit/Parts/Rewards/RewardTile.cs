namespace UiKit;

/// <summary>A tile with a reward's icon and amount.</summary>
public sealed partial class RewardTile : Component
{
    const float CountDelaySeconds = 0.75f;
    const float CountSeconds = 0.75f;
    const float ShakeSeconds = 0.2f;
    const int Shakes = 4;

    /// <summary>"500", "×2", "1h".</summary>
    public Phrase Amount
    {
        get => label.Text;
        set => label.Text = value;
    }

    public Sign Sign
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = UiKit.Icon.Coin;

    /// <summary>Counts up from zero after a delay for the popup's opening, and shakes the icon.</summary>
    public Tween CountUp(int amount)
    {
        Amount = "+0";
        return Tweens.Value(this, 0, amount, CountSeconds, count => Amount = $"+{(int)count}")
            .After(CountDelaySeconds)
            .OnStart(() => Icon.ShakeScale(new Vector3(0.1f, 0.1f, 0), ShakeSeconds, vibrations: 10, randomness: 10).Loop(Shakes));
    }
}
