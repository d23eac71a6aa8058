using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A feature's tile or strip on the reward panel. It sets its own size and fills itself when it becomes active.</summary>
public abstract class RewardPanelPart : Component
{
    public const float StripWidth = 812;

    /// <summary>Asked each time the panel opens.</summary>
    public abstract bool CanShow { get; }

    /// <summary>Called once when the player claims the level's reward, if the part is shown.</summary>
    /// <param name="multiplier">1, or the rewarded ad's multiplier.</param>
    public virtual void OnClaimed(int multiplier) { }

    /// <summary>Sizes the part as an event's strip and adds its card and title. The hero picture belongs at x = 88.</summary>
    protected void AddStrip(float height, SKColor color, Phrase title)
    {
        Object.Transform.Size = new Vector2(StripWidth, height);
        Kit.Picture(Object, new StripArt(StripWidth, height, color));
        Kit.Heading(Object, title, 38, color).Aligned(TextAlign.Left).At(180, 40, 300).Case = LetterCase.Upper;
    }
}

/// <summary>The rows of the reward panel, from the top.</summary>
public enum RewardPanelRow { Tiles, Progress, Multiplier, Streak }
