/*
 * Builds the badge's plate and label, then redraws them whenever the text, colour or language
 * changes.
 */
namespace UiKit;

partial class CountBadge
{
    Picture plate;
    Label label;

    protected override void BuildLook()
    {
        plate = Object.Add<Picture>(picture => picture.CatchesTouches = false);
        label = Label.Add(Object, "", new BadgeArt(40, Color).Text);
        Refresh();
    }

    void Refresh()
    {
        // The label is made last, so once it exists the plate does too. Setters may run earlier.
        if (label is null)
            return;

        FitText();
        Object.SetActive(Text != "");
    }

    void FitText()
    {
        if (label is null)
            return;

        var art = new BadgeArt(Object.Transform.Height, Color);
        plate.Art = art;
        label.Style = art.Text;
        label.Text = Text;
        // The height is given and the width follows from the text.
        Object.Transform.Width = art.WidthFor(Text);
    }
}
