/*
 * Shows a rank either as medal art or as digits. Both children stay in place, and Refresh fills
 * one and empties the other, so Rank can change at any time.
 */
namespace UiKit;

/// <summary>A rank: a medal for the first three, a plain number for the others.</summary>
public sealed class RankMedal : Component
{
    const int Medals = 3;

    Picture medal = null!;
    Label number = null!;

    public int Rank
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = 1;

    protected override void BuildLook()
    {
        medal = Object.Add<Picture>(picture => picture.CatchesTouches = false);
        number = Kit.Number(Object);
        number.Style = new TextStyle("display", 0.6f * Object.Transform.Height, Palette.SoftInk);
        Refresh();
    }

    void Refresh()
    {
        // A rank set before BuildLook is only stored; BuildLook shows it.
        if (number is null)
            return;

        var hasMedal = Rank is >= 1 and <= Medals;
        medal.Art = hasMedal ? new MedalArt(Rank, Object.Transform.Height) : null;
        number.Text = hasMedal ? "" : Rank.ToString(CultureInfo.InvariantCulture);
    }
}
