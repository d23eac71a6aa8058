/*
 * Exercises the listener order of GameEvent and the notifications of IntegerVariable. The handlers
 * append letters to one shared string, which thus shows who was called and in what order; Raise
 * empties it before each invocation.
 */
using Quenmarsh.Core.EventBasedSystem;

namespace Game.Tests.Core;

public sealed class EventAssetTests
{
    readonly GameEvent gameEvent = new();
    string calls = "";

    [Fact]
    public void A_listener_added_or_removed_during_a_raise_is_called_once_after_the_others()
    {
        Action a = () => calls += "A", c = () => calls += "C", d = () => calls += "D";
        var changes = new Queue<Action>([() => gameEvent.RegisterListener(d), () => gameEvent.UnregisterPostEventListener(c)]);
        gameEvent.RegisterPostEventListener(c);
        gameEvent.RegisterListener(() =>
        {
            calls += "B";
            if (changes.TryDequeue(out var change))
                change();
        });
        gameEvent.RegisterPreEventListener(a);

        // The first raise adds D, which runs after even the post listener C. The second removes C,
        // which still runs in its place and once more at the end, so only the third goes without
        // it.
        Assert.Equal(["ABCD", "ABDCC", "ABD"], new[] { Raise(), Raise(), Raise() });
    }

    [Fact]
    public void A_response_may_raise_the_event_again()
    {
        var left = 2;
        gameEvent.RegisterListener(() =>
        {
            calls += "x";
            if (--left > 0)
                gameEvent.Invoke();
        });
        gameEvent.RegisterListener(() => calls += "y");
        // The inner raise runs through x and y before the outer one gets to y.
        Assert.Equal("xxyy", Raise());
    }

    [Fact]
    public void A_variable_notifies_the_newest_listener_first_on_every_assignment()
    {
        var coins = new IntegerVariable();
        void Once(int value)
        {
            calls += $"b{value} ";
            coins.OnValueChanged.UnregisterListener(Once);
        }

        coins.OnValueChanged.RegisterListener(value => calls += $"a{value} ");
        coins.OnValueChanged.RegisterListener(Once);
        (coins.Value, coins.Value) = (5, 5);
        // Assigning the same 5 again still notifies, but Once has removed itself by then.
        Assert.Equal("b5 a5 a5 ", calls);
    }

    string Raise()
    {
        calls = "";
        gameEvent.Invoke();
        return calls;
    }
}
