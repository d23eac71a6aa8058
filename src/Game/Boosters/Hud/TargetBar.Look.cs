/*
 * Draws the steps of a table as coins along a bar, with the goal at its end. ShowSteps rebuilds
 * the coins for each table, and Reach then changes single ones; both rely on stepCoins having the
 * same order as steps.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class TargetBar
{
    const float BarLeft = 44;
    const float BarWidth = 890;
    const float Middle = 174;
    /// <summary>
    /// With four steps the coins stand at 88, 388 and 688, and the goal at 984.
    /// </summary>
    const float FirstStep = 88;
    const float GoalPlace = 984;
    const float GoalMiddle = 163;

    ProgressBar bar;
    SceneObject coins;

    /// <summary>The coin at each step, in its ring.</summary>
    readonly List<Picture> stepCoins = [];

    protected override void BuildLook()
    {
        bar = Kit.BackdropBar(Object, BarWidth).At(BarLeft, 152);
        coins = Object.AddChild("Coins");
        coins.Transform.Fill();
    }

    /// <summary>Steps stand at equal distances.</summary>
    float PlaceOf(int step) => step == steps.Count - 1 ? GoalPlace : FirstStep + step * 900f / (steps.Count - 1);

    void ShowSteps()
    {
        // Goes over a copy, since destroying a child may change the list.
        foreach (var old in coins.Children.ToArray())
            old.Destroy();

        stepCoins.Clear();
        // Stops before the last step, which is the goal and looks different.
        for (var i = 0; i < steps.Count - 1; i++)
        {
            var isReached = steps[i] <= NewestVudoNumber;
            stepCoins.Add(Kit.Picture(coins, RingedCoinArt.Step(steps[i], isReached)).CentredAt(PlaceOf(i), Middle));
            if (isReached)
                AddCheck(stepCoins[i]);
        }

        // Added before the goal's coin, so that it lies behind it.
        Kit.Picture(coins, new GlowArt(92, Palette.Glow.Fade(0.9f), Edge: 0.5f)).CentredAt(GoalPlace, GoalMiddle);
        stepCoins.Add(Kit.Picture(coins, RingedCoinArt.Goal(steps[^1])).CentredAt(GoalPlace, GoalMiddle));
        AddGoalSign();
    }

    void AddGoalSign()
    {
        var sign = Kit.Picture(coins, new BadgeArt(36, Palette.Red) { Ring = 0 });
        var text = Kit.Number(sign, Texts.Get("Gameplay_Goal"), size: 27);
        // The sign grows with the translated word, leaving 15 on either side.
        sign.Object.Transform.Width = text.PreferredSize.X + 30;
        sign.CentredAt(GoalPlace, GoalMiddle + 52);
    }

    void Reach(int step)
    {
        var coin = stepCoins[step];
        coin.Object.Beat(1.25f);
        // The goal only beats; it has no reached look and no check.
        if (step == steps.Count - 1)
            return;

        coin.Art = RingedCoinArt.Step(steps[step], reached: true);
        AddCheck(coin).Pop();
    }

    static Picture AddCheck(Picture coin)
    {
        var check = Kit.Picture(coin, new DoneArt(25));
        check.Object.Transform.AnchoredPosition = new Vector2(25, -22);
        return check;
    }
}
