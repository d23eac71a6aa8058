/*
 * Starts a level and deals with every integer setting except DDAVersion served at the same extreme
 * value, and fails if the game logs an exception.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.RemoteConfig;

/// <summary>Values that the parser takes must also be safe for the running game.</summary>
public sealed class ExtremeValueTests
{
    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(-1)]
    [InlineData(0)]
    [InlineData(int.MaxValue)]
    public void A_level_starts_and_deals_with_every_number_at_an_extreme(int value)
    {
        var save = RemoteConfigKeys.RecordKeys
            .Where(static key => RemoteConfigKeys.TypeOf(key) == typeof(int) && key != "DDAVersion")
            .Aggregate(new PreparedSave(20) { InLevel = true }, (save, key) => save.Serve(key, value));
        var exceptions = new List<string>();
        // Subscribing before the game is created also catches exceptions from its start. The game
        // is disposed at the end of the try block, before the handler is removed, so its shutdown
        // is covered too.
        Log.Written += Record;
        try
        {
            using var game = Stage.PlayGame(save);
            Assert.True(game.AdvanceUntil(static () => GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) == true));
            game.Advance(2);
            GamePlayUIController.Instance!.OnClickDealButton();
            game.Advance(3);
            Assert.True(GetSetPlayerDataValues.GetDealCount() > 0);
        }
        finally
        {
            Log.Written -= Record;
        }

        // Logged exceptions do not end the run by themselves, so they are collected and the first
        // one becomes the failure message.
        Assert.True(exceptions.Count == 0, exceptions.FirstOrDefault());

        void Record(LogLine line)
        {
            if (line.IsException)
                exceptions.Add(line.Text);
        }
    }
}
