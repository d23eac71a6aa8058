using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Home;

/// <summary>A player on an idle home page, early enough that no feature queues a popup of its own.</summary>
static class HomeSession
{
    public static MainPageEventPipelineManager Pipeline => MainPageEventPipelineManager.Instance!;

    public static MainPageUIController Page => MainPageUIController.Instance!;

    public static MainPageFooterUIController Footer => MainPageFooterUIController.Instance!;

    public static GameStates State => GameStateManager.Instance!.GetCurrentGameState();

    public static PlayedLevel Start(PreparedSave? save = null)
    {
        var level = new PlayedLevel(save ?? new PreparedSave(3, "2026-06-01T14:00", Gold: 1000));
        level.Advance(3);
        Assert.False(Pipeline.AnyActionInAsyncQueue, Pipeline.GetCanSkipBlockReason());
        return level;
    }
}
