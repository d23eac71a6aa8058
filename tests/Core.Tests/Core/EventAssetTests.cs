using Quenmarsh.Core.EventBasedSystem;

namespace Game.Tests.Core;

public sealed class EventAssetTests
{
    readonly GameEvent happening = new();
    string heard = "";

    [Fact]
    public void Who_joins_or_leaves_during_a_raise_is_called_once_more_after_all_others()
    {
        Action a = () => heard += "A", c = () => heard += "C", d = () => heard += "D";
        var changes = new Queue<Action>([() => happening.RegisterListener(d), () => happening.UnregisterPostEventListener(c)]);
        happening.RegisterPostEventListener(c);
        happening.RegisterListener(() =>
        {
            heard += "B";
            if (changes.TryDequeue(out var change))
                change();
        });
        happening.RegisterPreEventListener(a);

        Assert.Equal(["ABCD", "ABDCC", "ABD"], new[] { Raise(), Raise(), Raise() });
    }

    [Fact]
    public void A_response_may_raise_the_event_again()
    {
        var left = 2;
        happening.RegisterListener(() =>
        {
            heard += "x";
            if (--left > 0)
                happening.Invoke();
        });
        happening.RegisterListener(() => heard += "y");
        Assert.Equal("xxyy", Raise());
    }

    [Fact]
    public void The_newest_listener_of_a_variable_hears_first_and_of_every_set()
    {
        var coins = new IntegerVariable();
        void Once(int value)
        {
            heard += $"b{value} ";
            coins.OnValueChanged.UnregisterListener(Once);
        }

        coins.OnValueChanged.RegisterListener(value => heard += $"a{value} ");
        coins.OnValueChanged.RegisterListener(Once);
        (coins.Value, coins.Value) = (5, 5);
        Assert.Equal("b5 a5 a5 ", heard);
    }

    string Raise()
    {
        heard = "";
        happening.Invoke();
        return heard;
    }
}
