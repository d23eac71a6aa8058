/*
 * Scripts the demonstrations for the four special kinds of coin. Each Demonstrate lays out coins
 * on the three slots of an ElementDemo, then yields its moves one after another, so that a step
 * starts once the one before has finished. The demo checks no rules: the coin counts, kinds and
 * values given here must themselves add up to a legal move. The layouts count on slots that are
 * empty at the start.
 */
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Moving the coins on top away reveals the hidden ones.</summary>
public sealed class HiddenVudo_Tutorial : InGameElementsTutorialBase
{
    protected override Element Introduced => Element.Hidden;

    protected override string TitleLocalizationKey => "InGameElement_HiddenVudo";

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(0, 5, 4, CoinKind.Hidden);
        // Added after the hidden coins, so these two lie on top and are the ones that Move takes.
        demo.AddCoins(0, 3, 2);
        demo.AddCoins(1, 3, 3);
        demo.AddCoins(2, 5, 3);
        var mark = demo.AddBadge(0, new CounterArt("?", CoinLook.Of(0, CoinKind.Hidden).Color), SlotPlan.Width - 28, SlotPlan.FaceCentre(0).Y - 24);
        yield return demo.Move(0, 1, count: 2);
        yield return 0.4f;

        demo.Break(0, Effects.Sparkles, mark);
        // Turns the four hidden coins plain but keeps their value of 5, which matches the coins
        // waiting in slot 2.
        demo.Turn(0, CoinKind.Hidden);
        yield return demo.Move(0, 2, count: 4);
    }
}

/// <summary>Rainbow coins take the value of the coins that they touch, in both directions.</summary>
public sealed class RainbowVudo_Tutorial : InGameElementsTutorialBase
{
    protected override Element Introduced => Element.Rainbow;

    protected override string TitleLocalizationKey => "InGameElement_RainbowVudo";

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(0, 2, 3);
        demo.AddCoins(1, 0, 3, CoinKind.Rainbow);
        demo.AddCoins(2, 0, 2, CoinKind.Rainbow);
        yield return demo.Move(0, 1, count: 3);

        // The three plain 2s have just landed on the rainbow coins, which therefore take the value
        // 2.
        demo.Turn(1, CoinKind.Rainbow, value: 2);
        demo.Burst(1, ElementEffects.RainbowBurst);
        yield return demo.Move(2, 1, count: 2);

        // The first three rainbow coins are plain by now, so only the two that have just arrived
        // change. This is the other direction: rainbow coins moved onto plain ones.
        demo.Turn(1, CoinKind.Rainbow, value: 2);
        demo.Burst(1, ElementEffects.RainbowBurst);
    }
}

/// <summary>Each merge counts the ice down until it breaks.</summary>
public sealed class IcedVudo_Tutorial : InGameElementsTutorialBase
{
    protected override Element Introduced => Element.Iced;

    protected override string TitleLocalizationKey => "InGameElement_IcedVudo";

    protected override bool ShowsMerge => true;

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(0, 3, 3, CoinKind.Iced);
        demo.AddCoins(1, 1, 8);
        demo.AddCoins(2, 2, 8);
        // These two lie on the eight 2s. Moved to slot 1 they make ten 1s, which merge into two
        // 2s; those two then bring slot 2 to ten for the second merge.
        demo.AddCoins(2, 1, 2);
        var block = new IceBlockArt(Coins: 3, Cracks: 0);
        var ice = demo.AddBadge(0, block, SlotPlan.Width / 2, SlotPlan.FaceCentre(2).Y - block.CentreAboveFrontCoin);
        // Starts at 2 because the scene has two merges: the first lowers it to 1, the second
        // breaks the ice.
        var counter = demo.AddBadge(0, new CounterArt(2, Palette.Blue), SlotPlan.Width - 28, SlotPlan.FaceCentre(0).Y - 24);
        yield return demo.Move(2, 1, count: 2);
        yield return demo.Merge(1);

        (ice.Art, counter.Art) = (block with { Cracks = IceCracksArt.Stages }, new CounterArt(1, Palette.Blue));
        counter.Beat(1.4f);
        demo.Burst(0, ElementEffects.IceChips);
        yield return demo.Move(1, 2, count: 2);
        yield return demo.Merge(2);

        demo.Break(0, ElementEffects.IceShards, ice, counter);
        // Runs after the second merge, so the freed coins of value 3 stand beside the two new 3s
        // in slot 2.
        demo.Turn(0, CoinKind.Iced);
        yield return 0.6f;
    }
}

/// <summary>A tied group is refused where it doesn't fit whole, and accepted where it does.</summary>
public sealed class StickedVudo_Tutorial : InGameElementsTutorialBase
{
    protected override Element Introduced => Element.Sticked;

    protected override string TitleLocalizationKey => "InGameElement_StickyVudo";

    protected override IEnumerator<Wait> Demonstrate(ElementDemo demo)
    {
        demo.AddCoins(0, 8, 3, CoinKind.Tied);
        demo.AddCoins(1, 2, 6);
        // Slot 1 now holds nine coins with matching 8s on top, so the refusal is about room and
        // not about value. Slot 2 has only three coins and takes the whole group.
        demo.AddCoins(1, 8, 3);
        demo.AddCoins(2, 8, 3);
        yield return demo.Refuse(0, 1, count: 3);
        yield return demo.Move(0, 2, count: 3);

        demo.AddBadge(2, new DoneArt(84), SlotPlan.Width / 2, SlotPlan.Height - 50).Pop();
        yield return 0.4f;
    }
}
