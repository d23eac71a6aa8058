/*
 * Builds a row's plate, medal, avatar, name, score and bar, and lays out what depends on ownership
 * or score. Refresh runs again when the score, IsMine or the language changes, as each can alter
 * the space left for the name.
 */
namespace UiKit;

partial class RankRow
{
    const float OwnRowOverhang = 14;
    const float Left = 214;
    const float Right = 26;

    static readonly SKColor myScore = SKColor.Parse("#A0560A");

    Picture plate;
    RankMedal medal;
    Label nameText;
    Label scoreText;

    public Picture Avatar { get; private set; }

    public ProgressBar Bar { get; private set; }

    protected override void BuildLook()
    {
        var (width, height) = (Object.Transform.Width, Object.Transform.Height);
        plate = Kit.Picture(Object, new RowArt(width, height));
        medal = Kit.Medal(Object, 1).CentredAt(54, height / 2);
        Avatar = Kit.Avatar(Object, Icon.Fox, Palette.Orange).At(104, height / 2 - 45);
        nameText = Kit.Name(Object);
        scoreText = Kit.Number(Object, size: 34).Aligned(TextAlign.Right).At(width - Right, 34);
        Bar = Kit.Bar(Object, width - Left - Right, marker: Icon.Rocket).At(Left, 66);
        Refresh();
    }

    void Refresh()
    {
        // Bar is created last, so once it exists, the other children do too.
        if (Bar is null)
            return;

        var size = Object.Transform.Size;
        var art = new RowArt(size.X + (IsMine ? 2 * OwnRowOverhang : 0), size.Y, IsMine);
        plate.Art = art;
        plate.Object.Transform.Size = new Vector2(art.Width, art.Height);
        scoreText.Style = new TextStyle("display", 34, IsMine ? myScore : Palette.SoftInk);
        // The score is measured after its style is set. In a row 700 wide, a score of 80 leaves
        // the name 360.
        nameText.At(Left, 34, size.X - Left - Right - 20 - scoreText.PreferredSize.X);
    }
}
