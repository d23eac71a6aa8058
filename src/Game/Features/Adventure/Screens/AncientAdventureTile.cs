/*
 * Runs a tile that can be tapped, turned over and highlighted. Show sets a resting state, while
 * Flip and PlayMatchHighlight return tweens that the caller can wait for. The tile doesn't turn
 * itself when tapped: it calls Clicked, and the owner decides which type to reveal and calls Flip.
 * All tweens belong to the face, so that Show can stop them together.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>A tile of the treasure room, which turns over when it is tapped.</summary>
public sealed class AncientAdventureTile : Component
{
    const float FlipSeconds = 0.6f;
    const float SettleSeconds = 0.5f;
    const float HalfTurn = 180;
    const float HighlightSeconds = 0.5f;

    Picture face = null!;
    Button button = null!;
    Particles sparkles = null!;

    public Action? Clicked { get; set; }

    /// <summary>Face down, or turned already.</summary>
    public void Show(AncientAdventureTileTypes? type)
    {
        Tweens.KillOf(face);
        face.Object.Transform.Scale = Vector3.One;
        face.Object.Transform.Angles = Vector3.Zero;
        face.Art = new TreasureTileArt(type);
        SetLocked(type is not null);
    }

    public void SetLocked(bool isLocked) => button.Interactable = !isLocked;

    /// <param name="isPlain">Half a turn, for the tiles that the player didn't choose.</param>
    public Tween Flip(AncientAdventureTileTypes type, bool isPlain)
    {
        // Locks before the turn starts, so that a second tap during it does nothing.
        SetLocked(true);
        AudioEnum.AncientContentSelection.Raise();
        // Both angles are odd numbers of half turns, 180 or 540, so the tile ends with its type
        // showing.
        var turn = Tweens.Value(face, 0, isPlain ? HalfTurn : 3 * HalfTurn, FlipSeconds, angle => ShowAt(angle, type)).With(isPlain ? Ease.OutCubic : Ease.OutSine);
        if (isPlain)
            return turn;

        sparkles.Play();
        // The punch is part of the returned row, so waiting for a chosen tile takes 0.6 + 0.5
        // seconds, and for a plain one only 0.6.
        return new TweenRow(face).Append(turn).Append(face.PunchAngles(new Vector3(0, 0, 5), SettleSeconds, vibrations: 5));
    }

    public Tween PlayMatchHighlight()
    {
        sparkles.Play();
        return new TweenRow(face)
            .Append(face.ScaleTo(1.15f, HighlightSeconds / 2))
            .Append(face.ScaleTo(1, HighlightSeconds / 2).With(Ease.InQuad));
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(TreasureTileArt.Width, TreasureTileArt.Height);
        Object.Add<TouchArea>();
        // Clicked is read at each tap, so it can be set or replaced after the tile is built; while
        // it is null, taps do nothing.
        button = Object.Add<Button>(button => button.Clicked = () => Clicked?.Invoke());
        face = Kit.Picture(Object, new TreasureTileArt(null));
        sparkles = Particles.Add(Object, Effects.Sparkles);
    }

    /// <summary>The tile turns about its horizontal axis; every second half turn shows the back.</summary>
    void ShowAt(float angle, AncientAdventureTileTypes type)
    {
        // Rounding changes the side at 90, 270 and 450 degrees, when the tile is edge-on and the
        // swap can't be seen. At 200 degrees, 1.11 rounds to 1, which shows the type.
        var halfTurns = (int)MathF.Round(angle / HalfTurn);
        face.Art = new TreasureTileArt(halfTurns % 2 == 0 ? null : type);
        // The height follows the cosine: full at 0 and 180 degrees, half at 60. The minimum of
        // 0.02 keeps the tile from collapsing to nothing.
        face.Object.Transform.Scale = new Vector3(1, MathF.Max(0.02f, MathF.Abs(MathF.Cos(angle * MathF.PI / HalfTurn))), 1);
    }
}
