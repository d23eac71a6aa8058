/*
 * Adds a framed scene, a hero picture, a time chip and an alert badge to the standard button.
 * BuildLook creates them once, and RefreshOwnParts repaints them after each setter of this class,
 * Tint or a language change. The inherited Refresh doesn't touch them, which is why Tint calls
 * RefreshOwnParts after setting Color.
 */
namespace UiKit;

partial class HomeButton
{
    const float ChipHeight = 38;
    const float MinChipWidth = 112;
    const float MaxChipWidth = 176;
    const float HeroRise = 8;

    Picture window;
    Picture hero;
    Picture chip;
    Label chipText;
    SceneObject alertPlace;

    /// <summary>The red badge; it shows while it has a text.</summary>
    public CountBadge Alert { get; private set; }

    /// <summary>The hero picture. Children added to it wiggle along.</summary>
    public SceneObject HeroObject => hero;

    protected override void BuildLook()
    {
        // Must come first, as it creates the Face and Body that the lines below build on.
        base.BuildLook();
        var size = Object.Transform.Size;
        window = Kit.Picture(Face, FaceArt()).CentredAt(size.X / 2, size.Y / 2 + 0.5f);
        hero = Kit.Picture(Face, FaceArt()).CentredAt(size.X / 2, size.Y / 2 - HeroRise);
        chip = Kit.Picture(Body, new BadgeArt(ChipHeight, Palette.Pill)).CentredAt(size.X / 2, size.Y + 4);
        chipText = Kit.Number(chip, size: 28);
        alertPlace = Body.AddChild("Alert place");
        alertPlace.Transform.Fill();
        // EachFrame punches this object's scale, so the pivot near the upper right corner makes
        // the badge pulse about its own place.
        alertPlace.Transform.Pivot = new Vector2(0.92f, 0.93f);
        Alert = Kit.Alert(alertPlace);
        RefreshOwnParts();
    }

    HomeButtonFaceArt FaceArt() => new(Object.Transform.Height, BodyArt.Radius, Color, Color == Palette.Disabled ? null : Scenery);

    void RefreshOwnParts()
    {
        if (chipText is null)
            return;

        window.Art = FaceArt();
        hero.Art = Hero?.At(0.88f * Object.Transform.Height, Color);
        hero.Object.Transform.Size = hero.PreferredSize;
        // Ready wins over urgent: a button with both set gets the green chip.
        chip.Art = new BadgeArt(ChipHeight, IsReady ? Palette.Green.Dark(0.12f) : IsUrgent ? Palette.Red : Palette.Pill);
        chip.Object.SetActive(!Time.IsEmpty);
        chipText.Text = Time;
        // Measured after the text is set. A text 100 wide gives 128, one of 60 is raised to 112,
        // and one of 200 is held at 176.
        chip.Object.Transform.Size = new Vector2(Math.Clamp(chipText.PreferredSize.X + 28, MinChipWidth, MaxChipWidth), ChipHeight);
    }
}
