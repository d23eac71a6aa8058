namespace Cabinet;

/// <summary>One thing that is won or sold, with how much of it.</summary>
public sealed partial class RewardTile : Component
{
    /// <summary>"500", "×2", "1h".</summary>
    public string Amount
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
            Dress();
        }
    } = Cabinet.Icon.Coin;

    protected override void TakeOver(Component original)
    {
        var other = (RewardTile)original;
        (Sign, Amount) = (other.Sign, other.Amount);
    }
}
