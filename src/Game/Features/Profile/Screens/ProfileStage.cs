namespace Quenmarsh.Vellacor.Endless;

/// <summary>The head of the profile popups: the player's portrait in a lit mirror, between curtains that open.</summary>
public sealed class ProfileStage : Component
{
    public const float PopupWidth = 1000;

    const float Margin = 18;

    /// <summary>If they were wider, the curtains would be painted a second time, at twice the size.</summary>
    const float ClosedCurtainScale = 1.6f;
    const float CurtainSeconds = 0.7f;
    const float CurtainDelaySeconds = 0.15f;
    const float BulbStepSeconds = 0.3f;
    const int LitBulbSpacing = 3;

    Picture[] curtains = [];
    Picture[] bulbs = [];
    ProfileAvatarViewer portrait = null!;
    UserIdentifyViewer name = null!;
    int bulbStep;

    /// <summary>Adds the stage to a popup. Its parent covers the sheet and takes the rest of the popup's content.</summary>
    public static ProfileStage Add(PopupSheet sheet)
    {
        var page = sheet.Sheet.AddChild("Page").At(0, 0, PopupWidth, sheet.Height);
        page.SiblingIndex = sheet.Content.SiblingIndex;
        sheet.Sheet.Transform.AnchoredPosition = new Vector2(0, -26);
        return page.AddChild("Stage").At(Margin, Margin, DressingRoomArt.Width, DressingRoomArt.Height).Add<ProfileStage>();
    }

    /// <summary>Draws attention to what was just chosen.</summary>
    public void Highlight(ProfileAssetType changed)
    {
        if (changed is ProfileAssetType.Avatar or ProfileAssetType.Frame)
            portrait.Beat();
        else
            name.Beat();
    }

    protected override void BuildLook()
    {
        const float Centre = DressingRoomArt.Width / 2;
        AddLayer(DressingRoomArt.Layer.Room);
        bulbs = [.. DressingRoomArt.Bulbs().Select(bulb => Kit.Glow(this, 30, Palette.LightCream).CentredAt(bulb.X, bulb.Y))];
        portrait = ProfileAvatarViewer.Add(this, 256, isPlayer: true).CentredAt(Centre, 296);
        curtains = [AddCurtain(DressingRoomArt.Layer.LeftCurtain, 0), AddCurtain(DressingRoomArt.Layer.RightCurtain, 1)];
        AddLayer(DressingRoomArt.Layer.Valance);
        Kit.Picture(this, new NamePlateArt(540, 84)).CentredAt(Centre, 492);
        name = UserIdentifyViewer.Add(this, 490, 62, TextAlign.Centre, isPlayer: true).CentredAt(Centre, 491);
    }

    protected override void WhenActive()
    {
        foreach (var curtain in curtains)
        {
            curtain.Object.Transform.Scale = new Vector3(ClosedCurtainScale, 1, 1);
            curtain.ScaleXTo(1, CurtainSeconds).With(Ease.InOutSine).After(CurtainDelaySeconds).UntilHidden();
        }

        MoveLights();
        Tweens.Every(this, BulbStepSeconds, MoveLights).UntilHidden();
    }

    Picture AddLayer(DressingRoomArt.Layer layer) => Kit.Picture(this, new DressingRoomArt(layer));

    /// <param name="side">The edge it gathers at: 0 left, 1 right.</param>
    Picture AddCurtain(DressingRoomArt.Layer layer, float side)
    {
        var curtain = AddLayer(layer);
        curtain.Object.Transform.Pivot = new Vector2(side, 0.5f);
        curtain.Object.Transform.AnchoredPosition = new Vector2((side - 0.5f) * DressingRoomArt.Width, 0);
        return curtain;
    }

    void MoveLights()
    {
        bulbStep = (bulbStep + 1) % LitBulbSpacing;
        for (var index = 0; index < bulbs.Length; index++)
            bulbs[index].Object.SetActive(index % LitBulbSpacing == bulbStep);
    }
}
