/*
 * Lays out a goal in one of two ways: alone across the whole plaque, or narrow beside another.
 * ShowGoal sets sizes and places from the role, then ArrangeSockets fits the sockets; ShowCount
 * writes the count and fills them. Sockets are added but not removed, so spare ones are hidden and
 * used again later.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class ObjectiveTargetRowBar
{
    const float Middle = ObjectivePlaqueArt.Height / 2;
    const float LowerLine = 90;
    const float SocketsLeft = 153;
    const float SocketsWidth = 441;
    const float MaxSocketStep = 63;

    /// <summary>More sockets would be too small to count.</summary>
    const int MaxSockets = 12;

    readonly List<Picture> sockets = [];
    Picture vudoImage;
    Label countText;
    Picture tick;

    /// <summary>
    /// A single coin needs no row of sockets; there and above the maximum, the count alone is
    /// shown.
    /// </summary>
    bool HasSockets => Role == ObjectiveRole.Only && RequiredCount is > 1 and <= MaxSockets;

    protected override void BuildLook()
    {
        vudoImage = Kit.Picture(Object, new RingedCoinArt(1, 63, 6, SKColors.White));
        CaptionLabel = Kit.Name(Object);
        CaptionLabel.IsCut = false;
        countText = Label.Add(Object, "", new TextStyle("display", 56, Palette.Ink));
        tick = Kit.Picture(Object, new DoneArt(62));
        tick.Object.SetActive(false);
    }

    /// <summary>A goal that stands alone fills the plaque and has a socket for each coin.</summary>
    protected override void ShowGoal(DDA_LevelDifficultyType difficulty)
    {
        var isWide = Role == ObjectiveRole.Only;
        var width = isWide ? ObjectivePlaqueArt.Width : Role == ObjectiveRole.Main ? 356 : 304;
        Object.Transform.Size = new Vector2(width, ObjectivePlaqueArt.Height);
        vudoImage.Art = new RingedCoinArt(VudoNumber, isWide ? 63 : 50, isWide ? 6 : 5, SKColors.White);
        vudoImage.Object.Transform.Size = vudoImage.PreferredSize;
        vudoImage.CentredAt(isWide ? 68 : 54, Middle);

        var textLeft = isWide ? 152 : 118;
        var textWidth = width - textLeft - (isWide ? 24 : 0);
        (CaptionLabel.Text, CaptionLabel.FontSize, CaptionLabel.Align) = (Caption, isWide ? 37 : 33, TextAlign.Centre);
        CaptionLabel.At(textLeft + textWidth / 2, 36, textWidth);
        // With sockets, the count stands to their right, as they end at 594. Otherwise it is
        // centred under the caption: at 436 for a lone goal, at 237 for a main one.
        var countX = HasSockets ? 662 : textLeft + textWidth / 2;
        countText.At(countX, LowerLine);
        tick.CentredAt(countX, LowerLine);
        ArrangeSockets();
    }

    protected override void ShowCount()
    {
        countText.Text = $"{ShownCount}/{RequiredCount}";
        // Goes over hidden sockets too. With a count of 2, the sockets at index 0 and 1 are
        // ticked.
        foreach (var (index, socket) in sockets.Index())
            socket.Art = new ObjectiveSocketArt(index < ShownCount ? VudoNumber : null);
    }

    void ArrangeSockets()
    {
        var count = HasSockets ? RequiredCount : 0;
        while (sockets.Count < count)
            sockets.Add(Kit.Picture(Object, new ObjectiveSocketArt(null)));

        // Up to seven sockets keep the full step of 63. Three take 189 and start at 279, centred
        // in their space; twelve get a step of 36.75 and shrink to about 0.58.
        var step = Math.Min(MaxSocketStep, SocketsWidth / Math.Max(1, count));
        var left = SocketsLeft + (SocketsWidth - step * count) / 2;
        foreach (var (index, socket) in sockets.Index())
        {
            socket.Object.SetActive(index < count);
            socket.Object.Transform.Scale = new Vector3(step / MaxSocketStep);
            socket.CentredAt(left + (index + 0.5f) * step, LowerLine);
        }
    }
}
