/*
 * Apply sends the level number to the header's checkpoint bar, then colours the plaque and the tag
 * by difficulty. A normal level hides the tag and gets the gold frame.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the level's number in the header, and its difficulty as the plaque's frame and a tag.</summary>
public sealed class ObjectiveLevelView : Component
{
    Picture plaque = null!;
    Picture tag = null!;
    Label tagText = null!;

    /// <summary>Cards bring their own frames.</summary>
    public bool HasPlaque { get; set; }

    public void Apply(int level, DDA_LevelDifficultyType difficulty)
    {
        GamePlayUIController.Instance?.CheckPointBarUIController.SetBadgeText(level);
        plaque.Art = new ObjectivePlaqueArt(ObjectivePlaqueArt.FrameOf(difficulty));
        tag.Object.SetActive(difficulty != DDA_LevelDifficultyType.Normal);
        tag.Art = new BadgeArt(tag.Object.Transform.Height, difficulty.Color());
        // Any difficulty but VeryHard gets the "hard" text, which goes unseen on a normal level
        // because the tag is hidden.
        tagText.Text = Texts.Get(difficulty == DDA_LevelDifficultyType.VeryHard ? "Objective_VeryHard" : "Objective_Hard");
        // Keeps the tag last among its siblings, whatever was added since.
        tag.Object.SetAsLastSibling();
    }

    protected override void BuildLook()
    {
        plaque = Kit.Picture(Object, new ObjectivePlaqueArt(Palette.Gold));
        // Read only here, so HasPlaque has to be set before the look is built.
        plaque.Enabled = HasPlaque;
        tag = Kit.Picture(Object, new BadgeArt(36, Palette.Red)).At(ObjectivePlaqueArt.Width / 2 - 95, ObjectivePlaqueArt.Height - 8, 190, 36);
        tagText = Kit.Number(tag, size: 27, on: Palette.Ink);
        tag.Object.SetActive(false);
    }
}
