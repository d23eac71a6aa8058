namespace UiKit;

partial class HomeButton
{
    const float TimeHeight = 38;
    const float MinTimeWidth = 106;

    Picture plate;
    Label timeText;

    /// <summary>Visible while it has a text.</summary>
    public CountBadge Alert { get; private set; }

    protected override void BuildLook()
    {
        base.BuildLook();
        var size = Object.Transform.Size;
        plate = Kit.Picture(Body, new BadgeArt(TimeHeight, Palette.Pill)).CentredAt(size.X / 2, size.Y + 4);
        timeText = Kit.Number(plate, size: 28);
        Alert = Kit.Alert(Body);
        ShowTime();
    }

    void ShowTime()
    {
        if (timeText is null)
            return;

        plate.Art = new BadgeArt(TimeHeight, IsUrgent ? Palette.Red : Palette.Pill);
        plate.Object.SetActive(Time != "");
        timeText.Text = Time;
        plate.Object.Transform.Size = new Vector2(MathF.Max(MinTimeWidth, timeText.PreferredSize.X + 28), TimeHeight);
    }
}
