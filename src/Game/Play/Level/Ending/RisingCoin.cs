namespace Quenmarsh.Vellacor.Endless;

/// <summary>Carries the coin that won the level from its slot to the place where the fireworks begin, and stays there until they do.</summary>
public sealed class RisingCoin : Component
{
    const float ScaleOnBoard = 0.47f;

    Picture coin = null!;

    public static void Rise(VudoBase made, float seconds) =>
        Canvas.Add("Rising coin", CanvasLayers.Popups).Object.Add<RisingCoin>().Begin(made, seconds);

    /// <summary>Removes it.</summary>
    /// <returns>False if there was none.</returns>
    public static bool TryEnd()
    {
        var shown = Scenes.Find<RisingCoin>(hidden: false);
        shown?.Object.Destroy();
        return shown is not null;
    }

    protected override void BuildLook()
    {
        coin = Kit.Picture(Object, RingedCoinArt.Prize(1));
        coin.CatchesTouches = false;
    }

    /// <summary>A player who leaves the level never sees the fireworks.</summary>
    protected override void WhenActive() => this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, _ => Object.Destroy());

    void Begin(VudoBase made, float seconds)
    {
        coin.Art = RingedCoinArt.Prize(made.vudoIndex + 1);
        coin.Object.Transform.Size = coin.PreferredSize;
        coin.Object.Transform.AnchoredPosition = this.FromScreen(made.OnScreen());
        coin.Object.Transform.Scale = new Vector3(ScaleOnBoard);
        coin.SlideTo(new Vector2(0, CheckpointPrePanel.PrizePlace), seconds).With(Ease.InOutSine);
        coin.ScaleTo(1, seconds).With(Ease.InOutSine);
    }
}
