/*
 * Draws one step of the track and can be given another step at any time. BuildLook creates the
 * cards, the coin and the number once; Show then fills them for a step, and Hide takes the row out
 * of view. The two lines to the coin above are children of the separate holder passed to Add, so
 * Show and Hide have to switch and place them apart from the row's own object. Show skips its work
 * when StepIndex already matches, unless Forget was called first.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>One row of the track: the free reward, the step's coin, and the golden reward.</summary>
public sealed class SeasonPassStep : Component
{
    public const float Height = 168;

    const float CoinRadius = 40;
    const float CurrentCoinRadius = 48;
    const float CoinY = 74;
    const float Axis = SeasonTrackArt.Width / 2;
    /// <summary>
    /// Matches no step, so a new or hidden row is not found by a search for a step, and its next
    /// Show draws it in full.
    /// </summary>
    const int None = -1;

    Picture spine = null!;
    Picture reachedSpine = null!;
    Label number = null!;
    bool isStale = true;

    public int StepIndex { get; private set; } = None;

    public SeasonPassRewardCard FreeReward { get; private set; } = null!;

    public SeasonPassRewardCard GoldenReward { get; private set; } = null!;

    public Picture Coin { get; private set; } = null!;

    /// <param name="spines">Holds the lines between the coins, behind all rows.</param>
    public static SeasonPassStep Add(SceneObject track, SceneObject spines)
    {
        var row = track.AddChild("Step").Add<SeasonPassStep>();
        row.spine = Kit.Picture(spines, new SeasonSpineArt(IsReached: false));
        row.reachedSpine = Kit.Picture(spines, new SeasonSpineArt(IsReached: true));
        return row;
    }

    /// <summary>The next <see cref="Show"/> refreshes the row even if its step stays the same.</summary>
    public void Forget() => isStale = true;

    public void Hide()
    {
        // Without this reset, showing the same step again would return early and leave the row
        // inactive.
        StepIndex = None;
        Object.SetActive(false);
        spine.Object.SetActive(false);
        reachedSpine.Object.SetActive(false);
    }

    /// <param name="current">The step that the keys are filling.</param>
    public void Show(int step, float y, SeasonPassRewardSet rewards, int current)
    {
        // A change of the current step or of the rewards alone does not get past this check; the
        // caller has to call Forget first.
        if (step == StepIndex && !isStale)
            return;

        (StepIndex, isStale) = (step, false);
        Object.SetActive(true);
        this.At(0, y);
        // With current at 5, step 4 is gold, step 5 is orange with the larger coin, and step 6 has
        // the colour for steps ahead.
        var color = step < current ? Palette.Gold : step == current ? Palette.Orange : SeasonStepCoinArt.Ahead;
        Coin.Art = new SeasonStepCoinArt(step == current ? CurrentCoinRadius : CoinRadius, color);
        // The radius differs between steps, so the size, the centre and the number's place are all
        // set again from the new art.
        Coin.Object.Transform.Size = Coin.PreferredSize;
        Coin.CentredAt(Axis, CoinY);
        number.At(Coin.Art.Size.Width / 2, Coin.Art.Size.Height / 2, 1.4f * CoinRadius);
        number.Text = $"{step}";
        number.Style = number.Style with { Outline = color.Dark(0.6f) };
        FreeReward.Show(step, rewards, step < current);
        GoldenReward.Show(step, rewards, step < current);
        // The line leads down to this step's coin, so the current step's line already counts as
        // reached.
        PlaceSpine(y, step <= current ? 1 : 0);
    }

    /// <summary>Lets the line grow down to this step.</summary>
    public Tween GrowSpine(float seconds)
    {
        // The row does not store its y, so it is read back from the transform, where down is
        // negative: -204 there means 204 here.
        var y = TopOf(this);
        return Tweens.Value(this, 0, 1, seconds, share => PlaceSpine(y, share)).With(Ease.Linear).UntilHidden();
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(SeasonTrackArt.Width, Height);
        FreeReward = SeasonPassRewardCard.Add(Object, 32, isGolden: false);
        GoldenReward = SeasonPassRewardCard.Add(Object, 578, isGolden: true);
        Coin = Kit.Picture(Object, new SeasonStepCoinArt(CoinRadius, Palette.Gold));
        number = Kit.Number(Coin, size: 36, on: SKColors.Black);
    }

    static float TopOf(IPlaced row) => -row.Object.Transform.AnchoredPosition.Y;

    /// <summary>The line from the coin above, or from the top of the track.</summary>
    void PlaceSpine(float y, float reachedShare)
    {
        // Lines run from coin to coin. With step 0 at y 36, its line goes from 0 to 110; step 1 at
        // y 204 starts at 204 + 74 - 168 = 110 and ends at 278, on its own coin.
        var (top, length) = StepIndex == 0 ? (0, y + CoinY) : (y + CoinY - Height, Height);
        spine.Object.SetActive(true);
        spine.At(Axis - SeasonSpineArt.Width / 2, top, SeasonSpineArt.Width, length);
        reachedSpine.Object.SetActive(reachedShare > 0);
        reachedSpine.At(Axis - SeasonSpineArt.Width / 2, top, SeasonSpineArt.Width, Math.Max(1, reachedShare * length));
    }
}
