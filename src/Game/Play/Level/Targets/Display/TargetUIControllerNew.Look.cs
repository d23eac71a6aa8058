/*
 * Builds the progress line and the coins over it, and decides where each coin stands. The coins
 * live in TargetUIContainer, apart from the line, so that SetInHeaderPosition can move them alone.
 * ShowTargets calls MakeItems before it fills in values, and ShareOf uses the same places to turn
 * a value into a share of the line.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class TargetUIControllerNew
{
    const float BarLeft = 44;
    const float BarWidth = 800;
    const float Middle = 174;
    const float FirstPlace = 88;

    /// <summary>The position of the goal coin.</summary>
    public const float GoalPlace = 884;

    /// <inheritdoc cref="GoalPlace"/>
    public const float GoalMiddle = 163;

    /// <summary>The progress line between the coins.</summary>
    ProgressBar UnfilledBackgroundLine;

    SceneObject TargetUIContainer;
    SceneObject coins;
    readonly List<TargetItemUI> items = [];

    protected override void BuildLook()
    {
        UnfilledBackgroundLine = Kit.BackdropBar(Object, BarWidth).At(BarLeft, 152);
        TargetUIContainer = Object.AddChild("Targets");
        TargetUIContainer.Transform.Fill();
        Kit.Picture(TargetUIContainer, new GlowArt(92, Palette.Glow.Fade(0.9f), Edge: 0.5f)).CentredAt(GoalPlace, GoalMiddle);
        // A container of their own keeps coins made later before the goal sign among the siblings.
        coins = TargetUIContainer.AddChild("Coins");
        coins.Transform.Fill();
        AddGoalSign();
    }

    /// <summary>The coins are evenly spaced.</summary>
    float PlaceOf(int index) => index == items.Count - 1 ? GoalPlace : FirstPlace + index * (GoalPlace - FirstPlace) / (items.Count - 1);

    void MakeItems(int count)
    {
        // Keeping the coins when the count is unchanged lets them notice that their target was
        // just reached.
        if (items.Count == count)
            return;

        foreach (var old in items)
            old.Object.Destroy();

        items.Clear();
        for (var i = 0; i < count; i++)
            items.Add(coins.AddChild("Target").Add<TargetItemUI>());

        // Needs a second loop, since PlaceOf depends on the final number of items. Five coins
        // stand at 88, 287, 486, 685 and 884.
        for (var i = 0; i < count; i++)
            items[i].CentredAt(PlaceOf(i), i == count - 1 ? GoalMiddle : Middle);
    }

    void AddGoalSign()
    {
        var sign = Kit.Picture(TargetUIContainer, new BadgeArt(36, Palette.Red) { Ring = 0 });
        var text = Kit.Number(sign, Texts.Get("Gameplay_Goal"), size: 27);
        sign.Object.Transform.Width = text.PreferredSize.X + 30;
        sign.CentredAt(GoalPlace, GoalMiddle + 52);
    }
}
