/*
 * Scripts the demonstrations for five elements and records each tutorial in the save when its
 * panel opens. A subclass gives a title key, from which the base derives the description key, and
 * a Demonstrate sequence. The base clears the board and runs that sequence again for each pass, so
 * a script must place its coins and covers anew before its first yield. Slots are numbered 0 to 2,
 * and AddCoins takes the slot, the coin and the count.
 */
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tutorial of one of the five newer elements. Opening it records it as shown.</summary>
public abstract class NewInGameElementTutorial(Element element) : InGameElementsTutorialBase
{
    protected override Element Introduced => element;

    protected override void WhenActive()
    {
        base.WhenActive();
        NewInGameElementTutorialProgress.RecordShown(element);
    }
}

/// <summary>Shuttered coins open with one move and can be moved with the next.</summary>
public sealed class ShutteredVudo_Tutorial() : NewInGameElementTutorial(Element.ShutteredVudo)
{
    protected override string TitleLocalizationKey => "InGameElement_ShutteredVudo";

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(0, 6, 3, CoinKind.ClosedShutter);
        demo.AddCoins(1, 6, 2);
        demo.AddCoins(1, 2, 2);
        demo.AddCoins(2, 2, 3);
        // Uncovers the two 6s in slot 1, so that the three shuttered 6s from slot 0 can join them,
        // making five.
        yield return demo.Move(1, 2, count: 2);

        demo.Turn(0, CoinKind.ClosedShutter, CoinKind.OpenShutter);
        yield return demo.Move(0, 1, count: 3);

        // The shuttered coins now lie in slot 1, so they are closed there and not in slot 0.
        demo.Turn(1, CoinKind.OpenShutter, CoinKind.ClosedShutter);
        yield return 0.4f;
    }
}

/// <summary>The shutter opens with one move and closes with the next.</summary>
public sealed class ShutteredSlot_Tutorial() : NewInGameElementTutorial(Element.ShutteredSlot)
{
    const float RollSeconds = 0.4f;
    /// <summary>
    /// A tenth of the shutter's height stays visible when it is open.
    /// </summary>
    const float OpenShare = 0.1f;

    protected override string TitleLocalizationKey => "InGameElement_ShutteredSlot";

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(0, 4, 3);
        demo.AddCoins(1, 4, 2);
        demo.AddCoins(1, 7, 2);
        demo.AddCoins(2, 7, 3);
        var shutter = demo.AddCover(0, new ShutterArt());
        // Scaling works from the pivot, so the shutter rolls up to its top edge; the shift by half
        // a slot's height makes up for moving the pivot there from the middle.
        shutter.Object.Transform.Pivot = new Vector2(0.5f, 1);
        shutter.Object.Transform.AnchoredPosition += new Vector2(0, SlotPlan.Height / 2);
        yield return demo.Move(1, 2, count: 2);
        yield return shutter.ScaleYTo(OpenShare, RollSeconds).With(Ease.InOutSine);
        yield return demo.Move(1, 0, count: 2);
        yield return shutter.ScaleYTo(1, RollSeconds).With(Ease.InOutSine);
    }
}

/// <summary>A merge anywhere thaws the slot.</summary>
public sealed class FrozenSlot_Tutorial() : NewInGameElementTutorial(Element.FrozenSlot)
{
    protected override string TitleLocalizationKey => "InGameElement_FrozenSlot";

    protected override bool ShowsMerge => true;

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(0, 6, 4);
        demo.AddCoins(1, 5, 3);
        demo.AddCoins(2, 5, 7);
        var ice = demo.AddCover(0, new IceArt());
        var counter = demo.AddBadge(0, new CounterArt(1, Palette.Blue), SlotPlan.Width / 2, SlotPlan.Height - 48);
        // Three 5s join the seven in slot 2, which makes ten for the merge.
        yield return demo.Move(1, 2, count: 3);
        yield return demo.Merge(2);

        // The ice and its counter must go before the move, which puts two coins into the slot they
        // covered.
        demo.Break(0, ElementEffects.IceShards, ice, counter);
        yield return demo.Move(2, 0, count: 2);
    }
}

/// <summary>The pane breaks when the coins in front of both slots are gone.</summary>
public sealed class GlassBlocker_Tutorial() : NewInGameElementTutorial(Element.GlassBlocker)
{
    protected override string TitleLocalizationKey => "InGameElement_GlassBlocker";

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(0, 8, 4);
        demo.AddCoins(1, 2, 4);
        // The order of calls sets the depth: coins added before the pane lie behind it, four in
        // each slot to match its places, and the pairs of 4s added afterwards lie in front.
        var glass = demo.AddCover(0, new GlassArt(LeftPlaces: 4, RightPlaces: 4), underNextCoins: true);
        demo.AddCoins(0, 4, 2);
        demo.AddCoins(1, 4, 2);
        demo.AddCoins(2, 4, 2);
        yield return demo.Move(0, 2, count: 2);
        yield return demo.Move(1, 2, count: 2);
        yield return glass.Refuse();

        demo.Break(0, ElementEffects.GlassShards, glass);
        // The pane spans two slots but is broken once, through slot 0; slot 1 gets only the
        // shards. Neither call is waited for, hence the pause that follows.
        demo.Burst(1, ElementEffects.GlassShards);
        yield return 0.6f;
    }
}

/// <summary>The slot takes only its own coin, and changes it after a merge.</summary>
public sealed class ColoredSlot_Tutorial() : NewInGameElementTutorial(Element.ColoredSlot)
{
    const float SealRadius = 40;

    protected override string TitleLocalizationKey => "InGameElement_ColoredSlot";

    protected override bool ShowsMerge => true;

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(1, 5, 2);
        demo.AddCoins(2, 4, SlotPlan.Places);
        // The ring and the seal must name the same coin: 4 here, then 5 after the merge.
        var ring = demo.AddCover(0, new SlotRingArt(CoinLook.Of(4).Color));
        var seal = demo.AddBadge(0, new CoinArt(4, SealRadius), SlotPlan.Width / 2, SlotPlan.Height - 12);
        // The 5s are turned away while the slot wants 4s; the same move succeeds at the end, once
        // the slot shows 5.
        yield return demo.Refuse(1, 0, count: 2);
        yield return demo.Move(2, 0, count: SlotPlan.Places);
        yield return demo.Merge(0);

        (ring.Art, seal.Art) = (new SlotRingArt(CoinLook.Of(5).Color), new CoinArt(5, SealRadius));
        seal.Beat(1.4f);
        yield return demo.Move(1, 0, count: 2);
    }
}
