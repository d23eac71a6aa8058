/*
 * Builds the counter's pictures and label under one body, apart from the touch area on the object
 * itself. Refresh lays them all out as fractions of the height, so the pill scales as a whole.
 * Presses and arriving rewards animate the body only.
 */
namespace UiKit;

partial class ResourcePill
{
    SceneObject body;
    Picture pill;
    Picture icon;
    Picture plus;
    Label label;

    /// <summary>
    /// The namespace is needed because the Icon property hides the enum here.
    /// </summary>
    public Sign Sign { get; set; } = UiKit.Icon.Coin;

    /// <summary>The target of flying rewards.</summary>
    public SceneObject Icon => icon;

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        body = Object.AddChild("Body");
        body.Transform.Fill();
        pill = Kit.Picture(body, new PillArt(72, Palette.Pill));
        icon = Kit.Picture(body, new PillArt(72, Palette.Pill));
        plus = Kit.Picture(body, new PlusArt(56));
        label = Kit.Number(body);
        StateChanged += state =>
        {
            // Without a click handler the pill neither moves nor sounds.
            if (Clicked is not null)
                body.Press(state == ControlState.Pressed);
        };
        Heard = () =>
        {
            if (Clicked is not null)
                this.Sound("button");
        };
        Refresh();
    }

    void Refresh()
    {
        if (label is null)
            return;

        var (width, height) = (Object.Transform.Width, Object.Transform.Height);
        pill.Art = new PillArt(height, Palette.Pill);
        pill.At(0.3f * height, 0, width - 0.3f * height, height);
        icon.Art = Sign.At(1.17f * height, Palette.Pill);
        // Wider than the pill is high, so at a height of 72 it spans 84 and sticks out 12 to the
        // left.
        icon.At(0, 0, 1.17f * height, 1.17f * height).CentredAt(0.42f * height, height / 2);
        plus.Art = new PlusArt(0.78f * height);
        plus.At(0, 0, 0.78f * height, 0.78f * height).CentredAt(width - 0.46f * height, height / 2);
        plus.Object.SetActive(SellsMore);

        // The label gets the room between icon and plus. At 240 by 72 that is 73 to 174 with the
        // plus, or up to 218 without it.
        var (left, right) = (1.02f * height, width - (SellsMore ? 0.92f : 0.3f) * height);
        label.FontSize = 0.5f * height;
        label.SmallestSize = 0.3f * height;
        label.At((left + right) / 2, height / 2 + 1, right - left - 6);
    }
}
