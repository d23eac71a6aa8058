namespace Quenmarsh.Vellacor.Endless;

partial class BoosterTutorialBase
{
    const float FlyingIconLength = 150;

    Picture icon;

    public BoosterDemo Demo { get; private set; }

    public CandyButton ClaimButton { get; private set; }

    /// <summary>How many the player gets; empty in an illustration.</summary>
    protected Label AmountText { get; private set; }

    /// <summary>An unlock is celebrated and can only be left by claiming it.</summary>
    protected virtual bool IsUnlock => false;

    protected override void BuildLook()
    {
        var booster = BoosterInfo.Of(BoosterType);
        var popup = AddPopup(Texts.Get(booster.NameKey), Palette.Blue, closes: !IsUnlock);
        popup.Title.Case = LetterCase.Upper;
        if (IsUnlock)
        {
            popup.Celebrate();
            Kit.Title(popup.Content, Texts.Get("Booster_Unlocked"), size: 56, on: Palette.Orange);
        }

        icon = BoosterMedallion.Add(popup.Prize, booster);
        AmountText = BoosterMedallion.AddCount(popup.Prize);
        Kit.Sentence(popup.Content, Texts.Get(booster.DescriptionKey), size: 40);
        Demo = AddDemo(popup.Content.AddChild("Demo"));

        // The holder keeps the sheet's height while the button is hidden.
        Kit.Space(popup.Content, 0);
        var holder = popup.Content.AddChild("Claim");
        holder.Transform.Size = new Vector2(480, 142);
        ClaimButton = Kit.Button(holder, Texts.Get(IsUnlock ? "Gameplay_Claim" : "Booster_GotIt"), width: 480, height: 142, textSize: 72);
        ClaimButton.Clicked = Claim;
    }

    /// <summary>The flying icon belongs to the popup canvas, so it outlasts the panel.</summary>
    protected Tween FlyIconTo(IPlaced target, float seconds)
    {
        var flying = Kit.Picture(Object.Parent!, BoosterInfo.Of(BoosterType).Icon.At(FlyingIconLength, Palette.Cream)).Object;
        flying.Transform.Position = new Vector3(icon.OnScreen(), 0);
        return flying.MoveTo(new Vector3(target.OnScreen(), 0), seconds).With(Ease.InQuad).OnKill(flying.Destroy);
    }

    BoosterDemo AddDemo(SceneObject stage) => BoosterType switch
    {
        BoosterTypes.FREE_MOVE => stage.Add<FreeMoveDemo>(),
        BoosterTypes.HAMMER => stage.Add<HammerDemo>(demo => demo.Vanishes = IsUnlock),
        BoosterTypes.SHUFFLE => stage.Add<ShuffleDemo>(),
        BoosterTypes.REVERSE => stage.Add<ReverseDemo>(),
        _ => stage.Add<UndoDemo>(),
    };
}
