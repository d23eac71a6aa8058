/*
 * Builds the button's objects once in BuildLook and repaints them in Refresh. Look setters,
 * Resized and state changes end in Refresh, which has LookIn turn the control state into a
 * ButtonArt and derives text size, sign and padding from its height. The background belongs to
 * Body, while sign and label belong to Face, so Face can shift without moving the background.
 * HomeButton and TileButton call base.BuildLook first and then hang their own objects on Body and
 * Face.
 */
namespace UiKit;

partial class CandyButton
{
    /// <summary>Minimum size of the touch area.</summary>
    const float MinTouchSize = 84;

    Picture background;
    Picture signPicture;

    /// <summary>The visible part, which scales when pressed.</summary>
    protected SceneObject Body { get; private set; }

    /// <summary>The content layout, which moves down when pressed. Extra children can be added.</summary>
    public SceneObject Face { get; private set; }

    /// <summary>Set its text through <see cref="Text"/>.</summary>
    public Label Label { get; private set; }

    protected override void BuildLook()
    {
        AddTouchArea();
        Body = Object.AddChild("Body");
        Body.Transform.Fill();
        background = Body.Add<Picture>(picture => picture.CatchesTouches = false);

        Face = Body.AddChild("Face");
        Face.Transform.Fill();
        Face.Add<HorizontalLayout>(layout => (layout.Align, layout.Widths, layout.Heights) = (Align.Middle, Sizing.Preferred, Sizing.Preferred));
        signPicture = Engine.Picture.Add(Face, new PlusArt(10), "Sign");
        signPicture.CatchesTouches = false;
        Label = Label.Add(Face, "", ButtonArt.Text(40, Color));
        Label.Wraps = false;

        StateChanged += Follow;
        Heard = () => this.Sound(IsInteractable ? TapSound : "button-closed");
        Refresh();
    }

    /// <summary>
    /// Widens the area only where the button is smaller than the minimum: a 60 x 100 button gets a
    /// SizeDelta of 24 x 0, so 84 x 100 reacts to touches.
    /// </summary>
    void AddTouchArea()
    {
        var size = Object.Transform.Size;
        var area = Object.AddChild("Touch");
        area.Transform.Fill();
        area.Transform.SizeDelta = Vector2.Max(Vector2.Zero, new Vector2(MinTouchSize) - size);
        area.Add<TouchArea>();
    }

    void Refresh()
    {
        // Setters may run before BuildLook. Of the fields used here Label is assigned last, so
        // once it is set the others exist too.
        if (Label is null)
            return;

        // Changes only the drawn state; State stays Disabled and the tap sound still follows
        // IsInteractable.
        var state = StaysBright && State == ControlState.Disabled ? ControlState.Normal : State;
        var look = LookIn(state);
        background.Art = look.Narrow;
        Face.Transform.AnchoredPosition = new Vector2(0, look.Height / 2 - look.FaceCentre);

        // At a height of 128 the derived size is 61.44, and the label may shrink to 30.72.
        var textSize = TextSize > 0 ? TextSize : 0.48f * look.Height;
        Label.Text = Text;
        Label.Style = state == ControlState.Disabled ? ButtonArt.DisabledText(textSize) : ButtonArt.Text(textSize, look.Color);
        Label.SmallestSize = 0.5f * textSize;
        Label.Object.SetActive(Text != "");

        signPicture.Object.SetActive(Sign is not null);
        signPicture.Art = SignOn(look);
        signPicture.Color = SKColors.White.Fade(state == ControlState.Disabled && signPicture.Art is not IconArt ? 0.6f : 1);
        ArrangeFace(look.Height);
    }

    /// <summary>
    /// At a height of 128 the derived length is 76.8 beside a text and 87.04 alone.
    /// PaintDisabledSoon calls this as well, so it prepares the same art that Refresh will show.
    /// </summary>
    Art? SignOn(ButtonArt look) => Sign?.At(SignLength > 0 ? SignLength : (Text == "" ? 0.68f : 0.6f) * look.Height, look.Color);

    void ArrangeFace(float height)
    {
        var layout = Face.Get<HorizontalLayout>()!;
        layout.Spacing = 0.1f * height;

        // A label that fills the button needs room for its outline.
        var margin = (Text == "" ? 0.14f : 0.2f) * height;
        layout.Padding = new Edges(margin, 0, margin, 0);
    }

    /// <summary>Scales radius and lip with the button's height.</summary>
    ButtonArt LookIn(ControlState state)
    {
        var size = Object.Transform.Size;
        // BodyArt holds the proportions and the object the real size: art made for a height of 128
        // on an object 64 high gives 0.5, which halves radius and lip. BodyArt itself is left
        // unchanged.
        var growth = size.Y / BodyArt.Height;
        var look = BodyArt with { Width = size.X, Height = size.Y, Radius = growth * BodyArt.Radius, Lip = growth * BodyArt.Lip };
        return state switch
        {
            ControlState.Pressed => look with { Pressed = true },
            ControlState.Disabled => look with { Color = Palette.Disabled, LipColor = Palette.DisabledLip },
            _ => look,
        };
    }
}
