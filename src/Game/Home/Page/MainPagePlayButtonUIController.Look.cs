/*
 * Builds the play button's look and moves it. The glow lies beside the body, not in it, so the
 * body can shrink and pop while the glow fades on its own. Colour and tags come from the level's
 * difficulty, except that a resting button is painted as disabled until it wakes. All movements
 * share one tween field, and each stops the one before it, so two never pull at the same scale.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class MainPagePlayButtonUIController
{
    const float Width = 560;
    const float Height = 188;
    const float WindUpScale = 0.88f;
    const float PopScale = 1.12f;
    const float PopSeconds = 0.12f;
    const float ChipWidth = 220;

    Group group;
    SceneObject body;
    Picture glow;
    Label playText;
    SeasonalThemeChecker seasonalText;
    Label levelText;
    CountBadge tag;
    Picture goldChip;
    Label multiplier;
    Label gold;
    Particles burst;
    /// <summary>
    /// The one running movement; kill it before storing another.
    /// </summary>
    Tween? motion;

    public CandyButton Button { get; private set; }

    public bool IsResting { get; private set; }

    /// <summary>Winds up until <paramref name="switchSeconds"/>, pops with the new level, and settles by <paramref name="totalSeconds"/>.</summary>
    public void PlayMotion(float switchSeconds, float totalSeconds)
    {
        ResetMotion();
        // What is left after wind-up and pop. A switch at 0.4 of 1 second leaves 0.48 seconds, so
        // totalSeconds must exceed switchSeconds by more than 0.12.
        var settleSeconds = totalSeconds - switchSeconds - PopSeconds;
        motion = new TweenRow(this)
            .Append(body.ScaleTo(WindUpScale, switchSeconds).With(Ease.InCubic))
            .Join(glow.FadeTo(1, switchSeconds))
            .Append(body.ScaleTo(PopScale, PopSeconds))
            .Append(body.ScaleTo(1, settleSeconds).With(Ease.OutBack, Motions.Overshoot))
            .Join(glow.FadeTo(0, settleSeconds));
    }

    /// <summary>
    /// Ends small and glowing, and stays so until WindDown or ResetMotion. StartAskedLevel uses it
    /// to announce a level that starts by itself.
    /// </summary>
    void WindUp(float seconds)
    {
        ResetMotion();
        motion = new TweenRow(this)
            .Append(body.ScaleTo(WindUpScale, seconds).With(Ease.InCubic))
            .Join(glow.FadeTo(1, seconds));
    }

    void WindDown()
    {
        // Only kills the old movement and doesn't reset it, so the button returns smoothly from
        // whatever size it had reached.
        motion?.Kill();
        motion = new TweenRow(this).Append(body.ScaleTo(1, PopSeconds)).Join(glow.FadeTo(0, PopSeconds));
    }

    /// <summary>
    /// Jumps to full size and an invisible glow. It also runs when the button becomes inactive, so
    /// that no half-finished movement is left for the next visit.
    /// </summary>
    public void ResetMotion()
    {
        motion?.Kill();
        body.Transform.Scale = Vector3.One;
        glow.Color = SKColors.White.WithAlpha(0);
    }

    public void PlayBurst()
    {
        burst.Restart();
        levelText.Pop(0.5f);
    }

    protected override void BuildLook()
    {
        // The group sits on the whole object, so the fade between difficulties takes glow, button
        // and tags along.
        group = Object.Add<Group>(static group => group.FadesWhole = true);
        glow = Kit.Glow(this, 260);
        // 952 by about 451, so the glow reaches well beyond the 560 by 188 button on all sides.
        glow.Object.Transform.Size = new Vector2(1.7f * Width, 2.4f * Height);
        body = Object.AddChild("Body");
        body.Transform.Fill();
        Button = Kit.Button(body, "", width: Width, height: Height);
        Button.BodyArt = Button.BodyArt with { Radius = 64, Lip = 18 };
        Button.Clicked = OnClickButton;
        playText = Kit.Title(Button.Face, Texts.Get("MainMenu_Play"), 104, Palette.Green).At(Width / 2, 73, Width - 60);
        // ShowColor triggers this checker by calling Initialize.
        seasonalText = playText.Object.Add<SeasonalThemeChecker>(static checker => checker.CheckOnScript = true);
        levelText = Kit.Title(Button.Face, size: 42, on: Palette.Green).At(Width / 2, 145, Width - 60);
        // Centred 2 above the lower edge, so a badge 56 high hangs about half outside the button.
        tag = Kit.Badge(Button, color: Palette.Velvet, height: 56).CentredAt(Width - 64, Height - 2);
        AddGoldChip();
        burst = Particles.Add(this, Effects.Sparkles with { Burst = 26, Area = new Vector2(Width - 120, 40), Speed = (400, 900) });
        // Comes after body and glow are created, since it writes to both, and hides the glow from
        // the start.
        ResetMotion();
    }

    /// <summary>
    /// Stores the type as displayed, so that ShowResting can find the colour again when the button
    /// wakes.
    /// </summary>
    void ApplyLevelDifficultyButtonVariant(DDA_LevelDifficultyType type)
    {
        ShowColor(type.ColorOr(Palette.Green));
        ApplyLevelDifficultyTags(type);
        DisplayedLevelDifficultyType = type;
    }

    void ShowResting(bool isResting)
    {
        // Must be set before ShowColor, which reads it to choose between the disabled look and the
        // colour.
        IsResting = isResting;
        Button.TapSound = isResting ? "button-closed" : "button";
        ShowColor((DisplayedLevelDifficultyType ?? DDA_LevelDifficultyType.Normal).ColorOr(Palette.Green));
    }

    /// <summary>
    /// At rest the given colour is ignored, so a difficulty change then stays unseen until the
    /// button wakes.
    /// </summary>
    void ShowColor(SKColor color)
    {
        Button.BodyArt = Button.BodyArt with { Color = IsResting ? Palette.Disabled : color, LipColor = IsResting ? Palette.DisabledLip : null };
        playText.Style = IsResting ? ButtonArt.DisabledText(playText.FontSize) : ButtonArt.Text(playText.FontSize, color);
        // Runs after the plain style was set, so that the style doesn't overwrite the season's
        // look. A resting button keeps its disabled text.
        if (!IsResting)
            seasonalText.Initialize();

        levelText.Style = IsResting ? ButtonArt.DisabledText(levelText.FontSize) : ButtonArt.Text(levelText.FontSize, color) with { Color = color.Light(0.88f) };
    }

    /// <summary>Shows the reward that a harder level multiplies.</summary>
    void AddGoldChip()
    {
        // The centre lies at 110 + 16 = 126, which puts the chip's left edge 16 from that of the
        // button.
        goldChip = Kit.Chip(Button, Palette.Velvet, ChipWidth, 56).CentredAt(ChipWidth / 2 + 16, Height - 2);
        multiplier = Kit.Number(goldChip, size: 36).At(48, 28, 76);
        Kit.Picture(goldChip, new IconArt(Icon.Coin, 46)).CentredAt(112, 28);
        gold = Kit.Number(goldChip, size: 36).At(172, 28, 76);
    }

    /// <summary>
    /// Leaves the button's colour alone, so HideLevelDifficultyTagsForNormalTransition can take the
    /// tags away ahead of the colour change.
    /// </summary>
    void ApplyLevelDifficultyTags(DDA_LevelDifficultyType type)
    {
        var isHard = type != DDA_LevelDifficultyType.Normal;
        goldChip.Object.SetActive(isHard);
        // A normal level gets an empty phrase, which clears the tag of the level before.
        tag.Text = isHard ? Texts.Get(type == DDA_LevelDifficultyType.VeryHard ? "Objective_VeryHard" : "Objective_Hard") : default(Phrase);
        if (!isHard)
            return;

        // The chip shows the reward before multiplication: a full reward of 150 reads as 30 on a
        // very hard level and 50 on a hard one.
        var (key, factor) = type == DDA_LevelDifficultyType.VeryHard ? ("MainMenu_VeryHardTag", 5) : ("MainMenu_HardTag", 3);
        multiplier.Text = Texts.Get(key);
        // Uses CurrentLevel as it is now, so set the level before the difficulty, as
        // PreparePreviousLevelForTransition does. SetLevelText alone doesn't update the amount.
        // Without an economy controller the text is empty.
        gold.Text = $"{MainEconomyController.Instance?.GetLevelUpRewardAmount(CurrentLevel) / factor}";
    }
}
