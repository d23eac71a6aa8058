/*
 * Shows one gift milestone as a numbered badge, a chest and a mark for a reached one. Tier, Length
 * and Clicked have to be set before BuildLook, which makes the chest from them; after that,
 * UpdateUI switches between the reached and unreached look.
 */
namespace Quenmarsh.Calendar;

/// <summary>A milestone on the gift bar: its number, and above it a chest that jumps open when the milestone is reached.</summary>
public sealed class HomepageChestUI : Component
{
    const float ReachedLift = 15;
    const float MoveSeconds = 0.5f;
    const float PunchStrength = 0.2f;

    public static readonly ChestTier[] Tiers = [ChestTier.Wood, ChestTier.Silver, ChestTier.Gold, ChestTier.Royal];

    Picture takenMark = null!;
    CountBadge number = null!;
    Tween? moveTween;
    /// <summary>
    /// Keeps a chest that was already earned when the bar first appears from punching as if it had
    /// just been won.
    /// </summary>
    bool isFirstUpdate = true;

    public ChestTier Tier { get; set; }

    public float Length { get; set; }

    public Action? Clicked { get; set; }

    public TreasureChest Chest { get; private set; } = null!;

    /// <summary>
    /// With a Length of 100 the chest rests at 34 + 42 = 76, and at 91 once reached.
    /// </summary>
    float RestingY => 34 + 0.42f * Length;

    public void UpdateUI(int current, int required)
    {
        var isReached = current >= required;
        // Has to run before IsOpen is set below, since the old state tells a new win from an
        // earlier one.
        if (isReached && !Chest.IsOpen && !isFirstUpdate)
            Chest.Punch(PunchStrength, MoveSeconds);

        isFirstUpdate = false;
        Chest.IsOpen = isReached;
        takenMark.Object.SetActive(isReached);
        (number.Text, number.Color) = ($"{required}", isReached ? Palette.Green : Palette.Teal.Dark(0.12f));
        moveTween?.Kill();
        moveTween = Chest.SlideYTo(RestingY + (isReached ? ReachedLift : 0), MoveSeconds).With(Ease.OutBack);
    }

    protected override void BuildLook()
    {
        Chest = Kit.Chest(Object, Tier, Length);
        Chest.Object.Transform.AnchoredPosition = new Vector2(0, RestingY);
        Chest.Object.Add<TouchArea>();
        Chest.Object.Add<Button>().Clicked = Clicked;
        takenMark = Kit.Picture(Chest, new DoneArt(46)).CentredAt(0.94f * Length, 0.72f * Length);
        number = Kit.Badge(Object, height: 56);
    }
}
