/*
 * Builds a player's name with a badge beside it and arranges the two within a fixed width. Sizes
 * are multiples of textSize, so Add passes it in before BuildLook uses it. Arrange measures the
 * current text and badge, and so has to run again after either changes.
 */
using Scripts.Utility;

namespace Quenmarsh.Vellacor.Endless;

partial class UserIdentifyViewer
{
    const float BadgeShare = 1.45f;
    const float GapShare = 0.16f;
    const float SparkleShare = 0.7f;
    const float SmallestTextShare = 0.6f;
    const float SparkleIntervalSeconds = 1.6f;

    float textSize;
    TextAlign align;
    Picture badgeImage;
    UIEffect? nameStyleUiEffect;

    public Label Text { get; private set; }

    /// <param name="width">The room for badge and name; a longer name shrinks and is then cut.</param>
    /// <param name="isPlayer">Shows the player's own name and follows its changes.</param>
    public static UserIdentifyViewer Add(SceneObject parent, float width, float textSize, TextAlign align = TextAlign.Left, bool isPlayer = false)
    {
        var root = parent.AddChild("Name");
        root.Transform.Size = new Vector2(width, BadgeShare * textSize);
        return root.Add<UserIdentifyViewer>(viewer => (viewer.textSize, viewer.align, viewer.setAuto) = (textSize, align, isPlayer));
    }

    protected override void BuildLook()
    {
        Text = Kit.Name(this, size: textSize);
        Text.SmallestSize = SmallestTextShare * textSize;
        badgeImage = ProfileAvatarViewer.AddLayer(Object, BadgeShare * textSize);
        // Arrange gives room only to an active badge, so a name without one gets the full width.
        badgeImage.Object.SetActive(false);
    }

    UIEffect AddSparkle()
    {
        var sparkle = UIEffect.Add(Text).At(0, 0, SparkleShare * textSize, SparkleShare * textSize);
        return sparkle.CentredAt(0.1f * textSize, 0.36f * textSize);
    }

    /// <summary>In a list the badge follows the name, so that the names line up.</summary>
    void Arrange()
    {
        var room = Object.Transform.Size;
        var badgeWidth = badgeImage.Object.ActiveSelf ? (BadgeShare + GapShare) * textSize : 0;
        // The inner Max keeps the upper limit at 1 or more, since Clamp throws if it falls below
        // the lower one.
        var textWidth = Math.Clamp(Text.PreferredSize.X + 1, 1, Math.Max(1, room.X - badgeWidth));
        // The spare room goes to the left of the pair: half of it for an align value of 1, all of
        // it for 2.
        var left = (int)align / 2f * (room.X - badgeWidth - textWidth);
        // With textSize 100 and a text 300 wide, a left-aligned badge starts at 316 and ends at
        // 461, which is the text plus the badgeWidth of 161.
        var (badgeLeft, textLeft) = align == TextAlign.Left ? (textWidth + GapShare * textSize, 0) : (left, left + badgeWidth);
        badgeImage.CentredAt(badgeLeft + BadgeShare * textSize / 2, room.Y / 2 - 0.08f * textSize);
        Text.At(textLeft, 0, textWidth, room.Y);
    }
}
