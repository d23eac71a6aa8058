/*
 * Builds the card's children once in BuildLook and animates them in LateInFrame. Setup, in the
 * other half of the class, turns the shine and the badge on or off and calls ShowOwned or
 * ShowMissing to swap the picture and the name's style. Measures are in grid units times Unit, so
 * they follow the width that the card had when they were computed.
 */
namespace Quenmarsh.Collection;

partial class CollectionCardItem
{
    const float ShineSeconds = 0.9f;
    const float ShinePeriodSeconds = 3;
    const float SmallestNameSize = 26;

    Picture face;
    Picture shine;
    SceneObject shineWindow;
    Label nameText;
    CountBadge newBadge;
    Button button;

    float Width => Object.Transform.Width;

    /// <summary>The length of one unit of the card's grid.</summary>
    float Unit => Width / CardShapedArt.GridWidth;

    protected override void BuildLook()
    {
        face = Kit.Picture(this, new CardBackArt(Width, IsGold: false));
        button = Object.Add<Button>();
        shineWindow = Object.AddChild("Shine").At(8 * Unit, 44 * Unit, 284 * Unit, 280 * Unit);
        shineWindow.Add<Mask>();
        shine = Kit.Picture(shineWindow, new ShineArt(280 * Unit));
        shineWindow.SetActive(false);
        nameText = Kit.Title(this, size: 39 * Unit).At(150 * Unit, 351 * Unit, 250 * Unit);
        newBadge = Kit.Badge(this, Texts.Get("Collection_New"), Palette.Green, 52 * Unit).CentredAt(300 * Unit, 84 * Unit);
        // With the pivot in the middle of its right edge, the badge extends to the left and swings
        // about that edge.
        newBadge.Object.Transform.Pivot = new Vector2(1, 0.5f);
        newBadge.Object.SetActive(false);
    }

    protected override void LateInFrame()
    {
        var time = (float)Time.Unscaled;
        if (shineWindow.ActiveSelf)
        {
            // The streak crosses in 0.9 of every 3 seconds: at 0.45 s the share is 0.5 and it is
            // centred, and from 0.9 s on it waits at 0.85 of the width, beyond the masked window.
            // The clock is shared, so all cards shine in step.
            var share = MathF.Min(1, time % ShinePeriodSeconds / ShineSeconds);
            shine.Object.Transform.AnchoredPosition = new Vector2((2 * share - 1) * 0.85f * Width, 0);
        }

        // Rocks between -0.24 and -0.1 radians, about once in 1.6 seconds.
        if (IsNew)
            newBadge.Object.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0.07f * MathF.Sin(4 * time) - 0.17f);
    }

    void ShowOwned(CardFaceArt art)
    {
        face.Art = art;
        // The floor takes effect on cards narrower than 200, where 39 units come to less than 26.
        nameText.Style = ButtonArt.Text(MathF.Max(39 * Unit, SmallestNameSize), art.PlateColor);
    }

    void ShowMissing(MissingCardArt art)
    {
        face.Art = art;
        nameText.Style = new TextStyle("display", 35 * Unit, Palette.OnMaple);
    }
}
