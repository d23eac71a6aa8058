namespace UiKit;

/// <summary>One thing that is won or sold, with how much of it.</summary>
public sealed partial class RewardTile : Component
{
    const float CountAfter = 0.75f;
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

    /// <summary>Once its popup has opened, the number runs up from nothing, and the icon trembles with joy.</summary>
    public Tween CountUp(int amount)
    {
        Amount = "+0";
        return Tweens.Value(this, 0, amount, CountSeconds, count => Amount = $"+{(int)count}")
            .After(CountAfter)
            .OnStart(() => Icon.ShakeScale(new Vector3(0.1f, 0.1f, 0), ShakeSeconds, vibrations: 10, randomness: 10).Loop(Shakes));
    }

    protected override void CopyFrom(Component original)
    {
        var other = (RewardTile)original;
        (Sign, Amount) = (other.Sign, other.Amount);
    }
}
